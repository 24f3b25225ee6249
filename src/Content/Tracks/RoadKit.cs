namespace Content;

/// <summary>What lies along one side of a stretch of road: -1 is its left, 1 its right.</summary>
delegate void Roadside(PieceMaker piece, int side, float from, float to);

/// <summary>How a zone builds its road. The kinds of pieces are the same everywhere; a kit says what they are made of.</summary>
abstract class RoadKit
{
    /// <summary>Metres from the middle of the road to its rims, and how deep all that stands beside it reaches.</summary>
    public const float Half = 2.4f,
        Depth = 13;

    /// <summary>Metres from the middle at which coins hang in a channel: its riders swing farther out than runners.</summary>
    public const float HollowLane = 1.2f;

    /// <summary>The height of coins in a hollow, where the game halves it: any lower, waves and ice would cut them.</summary>
    public const float HollowCoins = 1.05f;

    /// <summary>Metres by which the road falls on each stretch.</summary>
    public virtual float Fall => 0;

    /// <summary>Ground to run on, with whatever carries it.</summary>
    public abstract void Floor(PieceMaker piece, float left, float right, float from, float to);

    /// <summary>What carries the ground, where that is made apart.</summary>
    public abstract void Carry(PieceMaker piece, float left, float right, float from, float to);

    /// <summary>What keeps the runner on the road.</summary>
    public abstract void Rim(PieceMaker piece, int side, float from, float to);

    /// <summary>A step of a stair, with its upper side at 0 and its middle at the origin.</summary>
    public abstract Shape Step(PieceMaker piece, int number, float depth);

    /// <summary>The same of stones side by side, whose joints lie apart from those of the next step.</summary>
    protected static Shape Stones(Carver carver, int number, float depth, Color color)
    {
        const float width = Half * 2 / 3;
        var stones = new List<Shape>();
        for (float left = number % 2 == 0 ? -Half : -Half - width / 2; left < Half - 0.1f; left += width)
        {
            float from = MathF.Max(left, -Half),
                to = MathF.Min(left + width, Half);
            stones.Add(
                carver.Slab(to - from - 0.03f, 0.6f, depth + 0.1f, 0.06f).Paint(carver.Tint(color, 0.06f)).Move((from + to) / 2, -0.6f, 0)
            );
        }
        return Shape.Join(stones);
    }

    /// <summary>Little things on a finished stretch.</summary>
    /// <param name="share">How many, from 0 to 1.</param>
    public virtual void Dress(PieceMaker piece, float from, float to, float share = 0.35f) { }

    // Where the road ends

    /// <summary>A warning across the way, just before the edge.</summary>
    public virtual void Brink(PieceMaker piece, float left, float right, float z) =>
        piece.Add(Danger.Row(piece.Carver, right - left, 0.55f), (left + right) / 2, 0, z);

    /// <summary>Warnings where one side of the road is missing from here on.</summary>
    public virtual void Gap(PieceMaker piece, int side)
    {
        Danger.Flag(piece, side, 0.2f);
        Brink(piece, side < 0 ? -Half : 0.1f, side < 0 ? -0.1f : Half, -0.3f);
    }

    /// <summary>A broken end of the road; the runner comes to it, or lands behind it.</summary>
    public abstract void Break(PieceMaker piece, float z, bool comes);

    /// <summary>A ragged edge along the middle of the road, whose other half is gone.</summary>
    public abstract void Tear(PieceMaker piece, int side, float from, float to);

    // What stands around corners

    /// <summary>Colours of the round place where a road parts, from its middle to its rim.</summary>
    public virtual Color[] Round => [Palette.Gold, Color.Hex("2E9C94"), Color.Hex("E2C58E"), Color.Hex("C2A982")];

    /// <summary>What lies deep below a place that no landscape fits.</summary>
    public virtual void Under(PieceMaker piece, float left, float right, float from, float to) { }

    public abstract void Lamp(PieceMaker piece, float x, float ground, float z);

    /// <summary>Land beside a corner, that hides nothing of what comes.</summary>
    public abstract void Open(PieceMaker piece, int side, float from, float to);

    /// <summary>Low ground in the crook of a corner.</summary>
    public abstract void Crook(PieceMaker piece, int side, float from, float to, float reach);

    /// <summary>What is seen beyond the abyss behind a corner, beside the sign.</summary>
    public abstract void Beyond(PieceMaker piece, float z);

    /// <summary>A stretch of whole road.</summary>
    public void Road(PieceMaker piece, float from, float to, Roadside? rim = null)
    {
        Floor(piece, -Half, Half, from, to);
        foreach (int side in (int[])[-1, 1])
            (rim ?? Rim)(piece, side, from, to);
    }
}
