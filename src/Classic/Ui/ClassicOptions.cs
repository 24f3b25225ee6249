/*
 * Builds a card with three sliders and a switch whose values live in the sound manager, the touch
 * input and ClassicLessons, not in the panel. Row ties each slider to two functions: one stores a
 * new value, the other is asked again and again to bring the slider in line. A finished slider
 * leads to Keep after a short delay.
 */
namespace Zephyrine;

/// <summary>How loud the classic game is, how quickly it answers to a finger, and whether it teaches.</summary>
public sealed class ClassicOptions : ZP1_BasePanel
{
    const float RowHeight = 96,
        SecondsToKeep = 0.3f;

    static ZP1_AudioManager Sounds => ZP1_AudioManager.Instance!;
    static ZP1_TouchInput Touch => ZP1_TouchInput.Instance!;

    protected override void Build(SceneObject content)
    {
        var card = Card(content, "设置", 700);
        Row(card, 0, "音效", static () => Sounds.SoundVolume, static value => Sounds.SoundVolume = value);
        Row(card, 1, "音乐", static () => Sounds.MusicVolume, static value => Sounds.MusicVolume = value);
        Row(card, 2, "灵敏度", static () => Touch.Sensitivity, static value => Touch.Sensitivity = value);
        Name(card, 3, "教程");
        var place = Frame.At(Frame.TopRight, -60, Top(3) - 8, 116, 62);
        var lessons = Kit.Switch(card, place, false, static value => ClassicLessons.IsWanted = value);
        // Replaces the false given above with the real value, and follows changes made elsewhere.
        card.Add(new EachSecond(() => lessons.SetQuietly(ClassicLessons.IsWanted)));
        Kit.Button(card, "Button_Wood", Frame.At(Frame.Bottom, 0, 36, 360, 104), "返回", "Back", 48, ReturnMenu, "Back");
    }

    /// <summary>
    /// Offsets from the card's top run downwards: row 0 is at -130, row 3 at -130 - 3 * 96 = -418.
    /// </summary>
    static float Top(int row) => -130 - row * RowHeight;

    static void Name(SceneObject card, int row, string name) =>
        Kit.Text(card, name, Frame.At(Frame.TopLeft, 50, Top(row), 150, 76), 42, Kit.Pale, Frame.Left);

    void Row(SceneObject card, int row, string name, Func<float> tell, Action<float> changed)
    {
        Name(card, row, name);
        var slider = Kit.Slider(card, Frame.At(Frame.TopRight, -60, Top(row) - 22, 330, 32), 0, changed);
        slider.Finished = () =>
        {
            ZP1_AudioManager.PlayFX(ZP1_AudioManager.Effects.buttonClick);
            // Keys move the slider in many small steps: save once after the last.
            CancelDelay(nameof(Keep));
            // The name lets the next call cancel this one: two steps 0.2 seconds apart save once,
            // 0.3 seconds after the second.
            Delay(SecondsToKeep, Keep, nameof(Keep));
        };
        card.Add(new EachSecond(() => slider.SetQuietly(tell())));
    }

    static void Keep()
    {
        World.Current.Settings.Save();
        GameProfile.SharedInstance.Serialize();
    }
}
