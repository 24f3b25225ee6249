/*
 * Plays sixty good moments on a clock set by hand, answers the review dialog whenever it comes up,
 * and counts the questions and the store pages opened.
 */
namespace Zephyrine.Tests;

public sealed class ReviewTests
{
    /// <summary>A player who puts the review off is asked again, at every tenth good moment and on the third day at the earliest.</summary>
    [Theory]
    [InlineData("https://store.example/zephyrine", true, 1)]
    [InlineData("https://store.example/zephyrine", false, 3)]
    [InlineData("", true, 0)]
    public void A_player_who_went_to_write_a_review_is_not_asked_again(string store, bool goes, int questions)
    {
        using var game = new World();
        var day = new DateTime(2027, 1, 1, 9, 0, 0, DateTimeKind.Utc);
        game.Clock.Calendar = () => day;
        game.Settings.Set("AppStoreURL", store);
        Resources.Put(
            KorvexRateAppManager.StringsConfigFilePath,
            new StringsTable { StringMap = [new() { Key = KorvexRateAppManager.TitleKey, Value = "?" }] }
        );
        var opened = new List<string>();
        game.Browse = page => opened.Add(page.ToString());
        var ui = SceneObject.Create("interface").Add<ZPUIManager>();
        int asked = 0;
        // Steps of 2.4 hours make ten moments a day for six days. Six tenth moments pass, yet only
        // three questions are expected, as the days between them count too.
        for (int run = 0; run < 60; run++, day = day.AddHours(2.4))
        {
            WorldInfo.UISystemController!.ShowAskForReviewDialog();
            game.Tick();
            if (ui.ActiveDialog is not UIDialogWidget question)
                continue;
            asked++;
            question.ProcessButtonClick(goes ? UIDialogWidget.DialogChoice.RightButton : UIDialogWidget.DialogChoice.LeftButton);
            game.Tick();
        }
        // Without a store address no question comes. Whoever goes to the store opens one page for
        // each question, the others none.
        Assert.Equal((questions, goes ? questions : 0), (asked, opened.Count));
    }
}
