namespace Zephyrine;

/// <summary>Hangs something that belongs to a character on a part of its figure. It is seen and hidden with the pawns of a run.</summary>
public sealed class CharacterPersonalAttachmentParentAssigner : Component
{
    static readonly PerGame<List<CharacterPersonalAttachmentParentAssigner>> _all = new(static () => []);

    public SceneObject? parent;

    protected override void Created() => _all.Value.Add(this);

    protected override void Started()
    {
        if (parent.Live() is not { } holder)
            return;
        Object.SetParent(holder, keepWorld: false);
        (Object.LocalPosition, Object.LocalRotation, Object.LocalScale) = (Vector3.Zero, Space.FromAngles(-90, 90, 0), Vector3.One);
    }

    protected override void Destroyed() => _all.Value.Remove(this);

    /// <summary>Only the first attachment in the scene is seen and hidden with the pawns.</summary>
    internal static void Show(bool on)
    {
        if (_all.Value is [var first, ..] && first.Object.Below<SkinnedRenderer>(inactive: true) is { } worn)
            worn.IsEnabled = on;
    }
}
