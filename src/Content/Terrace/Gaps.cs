/*
 * Makes the stretches of road that are cut by a stream or a gorge. Brook and Bridge don't build
 * anything themselves but return an action that fills the PieceMaker it is given, so one result
 * can serve for several pieces. Both lay a straight stretch and measure their gap from the same
 * two bounds, which also place the trigger that ends the run. A whole bridge has neither hole nor
 * trigger.
 */
namespace Content;

/// <summary>Places where water or a gorge crosses the road.</summary>
static class Gaps
{
    /// <summary>
    /// Bounds of the gap along the road, 4.4 long. What is seen and what kills both depend on them,
    /// so they move together.
    /// </summary>
    const float From = 4.8f,
        To = 9.2f;

    /// <summary>A stream has carried the road away.</summary>
    public static Action<PieceMaker> Brook(Roadside left, Roadside right) =>
        piece =>
        {
            // Height of the water, shared by stones, foam and leaves, so that they stay on its
            // surface when it changes.
            const float level = -0.8f;
            var carver = piece.Carver;
            piece.Straight(Stretches.Length);
            TerraceBase.Road.Ends(piece, From, To);
            foreach (var (side, scene) in ((int, Roadside)[])[(-1, left), (1, right)])
            {
                // The scenery stops at 4.4 and goes on at 9.6, which leaves the banks free for the
                // stones.
                scene(piece, side, 0, From - 0.4f);
                scene(piece, side, To + 0.4f, Stretches.Length);
                // Even stones lie on the near bank at 4.7, odd ones on the far bank at 9.3, from
                // 3.6 to 11.6 out to the side.
                for (int i = 0; i < 6; i++)
                    piece.AddInWater(
                        carver.Rock(carver.Between(0.7f, 1.5f), carver.Between(0.6f, 1.2f), 1, 7).Paint(carver.Tint("8A8478")),
                        level,
                        side * (3.6f + i * 1.6f),
                        -1.2f,
                        i % 2 == 0 ? From - 0.1f : To + 0.1f
                    );
            }
            // Reaches 0.6 past both broken ends, from 4.2 to 9.8, so no gap opens between water
            // and bank.
            piece.Water(-16, 16, level, From - 0.6f, To + 0.6f, 1.6f);
            // Foam where the stream crosses the broken road.
            foreach (float edge in (float[])[From + 0.1f, To - 0.1f])
                for (float x = -2.6f; x < 2.6f; x += 0.75f)
                    piece.Foam(Waters.Ring(carver, carver.Between(0.25f, 0.45f)).Move(x, level, edge));
            for (int i = 0; i < 9; i++)
                piece.Foam(
                    Waters
                        .Streak(carver, 0, carver.Between(1.4f, 2.6f), carver.Between(0.22f, 0.4f), static _ => 0)
                        .Turn(90)
                        .Move(i * 2.2f - 10, level, carver.Between(From + 0.9f, To - 0.9f))
                );
            // Leaves keep at least 1.2 from the middle of the road and close to the banks: even
            // ones at 5.4 to 6, odd ones at 8 to 8.6. The first, fourth and last carry a flower.
            for (int i = 0; i < 7; i++)
            {
                var leaf = carver.Prism(7, carver.Between(0.2f, 0.38f), 0.06f, cut: 0).Paint(carver.Tint("5FA83A", 0.1f));
                if (i % 3 == 0)
                    leaf += carver.Revolve(6, (0.05f, 0.05f), (0.17f, 0.16f), (0.02f, 0.24f)).Paint("FF9AC0");
                // Lifted by 0.02, or leaf and water would lie in one plane and flicker.
                piece.Add(
                    leaf,
                    carver.Pick(-1, 1) * carver.Between(1.2f, 5f),
                    level + 0.02f,
                    i % 2 == 0 ? carver.Between(From + 0.6f, From + 1.2f) : carver.Between(To - 1.2f, To - 0.6f),
                    0,
                    Detail.Medium
                );
            }
            // The bed is 6 long around the middle of the gap, from 4 to 10, and so extends beyond
            // the water at both ends; it is as wide as the water, too.
            Masonry.Deep(piece, carver.Slab(32, Masonry.Depth, To - From + 1.6f, 0.1f), Color.Hex("5E6A5C"), 0, -1.7f, (From + To) / 2);
            Edges.Fall(piece, From, To, TrackTrigger.Water, DeathTypes.WaterLeft);
        };

    /// <summary>A bridge of planks over a gorge; with a hole in it, or whole.</summary>
    public static Action<PieceMaker> Bridge(bool whole) =>
        piece =>
        {
            var carver = piece.Carver;
            piece.Straight(Stretches.Length);
            // A plank of 0.54 every 0.6 leaves a slit of 0.06 between them.
            for (float z = 0.3f; z < Stretches.Length; z += 0.6f)
            {
                // Leaves out the seven planks from 5.1 to 8.7; those at 4.5 and 9.3 stay as the
                // edges of the hole.
                if (!whole && z is > From and < To)
                    continue;
                // The last two planks before the hole, at 3.9 and 4.5, wear warning colours.
                // Planks stand at half steps, so z / 0.6 gives 6.5 and 7.5, and the cast yields 6
                // and 7 in spite of rounding errors in the sum.
                piece.Add(
                    carver
                        .Slab(4.9f + carver.Between(-0.2f, 0.3f), 0.16f, 0.54f, 0.04f)
                        .Paint(
                            carver.Tint(
                                !whole && z > From - 1.3f && z < From
                                    ? Danger.Of((int)(z / 0.6f))
                                    : Color.Hex(carver.Pick("B98450", "A97544", "C4935C"))
                            )
                        ),
                    carver.Between(-0.06f, 0.06f),
                    -0.17f,
                    z,
                    carver.Between(-1.5f, 1.5f)
                );
            }
            foreach (int side in (int[])[-1, 1])
            {
                // The beams run on through the hole. Their upper side, at -0.19, lies just below
                // the planks.
                piece.Add(
                    carver
                        .Limb(new(side * 1.9f, -0.34f, 0), new(side * 1.9f, -0.34f, Stretches.Length), 0.15f, 0.15f, 5)
                        .Paint(Palette.Wood * 0.7f)
                );
                // The spacing of 3.73 appears again in the check for the last post and in the
                // length of the ropes; change all of them together.
                for (float z = 0.4f; z < Stretches.Length; z += 3.73f)
                {
                    Masonry.Deep(piece, carver.Prism(6, 0.2f, 9, 0.16f), carver.Tint(Palette.Wood), side * 2.75f, 1.5f, z);
                    piece.Add(carver.Prism(6, 0.24f, 0.2f).Paint(Palette.Gold), side * 2.75f, 1.4f, z, 0, Detail.Medium);
                    // The last post has no next one to which a rope could lead.
                    if (z + 3.73f > Stretches.Length)
                        continue;
                    // Half a sine wave over five points lets each rope sag by 0.25 in the middle:
                    // the upper one from 1.3 to 1.05.
                    foreach (float height in (float[])[0.75f, 1.3f])
                        piece.Add(
                            carver
                                .Tube(
                                    [
                                        .. Enumerable
                                            .Range(0, 5)
                                            .Select(i => new Vector3(0, height - 0.25f * MathF.Sin(i * MathF.PI / 4), i * 3.73f / 4)),
                                    ],
                                    _ => 0.05f,
                                    4
                                )
                                .Paint("D8BC84"),
                            side * 2.75f,
                            0,
                            z,
                            0,
                            height > 1 ? Detail.Always : Detail.Medium
                        );
                }
                Roadsides.Woods(piece, side, 0, Stretches.Length);
            }
            // Covers the same span as the missing planks; a whole bridge must not get it, or
            // runners would fall through sound planks.
            if (!whole)
                Edges.Fall(piece, From, To, TrackTrigger.MissedTurn, DeathTypes.Fall);
        };
}
