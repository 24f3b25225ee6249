/*
 * Gives or removes currencies and character tokens, and sets the state of the FTUE. Build makes
 * one row for each entry of the currency table, and their buttons all end in OnCurrencyButton,
 * which looks at the shared Remove switch. Tokens have rows of their own that only give. A new
 * FTUE status takes effect only after a question, and then resets the run and returns to the
 * title.
 */
namespace Zephyrine;

/// <summary>Gives or takes money and tokens, and begins the explanations anew.</summary>
public sealed class UGUIDebugCell_Currency : DebugPage
{
    const string AwardCurrencyReason = "MainMenuDebug";
    /// <summary>
    /// Six buttons at steps of 86 end at 5 * 86 + 82 = 512, which leaves the right end of the row
    /// to the multiplier's switch.
    /// </summary>
    const float RowHeight = 96,
        ButtonWidth = 82,
        ButtonStep = 86;

    /// <param name="Multiplier">What the amounts grow by while the switch is on.</param>
    readonly record struct Currency(RewardType Type, string Title, string Description, string Icon, int Multiplier, params int[] Amounts);

    /// <summary>
    /// The number after the icon is the multiplier, and the rest are the amounts on the buttons:
    /// with the switch on, the 25 of the coins gives 25 * 100 = 2500.
    /// </summary>
    static readonly Currency[] _currencies =
    [
        new(RewardType.Coins, "Coins", "coin", "Icon_Coin", 100, 10, 25, 50, 100, 500, 1000),
        new(RewardType.Gems, "Gems", "gem", "Icon_Gem", 10, 1, 2, 5, 10, 50, 100),
        new(RewardType.MissionKey, "Daily Quest Keys", "daily quest key", "Key", 2, 1, 3, 6, 9, 12, 15),
        new(RewardType.Scroll, "Scrolls", "Scroll", "Scroll_Icon", 2, 1, 2, 3, 5, 7, 10),
    ];

    /// <summary>
    /// A field, so that the switch keeps its position when the page is built again.
    /// </summary>
    bool _takes;

    public override string Title => "Money";

    static PlayerStats Player => GameProfile.GetActiveUserData();

    protected override void Build()
    {
        Switch("Remove", _takes, on => _takes = on);
        foreach (var currency in _currencies)
            AddCurrency(currency);
        // AddTokens starts with the first runner, so it must not be called with an empty array.
        var runners = CharacterManager.GetCharacterDataList().Where(static c => c.Price?.GetCostType() == CostType.Token).ToArray();
        if (runners.Length > 0)
            AddTokens(runners);
        Choice("FTUE状态", GameProfile.SharedInstance.ProfileData.CurrentFTUEStatus, AskForStatus);
    }

    void AddCurrency(Currency currency)
    {
        var row = Row("", RowHeight);
        Kit.Picture(row, currency.Icon, Frame.At(Frame.TopLeft, 0, 0, 32, 32), "Icon");
        string text = $"{currency.Title}: Adjust your {currency.Description} count.";
        Kit.Text(row, text, Frame.Above(32, 0, 40), 22, Kit.Quiet, Frame.Left, "Title");
        // Buttons and switch of this row share this variable, and a button reads it when clicked,
        // not when made. It starts at 1 to match the switch, which starts off; the captions keep
        // showing the plain amount.
        int multiplier = 1;
        foreach (var (i, amount) in currency.Amounts.Index())
        {
            var place = Frame.At(Frame.BottomLeft, i * ButtonStep, 0, ButtonWidth, 58);
            Kit.Button(row, "Button_Green", place, $"{amount}", size: 24, name: $"{currency.Type}{amount}", clicked: () =>
                OnCurrencyButton(currency.Type, amount * multiplier)
            );
        }
        Kit.Text(row, $"{currency.Multiplier}x", Frame.At(Frame.TopRight, 0, 0, 90, 32), 24, Kit.Quiet);
        var toggle = Frame.At(Frame.BottomRight, 0, 4, 90, 48);
        Kit.Switch(row, toggle, false, on => multiplier = on ? currency.Multiplier : 1, $"{currency.Type}Multiply");
    }

    void OnCurrencyButton(RewardType type, int amount)
    {
        // Removing names a currency by CostType, giving by RewardType. Scrolls take the last case;
        // mission keys fall into it as well, but are dealt with below without a cost.
        var cost = type switch
        {
            RewardType.Coins => CostType.Coin,
            RewardType.Gems => CostType.Special,
            _ => CostType.Scroll,
        };
        // Keys are a plain count that stops at zero: taking 6 from 2 leaves 0.
        if (type == RewardType.MissionKey)
            Player.MissionKeyCount = Math.Max(0, Player.MissionKeyCount + (_takes ? -amount : amount));
        else if (!_takes)
            Player.AwardCurrency(type, amount, AwardCurrencyReason);
        else
            Player.RemoveCurrency(cost, amount, AwardCurrencyReason);
    }

    /// <summary>
    /// Build lets in only runners with a token price, so Price is not null here. The first runner
    /// is chosen both in the variable and in the row, and the two must agree.
    /// </summary>
    void AddTokens(CharacterData[] runners)
    {
        var chosen = runners[0];
        Choice("Tokens", [.. runners.Select(static c => c.Label)], 0, place => chosen = runners[place]);
        Buttons("", 150, ("+1", () => Give(1)), ("All", () => Give(chosen.Price!.GetCost())));

        // "All" gives the full price in tokens, whatever number the player already has.
        void Give(int count)
        {
            Player.GiveTokens(RewardType.TokenCharacter, chosen.CharacterId, count, AwardCurrencyReason);
            ZPPersistentData.Instance.SetPendingSerialize();
        }
    }

    static void AskForStatus(FTUEUserStatus status) =>
        WorldInfo.UISystemController?.Ask("FTUE状态", "您确定要更改 FTUE 的状态并重新启动游戏吗?", "否", "是", () =>
        {
            var data = GameProfile.SharedInstance.ProfileData;
            data.CurrentFTUEStatus = status;
            // A whole new record takes the place of the old one, so nothing noted there remains.
            // The cohort follows from the status, as NewUserFTUE gives NewPlayer, and must be in
            // place before VerifyUserCohort runs.
            data.FTUECompletionData = new()
            {
                FTUEUserCohort = status switch
                {
                    FTUEUserStatus.NewUserFTUE => UserCohort.NewPlayer,
                    FTUEUserStatus.ExistingUserFTUE => UserCohort.Beginner,
                    FTUEUserStatus.CompletedFTUE => UserCohort.Experienced,
                    _ => UserCohort.Undefined,
                },
            };
            FTUEManager.VerifyUserCohort();
            // Tutorial messages are turned on for each status but CompletedFTUE.
            FTUEManager.ShowTutorialMessaages(status != FTUEUserStatus.CompletedFTUE);
            ZPWorldInfo.RunnerGame?.ResetGame();
            WorldInfo.UISystemController?.ResetToStartingMenu("FE_Title");
        });
}
