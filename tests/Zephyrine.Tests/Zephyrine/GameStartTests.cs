/*
 * Covers two early moments of a start: mounting a folder of content bundles, and showing the user
 * agreement page before the game is loaded. The first test writes real files to a temporary
 * folder, mounts it and compares what can be loaded with what the journal reports. The second
 * drives the page by ticks and button presses, and learns of its completion through the callback
 * given to Open.
 */
namespace Zephyrine.Tests;

public class GameStartTests
{
    [Fact]
    public void A_start_names_content_files_that_cannot_be_read_and_leaves_them_out()
    {
        using var world = new World();
        var complaints = new List<string>();
        // Has to be subscribed before the mount, or its complaints would be missed.
        world.Journal.Written += (_, text) => complaints.Add(text);
        var folder = Directory.CreateTempSubdirectory();
        try
        {
            foreach (string name in (string[])["cut", "empty", "foreign", "good"])
            {
                var bundle = new Bundle();
                bundle.Add("Texts/" + name, new TextAsset { Text = name });
                byte[] bytes = bundle.ToBytes();
                File.WriteAllBytes(
                    Path.Combine(folder.FullName, name + ".kelda3d"),
                    name switch
                    {
                        "cut" => bytes[..^9],
                        "empty" => [],
                        "foreign" => new byte[500],
                        _ => bytes,
                    }
                );
            }
            ContentFolder.Mount(folder.FullName);
            Assert.Equal("good", Assert.Single(Resources.All<TextAsset>("Texts")).Text);
            // Takes the word after "bundle " from each message, so this depends on the journal's
            // wording. It also demands exactly three complaints in this order, and so stands
            // before the calls to Begin, which may write more.
            Assert.Equal(["cut", "empty", "foreign"], complaints.Select(c => c.Split("bundle ")[1].Split(' ')[0]));
            // Without the content of its world there is no game, and the caller is told.
            Assert.Throws<InvalidDataException>(() => GameStart.Begin(folder.FullName));
            Assert.Throws<InvalidDataException>(() => GameStart.Begin(Path.Combine(folder.FullName, "absent")));
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    /// <summary>
    /// The page asks for agreement, and stands long before the shop or the player's save, also where a server wants to hear of it.
    /// </summary>
    [Fact]
    public void The_page_for_the_user_agreement_works_before_the_game_is_loaded()
    {
        using var world = new World();
        world.Await([typeof(ZPKorvexStoreManager), typeof(CharacterManager), typeof(GameProfile)]);
        // The address must be set before Initialize for the page to be tried with analytics
        // configured.
        world.Settings.Set("AnalyticsURL", "http://localhost:1");
        ZPAnalytics.Initialize();
        bool isIn = false;
        UserLoginUI.Open(() => isIn = true);
        for (int i = 0; i < 100; i++)
            world.Tick();
        var page = world.Find<UserLoginUI>()!;
        Assert.True(page.IsShown);
        foreach (string button in (string[])["Agreement", "Game"])
            page.Object.Find(button)!.Get<Button>()!.Press();
        Assert.True(isIn);
        // Checked last, so that errors from the ticks and the presses count too.
        Assert.Equal(0, world.Journal.Errors);
    }
}
