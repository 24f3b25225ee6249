/*
 * Makes a face whose parts sit on separate bones, so that an expression can be changed by moving
 * bones and not the mesh. The constructor makes the bones: one for both lids, a pupil and a brow
 * for either side, and a mouth for every Mood. Then one of two methods fills them: Put for living
 * faces, PutLamps for machines. Both take their mouths from MouthOf and find the bones by name, so
 * the names must agree throughout.
 */
namespace Content;

/// <summary>Eyes, brows and mouths on bones of their own, so that every pose can have its <see cref="Mood"/>.</summary>
sealed class Face
{
    /// <summary>
    /// EyesApart is the distance from the middle of the face to one eye, so the eyes are 0.168 from
    /// each other.
    /// </summary>
    const float EyesApart = 0.084f,
        EyesUp = 0.198f,
        BrowsUp = 0.281f,
        MouthUp = 0.066f;
    static readonly Vector2 _eye = new(0.106f, 0.13f);

    readonly Figure _figure;
    readonly Carver _carver;
    /// <summary>
    /// Used for what covers the eyes: lids in Put, shutters and brows in PutLamps.
    /// </summary>
    readonly Color _skin;

    public Face(Figure figure, Carver carver, Color skin)
    {
        _figure = figure;
        _carver = carver;
        _skin = skin;
        // The bone lies just above the eyes, at 0.198 + 0.065 + 0.004 = 0.267, because the lids
        // hang down from it.
        figure.MimicBone("Lids", 0, EyesUp + _eye.Y / 2 + 0.004f, 0);
        foreach (var (side, x) in (ReadOnlySpan<(string, float)>)[("L", -1), ("R", 1)])
        {
            // Set 0.006 nearer to the middle than the white of the eye.
            figure.MimicBone(side + " Pupil", x * (EyesApart - 0.006f), EyesUp - 0.002f, 0.2f);
            figure.MimicBone(side + " Brow", x * EyesApart, BrowsUp, 0.2f);
        }
        // The bone's name is the mood's name and " mouth"; the methods below put the same text
        // together from the enum's values. A new Mood so gets its bone and its mouth without a
        // change here.
        foreach (var mood in Enum.GetNames<Mood>())
            figure.MimicBone(mood + " mouth", 0, MouthUp, 0.16f);
    }

    /// <summary>A flat body with an oval outline that looks ahead.</summary>
    Shape Oval(float width, float height, float depth, int sides = 10) =>
        _carver.Extrude(
            depth,
            0,
            [
                .. Enumerable
                    .Range(0, sides)
                    .Select(i => (i + 0.5f) / sides * MathF.Tau)
                    .Select(a => new Vector2(MathF.Sin(a) * width / 2, MathF.Cos(a) * height / 2)),
            ]
        );

    /// <summary>Part of an oval's outline, clockwise from above.</summary>
    static IEnumerable<Vector2> Arc(float width, float height, float from, float to) =>
        Enumerable
            .Range(0, 7)
            .Select(i => float.Lerp(from, to, i / 6f) * MathF.Tau)
            .Select(a => new Vector2(MathF.Sin(a) * width, MathF.Cos(a) * height));

    public void Put(Color brows, Color iris, bool lashes)
    {
        var white = Oval(_eye.X, _eye.Y, 0.03f).Turn(9).Move(EyesApart, EyesUp, 0.198f).Paint("FFF8EA");
        _figure.PutInside("Head", white.Twice());
        // Iris, pupil and glint have growing depths of 0.012, 0.016 and 0.02, so that each shows
        // in front of the one before. With equal depths their faces would lie in one plane.
        var pupil =
            Oval(0.07f, 0.094f, 0.012f).Paint(iris)
            + Oval(0.044f, 0.062f, 0.016f, 8).Paint("1E120E")
            + Oval(0.022f, 0.026f, 0.02f, 6).Move(0.014f, 0.024f, 0).Paint(Color.White).Glow(0.7f);
        _figure.PutInside("R Pupil", pupil.Turn(9).Move(0, 0, 0.015f));
        // Turned the other way but not mirrored: the glint stays on the same side in both eyes, as
        // if from a single light.
        _figure.PutInside("L Pupil", pupil.Turn(-9).Move(0, 0, 0.015f));

        // Lids are drawn down over the eyes; a line shows where the eyes are when they are closed.
        var (high, wide) = (_eye.Y + 0.022f, _eye.X + 0.018f);
        // The strip follows the lower edge of the lid, from just under its right end to just under
        // its left. The inner arc is reversed to close the outline. At the bottom it is 0.016
        // thick, or 0.024 with lashes.
        var line = _carver.Extrude(
            0.006f,
            0,
            [
                .. Arc(wide / 2 + 0.002f, high / 2 + 0.002f, 0.26f, 0.74f),
                .. Arc(wide / 2 - 0.012f, high / 2 - (lashes ? 0.022f : 0.014f), 0.26f, 0.74f).Reverse(),
            ]
        );
        _figure.PutInside("Lids", Below(Oval(wide, high, 0.032f)).Paint(_skin * 0.96f).Glow(0.1f));
        // Moved forward by 0.016, half the lid's depth, so that the line is not buried in the lid.
        _figure.PutInside("Lids", Below(line.Move(0, 0, 0.016f)).Paint("2A1810"));

        // Lowers a part by half the lid's height, so that its upper edge lies at the bone. From
        // 0.267 the lid then reaches down 0.152 to 0.115, which covers the eye between 0.263 and
        // 0.133. Doubling comes last and makes the other eye's lid.
        Shape Below(Shape part) => part.Move(0, -high / 2, 0).Turn(9).Move(EyesApart, 0, 0.21f).Twice();

        var brow = lashes
            ? _carver.Extrude(
                0.03f,
                0,
                new(-0.045f, -0.008f),
                new(0.02f, 0.004f),
                new(0.056f, -0.004f),
                new(0.02f, 0.02f),
                new(-0.045f, 0.006f)
            )
            : _carver.Extrude(
                0.036f,
                0.006f,
                new(-0.05f, -0.015f),
                new(0.02f, -0.009f),
                new(0.056f, -0.014f),
                new(0.024f, 0.02f),
                new(-0.05f, 0.015f)
            );
        _figure.PutInside("R Brow", brow.Turn(9).Move(0, 0, 0.034f).Paint(brows));
        // Mirrored, unlike the pupils, so that both brows have their outer ends outside. No
        // sideways move is needed, since the bone already stands at its eye.
        _figure.PutInside("L Brow", brow.Turn(9).Move(0, 0, 0.034f).Mirror().Paint(brows));

        // The mouths of all moods are put on together. Nothing here chooses between them; that is
        // left to their bones.
        foreach (var mood in Enum.GetValues<Mood>())
            _figure.PutInside(mood + " mouth", MouthOf(mood).Turn(0, 13).Move(0, 0, 0.032f));
    }

    /// <summary>The face of a machine: lamps behind dark glass, and shutters.</summary>
    public void PutLamps(Color light)
    {
        foreach (string side in (ReadOnlySpan<string>)["L", "R"])
        {
            _figure.PutInside(side + " Pupil", Oval(0.09f, 0.1f, 0.03f).Move(0, 0, 0.01f).Paint(light).Glow());
            _figure.PutInside(side + " Brow", _carver.Block(0.12f, 0.026f, 0.05f, 0.008f).Centre().Move(0, 0.008f, 0.02f).Paint(_skin));
        }
        // Hangs from the lid bone like the lids in Put, so whatever moves that bone closes lamps
        // and eyes alike.
        _figure.PutInside("Lids", _carver.Slab(0.12f, 0.13f, 0.03f, 0).Move(EyesApart, -0.13f, 0.212f).Paint(_skin).Twice());
        // The mouths are recoloured by their old colours: teeth, high in both red and green, turn
        // dark like the glass, while tongue and lips, low in green, take the light of the lamps.
        // New colours in MouthOf have to fall on the right side of these limits.
        foreach (var mood in Enum.GetValues<Mood>())
            _figure.PutInside(
                mood + " mouth",
                MouthOf(mood).Paint((_, _, old) => old.R > 0.7f && old.G > 0.6f ? Color.Hex("24384A") : light).Glow().Move(0, 0, 0.05f)
            );
    }

    /// <summary>
    /// Shapes are made around the origin, and the callers set them on the bone. Layers inside a
    /// mouth differ in depth, so that teeth and tongue show before the dark. A mood without a case
    /// of its own gets the open smile at the end.
    /// </summary>
    Shape MouthOf(Mood mood)
    {
        Color dark = Color.Hex("5E1A1A"),
            tongue = Color.Hex("E8685A"),
            teeth = Color.Hex("FFF8EA");
        // One corner of the mouth is higher than the other.
        if (mood == Mood.Proud)
            return Line(dark, (-0.07f, 0.012f), (-0.04f, -0.008f), (0.01f, -0.012f), (0.05f, 0.008f), (0.078f, 0.034f));
        if (mood == Mood.Dizzy)
            return Line(dark, (-0.08f, 0), (-0.045f, 0.018f), (-0.012f, -0.008f), (0.022f, 0.016f), (0.05f, -0.006f), (0.08f, 0.01f))
                + Oval(0.044f, 0.056f, 0.02f, 8).Move(0.036f, -0.022f, 0).Paint(tongue);
        if (mood == Mood.Startled)
            // Without its teeth it would seem to be a moustache.
            return Oval(0.104f, 0.122f, 0.014f).Move(0, -0.012f, 0).Paint(dark)
                + _carver.Slab(0.062f, 0.022f, 0.018f, 0).Move(0, 0.018f, 0).Paint(teeth)
                + Oval(0.068f, 0.046f, 0.018f, 8).Move(0, -0.042f, 0).Paint(tongue);
        if (mood == Mood.Strained)
        {
            // One line across and three upright ones at x -0.036, 0 and 0.036 divide the teeth
            // into two rows of four. Their depth of 0.022 exceeds the 0.018 of the teeth, or they
            // would not be seen.
            var gaps = _carver.Slab(0.15f, 0.005f, 0.022f, 0).Move(0, 0.002f, 0);
            for (int i = -1; i <= 1; i++)
                gaps += _carver.Slab(0.005f, 0.044f, 0.022f, 0).Move(i * 0.036f, -0.02f, 0);
            return Oval(0.166f, 0.068f, 0.012f).Paint(dark)
                + _carver
                    .Extrude(
                        0.018f,
                        0,
                        new(-0.066f, -0.014f),
                        new(-0.066f, 0.016f),
                        new(-0.05f, 0.024f),
                        new(0.05f, 0.024f),
                        new(0.066f, 0.016f),
                        new(0.066f, -0.014f),
                        new(0.05f, -0.023f),
                        new(-0.05f, -0.023f)
                    )
                    .Paint(teeth)
                + gaps.Paint("C8A890");
        }
        // Here the teeth are deepest with 0.02, then the tongue with 0.018, then the dark with
        // 0.014.
        return _carver
                .Extrude(
                    0.014f,
                    0,
                    new(-0.09f, 0.034f),
                    new(-0.04f, 0.022f),
                    new(0.04f, 0.022f),
                    new(0.09f, 0.034f),
                    new(0.076f, -0.016f),
                    new(0.04f, -0.046f),
                    new(-0.04f, -0.046f),
                    new(-0.076f, -0.016f)
                )
                .Paint(dark)
            + _carver
                .Extrude(
                    0.02f,
                    0,
                    new(-0.078f, 0.026f),
                    new(-0.04f, 0.017f),
                    new(0.04f, 0.017f),
                    new(0.078f, 0.026f),
                    new(0.066f, 0.004f),
                    new(0.036f, -0.004f),
                    new(-0.036f, -0.004f),
                    new(-0.066f, 0.004f)
                )
                .Paint(teeth)
            + Oval(0.07f, 0.034f, 0.018f, 8).Move(0, -0.028f, 0).Paint(tongue);
    }

    /// <summary>Lips that are closed.</summary>
    Shape Line(Color color, params (float X, float Y)[] points)
    {
        // Taken to both sides of the points, so the lips are 0.016 high.
        const float thick = 0.008f;
        // The outline runs along the lower edge and back along the upper one, so the points must
        // be given in order from one corner of the mouth to the other. Five points make ten
        // corners: (-0.07, 0.012) gives heights of 0.004 and 0.02.
        return _carver
            .Extrude(
                0.018f,
                0,
                [.. points.Select(p => new Vector2(p.X, p.Y - thick)), .. points.Reverse().Select(p => new Vector2(p.X, p.Y + thick))]
            )
            .Paint(color);
    }
}
