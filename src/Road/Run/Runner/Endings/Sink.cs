/*
 * Moves the model along an arc into the water over SinkTime, then calls GoUnder, and once IsGone
 * holds raises the hat at the same spot.
 */
namespace Zephyrine;

/// <summary>The runner leaps into water, and only his hat comes up.</summary>
public sealed class Sink(ZPRunnerPawn runner) : Ending(runner)
{
    const float SinkTime = 0.3f,
        LeapAhead = 1.9f,
        LeapHeight = 1.6f,
        UnknownDepth = 1;

    public override Shot? Shot => new(new(2.5f, 2, -2.2f), new(0, -0.5f, 1.9f));
    public override Vector3 Middle => Ahead(LeapAhead) with { Y = Water };

    public override void Begin()
    {
        // Without a known water level, Middle and the arc would be infinite.
        if (Water == float.NegativeInfinity)
            Water = Place.Y - UnknownDepth;
    }

    protected override void Advance(SceneObject model)
    {
        if (IsGone)
            RaiseHat(Middle, SinkTime + HatRises);
        else if (Seconds >= SinkTime)
            GoUnder(Middle);
        else
        {
            float way = Seconds / SinkTime;
            // LeapHeight cancels out at way = 1, leaving Water - Place.Y - Under: the leap's
            // height never changes where it ends.
            model.Position =
                Ahead(LeapAhead * way) + new Vector3(0, LeapHeight * way - (LeapHeight + Place.Y - Water + Under) * way * way, 0);
        }
    }
}
