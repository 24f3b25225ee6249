namespace Zephyrine;

/// <summary>How loud the classic game is, how quickly it answers to a finger, and whether it teaches.</summary>
public sealed class ClassicOptions : ZP1_BasePanel
{
    const float RowHeight = 96,
        SecondsToKeep = 0.3f;

    Slider _sound = null!,
        _music = null!,
        _sensitivity = null!;
    Toggle _lessons = null!;

    protected override void Build(SceneObject content)
    {
        var card = Card(content, "设置", 700);
        _sound = Row(card, 0, "音效", value => ZP1_AudioManager.Instance!.SoundVolume = value);
        _music = Row(card, 1, "音乐", value => ZP1_AudioManager.Instance!.MusicVolume = value);
        _sensitivity = Row(card, 2, "灵敏度", value => ZP1_TouchInput.Instance!.Sensitivity = value);
        Name(card, 3, "教程");
        _lessons = Kit.Switch(card, Frame.At(Frame.TopRight, -60, Top(3) - 8, 116, 62), false, value => ClassicLessons.IsWanted = value);
        Kit.Button(card, "Button_Wood", Frame.At(Frame.Bottom, 0, 36, 360, 104), "返回", "Back", 48, ReturnMenu, "Back");
    }

    static float Top(int row) => -130 - row * RowHeight;

    static void Name(SceneObject card, int row, string name) =>
        Kit.Text(card, name, Frame.At(Frame.TopLeft, 50, Top(row), 150, 76), 42, Kit.Pale, Frame.Left);

    Slider Row(SceneObject card, int row, string name, Action<float> changed)
    {
        Name(card, row, name);
        var slider = Kit.Slider(card, Frame.At(Frame.TopRight, -60, Top(row) - 22, 330, 32), 0, changed);
        slider.Finished = () =>
        {
            ZP1_AudioManager.PlayFX(ZP1_AudioManager.Effects.buttonClick);
            // Keys move the slider in many small steps: save once after the last.
            CancelDelay(nameof(Keep));
            Delay(SecondsToKeep, Keep, nameof(Keep));
        };
        return slider;
    }

    static void Keep()
    {
        World.Current.Settings.Save();
        GameProfile.SharedInstance.Serialize();
    }

    protected override void Refresh()
    {
        _sound.SetQuietly(ZP1_AudioManager.Instance!.SoundVolume);
        _music.SetQuietly(ZP1_AudioManager.Instance.MusicVolume);
        _sensitivity.SetQuietly(ZP1_TouchInput.Instance!.Sensitivity);
        _lessons.SetQuietly(ClassicLessons.IsWanted);
    }
}
