/*
 * Models the animals out of simple solids: each method shapes, moves and paints its parts with the
 * carver it is given and joins them with + into the one Shape it returns. The front is at negative
 * z, so beaks, eyes and muzzles sit there, and the pale chests go to faces whose normal points
 * that way. Parts that come in pairs are placed at positive x and then pass through Twice, so the
 * place of that call decides what is doubled. Beast puts on its own head through BeastHead, while
 * the caller has to join Bear and BearHead.
 */
namespace Content;

/// <summary>Animals of the cold, of few faces each. They look towards -z and stand on the origin.</summary>
static class Fauna
{
    /// <summary>
    /// Only the penguin wears these: _coat on body, head and flippers, _shirt on chest and eyes,
    /// _beak on beak and feet.
    /// </summary>
    static readonly Color _coat = Color.Hex("2B3766"),
        _shirt = Color.Hex("FFF4DE"),
        _beak = Color.Hex("FF9A2E");

    /// <summary>A round bird in tails, as high as a child.</summary>
    /// <param name="scarf">Its colour.</param>
    public static Shape Penguin(Carver carver, string scarf)
    {
        // Chooses by the normal alone: a face that looks well forward, such as one with Z at -0.8,
        // gets the shirt, and one that looks sideways gets the coat.
        Color Feather(Vector3 _, Vector3 normal, Color __) => normal.Z < -0.6f ? _shirt : carver.Tint(_coat);
        return carver.Revolve(8, (0.24f, 0.04f), (0.38f, 0.25f), (0.34f, 0.62f), (0.2f, 0.86f)).Paint(Feather)
            + carver.Revolve(8, (0.2f, 0.8f), (0.25f, 0.98f), (0.2f, 1.16f), (0.05f, 1.26f)).Paint(carver.Tint(_coat))
            + carver.Block(0.1f, 0.1f, 0.04f, 0).Move(0.1f, 1.02f, -0.23f).Paint(_shirt).Twice()
            + carver.Revolve(4, (0.09f, 0), (0.01f, 0.26f)).Turn(0, -90).Move(0, 0.98f, -0.2f).Paint(_beak)
            + (
                carver.Slab(0.08f, 0.5f, 0.2f, 0.02f).Turn(0, 0, 24).Move(0.42f, 0.26f, 0).Paint(_coat)
                + carver.Block(0.2f, 0.07f, 0.3f, 0).Move(0.15f, 0, -0.14f).Paint(_beak)
            ).Twice()
            + carver.Prism(8, 0.28f, 0.13f, cut: 0).Move(0, 0.78f, 0).Paint(scarf)
            + carver.Slab(0.13f, 0.34f, 0.05f, 0).Move(0.12f, 0.48f, -0.36f).Paint(scarf);
    }

    /// <summary>A sledge dog that sits and waits.</summary>
    public static Shape Dog(Carver carver, string fur)
    {
        // Every shade of fur derives from this one: the head takes it as it is, the ears 0.8 of
        // it, the tail 1.2, and the body a tint.
        Color dark = Color.Hex(fur);
        return carver
                .Limb(new(0, 0.35f, 0.35f), new(0, 0.85f, -0.1f), 0.36f, 0.25f, 6)
                .Paint((_, normal, _) => normal.Z < -0.5f ? Snow.White : carver.Tint(dark))
            + (carver.Block(0.13f, 0.6f, 0.14f, 0).Move(0.15f, 0, -0.25f) + carver.Block(0.2f, 0.16f, 0.45f, 0).Move(0.28f, 0, 0.2f))
                .Twice()
                .Paint(Snow.White)
            + carver.Ball(0.5f, 0.46f, 0.46f, 0, 0.04f).Move(0, 0.85f, -0.25f).Paint(dark)
            + carver.Block(0.22f, 0.18f, 0.3f, 0).Move(0, 0.92f, -0.55f).Paint(Snow.White)
            + carver.Block(0.1f, 0.08f, 0.06f, 0).Move(0, 1.04f, -0.7f).Paint("2A2434")
            + carver.Revolve(4, (0.1f, 0), (0.01f, 0.26f)).Move(0.15f, 1.22f, -0.2f).Paint(dark * 0.8f).Twice()
            + carver
                .Tube([new(0, 0.3f, 0.55f), new(0.22f, 0.7f, 0.72f), new(0.4f, 0.85f, 0.42f)], t => 0.15f - 0.06f * t, 5)
                .Paint(dark * 1.2f);
    }

    /// <summary>The head and shoulders of a monkey that sits in warm water up to its chest.</summary>
    public static Shape Monkey(Carver carver, string towel)
    {
        // Tinted once and kept, so that body and head get the very same shade; a call for each
        // part could set them apart.
        Color fur = carver.Tint("C9AE8C");
        return carver.Ball(1, 0.75f, 0.8f, 0, 0.05f).Move(0, -0.2f, 0).Paint(fur)
            + carver.Ball(0.78f, 0.74f, 0.7f, 0, 0.04f).Move(0, 0.42f, 0).Paint(fur)
            + carver.Ball(0.5f, 0.5f, 0.3f, 0, 0.03f).Move(0, 0.48f, -0.28f).Paint("E8755E")
            + carver.Block(0.13f, 0.04f, 0.05f, 0).Move(0.12f, 0.76f, -0.43f).Paint("3A2A2A").Twice()
            + carver.Slab(0.56f, 0.14f, 0.44f, 0.03f).Move(0, 1.1f, 0).Paint(towel);
    }

    /// <summary>A big white bear that lies on its belly, asleep; its head is apart.</summary>
    public static Shape Bear(Carver carver)
    {
        // Turns the normal's Y from -1..1 into a blend of 0..1: a face that looks down takes the
        // darker colour, an upright one the middle, one that looks up the lighter.
        Color Fur(Vector3 _, Vector3 normal, Color __) =>
            carver.Tint(Color.Lerp(Color.Hex("D8CFC8"), Color.Hex("FFF8EC"), 0.5f + normal.Y / 2), 0.03f);
        // The inner brackets hold one foreleg and one hind leg, and only they are doubled. Fur is
        // applied last, over the whole, so trunk and legs are shaded alike.
        return (
            carver.Ball(2.4f, 1.7f, 3, 1, 0.04f).Move(0, -0.1f, 0.6f)
            + (
                carver.Ball(0.75f, 0.6f, 1.3f, 0, 0.04f).Move(0.85f, 0, -1) + carver.Ball(0.9f, 0.8f, 1.1f, 0, 0.04f).Move(1.05f, 0, 1.5f)
            ).Twice()
        ).Paint(Fur);
    }

    /// <summary>
    /// Modelled round its own origin and not where the neck would be, so the caller must move it
    /// into place before the body.
    /// </summary>
    public static Shape BearHead(Carver carver)
    {
        // Muzzle and ears are 0.94 and 0.9 of this colour, and the skull's underside 0.85, which
        // keeps white parts apart from each other.
        Color fur = Color.Hex("FFF4E6");
        return carver.Ball(1.25f, 1.05f, 1.1f, 1, 0.03f).Paint((_, normal, _) => carver.Tint(normal.Y < 0 ? fur * 0.85f : fur, 0.03f))
            + carver.Ball(0.6f, 0.48f, 0.7f, 0, 0.03f).Move(0, 0.1f, -0.6f).Paint(fur * 0.94f)
            + carver.Block(0.26f, 0.16f, 0.12f, 0).Move(0, 0.42f, -0.95f).Paint("2A2434")
            + carver.Block(0.26f, 0.05f, 0.06f, 0).Turn(0, 0, -12).Move(0.32f, 0.62f, -0.52f).Paint("2A2434").Twice()
            + carver.Ball(0.36f, 0.36f, 0.2f, 0, 0.03f).Move(0.46f, 0.82f, 0.05f).Paint(fur * 0.9f).Twice();
    }

    /// <summary>A shaggy beast with golden horns on two short legs, in its winter coat. Its head looks straight ahead.</summary>
    public static Shape Beast(Carver carver, Color fur, Color light) =>
        carver.Leaves(2, 2.1f, 1.7f, 7, fur, light, 0, 0.02f).Move(0, 0.5f, 0)
        + carver.Limb(new(0.42f, 0.9f, 0), new(0.42f, 0.16f, 0), 0.34f, 0.26f, 6).Paint(carver.Tint(fur)).Twice()
        + BeastHead(carver, fur, light).Move(0, 2.1f, -0.3f);

    /// <summary>
    /// Stands alone so that it can also be used without a body. Its origin is the head's own: Beast
    /// lifts it by 2.1 and brings it forward by 0.3, which puts the eyes, here at 0.72, at a height
    /// of 2.82. The horns thin from 0.2 at the root to 0.03 at the tip.
    /// </summary>
    public static Shape BeastHead(Carver carver, Color fur, Color light) =>
        carver.Leaves(1.5f, 1.25f, 1.25f, 5, fur, light, 0, 0.01f)
        + carver.Block(0.85f, 0.42f, 0.45f, 0.1f).Move(0, 0.12f, -0.72f).Paint(Color.Lerp(light, Color.White, 0.35f))
        + carver.Block(0.24f, 0.14f, 0.1f, 0.02f).Move(0.3f, 0.72f, -0.68f).Paint(Palette.Magic).Glow().Twice()
        + carver.Tube([new(0.5f, 0.9f, 0), new(1.1f, 1.05f, 0), new(1.25f, 1.6f, -0.1f)], t => 0.2f - 0.17f * t, 5).Paint("EAD9AE").Twice();
}
