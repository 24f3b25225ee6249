namespace Content;

/// <summary>
/// A figure in the making: bones first, then bodies hung on them. Bones stand upright with hanging arms and look along
/// +z, so that no turn at all is the standing pose; each body is made in the space of its bone.
/// </summary>
public sealed class Figure
{
    /// <summary>How far each arm is lifted while the shade is baked, so that it does not darken the body.</summary>
    const float ArmsOut = 70;
    const float ShadeReach = 0.14f;

    /// <summary>One ring of a skin that runs over several bones.</summary>
    public readonly record struct Ring(string Bone, float X, float Y, float Z, float Width, float Depth);

    /// <summary>Where the joints of a two-legged figure lie, each in metres from the one before.</summary>
    /// <param name="Shoulder">Distance of the arm from the end of the collar bone.</param>
    public readonly record struct Frame(
        float Hips,
        float Back,
        float Chest,
        Vector2 Neck,
        Vector2 Collar,
        float Shoulder,
        float UpperArm,
        float Forearm,
        float HipWidth,
        float Thigh,
        float Calf
    );

    readonly List<(string Bone, Shape Shape)> _bodies = [],
        _inner = [],
        _headgear = [];
    readonly List<(Ring[] Rings, int Sides, Func<Vector3, Vector3, Color, Color> Paint)> _skins = [];
    readonly Func<string, string> _naming;

    /// <param name="naming">From a joint's short name to that of its bone.</param>
    public Figure(string name, Func<string, string>? naming = null)
    {
        Model = new(name);
        _naming = naming ?? (joint => "Bone " + joint);
    }

    public SceneObject Model { get; }
    public List<SceneObject> Bones { get; } = [];

    /// <summary>Bones that hang loose and follow the movement of the others.</summary>
    public List<LooseBone> Loose { get; } = [];

    public SceneObject this[string joint] =>
        Bones.Find(b => b.Name == _naming(joint)) ?? throw new ArgumentException($"{Model.Name} has no joint '{joint}'");

    public bool Has(string joint) => Bones.Exists(b => b.Name == _naming(joint));

    /// <summary>Adds a bone at a place relative to its parent.</summary>
    public SceneObject Bone(string joint, string? parent, float x, float y, float z)
    {
        var bone = new SceneObject(_naming(joint)) { LocalPosition = new(x, y, z) };
        bone.SetParent(parent is null ? Model : this[parent], keepWorld: false);
        Bones.Add(bone);
        return bone;
    }

    /// <summary>Bones of the face, which clips also shift and stretch.</summary>
    public List<SceneObject> Mimic { get; } = [];

    public void MimicBone(string joint, float x, float y, float z) => Mimic.Add(Bone(joint, "Head", x, y, z));

    /// <summary>Adds "L ..." and "R ..." bones; x is the distance outwards.</summary>
    public void Pair(string joint, string parent, float x, float y, float z)
    {
        Bone("L " + joint, Beside("L ", parent), -x, y, z);
        Bone("R " + joint, Beside("R ", parent), x, y, z);
    }

    string Beside(string side, string joint) => Has(side + joint) ? side + joint : joint;

    public void Biped(in Frame frame)
    {
        Bone("Root", null, 0, 0, 0);
        Bone("Pelvis", "Root", 0, frame.Hips, 0);
        Bone("Spine", "Pelvis", 0, frame.Back, 0);
        Bone("Spine1", "Spine", 0, frame.Chest, 0);
        Bone("Head", "Spine1", 0, frame.Neck.Y, frame.Neck.X);
        Pair("Clavicle", "Spine1", frame.Collar.X, frame.Collar.Y, 0);
        Pair("UpperArm", "Clavicle", frame.Shoulder, 0, 0);
        Pair("Forearm", "UpperArm", 0, -frame.UpperArm, 0);
        Pair("Hand", "Forearm", 0, -frame.Forearm, 0);
        Pair("Thigh", "Pelvis", frame.HipWidth, -0.04f, 0);
        Pair("Calf", "Thigh", 0, -frame.Thigh, 0);
        Pair("Foot", "Calf", 0, -frame.Calf, 0);
    }

    /// <summary>A bone that swings behind the movement of its parent.</summary>
    /// <param name="tip">Where its weight hangs.</param>
    /// <param name="stiffness">How fast it comes back, in swings a second.</param>
    /// <param name="damping">0 swings for ever, 1 does not swing at all.</param>
    public void LooseBone(string joint, string parent, Vector3 at, Vector3 tip, float stiffness, float damping = 0.3f, float limit = 45) =>
        Loose.Add(new(Bone(joint, parent, at.X, at.Y, at.Z), tip, stiffness, damping, limit));

    public void Put(string joint, Shape body) => _bodies.Add((joint, body));

    /// <summary>Puts a body that others neither bury nor shade: a face, and what comes out of it when it moves.</summary>
    public void PutInside(string joint, Shape body) => _inner.Add((joint, body));

    /// <summary>Puts on the head what comes off when the character wears another hat.</summary>
    public void PutOn(Shape body) => _headgear.Add(("Head", body));

    /// <summary>Puts a body made for the right side on both, mirrored on the left.</summary>
    public void PutBoth(string joint, Shape right)
    {
        Put("R " + joint, right);
        Put("L " + joint, right.Mirror());
    }

    /// <summary>Stretches one skin over rings that hang on several bones, so that joints bend without gaps.</summary>
    public void Skin(Color color, int sides, params Ring[] rings) => _skins.Add((rings, sides, (_, _, _) => color));

    /// <summary>The same for a right limb and its mirrored twin.</summary>
    public void SkinBoth(Color color, int sides, params Ring[] rings)
    {
        Skin(color, sides, Array.ConvertAll(rings, r => r with { Bone = Beside("R ", r.Bone) }));
        Skin(color, sides, Array.ConvertAll(rings, r => r with { Bone = Beside("L ", r.Bone), X = -r.X }));
    }

    /// <summary>The baked body.</summary>
    public Mesh Mesh { get; private set; } = new();

    /// <summary>Bakes all bodies into one mesh and hangs it on the bones.</summary>
    public Figure Build()
    {
        LiftArms(ArmsOut);
        Matrix4x4[] toBones = [.. Bones.Select(Inverse)];
        Mesh = Baker.Bake(Shape.Join(_bodies.Select(InPlace).Concat(_skins.Select(Stretch))), Model.Name, ShadeReach, toBones);
        foreach (var body in _inner)
            Mesh.Add(Baker.Bake(InPlace(body), Model.Name, ShadeReach, toBones));
        LiftArms(0);
        Take(Pose.Standing);
        // The body has its own node: the game moves it, while the model's node stays where it is.
        Show("Body", Mesh, Bones);
        if (_headgear.Count > 0)
        {
            var head = this["Head"];
            var loose = new SceneObject(Hat.OwnHat + " place");
            loose.SetParent(head, keepWorld: false);
            loose.Add(new HatSway());
            Show(
                Hat.OwnHat,
                Baker.Bake(Shape.Join(_headgear.Select(InPlace)), Model.Name, ShadeReach, toBones),
                [.. Bones.Select(bone => bone == head ? loose : bone)]
            );
        }
        return this;

        void Show(string name, Mesh mesh, List<SceneObject> bones)
        {
            var skin = new SceneObject(name);
            skin.SetParent(Model, keepWorld: false);
            skin.Add(
                new SkinnedRenderer
                {
                    Mesh = mesh,
                    SharedMaterial = Materials.Solid,
                    Bones = bones,
                }
            );
        }
    }

    /// <summary>The face that belongs to a pose; all bones else stay as they are.</summary>
    void Take(Pose pose)
    {
        foreach (var bone in Mimic)
        {
            var joint = pose[bone.Name[_naming("").Length..]];
            (bone.LocalRotation, bone.LocalScale) = (Space.FromAngles(joint.Angles), joint.Stretch);
        }
    }

    /// <summary>The finished template, able to do all the motions; the first is what it does by itself.</summary>
    public SceneObject Animate(IEnumerable<Motion> motions)
    {
        Model.Add(new AnimationPlayer { Clips = [.. motions.Select(m => m.Record(this))] });
        return Model;
    }

    /// <summary>Lets speed and curves tell on the body; comes after the motions, which must not move its nodes.</summary>
    public SceneObject GiveWeight()
    {
        Model.Add(new BodyWeight { Body = Above("Root"), Neck = Above("Head") });
        return Model;
    }

    /// <summary>Lets a pet blink, and look about with some part; comes after the motions.</summary>
    /// <param name="most">Degrees by which it turns.</param>
    public SceneObject GiveMood(string joint, float most)
    {
        if (Has("Lids"))
            this["Lids"].LocalScale = PetMood.Open;
        Model.Add(
            new PetMood
            {
                Neck = Above(joint),
                Lids = Has("Lids") ? this["Lids"] : null,
                Most = this["Root"].LocalPosition.X < 0 ? most : -most,
            }
        );
        return Model;
    }

    /// <summary>Lets the steps of a model's clips raise dust over some width.</summary>
    public static void RaiseDust(SceneObject model, float size, float width, int puffs)
    {
        var dust = GroundEffects.Steps(size, width);
        dust.SetParent(model, keepWorld: false);
        model.Add(new Footsteps { Dust = dust.Get<ParticleSystem>(), PuffsPerStep = puffs });
    }

    /// <summary>Puts a node of its own between a bone and its parent.</summary>
    SceneObject Above(string joint)
    {
        var bone = this[joint];
        var node = new SceneObject(bone.Name + " weight") { LocalPosition = bone.LocalPosition };
        node.SetParent(bone.Parent, keepWorld: false);
        bone.SetParent(node, keepWorld: false);
        bone.LocalPosition = default;
        return node;
    }

    Shape InPlace((string Bone, Shape Shape) body) => body.Shape.Transform(this[body.Bone].Matrix).Hang(Bones.IndexOf(this[body.Bone]));

    Shape Stretch((Ring[] Rings, int Sides, Func<Vector3, Vector3, Color, Color> Paint) skin)
    {
        var carriers = new Dictionary<Vector3, int>();
        var rings = new List<Vector3[]>();
        foreach (var ring in skin.Rings)
        {
            var bone = this[ring.Bone];
            var points = new Vector3[skin.Sides];
            for (int i = 0; i < points.Length; i++)
            {
                float angle = (i + 0.5f) / skin.Sides * MathF.Tau;
                points[i] = bone.ToWorld(
                    new(ring.X - MathF.Sin(angle) * ring.Width / 2, ring.Y, ring.Z + MathF.Cos(angle) * ring.Depth / 2)
                );
                carriers[points[i]] = Bones.IndexOf(bone);
            }
            rings.Add(points);
        }
        return Carver.Rings(rings).Hang(p => carriers[p]).Paint(skin.Paint);
    }

    void LiftArms(float degrees)
    {
        foreach (var (joint, side) in (ReadOnlySpan<(string, int)>)[("L UpperArm", -1), ("R UpperArm", 1)])
            if (Has(joint))
                this[joint].LocalAngles = new(0, 0, side * degrees);
    }

    static Matrix4x4 Inverse(SceneObject bone) =>
        Matrix4x4.Invert(bone.Matrix, out var inverse) ? inverse : throw new ArgumentException($"{bone.Name} has no size");
}

/// <summary>A bone that swings behind the movement of its parent.</summary>
public sealed record LooseBone(SceneObject Bone, Vector3 Tip, float Stiffness, float Damping, float Limit);
