namespace Zephyrine;

/// <summary>A number that counts on its label, with words before and behind it.</summary>
public static class TweenIntLabel
{
    /// <summary>Null when neither the object nor anything below it has a label.</summary>
    public static Tween? Begin(SceneObject item, float duration, int from, int to, string preText = "", string postText = "")
    {
        if (item.Below<Label>() is { } label)
            return Tween.Run(label, duration, share =>
                label.Text = $"{preText}{Math.Floor((1.0 - share) * from + (double)share * to):#,##0}{postText}"
            );
        KorvexLog.Error("UIUtilities", "TweenIntLabel needs a UILabel to work with");
        return null;
    }
}

/// <summary>A named value of the material that an object wears by itself.</summary>
public static class TweenShaderValue
{
    public static Tween Begin(SceneObject item, string shaderPropertyName, float duration, float to)
    {
        var material = item.Get<MeshRenderer>()?.Material;
        return Tween.To(item, material?[shaderPropertyName] ?? 1, to, duration, value => material?[shaderPropertyName] = value);
    }
}

/// <summary>The colour of that material.</summary>
public static class TweenShaderColor
{
    public static Tween Begin(SceneObject item, float duration, Color to)
    {
        var material = item.Get<MeshRenderer>()?.Material;
        var from = material?.Color ?? Color.White;
        return Tween.Run(item, duration, share => material?.Color = Color.Lerp(from, to, share));
    }
}

/// <summary>Keeps its rectangle around what stands below another object, a sibling.</summary>
public sealed class EnvelopContent : Component
{
    public SceneObject? targetRoot;

    /// <summary>Units by which each edge moves to the right or up.</summary>
    public int padLeft,
        padRight,
        padBottom,
        padTop;

    /// <summary>The edges lie at fixed distances from the middle of the target, as the numbers above say.</summary>
    public bool FixedWidth,
        FixedHeight;

    protected override void Enabled() => Execute();

    /// <summary>Fits the rectangle at once.</summary>
    public void Execute()
    {
        if (CalculateEnvelopRect() is { } box)
            UpdateWidgetAndAnchors(box);
    }

    /// <summary>Fits the rectangle over some seconds; null when there is nothing to go around.</summary>
    public Tween? ExecuteTween(float duration)
    {
        if (CalculateEnvelopRect() is not { } to || Object.Area is not { } area)
            return null;
        Vector2 place = new(Object.LocalPosition.X, Object.LocalPosition.Y);
        Box from = new(area.Box.Min + place, area.Box.Max + place);
        return Tween.Run(this, duration, share =>
            UpdateWidgetAndAnchors(new(Vector2.Lerp(from.Min, to.Min, share), Vector2.Lerp(from.Max, to.Max, share)))
        );
    }

    /// <summary>The rectangle around the target, in the space of the parent.</summary>
    Box? CalculateEnvelopRect()
    {
        if (targetRoot.Live() is not { } target || Object.Parent is not { } parent)
            return null;
        for (var above = Object; above is not null; above = above.Parent)
            if (above == target)
            {
                KorvexLog.Error("UIUtilities", "Target Root object should not be a parent of Envelop Content. Make it a sibling instead.");
                return null;
            }
        var boxes = target.AllBelow<Widget>().ConvertAll(static widget => widget.Object.Area!.WorldBox);
        if (boxes.Count == 0)
            return null;
        Vector3 low = parent.ToLocal(new(boxes.Select(static box => box.Min).Aggregate(Vector2.Min), 0)),
            high = parent.ToLocal(new(boxes.Select(static box => box.Max).Aggregate(Vector2.Max), 0));
        Box box = new(low.X + padLeft, low.Y + padBottom, high.X + padRight, high.Y + padTop);
        var middle = box.Middle;
        return new(
            FixedWidth ? middle.X + padLeft : box.Min.X,
            FixedHeight ? middle.Y + padBottom : box.Min.Y,
            FixedWidth ? middle.X + padRight : box.Max.X,
            FixedHeight ? middle.Y + padTop : box.Max.Y
        );
    }

    void UpdateWidgetAndAnchors(Box box)
    {
        if (Object.Area is not { } area)
            return;
        area.Size = box.Size;
        Object.LocalPosition = new(box.At(area.Pivot), Object.LocalPosition.Z);
    }
}
