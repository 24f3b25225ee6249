namespace Zephyrine;

/// <summary>Stands in place of things that the player does not have yet: it says why, and how near he has come.</summary>
public sealed class HintCard : Component
{
    public const float Height = 390;

    /// <summary>Units that the text takes below the picture.</summary>
    const float TextRoom = 204;

    Picture _icon = null!;
    Label _text = null!,
        _count = null!;
    Slider _bar = null!;
    SceneObject _lock = null!;

    /// <param name="top">Units below the upper edge of the page, as a negative number.</param>
    public static HintCard Create(SceneObject page, float width, float top, float height = Height)
    {
        float skyHeight = height - TextRoom,
            iconSize = skyHeight * 0.7f;
        var plate = Kit.Picture(page, "Plate_Parchment", Frame.At(Frame.Top, 0, top, width, height), "Hint");
        plate.CatchesTouches = false;
        var sky = Kit.Picture(plate.Object, "Plate_Sky", Frame.Above(skyHeight, -22, 24), "Sky");
        sky.CatchesTouches = false;
        sky.Object.Add(new Mask());
        Halo.Create(sky.Object, default, skyHeight * 2);
        var bar = Kit.Bar(plate.Object, "Bar_Gold", Frame.Below(44, 30, 70));
        var hint = new HintCard
        {
            _icon = Kit.Picture(sky.Object, "Gift", Frame.At(Frame.Middle, 0, 0, iconSize, iconSize), "Icon"),
            _bar = bar,
            _count = Kit.Text(bar.Object, "", Frame.Fill(8, 2, 8, 4), 32, Kit.Light, name: "Count"),
            _lock = Kit.Picture(
                sky.Object,
                "Lock",
                Frame.At(Frame.Middle, iconSize / 2, -iconSize * 0.35f, iconSize * 0.6f, iconSize * 0.6f)
            ).Object,
            _text = Kit.Text(plate.Object, "", Frame.Above(84, -skyHeight - 30, 30), 31, Kit.Quiet, name: "Text"),
        };
        hint._text.Wraps = true;
        return plate.Object.Add(hint);
    }

    public void Show(string icon, string text)
    {
        Object.Active = true;
        _icon.Sprite = Kit.Sprite(icon);
        _text.Text = text;
        _lock.Active = _bar.Object.Active = false;
    }

    /// <summary>Tells how many more runs open a feature; hidden when it is open.</summary>
    public void ShowLock(FTUEModule module, string icon)
    {
        Object.Active = !FTUEManager.HasCompletedFTUEModule(module);
        if (!Object.Active)
            return;
        Show(icon, FTUEManager.GetLockedTextForFtueModule(module));
        var (done, needed) = FTUEManager.GetRunsForFtueModule(module);
        _lock.Active = true;
        _bar.Object.Active = needed > 0;
        _bar.SetQuietly((float)done / Math.Max(1, needed));
        _count.Text = $"{done}/{needed}";
    }
}
