/*
 * Builds a card of switches and buttons that act straight on the live game and on the player's
 * data. Build lays out the fixed rows from top to bottom and leaves the rest of the card to the
 * log channels, whose rows OnActive makes anew at each opening, so Build has to come first. Two
 * switches only set _takes and _multiplies, which Award reads when an amount is pressed. The
 * others go through small static helpers that do nothing where there is no runner, track or
 * challenge.
 */
namespace Zephyrine;

/// <summary>Helps those who work on the game: gives or takes money, hurries the region challenge, shows where the runner goes and what meshes cost, and says which channels of the log are written.</summary>
[Menu("FE_Debug")]
public sealed class UGUIDebugScreen : ZPMenu
{
    const string AwardCurrencyReason = "MainMenuDebug";
    const float RowHeight = 84;

    /// <param name="Multiplier">What the amounts grow by while the switch is on.</param>
    readonly record struct Currency(string Title, RewardType Type, int Multiplier, params int[] Amounts);

    /// <summary>
    /// After the title and type comes the multiplier, then the amounts: coins grow by 100 and have
    /// buttons for 10 to 1000.
    /// </summary>
    static readonly Currency[] _currencies =
    [
        new("Coins", RewardType.Coins, 100, 10, 25, 50, 100, 500, 1000), new("Gems", RewardType.Gems, 10, 1, 2, 5, 10, 50, 100),
        new("Keys", RewardType.MissionKey, 2, 1, 3, 6, 9, 12, 15), new("Scrolls", RewardType.Scroll, 2, 1, 2, 3, 5, 7, 10),
    ];

    const int ChallengeStep = 1000;

    SceneObject? _channels;
    bool _takes, _multiplies;

    protected override string Title => "Debug Screen";

    protected override void Build(SceneObject page)
    {
        var card = Kit.Picture(page, "Plate_Parchment", Frame.Fill(24, 30, 24, BarHeight + 20), "Card").Object;
        // The top of the next row, shared with Row and Choose below. It goes down by RowHeight
        // after each row, so a new row must lower it, too, or the next one lands on top of it.
        float y = -30;
        Choose("Remove", on => _takes = on);
        Choose("Multiply", on => _multiplies = on);
        foreach (var currency in _currencies)
        {
            Kit.Text(card, currency.Title, Row(24, 110), 30, Kit.Quiet, Frame.Left);
            for (int i = 0; i < currency.Amounts.Length; i++)
            {
                // A copy for each turn: the click handler would otherwise capture the loop
                // variable and see its value after the loop.
                int amount = currency.Amounts[i];
                Kit.Button(card, "Button_Green", Row(136 + i * 86, 82), $"{amount}", size: 26, clicked: () => Award(currency, amount), name: $"{currency.Title}{amount}");
            }
            y -= RowHeight;
        }
        Choose("Nothing harms", static on => SetPowers(powers => powers.GodMode = on));
        // Turned round: the switch on means that the god mode is not drawn.
        Choose("Its road stays plain", static on => SetPowers(powers => powers.ShouldDrawGodMode = !on));
        Choose("Runner's path", static on => ShowPath(on));
        Choose("Trigger volumes", static on => ShowVolumes(on));
        Kit.Button(card, "Button_Wood", Row(300, 240), "Mesh report", size: 26, clicked: static () => KorvexLog.ForceLog(nameof(UGUIDebugScreen), "{0}", MeshMemoryUsageCsvGenerator.WriteMeshUsageDump()), name: "MeshReport");
        y -= RowHeight;
        Kit.Text(card, "Challenge", Row(24, 160), 30, Kit.Quiet, Frame.Left);
        Kit.Button(card, "Button_Blue", Row(190, 200), $"+{ChallengeStep}", size: 26, clicked: static () => Hurry(progress => progress.EarnedStatValue += ChallengeStep), name: "ChallengeStep");
        // The challenge is fetched again here, which may be done without a check because Hurry
        // runs the deed only if there is one.
        Kit.Button(card, "Button_Red", Row(400, 200), "End now", size: 26, clicked: static () => Hurry(static _ => ZPWorldInfo.RegionChallengeMgr.GetFeatureChallenge()!.EndDate = Time.UtcNow), name: "ChallengeEnd");
        y -= RowHeight;
        // By now y is negative, so 30 - y is the height used by the rows above plus a margin: 12
        // rows take it from -30 to -1038, which gives 1068.
        _channels = Kit.List(card, Frame.Fill(24, 24, 24, 30 - y), new Layout { Widens = true, Gap = new(6) }, name: "Channels").Content!.Object;

        Frame Row(float x, float width) => Frame.At(Frame.TopLeft, x, y, width, 64);
        void Choose(string text, Action<bool> changed)
        {
            Kit.Text(card, text, Row(24, 300), 30, Kit.Quiet, Frame.Left);
            Kit.Switch(card, Frame.At(Frame.TopRight, -30, y - 6, 88, 48), false, changed, text);
            y -= RowHeight;
        }
    }

    static void SetPowers(Action<RunnerPowers> set)
    {
        // The powers belong to the present runner; without one the switch changes nothing.
        if (ZPWorldInfo.RunnerGame?.Stage.TheRunner is { } runner) set(runner.Powers);
    }

    public override void OnActive()
    {
        base.OnActive();
        // The old rows go first, or each opening would add all channels once more. New rows also
        // show the state that a channel has now.
        _channels!.DestroyChildrenNow();
        foreach (string channel in KorvexLog.GetLogChannelKeys())
        {
            var row = Kit.Node(_channels, channel, Frame.At(Frame.Top, 0, 0, 100, 56));
            Kit.Text(row, channel, Frame.Fill(0, 0, 120, 0), 26, Kit.Quiet, Frame.Left);
            Kit.Switch(row, Frame.At(Frame.Right, -6, 0, 88, 48), KorvexLog.IsChannelEnabled(channel),
                on => KorvexLog.EnabledChannel(channel, on ? KorvexLog.EnabledState.Enabled : KorvexLog.EnabledState.Disabled));
        }
    }

    static void ShowPath(bool on)
    {
        if (ZPWorldInfo.RunnerGame?.Stage.TheRunner is not { } runner) return;
        // Switching on twice still leaves a single recorder on the runner.
        if (on) runner.Object.GetOrAdd<PathRecorder>();
        else runner.Object.Get<PathRecorder>()?.Destroy();
    }

    static void ShowVolumes(bool on)
    {
        if (on) TrackSystem.Instance?.Object.GetOrAdd<CollisionVisualizer>();
        else TrackSystem.Instance?.Object.Get<CollisionVisualizer>()?.Destroy();
    }

    /// <summary>As if the player had run for the challenge.</summary>
    static void Hurry(Action<RegionChallengePlayerProgress> deed)
    {
        // The deed gets the player's record for the challenge, already marked as participated;
        // without a challenge nothing is recorded.
        if (ZPWorldInfo.RegionChallengeMgr.GetFeatureChallenge() is not { } challenge) return;
        var progress = GameProfile.GetActiveUserData().RegionChallengePlayerDataMgr.AddRegionChallengePlayerProgressRecord(challenge);
        progress.Set(RegionChallengePlayerProgress.Flags.Participated, true);
        deed(progress);
    }

    void Award(Currency currency, int amount)
    {
        var player = GameProfile.GetActiveUserData();
        // With both switches on, 50 coins become 50 * 100 * -1 = -5000.
        amount *= (_multiplies ? currency.Multiplier : 1) * (_takes ? -1 : 1);
        // Keys are a plain count held at zero or above: taking 6 from 3 leaves 0. The other
        // currencies pass their signed amount on to AwardCurrency.
        if (currency.Type == RewardType.MissionKey) player.MissionKeyCount = Math.Max(0, player.MissionKeyCount + amount);
        else player.AwardCurrency(currency.Type, amount, AwardCurrencyReason);
    }
}
