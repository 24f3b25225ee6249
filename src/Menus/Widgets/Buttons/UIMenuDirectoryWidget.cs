namespace Zephyrine;

/// <summary>The row of buttons that leads from one menu to the others.</summary>
public sealed class UIMenuDirectoryWidget : Component
{
    const float Gap = 16;

    /// <param name="Event">What the publisher counts when it is pressed, and under which name.</param>
    readonly record struct Way(
        string Menu,
        string Icon,
        string Text,
        string Event,
        string Fact,
        FeatureKnobs Knob = FeatureKnobs.Unknown,
        string How = ""
    );

    static readonly Way[] _ways =
    [
        new("FE_Store", "Shop", "商店", "shop", "shop", FeatureKnobs.Store, "click"),
        new("FE_CharacterSelect", "Person", "角色", "character", "characterclick", FeatureKnobs.Character),
        new("FE_RegionSelect", "Icon_MapGeneric", "地图", "map", "mapclick", FeatureKnobs.Maps),
        new("FE_Challenges", "Calendar", "挑战", "map", "daychallenge", FeatureKnobs.DailyChallenges),
        new("FE_Settings", "Gear", "设置", "HomePage", "optioneUI"),
    ];

    /// <summary>Whether the menu's button does not answer yet.</summary>
    public static bool IsShut(string menu) =>
        Array.Find(_ways, way => way.Menu == menu) is { Menu: not null } way && FTUEManager.IsShut(way.Knob);

    /// <param name="frame">Its width holds all buttons.</param>
    public static UIMenuDirectoryWidget Create(SceneObject parent, Frame frame)
    {
        var row = Kit.Row(parent, "Directory", frame, Gap);
        Dictionary<string, MenuButton> buttons = [];
        foreach (var way in _ways)
            buttons[way.Menu] = MenuButton.Create(row, Frame.Sized(MenuButton.Size), way.Menu, way.Icon, way.Text, () => Go(way));
        var free = Kit.Button(
            buttons["FE_RegionSelect"].Object,
            "Button_Blue",
            Frame.At(Frame.Top, 0, 20, 128, 46),
            "试跑",
            28,
            static () => RewardedAdManager.OnRewardedMapButtonTapped("Title"),
            "RewardedMap"
        );
        free.Object.Active = false;
        return row.Add(new UIMenuDirectoryWidget { _buttons = buttons, _free = free.Object });
    }

    static void Go(Way way)
    {
        Reports.Send(way.Event, (way.Fact, way.How));
        if (way.Menu == "FE_Challenges")
            UGUIChallengeScreen.Open(UGUIChallengeScreen.Tab.Daily);
        else if (way.Menu == "FE_Store")
            UGUIStoreScreen.GoTo(ZPKorvexStoreManager.Instance.CountNews() > 0 ? UGUITabType.Deals : UGUITabType.Currency);
        else
            WorldInfo.UISystemController?.PushMenu(way.Menu);
    }

    Dictionary<string, MenuButton> _buttons = null!;
    SceneObject _free = null!;

    /// <summary>Points to the region that a video opens, as long as one does.</summary>
    public bool OffersFreeMap;

    protected override void Created() => Object.Add(new EachSecond(Refresh));

    protected override void Enabled() => Refresh();

    /// <summary>Says behind which button something waits.</summary>
    public void Refresh()
    {
        var player = GameProfile.GetActiveUserData();
        foreach (var way in _ways)
            _buttons[way.Menu].IsOpen = !FTUEManager.IsShut(way.Knob);
        _free.Active = OffersFreeMap && RewardedAdManager.IsOfferedOnTitle;
        Tell("FE_Store", ZPKorvexStoreManager.Instance.CountNews() + player.GetBadgeCountForArtifacts());
        Tell(
            "FE_CharacterSelect",
            player.GetNumCharactersCanUnlock()
                + CharacterManager.SharedInstance.GetNumUnpurchasedSpecialCharacters()
                + player.GetBadgeCountForAttachments()
        );
        Tell("FE_Challenges", CountChallenges(player));

        // Nobody is called to a button that does not answer.
        void Tell(string menu, int news) => _buttons[menu].News = IsShut(menu) ? 0 : news;
    }

    /// <summary>
    /// Challenges of the day, the week and of friends that are still open, and a region challenge that the player does not know yet.
    /// </summary>
    static int CountChallenges(PlayerStats player) =>
        (
            NewDailyChallengeManager.IsDailyChallengesEnabled(checkFTUE: true)
                ? NewDailyChallengeManager.GetNonAwardedChallenges(player, inRequireComplete: false).Count
                    + ChallengeManager.GetNotAwardedChallenges(player).Count
                : 0
        )
        + (
            RegionChallengeHelper.DetermineQuickAccessState(out var challenge, out bool isRunning, out _)
            && isRunning
            && player
                .RegionChallengePlayerDataMgr.GetRegionChallengePlayerProgress(challenge.ID)
                ?.Has(RegionChallengePlayerProgress.Flags.Viewed) != true
                ? 1
                : 0
        );
}
