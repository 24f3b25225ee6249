/*
 * Checks sound sources and the mixer by pulling mixed samples out of the mixer and measuring them,
 * with no sound device. Tone makes a sine of known pitch and level, Hear fills stereo blocks and
 * keeps the left side, and Peak, Jump and Rises turn the samples into loudness, smoothness and
 * pitch. Game time moves only by world ticks and sound only by Hear, so tests that need both in
 * step call them in turn. The fields are made in their order, the world before the source that is
 * created in it.
 */
namespace Engine.Tests;

public class SoundTests
{
    const int Rate = Mixer.Rate;
    readonly World _world = new();
    readonly AudioSource _source = SceneObject.Create("source").Add<AudioSource>();

    /// <summary>
    /// The level is the peak as a share of full scale, so a tone of 0.5 should be heard with a peak
    /// of about 0.5 when nothing else plays.
    /// </summary>
    static Sound Tone(float hertz, float seconds, float level = 0.5f, int loopStart = 0) =>
        new()
        {
            Samples = (short[])
                [
                    .. Enumerable
                        .Range(0, (int)(seconds * Rate))
                        .Select(i => (short)(32767 * level * MathF.Sin(2 * MathF.PI * hertz * i / Rate))),
                ],
            LoopStart = loopStart,
        };

    /// <summary>What is heard of the left side; the first stretch of the mixer is its look ahead.</summary>
    static float[] Hear(float seconds)
    {
        // Left and right samples alternate, hence twice the frames. Blocks of 735 frames are a
        // sixtieth of a second; the last may be shorter, so 0.04 seconds, 1764 frames, go as 735,
        // 735 and 294.
        var stereo = new float[2 * (int)(seconds * Rate)];
        for (int at = 0; at < stereo.Length; at += 2 * 735)
            Mixer.Current.Fill(stereo.AsSpan(at, Math.Min(2 * 735, stereo.Length - at)));
        return [.. stereo.Where((_, i) => i % 2 == 0)];
    }

    static float Peak(IEnumerable<float> samples) => samples.Max(Math.Abs);

    /// <summary>
    /// The largest step between neighbours shows a click. A 440 hertz tone of level 0.5 steps by at
    /// most 0.5 * 2 * pi * 440 / 44100, about 0.031, so limits of 0.04 leave little room for a
    /// break.
    /// </summary>
    static float Jump(float[] samples) => samples.Zip(samples.Skip(1), (a, b) => Math.Abs(b - a)).Max();

    /// <summary>
    /// A sine rises through zero once in a period, so the count over one second is its frequency.
    /// </summary>
    static int Rises(float[] samples) => samples.Zip(samples.Skip(1), (a, b) => a < 0 && b >= 0 ? 1 : 0).Sum();

    [Theory]
    [InlineData(0.5f, 220)]
    [InlineData(1f, 440)]
    [InlineData(5.4f, 2376)]
    public void The_pitch_of_a_sound_source_changes_its_tone(float pitch, int hertz)
    {
        Hear(0.1f);
        _source.Pitch = pitch;
        // The tone lasts 8 seconds because a pitch of 5.4 uses up 5.4 seconds of it for each
        // second heard.
        _source.PlayOnce(Tone(440, 8));
        Assert.Equal(1, (float)Rises(Hear(1)) / hertz, 0.01f);
    }

    [Fact]
    public void Several_recordings_of_one_sound_are_played_in_turn()
    {
        Hear(0.1f);
        var sound = Tone(440, 0.1f, 0.2f);
        sound.OtherTakes = [Tone(440, 0.1f, 0.3f), Tone(440, 0.1f, 0.4f)];
        // The query is lazy: the sounds are played while the assertion reads it. Reading it a
        // second time would play four more and go on with the next take. Each 0.1 second take ends
        // within its 0.2 seconds of listening, so peaks do not mix.
        var heard = Enumerable
            .Range(0, 4)
            .Select(_ =>
            {
                _source.PlayOnce(sound);
                return MathF.Round(Peak(Hear(0.2f)), 2);
            });
        Assert.Equal([0.2f, 0.3f, 0.4f, 0.2f], heard);
    }

    [Fact]
    public void A_looping_sound_goes_on_without_a_gap_from_its_loop_point()
    {
        Hear(0.1f);
        // Periods of 100 frames; the last frame and the loop point stand at the same place of one.
        _source.Clip = Tone(441, 1.1f, loopStart: 1010);
        _source.Loop = true;
        _source.Play();
        // The clip has 48510 frames, so the next one would stand at place 10 of its period, just
        // like frame 1010. Five seconds pass the seam several times; the lower limit of the jump
        // shows that a tone is heard at all.
        var heard = Hear(5);
        Assert.InRange(Jump(heard), 0.02f, 0.04f);
        Assert.InRange(Peak(heard[^Rate..]), 0.49f, 0.51f);
    }

    [Fact]
    public void Many_loud_sounds_at_once_do_not_distort()
    {
        Hear(0.1f);
        // The peaks could add up to 30 * 0.9 = 27, far over full scale, yet the mix has to stay
        // below about 0.95. Afterwards a single quiet tone must come through at its own level
        // again.
        for (int i = 0; i < 30; i++)
            _source.PlayOnce(Tone(100 + 37 * i, 0.5f, 0.9f));
        Assert.InRange(Peak(Hear(0.5f)), 0.8f, 0.9501f);
        Hear(0.5f);
        _source.PlayOnce(Tone(440, 0.5f, 0.4f));
        Assert.InRange(Peak(Hear(0.5f)), 0.39f, 0.41f);
    }

    [Fact]
    public void A_sound_source_starts_its_next_clip_at_full_volume_while_the_last_one_fades()
    {
        _source.Clip = Tone(440, 5, 0.3f);
        _source.Play();
        List<float> heard = [];
        for (int frame = 0; frame < 60; frame++)
        {
            if (frame == 10)
            {
                // What was heard before the change is dropped, so the list begins with the
                // overlap. There the new 0.6 and the fading 0.3 may add up to 0.9; at the end only
                // the 0.6 is left.
                _source.Clip = Tone(440, 5, 0.6f);
                _source.PlayFrom(0, 0.4f);
                heard.Clear();
            }
            _world.Tick();
            heard.AddRange(Hear(1 / 60f));
        }
        Assert.InRange(Peak(heard.Take(Rate / 20)), 0.55f, 0.95f);
        Assert.InRange(Peak(heard.TakeLast(Rate / 10)), 0.59f, 0.61f);
    }

    [Fact]
    public void Music_that_jumps_to_another_place_keeps_its_beat()
    {
        // A beat is 0.1 seconds. Clicks of 8000 in the first half are heard at 0.24 and those of
        // 16000 in the second at 0.49, which tells the two places apart. The 120 frames last 2
        // seconds, so 20 beats must be heard, each at the same offset within a beat, also across
        // the leap.
        const int beat = 4410;
        _source.Clip = new()
        {
            Samples = (short[])
                [
                    .. Enumerable
                        .Range(0, 60 * beat)
                        .Select(i =>
                            (short)(
                                i % beat == 0
                                    ? i < 30 * beat
                                        ? 8000
                                        : 16000
                                    : 0
                            )
                        ),
                ],
        };
        _source.Loop = true;
        _source.Play();
        List<float> heard = [];
        for (int frame = 0; frame < 120; frame++)
        {
            if (frame == 40)
                _source.Leap(30 * beat, 0.25f);
            _world.Tick();
            heard.AddRange(Hear(1 / 60f));
        }
        int[] beats = [.. Enumerable.Range(0, heard.Count).Where(i => heard[i] > 0.1f)];
        Assert.Equal(20, beats.Length);
        Assert.All(beats, at => Assert.Equal(beats[0] % beat, at % beat));
        Assert.Equal((0.24f, 0.49f), (MathF.Round(heard[beats[0]], 2), MathF.Round(heard[beats[^1]], 2)));
    }

    [Fact]
    public void A_paused_sound_source_can_still_start_new_sounds()
    {
        Hear(0.1f);
        _source.Clip = Tone(440, 3);
        _source.Play();
        // The later checks need the clip to be still unfinished, which its 3 seconds allow for.
        // Pausing ends IsPlaying at once, while the sound itself is still fading.
        Hear(0.2f);
        _source.Pause();
        Assert.False(_source.IsPlaying);
        // The sound ebbs away instead of breaking off.
        var ebbing = Hear(0.4f);
        Assert.InRange(Jump(ebbing), 0, 0.05f);
        Assert.InRange(Peak(ebbing[(Rate / 20)..(Rate / 10)]), 0.1f, 0.3f);
        Assert.Equal(0, Peak(Hear(0.1f)));
        _source.PlayOnce(Tone(440, 0.1f));
        Assert.True(_source.IsPlaying);
        Assert.InRange(Peak(Hear(0.2f)), 0.4f, 0.6f);
        _source.Resume();
        Assert.InRange(Peak(Hear(0.1f)), 0.4f, 0.6f);
        _source.Pause();
        // Stopping also drops the paused clip, so resuming has nothing left to bring back.
        _source.Stop();
        _source.Resume();
        Hear(0.1f);
        Assert.Equal(0, Peak(Hear(0.1f)));
    }

    [Fact]
    public void Hushing_the_mixer_fades_all_sounds_out_and_in_again()
    {
        Hear(0.1f);
        _source.Clip = Tone(440, 3);
        _source.Play();
        Hear(0.1f);
        Mixer.Current.IsHushed = true;
        var heard = Hear(0.04f);
        Assert.InRange(Jump(heard), 0, 0.04f);
        Assert.Equal(0, Peak(Hear(0.1f)));
        Mixer.Current.IsHushed = false;
        heard = Hear(0.1f);
        Assert.InRange(Jump(heard), 0, 0.04f);
        Assert.InRange(Peak(heard[(Rate / 20)..]), 0.49f, 0.51f);
    }

    /// <summary>A window was minimised, and comes back. The game pauses its run only then.</summary>
    [Fact]
    public void A_held_mix_fades_and_stands_still_and_what_is_paused_at_its_return_is_not_heard()
    {
        Hear(0.1f);
        _source.Clip = Tone(440, 3);
        _source.Play();
        Hear(0.1f);
        Mixer.Current.IsHeld = true;
        Assert.InRange(Jump(Hear(0.04f)), 0, 0.04f);
        int frame = _source.Frame;
        // The tuple is evaluated from left to right: a second is pulled from the mixer first and
        // the frame is read after it, which shows that the source did not move on.
        Assert.Equal((0, frame), (Peak(Hear(1)), _source.Frame));
        Mixer.Current.IsHeld = false;
        // The mix is still silent just after its return, which leaves the game time to pause a
        // source before any of it is heard.
        Assert.Equal(0, Peak(Hear(0.03f)));
        _source.Pause();
        Assert.Equal(0, Peak(Hear(0.5f)));
        _source.PlayOnce(Tone(440, 0.1f));
        Assert.InRange(Peak(Hear(0.2f)), 0.4f, 0.6f);
    }

    [Fact]
    public void Sounds_end_in_time_without_a_sound_device()
    {
        // Nothing is pulled from the mixer here, so only ticks can end the sound. Its 0.1 seconds
        // are 6 ticks: it still plays after 5 and has ended after 8. The rounds show that the
        // source can be used again each time.
        for (int round = 0; round < 100; round++)
        {
            _source.Clip = Tone(440, 0.1f);
            _source.Play();
            for (int i = 0; i < 5; i++)
                _world.Tick();
            Assert.True(_source.IsPlaying);
            for (int i = 0; i < 3; i++)
                _world.Tick();
            Assert.False(_source.IsPlaying);
        }
    }

    [Fact]
    public void The_audio_thread_may_end_a_sound_before_the_game_does()
    {
        _source.PlayOnce(Tone(440, 0.1f));
        // The mixer runs through the whole tone before the world has ticked once.
        Hear(0.3f);
        for (int i = 0; i < 8; i++)
            _world.Tick();
        Assert.False(_source.IsPlaying);
        Assert.Equal(0, _world.Journal.Errors);
    }

    [Fact]
    public void A_switched_off_sound_source_is_silent_and_starts_anew_when_switched_on()
    {
        Hear(0.1f);
        (_source.Clip, _source.Loop, _source.PlayOnStart) = (Tone(441, 1), true, true);
        _source.Object.Active = false;
        _source.Object.Active = true;
        Assert.InRange(Peak(Hear(0.1f)), 0.4f, 0.6f);
        _source.Object.Active = false;
        // A loop does not break off.
        Assert.InRange(Peak(Hear(0.3f)[(Rate / 20)..(Rate / 10)]), 0.1f, 0.3f);
        Assert.Equal(0, Peak(Hear(0.1f)));
    }

    [Fact]
    public void A_sound_in_space_is_heard_by_its_distance_and_side()
    {
        SceneObject.Create("ear").Add<AudioListener>();
        (_source.Clip, _source.Loop, _source.SpatialBlend) = (Tone(441, 1), true, 1);
        _source.Play();
        (float Left, float Right) At(float x)
        {
            _source.Object.Position = new(x, 0, 5);
            _world.Tick();
            var stereo = new float[Rate];
            Mixer.Current.Fill(stereo);
            return (stereo[^2000..].Where((_, i) => i % 2 == 0).Max(), stereo[^2000..].Where((_, i) => i % 2 == 1).Max());
        }
        var (ahead, right, far) = (At(0), At(10), At(60));
        Assert.Equal(ahead.Left, ahead.Right, 0.001f);
        Assert.True(right.Right > 2 * right.Left && right.Right < ahead.Right);
        Assert.Equal((0, 0), far);
    }
}
