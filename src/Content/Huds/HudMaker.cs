/*
 * Builds the scene object of a display theme from the sprites that HudArt paints. Make hangs a
 * tree of nodes under a canvas: Node creates one with a frame, and Put adds a picture to it. Make
 * then hands the parts that the theme needs to UGUIHUDTheme. Flash builds the clip for the burst
 * at the medal; its tracks name their nodes, so a node renamed in Make must be renamed there too.
 */
namespace Content;

/// <summary>Puts a theme of the display together: the meter at the left edge, the pause sign above it.</summary>
static class HudMaker
{
    const float FlashLength = 0.9f;
    /// <summary>
    /// Make creates the nodes Spark0 to Spark6 and Flash two tracks for each; both count by this
    /// number, so they stay matched.
    /// </summary>
    const int Sparks = 7;

    public static SceneObject Make(int id, HudArt.Colours colours, Color light, string plate)
    {
        var art = new HudArt(colours);
        var canvas = new SceneObject("HUD");
        canvas.Add<Area>();
        canvas.Add(new Canvas { Order = 9 });
        var sheet = Node(canvas, "Sheet", Frame.Fill());
        sheet.Add(new WindowFit { MostWidth = UGUIHUDTheme.MostWidth });

        var pause = Node(sheet, "Pause", Frame.At(Frame.TopLeft, 14, -14, HudArt.PauseSize, HudArt.PauseSize));
        Put(pause, "Sign", art.Pause, Frame.Fill());

        // Of the 428 units of height the column takes the upper 372 and the medal the lower 100,
        // so they overlap by 372 + 100 - 428 = 44.
        var meter = Node(sheet, "Meter", Frame.At(Frame.Left, 8, 20, HudArt.MedalSize, HudArt.ColumnHeight + 56));
        // 60 units larger and raised by 30, so its middle falls on the column's. The sprite is
        // white, and the tint gives it the theme's light.
        var glow = Put(meter, "Glow", art.Glow, Frame.At(Frame.Top, 0, 30, HudArt.ColumnWidth + 60, HudArt.ColumnHeight + 60));
        glow.Tint = light;
        var column = Put(meter, "Column", art.Column, Frame.At(Frame.Top, 0, 0, HudArt.ColumnWidth, HudArt.ColumnHeight)).Object;
        var fill = Put(column, "Fill", art.Fill, Frame.Sized(HudArt.TubeWidth, HudArt.TubeHeight));
        fill.FillWay = FillWay.Up;
        var surface = Put(fill.Object, "Surface", art.Surface, Frame.Sized(HudArt.TubeWidth, 12));
        Put(column, "Gloss", art.Gloss, Frame.Sized(HudArt.TubeWidth, HudArt.TubeHeight));

        var place = Frame.At(Frame.Bottom, 0, 0, HudArt.MedalSize, HudArt.MedalSize);
        var flash = Node(meter, "Flash", place);
        // The sprite of 150 units is shown at 210, so rays 72 long reach 72 * 1.4 = 101 from the
        // middle, well past the medal's 50.
        Put(flash, "Rays", art.Rays, Frame.Sized(210)).Tint = Color.Lerp(light, Color.White, 0.4f);
        var medal = Node(meter, "Medal", place);
        Put(medal, "Ring", art.Medal, Frame.Fill());
        var icon = Put(medal, "Power", null, Frame.At(Frame.Middle, 0, 1, 58, 58));
        icon.KeepsAspect = true;
        for (int i = 0; i < Sparks; i++)
            Put(flash, "Spark" + i, art.Spark, Frame.Sized(40));

        // Beside the medal: below it stands what a potion has stored.
        var holder = Put(medal, "Uses", null, Frame.At(Frame.Bottom, 62, 8, 62, 36));
        var count = Node(holder.Object, "Count", Frame.Fill(4, 2, 4, 2)).Add(new Label { Size = 28, Look = Kit.Light });

        var stored = Node(medal, "Stored", Frame.At(Frame.Bottom, 0, -40, 90, 48)).Add(new Label { Size = 42, Look = Kit.Gold });

        // The animation player sits on Flash because the clip's tracks name children of that node.
        canvas.Add(
            new UGUIHUDTheme
            {
                ID = id,
                ScoreBGSpriteName = plate,
                PowerProgressBar = fill,
                PowerGlow = glow,
                PowerSurface = surface.Object.Area,
                PowerIcon = icon,
                PowerCountHolder = holder,
                PowerCount = count,
                MultimeterPowerText = stored,
                StoredFill = art.StoredFill,
                PowerBarFullAnimation = flash.Add(new AnimationPlayer { Clips = [Flash()] }),
                PauseButtonMeshObject = pause,
                PauseContainer = pause,
            }
        );
        return canvas;
    }

    /// <summary>Rays open behind the medal, and sparks fly off it.</summary>
    static Clip Flash()
    {
        // 0, 0.225, 0.54 and 0.9 seconds. The position and scale tracks share these four times, so
        // each needs four values.
        float[] times = [0, FlashLength * 0.25f, FlashLength * 0.6f, FlashLength];
        var clip = new Clip { Name = "Flash", Length = FlashLength };
        Scale("Rays", 0, 1, 0.9f, 0);
        clip.Tracks.Add(
            new()
            {
                Bone = "Rays",
                Channel = Channel.Rotation,
                Times = [0, FlashLength],
                Values = [Space.FromAngles(0, 0, 0).AsVector4(), Space.FromAngles(0, 0, 80).AsVector4()],
            }
        );
        for (int i = 0; i < Sparks; i++)
        {
            // The angle counts from straight up. The first spark leaves at 360 * 0.3 / 7 = 15.4
            // degrees and flies from 75 * 0.35 = 26 to 75 * 1.05 = 79 units; the next two go by 97
            // and 119, then the lengths repeat.
            var (sin, cos) = MathF.SinCos(MathF.Tau * (i + 0.3f) / Sparks);
            var way = new Vector4(sin, cos, 0, 0) * (75 + i % 3 * 22);
            clip.Tracks.Add(
                new()
                {
                    Bone = "Spark" + i,
                    Channel = Channel.Position,
                    Times = times,
                    Values = [way * 0.35f, way * 0.75f, way * 0.95f, way * 1.05f],
                }
            );
            // Size 0 at both ends hides a spark at the start and the end of its flight.
            Scale("Spark" + i, 0, 1, 0.7f, 0);
        }
        return clip;

        void Scale(string bone, params float[] sizes) =>
            clip.Tracks.Add(
                new()
                {
                    Bone = bone,
                    Channel = Channel.Scale,
                    Times = times,
                    Values = Array.ConvertAll(sizes, s => new Vector4(s, s, 1, 0)),
                }
            );
    }

    static SceneObject Node(SceneObject parent, string name, Frame frame)
    {
        var node = new SceneObject(name);
        node.Add(new Area { Frame = frame });
        node.SetParent(parent, keepWorld: false);
        return node;
    }

    static Picture Put(SceneObject parent, string name, Sprite? sprite, Frame frame) =>
        Node(parent, name, frame).Add(new Picture { Sprite = sprite, CatchesTouches = false });
}
