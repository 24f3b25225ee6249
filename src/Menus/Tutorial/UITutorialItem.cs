namespace Zephyrine;

/// <summary>One kind of message of a tutorial, played by its script.</summary>
public sealed class UITutorialItem(TutorialScript script) : Component
{
    /// <summary>
    /// The words stand below the score and above the end of the road, where a sign may point round the corner; on two lines if need be, and
    /// beside the power meter.
    /// </summary>
    const float TextTop = 175,
        TextWidth = 500,
        TextRoom = 170;
    const float ArrowSize = 180,
        ArrowAside = 108;

    /// <summary>Units from the middle between which an arrow melts that flies aside: beyond are the power meter and the edge of the window.</summary>
    const float MeltFrom = 140,
        Molten = 290;

    /// <summary>Seconds between two looks whether the player has turned.</summary>
    const float Look = 0.05f;

    readonly Dictionary<TutorialPart, (SceneObject Node, Vector3 Place, Group Group)> _parts = [];
    Label? _label;

    /// <summary>What leans, in the same place in all messages that have it.</summary>
    public SceneObject? Device => _parts.TryGetValue(TutorialPart.Device, out var part) ? part.Node : null;

    public static UITutorialItem Create(SceneObject parent, string name, TutorialScript script)
    {
        var item = Kit.Node(parent, name, Frame.Fill()).Add(new UITutorialItem(script));
        foreach (var part in script.Steps.Select(s => s.Part).Distinct())
        {
            var node = item.Make(part);
            item._parts[part] = (node, node.LocalPosition, node.Add<Group>());
        }
        item.Disable();
        return item;
    }

    SceneObject Make(TutorialPart part)
    {
        switch (part)
        {
            case TutorialPart.Words:
                var place = Frame.At(Frame.Top, 0, -TextTop, TextWidth, TextRoom);
                return (_label = Kit.Text(Object, script.Text, place, 68, Kit.Gold, wraps: true)).Object;
            case TutorialPart.Device:
                // What leans: the two keys for it. An arrow needs the room below the text.
                bool isHigh = Has(TutorialPart.Arrow);
                var device = Kit.Node(Object, "Device", Frame.At(Frame.Middle, 0, isHigh ? 170 : 80, 260, 110));
                foreach (var (key, x) in (ReadOnlySpan<(string, float)>)[("A", -70), ("D", 70)])
                {
                    var plate = Kit.Picture(device, "Button_Dark", Frame.At(Frame.Middle, x, 0, 104, 104)).Object;
                    Kit.Text(plate, key, Frame.Fill(10, 12, 10, 6), 62, Kit.Light);
                }
                Kit.Text(device, "或者移动鼠标", Frame.At(Frame.Middle, 0, isHigh ? 80 : -80, 320, 46), 34, Kit.Light, name: "Mouse");
                return device;
            default:
                int side = part == TutorialPart.LeftArrow ? -1 : 1;
                float aside = Has(TutorialPart.LeftArrow) ? side * ArrowAside : 0;
                var arrow = Kit.Picture(Object, "Swipe", Frame.At(Frame.Middle, aside, 0, ArrowSize, ArrowSize)).Object;
                arrow.LocalRotation = Space.FromAngles(0, 0, side * script.ArrowTurn);
                return arrow;
        }

        bool Has(TutorialPart other) => script.Steps.Any(step => step.Part == other);
    }

    /// <param name="text">Takes the place of the usual one when it is not empty.</param>
    public void Show(string text)
    {
        if (Object.Active && !script.Restarts)
            return;
        Stop();
        Object.Active = true;
        if (script.LeadsRoundCorner && Corner is { Definition: var corner })
        {
            _parts[TutorialPart.LeftArrow].Node.Active = corner.IsTurnLeft;
            _parts[TutorialPart.Arrow].Node.Active = corner.IsTurnRight;
        }
        _label?.Text = text.Length > 0 ? text : script.Text;
        // From last to first: where several steps change the same, the first gives the start.
        foreach (var step in script.Steps.Reverse())
            Apply(step, step.From);
        foreach (var step in script.Steps)
        {
            var tween = Tween
                .To(this, step.From, step.To, step.Seconds, value => Apply(step, value))
                .With(step.Rocks ? Ease.InOutSine : Ease.OutQuad)
                .After(step.Start)
                .OnGameTime();
            if (step.Rocks)
                tween.Repeat(0, Loop.BackAndForth);
        }
        Delay(script.Seconds, End);
    }

    static TrackPiece? Corner => ZPWorldInfo.RunnerGame?.Tutorials.Corner;

    void End()
    {
        if (script.LeadsRoundCorner && Corner is not null)
            Delay(Look, End);
        else
            Disable();
    }

    public void Disable()
    {
        Stop();
        Object.Active = false;
    }

    void Stop()
    {
        World.Current.Tweens.Kill(this);
        CancelDelay();
    }

    void Apply(TutorialStep step, float value)
    {
        var (node, place, group) = _parts[step.Part];
        switch (step.Motion)
        {
            case TutorialMotion.Fade:
                group.Alpha = value;
                break;
            case TutorialMotion.Right:
                node.LocalPosition = place with { X = place.X + value };
                node.Get<Picture>()?.Tint = Color.White.Fade(
                    Math.Clamp((Molten - MathF.Abs(node.LocalPosition.X)) / (Molten - MeltFrom), 0, 1)
                );
                break;
            // A text is placed from the middle of the picture, all else moves from where it stands.
            case TutorialMotion.Up:
                node.LocalPosition = place with { Y = step.Part == TutorialPart.Words ? value : place.Y + value };
                break;
            case TutorialMotion.Turn:
                node.LocalRotation = Space.FromAngles(0, 0, value);
                break;
            default:
                node.LocalScale = new(value, value, 1);
                break;
        }
    }
}
