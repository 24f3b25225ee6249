/*
 * Tests the game's sound by mixing real samples and measuring the output level, so that 0.2 means
 * two full voices at once. Two clocks run apart: World.Tick moves the frames on, and
 * Mixer.Current.Fill moves the samples on. A test of fades or music changes has to advance both,
 * often by a sixtieth of a second at a time. The constructor registers steady sounds under the
 * effect names and creates the AudioManager; the tests then start sounds, let time go by with Pass
 * or ticks, and compare what Heard returns.
 */
using Effects = Zephyrine.AudioManager.Effects;

namespace Zephyrine.Tests;

public class AudioManagerTests
{
    readonly World _world = new();
    readonly List<string> _log = [];
    readonly AudioManager _audio;

    /// <summary>Every sound is a steady tenth of full scale for half a second, so what is heard counts the voices.</summary>
    static Sound Steady(float seconds = 0.5f) =>
        new() { Samples = (short[])[.. Enumerable.Repeat((short)3277, (int)(seconds * Mixer.Rate))] };

    /// <summary>
    /// xUnit makes a new instance for each test case, so each begins with its own world, manager
    /// and log.
    /// </summary>
    public AudioManagerTests()
    {
        _world.Journal.Written += (_, text) => _log.Add(text);
        foreach (string name in (string[])[.. Enum.GetNames<Effects>(), "relicSpin", "relicGrind", "chestIdle", "chestIdleOpen"])
            Resources.Put("ZP1Sound/" + name, Steady());
        _audio = SceneObject.Create("audio").Add<AudioManager>();
        // At full volume one effect is heard as 0.1, the unit from which the expected sums are
        // built.
        _audio.SoundVolume = 1;
        _world.Tick();
    }

    /// <summary>
    /// Mixes 512 stereo frames and returns the last value, rounded to three places. Listening
    /// therefore moves the playing sounds on a little too. A steady sample gives 3277 / 32768,
    /// which rounds to 0.1.
    /// </summary>
    float Heard()
    {
        var stereo = new float[4 * 256];
        Mixer.Current.Fill(stereo);
        return MathF.Round(stereo[^1], 3);
    }

    /// <summary>
    /// Skips sound without a frame of the world going by. The factor 2 is for the two channels.
    /// </summary>
    static void Pass(float seconds) => Mixer.Current.Fill(new float[2 * (int)(seconds * Mixer.Rate)]);

    [Fact]
    public void A_sound_effect_starts_only_once_in_each_frame()
    {
        // Both calls fall into the same frame, so the second adds nothing; two voices would give
        // 0.2.
        for (int i = 0; i < 2; i++)
            _audio.PlayFX(Effects.coin);
        Assert.Equal(0.1f, Heard());
        _world.Tick();
        // In a new frame the coin may sound again, and at half volume it adds 0.05 to the first
        // one, which is still playing.
        _audio.PlayFX(Effects.coin, 0.5f);
        Assert.Equal(0.15f, Heard());
        // Neither the effect none nor a disabled manager adds a voice, so the level stays as it
        // was.
        _audio.PlayFX(Effects.none);
        _audio.IsEnabled = false;
        _audio.PlayFX(Effects.splat);
        Assert.Equal(0.15f, Heard());
    }

    [Fact]
    public void A_runners_scream_does_not_begin_before_the_last_one_has_ended()
    {
        // A scream is asked for in 15 frames running, which gets round the limit of one start in a
        // frame, yet only one voice may be heard.
        for (int frame = 0; frame < 15; frame++)
        {
            _audio.PlayVoiceFX(Effects.scream, inFemale: true);
            _world.Tick();
        }
        Assert.Equal(0.1f, Heard());
        // With these, 45 frames or three quarters of a second have gone by since the first scream,
        // longer than its half second. The mixer has its own clock and must be run for a second as
        // well, or the old voice would still be in the sum.
        for (int frame = 0; frame < 30; frame++)
            _world.Tick();
        Mixer.Current.Fill(new float[Mixer.Rate * 2]);
        _audio.PlayVoiceFX(Effects.scream, inFemale: true);
        Assert.Equal(0.1f, Heard());
    }

    /// <summary>A runner who hits a wall must not go on cheering.</summary>
    [Theory]
    [InlineData(Effects.splat)]
    [InlineData(Effects.scream)]
    public void A_runner_who_cries_out_stops_cheering(Effects cry)
    {
        _audio.PlayVoiceFX(Effects.woohoo, inFemale: false);
        _world.Tick();
        Assert.Equal(0.1f, Heard());
        _audio.PlayVoiceFX(cry, inFemale: false);
        // Gives the cheer time to fall silent. If it went on beside the cry, the sum would be 0.2.
        Pass(0.1f);
        Assert.Equal(0.1f, Heard());
    }

    [Fact]
    public void Several_cheerful_sounds_at_once_play_as_one_while_the_pack_is_still_heard()
    {
        foreach (var effect in (Effects[])[Effects.bonusMeterFull, Effects.cymbalCrash, Effects.izodods])
            _audio.PlayFX(effect);
        // Three full voices would give 0.3 and a single one 0.1; the expected level lies between
        // them.
        Assert.Equal(0.235f, Heard());
    }

    [Fact]
    public void The_sound_of_quickly_taken_coins_rises_in_pitch_and_starts_again()
    {
        var pitches = new List<float>();
        // Lets the given number of frames go by, takes a coin and notes the pitch of its sound.
        void Coin(int framesLater)
        {
            for (int i = 0; i < framesLater; i++)
                _world.Tick();
            _audio.PlayCoin();
            pitches.Add(MathF.Round(_audio.Coins.Pitch, 2));
        }
        // Six frames apart, the pitch climbs by 0.1 with each coin: the first has 0.5 and the
        // fiftieth 0.5 + 49 * 0.1 = 5.4. The fifty-first starts again at 0.5.
        for (int i = 0; i < 51; i++)
            Coin(6);
        Coin(6);
        // The coin before had risen to 0.6, but a gap of 31 frames, just over half a second,
        // breaks the row and brings back 0.5.
        Coin(31);
        Assert.Equal([0.5f, 0.6f, 0.7f], pitches[..3]);
        Assert.Equal([5.4f, 0.5f, 0.6f, 0.5f], pitches[49..]);
    }

    [Fact]
    public void A_sound_that_starts_during_a_pause_is_heard()
    {
        _audio.PlayFX(Effects.slide);
        _audio.SetMusic(Steady(5), Steady(5));
        _audio.StartGameMusic();
        // The effect gives 0.1 and the music, at its volume of 0.5, another 0.05.
        Assert.Equal(0.15f, Heard());
        _audio.PauseSFXAndMusic();
        // A second pause must change nothing, and the single UnPauseSFXAndMusic below must be
        // enough to end both.
        _audio.PauseSFXAndMusic();
        Pass(0.4f);
        Assert.Equal(0, Heard());
        _audio.PlayCountdown(0);
        Assert.Equal(0.1f, Heard());
        // The countdown plays on the Coins source, so stopping that source takes it out of the sum
        // again.
        _audio.Coins.Stop();
        Pass(0.1f);
        _audio.UnPauseSFXAndMusic();
        // The slide lasts half a second, and at least that much has been mixed since the pause. It
        // can be heard now only because the pause held its position.
        Assert.Equal(0.15f, Heard());
    }

    /// <summary>For example the song of a cable whose end the runner meets in the tick of the pause.</summary>
    [Fact]
    public void A_looping_sound_that_is_stopped_during_a_pause_does_not_come_back()
    {
        _audio.PlayChestIdleSound(true);
        _audio.PauseSFXAndMusic();
        // The stop reaches a sound that is already held, so it must also drop it from what
        // UnPauseSFXAndMusic resumes.
        _audio.PlayChestIdleSound(false);
        _audio.UnPauseSFXAndMusic();
        Assert.Equal(0, Heard());
    }

    [Fact]
    public void Sounds_held_by_a_pause_are_not_heard_in_the_next_run()
    {
        _audio.PlayChestIdleSound(true);
        _audio.PlayCoin();
        _audio.PauseSFXAndMusic();
        // StopAll has to forget the held sounds too, or the resume after it would bring back the
        // loop and the coin.
        _audio.StopAll();
        _audio.UnPauseSFXAndMusic();
        Assert.Equal(0, Heard());
    }

    /// <summary>For example the button that restarts a run, and the switch that begins it anew with its lessons.</summary>
    [Fact]
    public void The_click_of_a_button_that_ends_all_sounds_is_heard()
    {
        // The click sound and the control's StopAll come from the same click, and the sound must
        // outlive that call.
        Screen.Current.Pointers.Clicked += () => _audio.PlayClick(Effects.buttonClick);
        var canvas = Canvas.Create("canvas").Object;
        foreach (
            var (control, y) in ((Control, float)[])
                [(new Button { Clicked = _audio.StopAll }, 100), (new Toggle { Changed = _ => _audio.StopAll() }, -100)]
        )
        {
            var node = Kit.Node(canvas, "control", Frame.At(Frame.Middle, 0, y, 100, 100));
            node.Add(new Shade());
            node.Add(control);
            // A tick between each step lets the node get its place on the screen, and lets press
            // and release be seen in separate frames.
            _world.Tick();
            var finger = Screen.Current.ToPixels(node.Area!.WorldBox.Middle);
            Input.Current.Touch(0, finger);
            _world.Tick();
            Input.Current.Lift(0, finger);
            _world.Tick();
            // The next state of the game does so a moment later.
            _audio.StopAll();
            _audio.PauseSFXAndMusic();
            // Exactly one voice is left: the click has lived through both calls of StopAll and the
            // pause.
            Assert.Equal(0.1f, Heard());
            // Runs the click out, so that the toggle's round does not count the button's sound.
            Pass(0.5f);
        }
    }

    [Fact]
    public void Ambient_sounds_fade_in_and_out_and_only_a_few_play_at_once()
    {
        _audio.SoundVolume = 0.5f;
        SceneObject[] owners = [.. Enumerable.Range(0, 5).Select(i => SceneObject.Create("owner" + i))];
        // Advances frames and mixer together. The 1470 values are 735 stereo frames, a sixtieth of
        // a second at 44100 Hz.
        void Wait(int frames)
        {
            for (int i = 0; i < frames; i++)
            {
                _world.Tick();
                Mixer.Current.Fill(new float[1470]);
            }
        }

        // At a sound volume of 0.5 a full ambient voice is heard as 0.025. The fade takes one
        // second, so 30 frames bring it to about 0.0125 and 70 frames to the full level.
        _audio.PlayAmbientSound(Steady(), owners[0], true, 1, -1, 1);
        Wait(30);
        Assert.InRange(Heard(), 0.011f, 0.014f);
        Wait(40);
        Assert.Equal(0.025f, Heard());
        // The same owner with false fades its sound out over half a second: about 0.0125 after 15
        // frames, and silence after 35.
        _audio.PlayAmbientSound(Steady(), owners[0], false, 1, 1, 0.5f);
        Wait(15);
        Assert.InRange(Heard(), 0.011f, 0.014f);
        Wait(20);
        Assert.Equal(0, Heard());

        // Five owners ask at once without a fade. The fifth is turned away with a line in the
        // journal, and the four others sum to 4 * 0.025 = 0.1.
        foreach (var owner in owners)
            _audio.PlayAmbientSound(Steady(), owner, true, 1, 1, 0);
        Assert.Contains(_log, line => line.Contains("Too many ambient sources playing : owner4"));
        Wait(2);
        Assert.Equal(0.1f, Heard());
        // A sound ends with its owner, which leaves three voices or 0.075.
        owners[0].Destroy();
        Wait(30);
        Assert.Equal(0.075f, Heard());
        _audio.StopAll();
        Wait(20);
        Assert.Equal(0, Heard());

        // The sound of a place goes on when it is asked for again, and turns into the next one.
        var forest = Steady(5);
        _audio.PlayAmbientPersistentSound(forest, true, true, 0.5f, 1, 0);
        Wait(2);
        // Asked for again at full volume, the forest climbs from its present 0.0125. A single
        // frame of the half-second fade adds little, and a restart from silence would fall below
        // the range.
        _audio.PlayAmbientPersistentSound(forest, true, true, 1, 1, 0.5f);
        Wait(1);
        Assert.InRange(Heard(), 0.0125f, 0.014f);
        // Halfway through the change the old sound is fading out and the new one fading in. The
        // wide range allows for their sum, but not for a gap or for two full voices.
        _audio.PlayAmbientPersistentSound(Steady(5), true, true, 1, 1, 0.5f);
        Wait(15);
        Assert.InRange(Heard(), 0.012f, 0.026f);
    }

    [Fact]
    public void The_sounds_of_a_track_piece_end_with_it_but_ambient_sounds_go_on()
    {
        var piece = SceneObject.Create("piece");
        piece.Add(new AudioSource { Loop = true });
        // A minute of sound outlasts the test, so a falling level comes from a sound being ended
        // and not from one running out.
        TrackTriggerAmbient air = piece.Add(new TrackTriggerAmbientPersistent { Sound = Steady(60), Loop = true }),
            place = piece.Add(new TrackTriggerAmbientSoundAlpha { Sound = Steady(60) });
        foreach (var sound in (TrackTriggerAmbient[])[air, place])
        {
            sound.SoundType = TrackTriggerAmbient.Type.Start;
            // Both at once, as after a revival.
            sound.Initialize(1);
            sound.CheckTrigger(0, 1, 1, deadPath: false);
        }
        Wait();
        Assert.Equal(0.2f, Heard());
        piece.Active = false;
        Wait();
        Assert.Equal(0.1f, Heard());
        // The piece comes again, on a branch that the runner does not take.
        piece.Active = true;
        air.Initialize(1);
        // The level must stay at 0.1: a trigger on the dead path neither starts a second voice nor
        // ends the one that goes on.
        air.CheckTrigger(1, 1, 1, deadPath: true);
        Wait();
        Assert.Equal(0.1f, Heard());

        // One second on each clock, first the frames and then the samples.
        void Wait()
        {
            for (int i = 0; i < 60; i++)
                _world.Tick();
            Pass(1);
        }
    }

    [Fact]
    public void Of_many_sounds_along_the_road_the_nearest_are_heard()
    {
        var ear = SceneObject.Create("ear");
        ear.Add<AudioListener>();
        AudioSource[] places =
        [
            .. Enumerable.Range(0, 10).Select(i => SceneObject.Create("place" + i).Add(new AudioSource { Clip = Steady(5), Loop = true })),
        ];
        // The places stand at 0 to 9 along one axis. All are started here, and after being handed
        // over the manager decides which go on.
        for (int i = 0; i < places.Length; i++)
        {
            places[i].Object.Position = new(0, 0, i);
            places[i].Play();
            _audio.AddUnmanagedAmbientSource(places[i]);
        }
        _world.Tick();
        // Eight may play at a time. From the start of the road these are the places 0 to 7.
        Assert.Equal(places[..8], places.Where(p => p.IsPlaying));
        // At 9 the ear is 7 away from place 2 and 8 away from place 1, so the first two fall
        // silent and the last two begin.
        ear.Position = new(0, 0, 9);
        _world.Tick();
        Assert.Equal(places[2..], places.Where(p => p.IsPlaying));
    }

    [Fact]
    public void Two_pieces_of_run_music_take_turns_from_run_to_run()
    {
        Sound first = Steady(5),
            second = Steady(5);
        _audio.SetMusic(null, first, second);
        var heard = new List<Sound?>();
        for (int run = 0; run < 3; run++)
        {
            _audio.StartGameMusic();
            heard.Add(_audio.Music.Clip);
        }
        // The third run repeats the first. Which piece opens is left free: sorting on h == second
        // puts first in front whatever the order was.
        Assert.Equal(heard[0], heard[2]);
        Assert.Equal([first, second], heard[..2].OrderBy(h => h == second));
    }

    [Fact]
    public void Menu_music_plays_on_from_menu_to_menu()
    {
        _audio.SetMusic(Steady(5), Steady(5));
        _audio.StartMainMenuMusic();
        Pass(1);
        _audio.StartMainMenuMusic();
        Pass(1);
        // Two separate seconds add up to one position near two seconds, so the second call did not
        // restart the music.
        Assert.InRange(_audio.Music.Frame, 1.9f * Mixer.Rate, 2.1f * Mixer.Rate);
        // Music of a run in between breaks the menu music off, and it then begins from the start.
        _audio.StartGameMusic();
        _audio.StartMainMenuMusic();
        Pass(0.1f);
        Assert.InRange(_audio.Music.Frame, 0, 0.2f * Mixer.Rate);
    }

    [Fact]
    public void In_a_long_run_one_piece_of_music_follows_the_end_of_the_other()
    {
        // A second of music, and its first quarter again to close the loop.
        static Sound Piece() =>
            new()
            {
                Samples = Steady(1.25f).Samples,
                LoopStart = Mixer.Rate / 4,
                Phrases = ["tune", "tune"],
                PhraseSeconds = 0.5f,
            };
        _audio.SetMusic(null, Piece(), Piece());
        _audio.StartGameMusic();
        var heard = new List<Sound?>();
        // 150 ticks are two and a half seconds. Pieces of one second change twice in that time,
        // and after 51 ticks the first must still be the only one.
        for (int tick = 0; tick < 150; tick++)
        {
            Pass(1f / 60);
            _world.Tick();
            if (heard.LastOrDefault() != _audio.Music.Clip)
                heard.Add(_audio.Music.Clip);
            if (tick == 50)
                Assert.Single(heard);
        }
        Assert.Equal(3, heard.Count);
        Assert.Equal(heard[0], heard[2]);
        // However late a tick notices the end, the next piece keeps the beat.
        Pass(0.6f);
        _world.Tick();
        Pass(0.01f);
        Assert.InRange(_audio.Music.Frame, Mixer.Rate / 10, Mixer.Rate / 8);
    }

    /// <summary>Otherwise the same opening would come again and again, and the skipped part would never be heard.</summary>
    [Fact]
    public void Run_music_that_skipped_a_part_begins_there_in_the_next_run()
    {
        var piece = new Sound
        {
            Name = "piece",
            Samples = Steady(40.25f).Samples,
            LoopStart = Mixer.Rate / 4,
            Phrases = ["calm", "tune", "tune", "tune", "tune", "tune", "tune", "all"],
            PhraseSeconds = 5,
        };
        var source = SceneObject.Create("music").Add<AudioSource>();
        source.Loop = true;
        var director = new MusicDirector(source);
        // The first round wishes for "all" and leaps over a part, the second begins at 20 seconds
        // because of it, and the third starts at 0 again, since the second skipped nothing.
        for (int round = 0; round < 3; round++)
        {
            director.Start(piece, goesOn: true);
            Pass(0.1f);
            // Left out were the phrases from 25 to 35 seconds, of which half a piece at most is still to come.
            Assert.Equal(round == 1 ? 20 : 0, source.Frame / Mixer.Rate);
            // The wish is repeated in each frame, and HasEnded is what ends the round. Mixer and
            // world advance together, since the director follows the position of the source.
            while (!director.HasEnded)
            {
                director.Update(round == 0 ? "all" : null);
                Pass(1f / 60);
                _world.Tick();
            }
        }
    }

    [Fact]
    public void Volumes_are_saved_and_muting_does_not_change_them()
    {
        _audio.SoundVolume = 0.4f;
        _audio.MuteAudio();
        // Muting twice must still be undone by one ResumeAudio.
        _audio.MuteAudio();
        _audio.PlayFX(Effects.splat);
        Assert.Equal(0, Heard());
        _audio.ResumeAudio();
        _audio.PlayFX(Effects.slide);
        // 0.1 * 0.4 is the slide alone. The splat asked for while muted must not turn up now,
        // which would make it 0.08.
        Assert.Equal(0.04f, Heard());
        _audio.SetSoundVolume(0.9f);
        // Setting the SoundVolume property is saved, while SetSoundVolume leaves the saved 0.4 as
        // it is.
        Assert.Equal((0.4f, 0.5f), (_world.Settings.Float("ZP Sound Volume"), _world.Settings.Float("ZP Music Volume")));
    }

    [Fact]
    public void Run_music_changes_to_the_wanted_mood_at_the_end_of_a_phrase()
    {
        // Four phrases of half a second, each louder than the one before, and the first quarter again to close the loop.
        var music = new Sound
        {
            Phrases = ["calm", "tune", "tune", "all"],
            PhraseSeconds = 0.5f,
            LoopStart = Mixer.Rate / 4,
        };
        // Dividing by half a second of samples gives the number of the phrase, and % 4 returns to
        // the first for the closing quarter. The levels 0.1 to 0.4 thus tell which phrase is
        // playing.
        music.Samples = (short[])[.. Enumerable.Range(0, Mixer.Rate * 9 / 4).Select(i => (short)(3277 * (1 + i / (Mixer.Rate / 2) % 4)))];
        var source = SceneObject.Create("music").Add<AudioSource>();
        source.Loop = true;
        var director = new MusicDirector(source);
        float After(int frames, string? wish)
        {
            for (int i = 0; i < frames; i++)
            {
                director.Update(wish);
                _world.Tick();
                Mixer.Current.Fill(new float[2 * Mixer.Rate / 60]);
            }
            return Heard();
        }

        director.Start(music, goesOn: true);
        // A quarter of a second is the middle of the first phrase. Later checks are 30 frames
        // apart and stay near the middle, so the few samples mixed by Heard do not carry them into
        // the next phrase.
        Assert.Equal(0.1f, After(15, null));
        Assert.Equal(0.2f, After(30, null));
        // The music plays on in order until the run has found its pace.
        Assert.Equal(0.2f, After(1440, "all"));
        // The loudest phrase is asked for all the time: the music leaps there once, and then takes its course again.
        float[] heard = [.. Enumerable.Range(0, 8).Select(_ => After(30, "all"))];
        Assert.Equal("0.3 0.4 0.1 0.4 0.1 0.2 0.3 0.4", string.Join(' ', heard));
        Assert.Equal(0.1f, After(30, "calm"));
        // The next run begins where this one would have gone on, at a place where something new begins.
        director.Start(null, goesOn: false);
        After(2, null);
        director.Start(music, goesOn: true);
        // 0.3 marks the third phrase, which begins one second into the piece.
        Assert.Equal(0.3f, After(15, null));
    }

    [Fact]
    public void A_region_without_music_gets_the_usual_one()
    {
        Sound own = Steady(),
            usual = Steady();
        Resources.Put("Music/own", own);
        Resources.Put(_audio.DefaultGameMusic, usual);
        _audio.RegionMenuAndGameMusic =
        [
            new()
            {
                RegionName = "Jungle",
                MenuMusicAssetPath = "Music/own",
                GameMusicAssetPath = "Music/lost",
            },
        ];
        _audio.SetMusic("Jungle");
        // The menu path finds its sound. Nothing is registered under the game path, so the default
        // takes its place and the failure is logged.
        Assert.Equal((own, usual), (_audio.MainMenuMusic, _audio.GameMusic));
        Assert.Contains(_log, line => line.Contains("Failed to load Game Music for region 'Jungle' from Music/lost"));
    }

    [Fact]
    public void A_pooled_item_sound_fades_out_and_is_used_again()
    {
        var template = new SceneObject("Drip");
        (template.Add<ItemSound>().SoundTypeName, template.Add<AudioSource>().Clip) = ("Drip", Steady(1.5f));
        Resources.Put("Drip", template);
        Resources.Put("Pool", new TextAsset { Text = "Lost\n_Drip\n\nDrip" });
        // Four lines give two names: the empty line yields none, and Drip comes up once, ahead of
        // Lost.
        Assert.Equal(["Drip", "Lost"], SoundSystem.ReadPrefabsFromText());
        var system = SceneObject.Create("sounds").Add<SoundSystem>();

        var sound = system.PlaySound("Drip", 1, 1)!;
        // Half of the one-second fade has gone by, so the volume stands near 0.5.
        for (int i = 0; i < 30; i++)
            _world.Tick();
        Assert.Equal(0.5f, sound.MyAudioSource.Volume, 0.03f);
        // 92 frames in all are just over the 1.5 seconds of the clip. The mixer is not run here,
        // so the ticks alone must bring the sound back to the pool.
        for (int i = 0; i < 62; i++)
            _world.Tick();
        Assert.False(sound.Object.Active);
        Assert.Same(sound, system.PlaySound("Drip", 0.7f, 0));
        Assert.True(sound.MyAudioSource.IsPlaying);
        // Lost is in the list but has no template registered, so there is nothing to play and the
        // result is null.
        Assert.Null(system.PlaySound("Lost", 1, 0));
    }
}
