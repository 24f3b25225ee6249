/*
 * Makes sure that settings which must not be lost are written to the disk within the step that
 * changes them. Each entry of _steps is one such action, and the test runs once per entry. It
 * compares settings.json before the step, right after it, and after an explicit save.
 */
namespace Zephyrine.Tests;

/// <summary>The game may be killed at any moment, and the machine may go out.</summary>
public sealed class KilledGameTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory().FullName;
    readonly World _game;

    /// <summary>
    /// Static and shared by all cases, so the actions reach the world through World.Current and
    /// other static members, not through _game. The keys serve as test data and appear in the
    /// failure message.
    /// </summary>
    static readonly Dictionary<string, Action> _steps = new()
    {
        ["a purchase waits for the end of the start"] = static () =>
        {
            // While the game is loading, the purchase can't be handed over yet and has to be
            // remembered.
            World.Current.IsLoading = true;
            Assert.True(ZPKeldaStoreManager.Instance.HandlePurchaseSuccess("Zephyrine_Coins_1000"));
        },
        ["the gift of a letter is asked for"] = static () =>
            MailManager.Instance.Claim(new() { MailId = 7, AwardList = [new() { CostType = "coins", Count = 5 }] }, static _ => { }),
        ["an installation gets its number on servers"] = static () => Assert.NotEmpty(RecordManager.Number),
        ["a save is sent to the server"] = static () => new ServerCopy("1").Send("a save"),
        ["the save follows another copy"] = static () => new ServerCopy("1").Follow(5, 6),
        ["parents limit the play time"] = static () => Assert.True(PlayTime.Instance.SetLimit(60, "word")),
        ["the account is deleted"] = static () =>
        {
            AccountRemoval.DeleteAccount(static () => { });
            // The removal becomes due only after the server has answered, which may take a few
            // ticks.
            for (int i = 0; i < 5 && !AccountRemoval.IsDue; i++)
                World.Current.Tick();
            Assert.True(AccountRemoval.IsDue);
        },
    };

    public static TheoryData<string> Steps => [.. _steps.Keys];

    public KilledGameTests()
    {
        _game = new() { DataFolder = _folder };
        _game.Settings.Set("GiftCodeURL", "https://example.invalid");
        GameProfile.GetActiveUserData().ToDict();
    }

    public void Dispose()
    {
        _game.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    [Theory, MemberData(nameof(Steps))]
    public void Settings_that_guard_money_gifts_and_accounts_are_on_the_disk_at_once(string step)
    {
        // Writes what the constructor has changed, so that any difference found later comes from
        // the step.
        _game.Settings.Save();
        string before = Read();
        _steps[step]();
        // Has to be read before the next save, which would hide a step that left its change in
        // memory.
        string kept = Read();
        _game.Settings.Save();
        // Without this, a step that changes no setting at all would pass the comparison below.
        Assert.NotEqual(before, kept);
        Assert.True(kept == Read(), $"Save the settings right after this, or a killed game forgets it: {step}");

        string Read() => File.ReadAllText(Path.Combine(_folder, "settings.json"));
    }
}
