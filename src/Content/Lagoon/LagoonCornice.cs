/*
 * Builds the third zone of the lagoon region, a ledge path that hugs the rock on one side and is
 * open on the other. Make registers the stairs up and down, then runs one loop twice to register
 * mirrored pieces for the left and the right path, then the parting that leads to either. Most
 * models are closures made for a side, -1 for left and 1 for right, and multiply x by it to mirror
 * themselves. Face, Pillars, Vineyard and Offing share one signature, so that Road.Ledge can set
 * them on either side. After Build the camera settings are added to the finished object.
 */
using static Content.InTheWay;
using static Content.UsualKinds;
using Category = Zephyrine.TrackPieceDefinition.Category;
using Transition = Zephyrine.TrackPieceDefinition.LedgeZoneTransition;

namespace Content;

/// <summary>
/// A narrow path along the cliffs above the lagoon. A runner who leans towards the rock stays on it, and follows it around the corners; now
/// and then it changes to the other side.
/// </summary>
public static class LagoonCornice
{
    /// <summary>
    /// Number is the zone within the region, while Left and Right are piece numbers within the
    /// zone. That Number and Right are both 3 has no meaning, and one can change without the other.
    /// </summary>
    const int Number = 3,
        Left = Plain,
        Right = 3;
    /// <summary>
    /// The path runs from Half on the side of the rock to Inner beyond the middle line: for side 1
    /// that is x from -0.1 to Half, for side -1 from -Half to 0.1.
    /// </summary>
    const float Length = Stretches.Length,
        Half = RoadKit.Half,
        Inner = 0.1f;

    internal static readonly RoadKit Road = new Cornice();

    public static readonly ZoneBundleInfo Info = ZoneMaker.Bundle(LagoonRegion.Name, Number, "Cornice");

    public static readonly Recipe Recipe = new(Info, () => [("Zones/Lagoon/Cornice", Make())]);

    public static SceneObject Make(bool bakes = true)
    {
        var zone = new ZoneMaker(LagoonRegion.ID, Number, "Cornice");
        // Names the one piece that has to follow. The number counts within this zone, and zone.Id
        // turns it into the ID that definitions refer to. A new list is made at every call, so
        // that no two definitions share one.
        List<TrackPieceDefinition.ExtraPieceDefinition> Then(int piece) => [new() { ID = zone.Id(piece) }];

        // The zone begins on the left path. The ledge flag, the piece that follows, the hint to
        // tilt left and the arrow in Ascent all say so, and have to be changed together.
        zone.Kind(
            0,
            "Up to the cliffs",
            new()
            {
                CategoryType = Category.ZoneEntranceTransition,
                IsStairs = true,
                IsLedgeLeft = true,
                PostPieces = [new() { ID = zone.Id(Left), Hint = Lessons.Say(ZP2TutorialTrackPacing.DisplayType.TiltLeft, "靠向山壁!") }],
            }
        );
        zone.Look("Ascent", Ascent);
        // Both ledge flags are set, as the way down can follow the left path as well as the right
        // one.
        zone.Kind(
            2,
            "Down to the causeway",
            new()
            {
                CategoryType = Category.ZoneExitTransition,
                IsStairs = true,
                IsLedgeLeft = true,
                IsLedgeRight = true,
            }
        );
        zone.Look("Descent", Descent);

        // The first round makes the left pieces and the second the right ones. The name is
        // appended to every kind and look, which keeps the two sets apart.
        foreach (var (side, path, name) in ((int, int, string)[])[(-1, Left, "Left"), (1, Right, "Right")])
        {
            // Changes the definition it is given and returns that same object. It runs after
            // ToJump or ToSlide has made the definition, so its ledge flags and death type replace
            // whatever those set.
            TrackPieceDefinition Along(TrackPieceDefinition kind)
            {
                kind.IsLedgeLeft = side < 0;
                kind.IsLedgeRight = side > 0;
                kind.DeathType = DeathTypes.Ledge;
                return kind;
            }
            // Shifts the piece numbers for the right side by one: the headlands are 4 and 5, the
            // crossings 6 and 7, the fallen paths 11 and 12, the palms 13 and 14. A new kind in
            // this loop needs two free numbers in a row.
            int further = side < 0 ? 0 : 1;
            zone.Kind(path, "Path " + name, Along(new()));
            zone.Look("Rock" + name, Road.Ledge(side, Face, Offing))
                .Look("Garden" + name, Road.Ledge(side, LagoonSides.Ledges, LagoonSides.Lookout))
                .Look("Pillars" + name, Road.Ledge(side, Pillars, Offing))
                .Look("Vineyard" + name, Road.Ledge(side, Vineyard, Offing));
            // The corner turns towards the rock, and the path behind it keeps to the same side, so
            // the turn flag, the ledge flag and the next piece all follow from side.
            zone.Kind(
                4 + further,
                "Headland " + name,
                Along(
                    new()
                    {
                        IsTurnLeft = side < 0,
                        IsTurnRight = side > 0,
                        PostPieces = Then(path),
                    }
                )
            );
            zone.Look("Headland" + name, Headland(side));
            // The transition is named by the side on which it ends.
            var crossing = side < 0 ? Transition.RightToLeft : Transition.LeftToRight;
            // Along marks the side on which the crossing ends, not the one where it begins. Piece
            // 6, Over to Left, thus has IsLedgeLeft, goes from right to left and is followed by
            // the left path.
            zone.Kind(6 + further, "Over to " + name, Along(new() { LedgeZoneTransitionType = crossing, PostPieces = Then(path) }));
            // Coins on the far side would draw people off the path before it widens.
            zone.Look("OverTo" + name, Over(side), TrackPieceDefinition.CoinPlacement.None);
            zone.Kind(11 + further, "Fallen path " + name, Along(ToJump()));
            zone.Look("Fallen" + name, Fallen(side));
            zone.Kind(13 + further, "Palm " + name, Along(ToSlide()));
            // Palm lays no path and sets no length of its own, so it has to come second, on top of
            // a complete ledge piece.
            zone.Look("Palm" + name, Road.Ledge(side, Face, LagoonSides.Lookout).And(Palm(side)));
        }
        // The parting is open from either side of the path: its transition lets the runner cross.
        zone.Kind(
            8,
            "Parting of the path",
            new()
            {
                IsYJunction = true,
                IsTurnLeft = true,
                IsTurnRight = true,
                SelectionOdds = 0.35f,
                IsLedgeLeft = true,
                LedgeZoneTransitionType = Transition.RightToLeft,
                JunctionPostPieces = [new() { PathPostPieces = Then(Left) }, new() { PathPostPieces = Then(Right) }],
            }
        );
        // Sign is handed over as a method, and Parting calls it with the place and the sides to
        // show. Headland calls the same method with a single side.
        zone.Look("Parting", Road.Parting(Sign));

        CorniceSights.Add(zone);
        // Tilting does the steering here, so the zone is marked as a ledge zone that turns by
        // tilt. Coins keep within 1 of the middle line.
        var made = zone.Build(
            new RegionZoneInfo
            {
                Gameplay = ZPGameRunnerGameplay.Run,
                IsLedgeZone = true,
                UseTiltForTurn = true,
                TiltRatePercentModifier = 1.2f,
                CoinSettings = new() { MaxHorizontalOffset = 1 },
            },
            bakes
        );
        CameraTransition view = new()
        {
            PitchHeightSettings = CameraSettingsType.Custom,
            CameraPitchHeight = 1.3f,
            FollowDistanceSettings = CameraSettingsType.Custom,
            CameraFollowDistance = 6.2f,
        };
        made.Add(new CameraSettings { Transition = view });
        return made;
    }

    /// <summary>
    /// Joins two builders into one that runs them in order on the same piece, so the second can
    /// build on what the first has laid.
    /// </summary>
    static Action<PieceMaker> And(this Action<PieceMaker> first, Action<PieceMaker> then) =>
        piece =>
        {
            first(piece);
            then(piece);
        };

    // The rock beside the path, and what is seen on the other side

    /// <summary>The cliff goes on upwards, with palms and flowers in every crack.</summary>
    static void Face(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        // Line returns a function that gives the height of the wall at a given z. The palms below
        // ask it, and so stand on the uneven top instead of floating over it or sinking in.
        var lower = Reef.Wall.Line(piece, side, from, to, 2.9f, 1.4f, 3, Deep);
        var upper = Reef.Wall.Line(piece, side, from, to, 6, 4.8f, 7, Deep);
        // Starts half a step in, so that neighbouring pieces keep the rhythm: from 0 to 10 this
        // gives z = 1.7, 5.1 and 8.5. The shorter stretches in Over simply get fewer plants.
        for (float z = from + 1.7f; z < to; z += 3.4f)
        {
            Reef.Blossom(piece, side * 3.6f, carver.Between(0.4f, 1.2f), z + 1.5f, carver.Between(0.5f, 0.8f));
            if (carver.Chance(0.6f))
                Reef.Palm(piece, side * 5.2f, lower(z), z, 0.62f);
            if (carver.Chance(0.5f))
                Reef.Palm(piece, side * 8.6f, upper(z), z, 0.8f, Detail.Medium);
        }
    }

    /// <summary>
    /// The height at which the rock of this zone has its foot, far enough below the path at 0 that
    /// no lower edge shows beside it. Walls and rocks take it as their base, and the terraces
    /// reckon their height from it.
    /// </summary>
    const float Deep = -9;

    /// <summary>
    /// A copy of the common wall with other colours. The shape stays that of Reef.Wall, which is
    /// itself unchanged.
    /// </summary>
    static readonly Strata _limestone = Reef.Wall with
    {
        Foot = Color.Hex("5A7C92"),
        Low = Color.Hex("C8B48A"),
        High = Color.Hex("FBF0D0"),
        Ledge = Color.Hex("FFF8E4"),
        Lip = Color.Hex("A8C84A"),
    };

    /// <summary>The cliff is white, and hangs back behind a row of slender rocks.</summary>
    static void Pillars(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        _limestone.Line(piece, side, from, to, 6.2f, 3.4f, 6.4f, Deep);
        // Four rocks, 3 apart, at 1.5, 4.5, 7.5 and 10.5 behind from. Their number does not depend
        // on to, so this side belongs on a stretch of about 12. Palms and bushes take turns on
        // their tops.
        for (int i = 0; i < 4; i++)
        {
            float z = from + 1.5f + i * 3,
                top = carver.Between(0.6f, 3.8f);
            Reef.Rock(piece, side * carver.Between(4.4f, 5.2f), top, z, carver.Between(2, 2.9f), sea: Deep);
            if (i % 2 == 0)
                Reef.Palm(piece, side * 4.9f, top - 0.2f, z, carver.Between(0.4f, 0.65f));
            else
                piece.Add(carver.Leaves(2, 1.2f, 2, 3, Color.Hex("1F7A3E"), Color.Hex("8FCB44")), side * 4.8f, top - 0.2f, z);
            Reef.Blossom(piece, side * 3.5f, carver.Between(-0.4f, 0.3f), z + 1.4f, carver.Between(0.6f, 0.9f), color: "FF8A3A");
        }
    }

    /// <summary>Terraces with vines, which somebody must have carried up here.</summary>
    static void Vineyard(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        for (int i = 0; i < 3; i++)
        {
            // The terraces rise away from the path: x is 4.5, 7.1 and 9.7, the top 0.2, 1.7 and
            // 3.2. The slabs are 2.9 wide but 2.6 apart, so they overlap and leave no gap between
            // the steps.
            float x = side * (4.5f + i * 2.6f),
                top = 0.2f + i * 1.5f;
            for (float z = from + 2; z < to; z += 4)
            {
                float high = top + carver.Between(-0.15f, 0.15f);
                // The slab stands on Deep and must reach up to high, hence the height high - Deep:
                // a top of 0.2 needs 9.2. Faces that look upwards are painted as grass, the others
                // as stone.
                piece.Add(
                    carver
                        .Slab(2.9f, high - Deep, 3.95f, 0.1f)
                        .Paint((_, normal, _) => carver.Tint(normal.Y > 0.7f ? "7FB84A" : "E2B48A", 0.05f)),
                    x,
                    Deep,
                    z
                );
                // Two rows of vines, 1 before and 1 behind the middle of the slab. The furthest
                // terrace has them at Medium detail.
                for (int k = 0; k < 2; k++)
                    piece.Add(
                        carver.Leaves(1.1f, 1.3f, 1.5f, 2, Color.Hex("3A7A34"), Color.Hex(k == 0 ? "9CCB4A" : "C8C84A")),
                        x,
                        high,
                        z + k * 2 - 1,
                        0,
                        i < 2 ? Detail.Always : Detail.Medium
                    );
            }
        }
    }

    /// <summary>The open lagoon far below, with room for something to see.</summary>
    static void Offing(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        // Water returns the level of its surface. The rocks and the room on the water are set by
        // that value, so they move along if the sea does.
        float level = Reef.Water(piece, side, from, to, 17, Cornice.Sea);
        for (int i = 0; i < 2; i++)
            Reef.Rock(
                piece,
                side * carver.Between(14.4f, 15.6f),
                level + carver.Between(0.8f, 4),
                from + 3 + i * 6,
                carver.Between(2, 3),
                sea: level
            );
        // Keeps two rooms free, one on the water and one in the air at the height of the path.
        // They end half a unit before either end of the stretch: from 0 to 12 the middle is 6 and
        // the length 11. The rocks stand further out, beyond x = 14.
        foreach (var (kind, height) in ((RoomKind, float)[])[(RoomKind.Water, level), (RoomKind.Air, 0)])
            piece.Room(kind, side * 7.9f, height, (from + to) / 2, 8.6f, to - from - 1);
    }

    // Where the path does more than lead on

    /// <summary>Around a corner of the cliff, on its own side.</summary>
    static Action<PieceMaker> Headland(int side) =>
        piece =>
        {
            const float arm = 9;
            var carver = piece.Carver;
            // Min and Max put the edges in rising order for both sides, as the mirrored values
            // change places when side is negative.
            float near = MathF.Min(-side * Inner, side * Half),
                far = MathF.Max(-side * Inner, side * Half);
            piece.Corner(arm, arm, side);
            // The floor runs 0.8 past the corner to carry the width of the path, but the rim on
            // the rock side stops before the turn, where it would bar the way.
            Road.Floor(piece, near, far, 0, arm + 0.8f);
            Road.Rim(piece, side, 0, arm - Half - 0.4f);
            Road.Tear(piece, -side, 0, arm + 0.8f);
            Road.Brink(piece, near, far, arm + 0.48f);
            for (int i = 0; i < 2; i++)
            {
                Reef.Rock(piece, side * (5.2f + i * 3.4f), carver.Between(-0.3f, 0.3f) + i * 1.2f, 2.2f - i * 0.5f, 4, sea: Deep);
                Reef.Blossom(piece, side * (3.6f + i * 2.4f), 0.1f, 4.3f, 0.8f);
            }
            Reef.Palm(piece, side * 5.4f, -0.2f, 2, 0.7f);
            LagoonSides.Lookout(piece, -side, 0, arm);
            // Turns what follows around the corner: z now leads to the side, and x across it. For
            // side 1 the place (1, 0, 4) becomes (4, 0, 8), for side -1 the place (-1, 0, 4)
            // becomes (-4, 0, 8). The floor starts at Half, since the first arm already covers the
            // corner. The course must be reset before the sign and the trigger, which lie straight
            // ahead.
            piece.Course = place => new(side * place.Z, place.Y, arm - side * place.X);
            Road.Floor(piece, near, far, Half, arm);
            Road.Tear(piece, -side, Half, arm);
            piece.Course = static place => place;
            Road.Under(piece, -16, 16, arm, arm + 18);
            Sign(piece, arm + 16, [side]);
            // Lies below the path and beyond the corner, from 12.5 to 16.5 along z, so it meets a
            // runner who went straight on and is falling.
            piece.Trigger(TrackTrigger.MissedTurn, new(0, -1.6f, arm + 5.5f), new(9, 2, 4), DeathTypes.Fall);
        };

    /// <summary>The path crosses a saddle of the cliff to its other side; arrows of shells on the ground say so.</summary>
    static Action<PieceMaker> Over(int side) =>
        piece =>
        {
            // The rock is on the side opposite to side in the first half and on side in the
            // second, with 2 free in the middle for the saddle. Floor is laid over the full width,
            // and rims guard the open edge except for the first and last 2.5, where the narrow
            // paths join.
            const float length = Length * 1.5f,
                narrow = 2.5f;
            var carver = piece.Carver;
            piece.Straight(length);
            Road.Floor(piece, -Half, Half, 0, length);
            Face(piece, -side, 0, length / 2 - 1);
            Face(piece, side, length / 2 + 1, length);
            LagoonSides.Lookout(piece, side, 0, length / 2);
            LagoonSides.Lookout(piece, -side, length / 2, length);
            Road.Rim(piece, side, narrow, length / 2);
            Road.Rim(piece, -side, length / 2, length - narrow);
            // The arrows lead across: for side 1 they lie at x = -0.75, 0 and 0.75, each 3.2
            // further on than the last.
            for (int i = 0; i < 3; i++)
                piece.Add(
                    Signposts.Arrow(carver, [side]).Scale(0.62f, 0.62f, 0.3f).Turn(0, 90),
                    side * (i - 1) * 0.75f,
                    0.03f,
                    3 + i * 3.2f
                );
        };

    /// <summary>A piece of the path lies in the lagoon.</summary>
    static Action<PieceMaker> Fallen(int side) =>
        piece =>
        {
            // The gap is 4 long. Floor and torn edge are laid in two parts around it, while the
            // rock and the view go through without a break.
            const float from = 4.8f,
                to = 8.8f;
            var carver = piece.Carver;
            float near = MathF.Min(-side * Inner, side * Half),
                far = MathF.Max(-side * Inner, side * Half);
            piece.Straight(Length);
            foreach (var (start, end) in ((float, float)[])[(0, from), (to, Length)])
            {
                Road.Floor(piece, near, far, start, end);
                Road.Tear(piece, -side, start, end);
            }
            Road.Brink(piece, near, far, from - 0.32f);
            Danger.Flag(piece, -side, from - 0.35f);
            for (int i = 0; i < 4; i++)
                piece.Add(
                    carver.Rock(carver.Between(0.6f, 1), carver.Between(0.6f, 1), 0.8f, 7).Paint(carver.Tint("E2BC96")),
                    side * carver.Between(0.4f, 2.2f),
                    Cornice.Sea - 0.3f,
                    carver.Between(from, to)
                );
            piece.Heard("draught", new(0, -1, to), 1);
            Face(piece, side, 0, Length);
            LagoonSides.Lookout(piece, -side, 0, Length);
            // Spans z from 5.5 to 8.1, 0.7 less than the gap at either end, so that it keeps clear
            // of the edges where runners leap and land.
            piece.Trigger(TrackTrigger.MissedTurn, new(0, -1.6f, (from + to) / 2), new(6, 2, to - from - 1.4f), DeathTypes.Fall);
            // As along the path: a runner who lands beside it is thrown back.
            piece.Trigger(TrackTrigger.FallSaver, new(-side * 1.5f, -1.5f, (to + Length) / 2), new(2.4f, 2, Length - to));
        };

    /// <summary>An old palm leans out of the rock, low over the path.</summary>
    static Action<PieceMaker> Palm(int side) =>
        piece =>
        {
            var carver = piece.Carver;
            var trunk = carver.Tube(
                [
                    new(side * 4.2f, 0.5f, 0.3f),
                    new(side * 3, 1.15f, 0.1f),
                    new(side * 1.2f, 1.3f, 0),
                    new(-side * 0.4f, 1.42f, 0),
                    new(-side * 1.6f, 2.2f, 0),
                ],
                t => 0.34f - 0.16f * t,
                7
            );
            // Bands the trunk along x, a new one every 0.625. Floor is needed because x runs
            // through zero: a plain cast would round -0.5 and 0.5 both to 0 and make the band in
            // the middle twice as wide.
            piece.Add(trunk.Paint((middle, _, _) => Danger.Of((int)MathF.Floor(middle.X * 1.6f))), 0, 0, At);
            // Seven fronds at 51 degrees make 357, nearly a full circle. They sit at the last
            // point of the trunk, so both places have to move together.
            for (int i = 0; i < 7; i++)
            {
                var frond = carver.Extrude(
                    0.06f,
                    0.01f,
                    new(0, -0.2f),
                    new(0.9f, -0.05f),
                    new(1.9f, -0.8f),
                    new(0.9f, 0.22f),
                    new(0, 0.2f)
                );
                piece.Add(frond.Paint(carver.Tint(i % 2 == 0 ? "2A8A3C" : "7FC83C")).Turn(i * 51).Sway(0.05f), -side * 1.6f, 2.2f, At);
            }
            Hang(piece, 0.9f, DeathTypes.SceneryTree);
        };

    /// <summary>A shell as large as a house on a rock in the lagoon, with the way on it.</summary>
    static void Sign(PieceMaker piece, float z, int[] sides)
    {
        // The board stands 0.8 before z and the shell 0.6 behind it, so that the shell glows as a
        // background to the arrows.
        var carver = piece.Carver;
        Reef.Rock(piece, 0, 0.4f, z + 1, 6, sea: Cornice.Sea);
        piece.Add(Reef.Shell(carver, 5, "FF8A3C").Glow(0.45f), 0, 0, z + 0.6f);
        piece.Add(Signposts.Board(carver, sides), 0, 2.7f, z - 0.8f);
    }

    // The ways up and down

    static void Ascent(PieceMaker piece)
    {
        // The start of the zone is triggered at 22, just after the stairs end at 20, and the arrow
        // to the left follows at 24. The lamps come from the kit of the causeway, as the foot of
        // the stairs still belongs to it.
        const float length = 30;
        Stairs(piece, LagoonSides.Climb, length);
        piece.Ambience("wind");
        foreach (int side in (int[])[-1, 1])
            LagoonBase.Road.Lamp(piece, side * 2.75f, 0.3f, 3);
        piece.Add(Signposts.Arrow(piece.Carver, [-1]).Scale(0.9f, 0.9f, 0.4f).Turn(0, 90), -0.4f, 0.03f, 24);
        piece.Trigger(TrackTrigger.ZoneStart, new(0, 0, 22), new(8, 6, 1));
    }

    /// <summary>
    /// The same stairs with a negative climb. The zone stops at 24, when the runner is off the
    /// steps and on the causeway.
    /// </summary>
    static void Descent(PieceMaker piece)
    {
        const float length = 30;
        Stairs(piece, -LagoonSides.Climb, length);
        piece.Ambience("waterLoopC");
        piece.Trigger(TrackTrigger.ZoneStop, new(0, 0, 24), new(8, 6, 1));
    }

    static void Stairs(PieceMaker piece, float climb, float length)
    {
        const float foot = 4,
            head = 20;
        const int steps = 16;
        var (low, high) = (LagoonBase.Road, Road);
        // The sign of climb tells which road comes first: going up, the causeway leads in and the
        // cornice leads out; going down, the other way round. The steps themselves are of the
        // causeway in both cases.
        var (first, last) = climb > 0 ? (low, high) : (high, low);
        piece.Line((0, 0), (foot, 0), ((foot + head) / 2, climb / 2), (head, climb), ((head + length) / 2, climb), (length, climb));
        // Line has set the slope as the course. It is put aside while the steps are added, because
        // their heights already contain the climb and would otherwise be raised twice, and it is
        // restored for the floors. Sixteen steps of depth 1 stand at z = 4.5 to 19.5.
        var slope = piece.Course;
        piece.Course = static place => place;
        const float depth = (head - foot) / steps;
        for (int i = 0; i < steps; i++)
            piece.Add(low.Step(piece, i, depth), 0, climb * (i + 0.5f) / steps, foot + (i + 0.5f) * depth);
        piece.Course = slope;
        low.Carry(piece, -Half, Half, foot, head);
        first.Floor(piece, -Half, Half, 0, foot);
        last.Floor(piece, -Half, Half, head, length);
        foreach (int side in (int[])[-1, 1])
        {
            // The rim goes with the causeway and the steps, and leaves out the part on the
            // cornice: 0 to 20 on the way up, 4 to 30 on the way down.
            low.Rim(piece, side, climb > 0 ? 0 : foot, climb > 0 ? head : length);
            LagoonSides.Ledges(piece, side, 0, length);
        }
    }
}
