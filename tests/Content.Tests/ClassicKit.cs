/*
 * Gives the classic tests a game they can drive tick by tick. Game builds a World, mounts the
 * stage, puts silent sounds in place, opens the scene and, unless told otherwise, starts a run.
 * Tests then move time with Tick or RunUntil and must dispose the Game, which ends its World. The
 * stage bytes are shared by the games, while the world and the list of complaints belong to one.
 */
using Studio;
using Zephyrine;
using static Zephyrine.ObstacleType;

namespace Content.Tests;

/// <summary>A classic game that tests play.</summary>
public abstract class ClassicKit
{
    /// <summary>
    /// Making the stage is done once for the test process and kept as bytes, so each game opens a
    /// bundle of its own from them.
    /// </summary>
    static readonly Lazy<byte[]> _stage = new(() =>
    {
        using var world = new World();
        var bundle = new Bundle();
        foreach (var (path, thing) in ClassicStage.Recipe.Make())
            bundle.Add(path, thing);
        return bundle.ToBytes();
    });

    /// <summary>A classic game of its own, at the start of a run.</summary>
    protected sealed class Game : IDisposable
    {
        readonly World _world;
        public readonly List<string> Complaints = [];

        public Game(int seed, bool teaches = false, string? folder = null, bool starts = true)
        {
            // The stage is made first, as it needs its own world.
            byte[] stage = _stage.Value;
            _world = new() { Random = new(seed), DataFolder = folder };
            // Listening starts before the stage is mounted, so trouble while loading is collected,
            // too. Info is left out, which lets a test demand an empty list.
            _world.Journal.Written += (severity, text) =>
            {
                if (severity != Severity.Info)
                    Complaints.Add(text);
            };
            Resources.Mount(Bundle.Open("classic", stage, out _)!);
            for (var effect = (ZP1_AudioManager.Effects)0; effect < ZP1_AudioManager.Effects.MAX; effect++)
                Resources.Put("Sound/" + effect, new Sound { Samples = new short[8] });
            foreach (string music in (string[])["classicMenu", "classicRun"])
                Resources.Put("Music/" + music, new Sound { Samples = new short[8] });
            ClassicLessons.IsWanted = teaches;
            Run = ClassicScene.Open();
            Tick();
            if (!starts)
                return;
            ClassicInterface.Instance!.Menu.HideAll();
            Run.GameStart();
        }

        public ZP1_GameController Run { get; }
        public ZP1_CharacterPlayer Runner => Run.GamePlayer;

        public Game WithPilot()
        {
            SceneObject.Create("pilot").Add<ClassicPilot>();
            return this;
        }

        public void Tick() => _world.Tick();

        /// <summary>
        /// Time is counted in ticks of 1/60 s, so 5 seconds are up to 300 ticks. The condition is
        /// asked before each tick and once more at the end; when the game is over no tick is made,
        /// but the condition may still give true.
        /// </summary>
        public bool RunUntil(Func<bool> reached, float seconds)
        {
            for (int i = 0; i < seconds * 60 && !Run.IsGameOver; i++)
            {
                if (reached())
                    return true;
                Tick();
            }
            return reached();
        }

        public void Quit() => _world.Quit();

        public void Dispose() => _world.Dispose();
    }

    /// <summary>Agrees to what the game asks.</summary>
    protected static void Answer()
    {
        var dialog = ZP1_GameController.SharedInstance!.Object.Get<ZPUIManager>()!.Find<UIDialogWidget>();
        Assert.True(dialog.IsShown);
        // A dialog without a right button has one choice in the centre, which then stands for
        // agreement.
        dialog.ProcessButtonClick(
            dialog.Object.Find("RightButton") is null ? UIDialogWidget.DialogChoice.CenterButton : UIDialogWidget.DialogChoice.RightButton
        );
    }
}
