using Category = Zephyrine.TrackPieceDefinition.Category;

namespace Content;

/// <summary>The kinds of pieces that every road has, whatever it is made of, under the same numbers.</summary>
static class UsualKinds
{
    public const int Start = 0,
        Plain = 1;

    // A jump or slide at full speed carries the runner past the next piece: no second obstacle may stand there.

    public static TrackPieceDefinition ToJump(int difficulty = 1, float odds = 1) =>
        new()
        {
            IsJumpOver = true,
            AllowDoubleObstacle = false,
            DifficultyLevel = difficulty,
            SelectionOdds = odds,
        };

    public static TrackPieceDefinition ToSlide(int difficulty = 1, float odds = 1) =>
        new()
        {
            IsSlideUnder = true,
            AllowDoubleObstacle = false,
            DifficultyLevel = difficulty,
            SelectionOdds = odds,
        };

    public static TrackPieceDefinition ToEither() =>
        new()
        {
            IsJumpOver = true,
            IsSlideUnder = true,
            AllowDoubleObstacle = false,
            DifficultyLevel = 1,
            SelectionOdds = 0.5f,
        };

    public static TrackPieceDefinition ToStumble() => new() { IsStumble = true, AllowDoubleObstacle = false };

    /// <summary>A second kind to stumble on: at the start of a run, most of what lies on the road must not end it.</summary>
    public static void Stones(this ZoneMaker zone, RoadKit road, Roadside left, Roadside right)
    {
        zone.Kind(30, "Loose stones", ToStumble());
        zone.Look("Stones", road.Between(left, right, InTheWay.Stones));
    }

    public static TrackPieceDefinition Half(int side, DeathTypes death = DeathTypes.Ledge, int difficulty = 2, float odds = 0.4f) =>
        new()
        {
            DeathType = death,
            IsLedgeLeft = side < 0,
            IsLedgeRight = side > 0,
            AllowDoubleObstacle = false,
            DifficultyLevel = difficulty,
            SelectionOdds = odds,
        };

    /// <summary>Something to be passed on one side.</summary>
    public static TrackPieceDefinition ToPass() =>
        new()
        {
            IsGenericObstacle = true,
            AllowDoubleObstacle = false,
            DifficultyLevel = 1,
        };

    /// <summary>A free piece to follow another one, so that the runner can look around.</summary>
    public static List<TrackPieceDefinition.ExtraPieceDefinition> Calm(this ZoneMaker zone) => [new() { ID = zone.Id(Plain) }];

    /// <summary>Corners to each side and to both, and side roads.</summary>
    /// <param name="straight">Lies beside the way past a side road.</param>
    /// <param name="signs">What points the way beyond a corner.</param>
    public static void Turns(
        this ZoneMaker zone,
        RoadKit road,
        Roadside straight,
        params (string Name, Action<PieceMaker, float, int[]> Shape)[] signs
    )
    {
        void Corner(int number, string title, string look, TrackPieceDefinition kind, params int[] sides)
        {
            kind.PostPieces = zone.Calm();
            zone.Kind(number, title, kind);
            foreach (var sign in signs)
                zone.Look(look + sign.Name, road.Turn(sign.Shape, sides));
        }
        Corner(2, "Turn left", "Left", new() { IsTurnLeft = true }, -1);
        Corner(3, "Turn right", "Right", new() { IsTurnRight = true }, 1);
        Corner(
            4,
            "Junction",
            "Junction",
            new()
            {
                IsJunction = true,
                IsTurnLeft = true,
                IsTurnRight = true,
            },
            -1,
            1
        );
        zone.Kind(
            5,
            "Fork left",
            new()
            {
                IsJunction = true,
                IsOptionalJunction = true,
                IsTurnLeft = true,
                PostPieces = zone.Calm(),
            }
        );
        zone.Look("ForkLeft", road.Fork(-1, straight));
        zone.Kind(
            6,
            "Fork right",
            new()
            {
                IsJunction = true,
                IsOptionalJunction = true,
                IsTurnRight = true,
                PostPieces = zone.Calm(),
            }
        );
        zone.Look("ForkRight", road.Fork(1, straight));
        zone.Kind(
            22,
            "Parting",
            new()
            {
                IsYJunction = true,
                IsTurnLeft = true,
                IsTurnRight = true,
                SelectionOdds = 0.7f,
                PostPieces = zone.Calm(),
            }
        );
        zone.Look("Parting", road.Parting(signs[0].Shape));
    }

    /// <summary>What leads up leads down again, so that the road keeps its height among the mountains.</summary>
    /// <param name="up">Numbers of the stairs there, of what lies between, and of the stairs back.</param>
    /// <param name="between">Nobody can rest on stairs alone: something is in the way between them.</param>
    public static void Hill(
        this ZoneMaker zone,
        RoadKit road,
        string name,
        float climb,
        int up,
        int on,
        int down,
        Roadside left,
        Roadside right,
        TrackPieceDefinition between,
        Action<PieceMaker> top
    )
    {
        zone.Kind(
            up,
            name,
            new()
            {
                IsStairs = true,
                DifficultyLevel = 1,
                SelectionOdds = 0.3f,
                CategoryType = Category.CompoundPieceStart,
                CompoundPieceMiddleType = zone.Id(on),
                CompoundPieceEndType = zone.Id(down),
            }
        );
        zone.Look(name, road.Stairs(climb, left, right));
        between.CategoryType = Category.CompoundPieceMiddle;
        zone.Kind(on, name + " top", between);
        zone.Look(name + "Top", top);
        zone.Kind(down, name + " end", new() { IsStairs = true, CategoryType = Category.CompoundPieceEnd });
        zone.Look(name + "End", road.Stairs(-climb, right, left));
    }

    public static void Bends(this ZoneMaker zone, RoadKit road, Roadside inside, Roadside outside)
    {
        zone.Kind(9, "Bend left", new() { IsCurveLeft = true, SelectionOdds = 0.3f });
        zone.Look("BendLeft", road.Bend(-30, inside, outside));
        zone.Kind(10, "Bend right", new() { IsCurveRight = true, SelectionOdds = 0.3f });
        zone.Look("BendRight", road.Bend(30, outside, inside));
    }
}
