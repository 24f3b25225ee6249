namespace Zephyrine;

/// <summary>Gives its widget the next colour of a list with each click.</summary>
public sealed class UIColorChangeOnClick : Component
{
    public List<Color> PickColors = [];

    int _colorIdx;

    protected override void Created() => Paint();

    public void OnClick()
    {
        _colorIdx = (_colorIdx + 1) % Math.Max(1, PickColors.Count);
        Paint();
    }

    void Paint()
    {
        if (Object.Get<Widget>() is { } widget && PickColors.Count > 0)
            widget.Tint = PickColors[_colorIdx];
    }
}

/// <summary>What other screens may do with a button that stands there already.</summary>
public static class SpareButtons
{
    extension(Button button)
    {
        /// <summary>Shows the button with a text, and replaces its listener.</summary>
        public void AddButton(string drawText, Action action)
        {
            (button.Clicked, button.Object.Active) = (action, true);
            if (button.Object.Below<Label>(inactive: true) is { } label)
                label.Text = drawText;
        }

        /// <summary>Hides the button, and removes its listener.</summary>
        public void DisableButton() => (button.Clicked, button.Object.Active) = (null, false);
    }
}

/// <summary>Has the button of its object open a menu.</summary>
public sealed class UGUIPushSceneButton : Component
{
    public string SceneName = "";

    protected override void Enabled()
    {
        if (Object.Get<Button>() is { } button)
            button.Clicked = ButtonCallback;
        else
            KorvexLog.Warn("PushSceneButtonCallback", "UGUIPushSceneButton: no UIMenuButton on object: {0}", Object.Name);
    }

    public void ButtonCallback()
    {
        Reports.Send("ButtonClicked", ("Source", Object.Name));
        WorldInfo.UISystemController?.PushMenu(SceneName);
    }
}

/// <summary>Plays a movement again and again, to draw the look to a button.</summary>
public sealed class SimpleButtonAnimation : Component
{
    public AnimationPlayer? Animator;

    /// <summary>The clip.</summary>
    public string AnimationTriggerName = "";

    /// <summary>Seconds from one movement to the next; the first one comes after half of them.</summary>
    public float RepeatDelay = 5;

    protected override void Enabled() => StartAnimation();

    protected override void Disabled() => StopAnimation();

    public void StartAnimation() => Repeat(RepeatDelay / 2, RepeatDelay, Animate, nameof(Animate));

    public void StopAnimation() => CancelDelay(nameof(Animate));

    void Animate()
    {
        Animator.Live()?.Rewind(AnimationTriggerName);
        Animator.Live()?.Play(AnimationTriggerName);
    }
}

/// <summary>Plays the clips of the <see cref="AnimationPlayer"/> on its object, and tells when one has run its length.</summary>
public sealed class UIAnimationControl : Component
{
    float _playbackRate = 1;

    public event Action? CallOnFinished;

    AnimationPlayer? Player => Object.Get<AnimationPlayer>();

    /// <summary>The clip's seconds at the present rate; 0 for an unknown clip.</summary>
    public float GetClipLength(string inClipName) => (Player?[inClipName]?.Length ?? 0) / _playbackRate;

    public void PlayClip(string inClipName)
    {
        if (Player is not { } player || player[inClipName] is not { } state)
            return;
        state.Speed = _playbackRate;
        player.Stop();
        player.Play(inClipName);
        if (CallOnFinished is not null)
            Delay(state.Length / state.Speed, () => CallOnFinished?.Invoke());
    }

    /// <summary>The name of the clip; empty when there is none.</summary>
    public string PlayRandomClip()
    {
        if (Player is not { States: { Count: > 0 } clips })
            return "";
        string name = clips[World.Current.Random.Next(clips.Count)].Name;
        PlayClip(name);
        return name;
    }

    public void PlayQueued(string inClipName)
    {
        if (Player is not { } player || player[inClipName] is not { } state)
            return;
        player.PlayQueued(inClipName);
        state.Speed = _playbackRate;
    }

    /// <summary>Sets the speed of all clips: 2 is twice as fast.</summary>
    public void SetPlaybackRate(float inRate)
    {
        _playbackRate = inRate;
        foreach (var state in Player?.States ?? [])
            state.Speed = inRate;
    }

    /// <summary>Poses the object as a clip has it at a share of its length.</summary>
    public void SetClipToPosition(string inClipName, float inPosition)
    {
        if (Player is not { } player || player[inClipName] is not { } state)
            return;
        player.Stop();
        state.Enabled = true;
        state.Weight = 1;
        state.Share = inPosition;
        player.Sample();
        state.Enabled = false;
    }

    public void Deactivate() => Object.Active = false;
}
