using Zephyrine;

namespace Studio;

/// <summary>Sheets on which everything that is drawn turns round before the eye: what is fine from behind can look indecent from ahead.</summary>
static class Turntable
{
    const int Sides = 8,
        Rows = 6,
        Cell = 240;

    /// <summary>Degrees by which the eye looks down.</summary>
    const float Down = 14;

    /// <summary>Metres around an obstacle that are shown of its piece.</summary>
    const float Around = 4.5f;

    /// <summary>Lays eight sides of all things whose name contains a text on sheets. Finds are pictures, and have one side.</summary>
    public static void Take(Window window, string content, string folder, string only)
    {
        Directory.CreateDirectory(folder);
        using var game = window.Open(new World());
        Workbench.Mount(content);
        List<Texture> pictures = [];
        List<SceneObject> things = [];
        bool IsAsked(string name) => name.Contains(only, StringComparison.OrdinalIgnoreCase);
        // Most things have no path of their own: the records that name them hold them.
        void Find(IReadOnlyList<Thing> all)
        {
            pictures.AddRange(all.OfType<Texture>().Where(picture => picture.File is not null && IsAsked(picture.Name)));
            // The classic game keeps its sights as parts of one thing.
            var wholes = all.OfType<SceneObject>()
                .Where(static thing => thing.Parent is null)
                .SelectMany(static thing => thing.Name == "Sights" ? thing.Children : [thing]);
            things.AddRange(wholes.Where(thing => IsShown(thing) && IsAsked(thing.Name)));
        }
        Bundle.Opened += Find;
        foreach (string file in Directory.EnumerateFiles(content, "*.kelda3d", SearchOption.AllDirectories).Order())
            Bundle.Open(file, File.ReadAllBytes(file), out _);
        Bundle.Opened -= Find;
        int sheets = 0;
        void Save(Image sheet)
        {
            Raylib.ExportImage(sheet, Path.Combine(folder, $"turn-{++sheets:00}.png"));
            Raylib.UnloadImage(sheet);
        }
        foreach (var part in pictures.Where(static picture => picture.Width == picture.Height).Chunk(Sides * Rows))
            Save(Lay(part));
        foreach (var part in things.Chunk(Rows))
            Save(Lay(window, part));
    }

    /// <summary>Of the road only pieces on which something stands in the way.</summary>
    static bool IsShown(SceneObject thing) =>
        thing.AllBelow<MeshRenderer>().Any()
        && (thing.Get<TrackPieceInfo>() is null || thing.Get<Sight>() is not null || ObstacleOf(thing) is not null);

    /// <summary>What stands in the way on a piece of the road.</summary>
    static SceneObject? ObstacleOf(SceneObject thing) =>
        thing
            .AllBelow<TrackPieceCollisionInfo>()
            .FirstOrDefault(static volume => volume.Trigger is TrackTrigger.Obstacle or TrackTrigger.Stumble)
            ?.Object;

    static Image Blank(int rows) => Raylib.GenImageColor(Sides * Cell, rows * Cell, Raylib_cs.Color.Gray);

    static void Put(ref Image sheet, Image picture, int column, int row)
    {
        Raylib.ImageResize(ref picture, Cell, Cell);
        Raylib.ImageDraw(ref sheet, picture, new(0, 0, Cell, Cell), new(column * Cell, row * Cell, Cell, Cell), Raylib_cs.Color.White);
        Raylib.UnloadImage(picture);
    }

    static Image Lay(Texture[] pictures)
    {
        var sheet = Blank(Rows);
        for (int i = 0; i < pictures.Length; i++)
            Put(ref sheet, Raylib.LoadImageFromMemory(".png", pictures[i].File), i % Sides, i / Sides);
        return sheet;
    }

    static Image Lay(Window window, SceneObject[] things)
    {
        var sheet = Blank(things.Length);
        var eye = SceneObject.Create("camera").Add(new Camera { Background = Color.Hex("8FA3B0"), IsOutdoors = false });
        for (int row = 0; row < things.Length; row++)
        {
            var shown = SceneObject.Instantiate(things[row], default, Quaternion.Identity);
            // Beasts and the like look for a run around them.
            foreach (var part in shown.AllBelow<Component>())
                part.IsEnabled &= part is TrackPieceAnimation || part.GetType().Namespace == nameof(Engine);
            shown.Get<AnimationPlayer>()?.Play("Run");
            foreach (var part in shown.AllBelow<TrackPieceAnimation>())
                part.PlayAnimation(1);
            for (int i = 0; i < 20; i++)
                window.Tick();
            (var middle, eye.FlatSize) = Measure(shown);
            for (int side = 0; side < Sides; side++)
            {
                eye.Object.LocalAngles = new(Down, 180 + side * 360 / Sides, 0);
                eye.Object.Position = middle - eye.Object.Forward * 100;
                window.Draw();
                Put(ref sheet, Raylib.LoadImageFromScreen(), side, row);
            }
            Raylib.ImageDrawText(ref sheet, things[row].Name, 4, row * Cell + 4, 20, Raylib_cs.Color.Black);
            shown.DestroyNow();
        }
        eye.Object.DestroyNow();
        return sheet;
    }

    /// <summary>The middle of a thing, and how far it reaches from there.</summary>
    static (Vector3 Middle, float Reach) Measure(SceneObject thing)
    {
        if (ObstacleOf(thing) is { } obstacle)
            return (obstacle.Position, Around);
        Vector3 min = new(float.MaxValue),
            max = new(float.MinValue);
        foreach (var part in thing.AllBelow<MeshRenderer>())
            if (part.Object.ActiveInHierarchy)
                foreach (var corner in Corners(part))
                    (min, max) = (Vector3.Min(min, corner), Vector3.Max(max, corner));
        float wide = new Vector2(max.X - min.X, max.Z - min.Z).Length();
        // Foundations of scenery reach far down, where nobody looks.
        if (thing.Get<Sight>() is not null)
            min.Y = MathF.Max(min.Y, max.Y - wide);
        return ((min + max) / 2, MathF.Max(wide, max.Y - min.Y) / 2);
    }

    static IEnumerable<Vector3> Corners(MeshRenderer part)
    {
        var mesh = part.Mesh!;
        return part is SkinnedRenderer figure
            ? mesh.Positions.Select((corner, i) => figure.Bones[mesh.Bones![i]].ToWorld(corner))
            : Enumerable
                .Range(0, 8)
                .Select(i => new Vector3(
                    (i & 1) > 0 ? mesh.Min.X : mesh.Max.X,
                    (i & 2) > 0 ? mesh.Min.Y : mesh.Max.Y,
                    (i & 4) > 0 ? mesh.Min.Z : mesh.Max.Z
                ))
                .Select(part.Object.ToWorld);
    }
}
