using static Zephyrine.StoreItemType;

namespace Zephyrine;

/// <summary>Shows what the player has just received in the classic game: a picture, and how many there are.</summary>
public static class AwardUI
{
    /// <summary>Shows nothing for goods that the classic game does not know.</summary>
    public static void ShowAward(NVX_CostType goods, int count)
    {
        (string Icon, string Name)? look = goods switch
        {
            NVX_CostType.Coin => ("store_coins_medium", "金币"),
            NVX_CostType.PropAngelWings => ClassicWares.LookOf(kStoreItemAngelWings),
            NVX_CostType.PropHeadStart => ClassicWares.LookOf(kStoreItemHeadStart),
            NVX_CostType.PropHeadStartMega => ClassicWares.LookOf(kStoreItemHeadStartMega),
            NVX_CostType.PropPermaWings => ClassicWares.LookOf(kStoreItemPermaWings),
            _ => null,
        };
        if (look is { } known)
            Show(known, count);
    }

    internal static void Show((string Icon, string Name) look, int count)
    {
        var picture = new SceneObject("Award");
        picture.Add(new Area { Frame = Frame.Fill() });
        picture.Add(new Picture { Sprite = Kit.Sprite(look.Icon), KeepsAspect = true });
        WorldInfo.UISystemController?.ShowImageDialog(
            new()
            {
                TitleText = $"+{count}{look.Name}",
                UseSourceImageSize = true,
                ImageObject = picture,
                CenterButtonText = "太好了",
                AndroidBackButtonDialogChoice = UIDialogWidget.DialogChoice.CenterButton,
            }
        );
    }
}
