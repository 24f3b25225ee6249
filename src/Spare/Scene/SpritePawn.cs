namespace Zephyrine;

/// <summary>A figure that plays clips by their names.</summary>
public class MeshPawn : Pawn
{
    [Live]
    public AnimationPlayer? AnimationComponent { get; private set; }

    public override void InitializePawn()
    {
        AnimationComponent = Object.Get<AnimationPlayer>();
        KorvexLog.ErrorIf(
            AnimationComponent is null,
            GameController.LogChannel,
            "MeshPawn::Awake() - Could not find the AnimationComponent!"
        );
    }

    public bool PlayAnimation(string animName) => AnimationComponent?.Play(animName) ?? false;

    public bool CrossFadeAnimation(string animName)
    {
        AnimationComponent?.CrossFade(animName);
        return true;
    }
}

/// <summary>From where a flat figure is seen, clockwise; the first one walks up the screen.</summary>
public enum SpriteAngleType
{
    Back,
    BackDiagonalRight,
    SideRight,
    FrontDiagonalRight,
    Front,
    FrontDiagonalLeft,
    SideLeft,
    BackDiagonalLeft,
    Max,
}

/// <summary>One of the sides from which a flat figure is seen.</summary>
public sealed class SpriteDirectionData
{
    public SpriteAngleType SpriteType;

    /// <summary>Degrees of the circle in which this side is seen.</summary>
    public float ConeDegrees;

    /// <summary>The names of the parts, from back to front.</summary>
    public List<string> SortOrder = [];
}

/// <summary>A part of a flat figure: a picture for each side.</summary>
public sealed class SpriteProperties : Component
{
    public string SpriteID = "";

    /// <summary>When the wanted look is missing, the part takes any other one.</summary>
    public bool IsAlwaysLoaded = true;
    public List<Texture?> Sprites = [];

    /// <summary>For each picture, whether it is mirrored.</summary>
    public List<bool> FlipSprites = [];

    /// <summary>Parts whose look changes with this one, and the looks that they take.</summary>
    public List<string> OverrideObjectNames = [],
        OverridePrefabNames = [];

    [Live]
    public bool IsRendering { get; internal set; } = true;
    public bool IsFlipped => Object.LocalScale.X < 0;

    internal MeshRenderer? SpriteComp => Object.Get<MeshRenderer>();
}

/// <summary>A figure of flat parts that shows another side when it turns.</summary>
public class SpritePawn : Pawn
{
    /// <summary>The draw queue of layer 0. Parts behind everything still need different queues, to be drawn in their order.</summary>
    const int FirstQueue = 4000,
        LayerSize = 100,
        BehindAll = -10;

    /// <summary>The folder of the looks that its parts can take.</summary>
    public string SpriteComponentPath = "";
    public bool UsesSpriteAngles;

    /// <summary>Eight, in the order of <see cref="SpriteAngleType"/>.</summary>
    public List<SpriteDirectionData> SpriteDirectionData = [];

    /// <summary>The look of each part, by its name.</summary>
    public Dictionary<string, string> SpritePropertyPrefabNames = [];

    public SpriteAngleType CurrSpriteAngle { get; private set; } = SpriteAngleType.Max;
    public int SortOrderIndex { get; private set; } = BehindAll;

    List<SpriteProperties> Parts => Object.AllBelow<SpriteProperties>();

    public override void InitializePawn() => InitializeSpriteData();

    public virtual void InitializeSpriteData()
    {
        if (!UsesSpriteAngles || SpriteComponentPath.Length == 0)
            return;
        var parts = Parts;
        foreach (var part in parts)
            LoadSpriteProperty(part, part.Object.Name, SpritePropertyPrefabNames.GetValueOrDefault(part.Object.Name, ""), true);
        foreach (var part in parts)
        foreach (var (name, look) in part.OverrideObjectNames.Zip(part.OverridePrefabNames).ToArray())
            if (parts.Find(other => other.Object.Name == name) is { } other)
                LoadSpriteProperty(other, name, look, false);
    }

    /// <summary>A random look for a part; empty when no looks are listed.</summary>
    protected virtual string GetRandomPrefabName(string key) => "";

    public string GetPrefabPathForSprite(string spriteName, string prefabName) => $"{SpriteComponentPath}/{spriteName}/{prefabName}";

    /// <summary>Gives a part another look. A part without a look is not drawn.</summary>
    public void LoadSpriteProperty(SpriteProperties part, string spriteName, string prefabName, bool useRandomFallback)
    {
        var look = Resources.Load<SceneObject>(GetPrefabPathForSprite(spriteName, prefabName));
        if (look is null && useRandomFallback && part.IsAlwaysLoaded)
            look = Resources.Load<SceneObject>(GetPrefabPathForSprite(spriteName, GetRandomPrefabName(spriteName)));
        part.IsRendering = look is not null;
        if (look is null)
        {
            (part.OverrideObjectNames, part.OverridePrefabNames) = ([], []);
            Show(part, null);
        }
        else if (look.Get<SpriteProperties>() is { } its)
        {
            part.Sprites = [.. its.Sprites];
            part.FlipSprites = [.. its.FlipSprites];
            part.OverrideObjectNames = [.. its.OverrideObjectNames];
            part.OverridePrefabNames = [.. its.OverridePrefabNames];
        }
    }

    static void Show(SpriteProperties part, Texture? picture)
    {
        if (part.SpriteComp?.Material is { } material)
            material.Texture = picture;
    }

    /// <summary>Shows the side that belongs to a movement on the screen.</summary>
    public void UpdateOrientation(Vector2 direction)
    {
        float clockwise = Space.Repeat(float.RadiansToDegrees(MathF.Atan2(direction.X, direction.Y)), 360);
        var side = FindSide(clockwise);
        if (side == CurrSpriteAngle)
            return;
        CurrSpriteAngle = GetClosestSupportedSpriteType(side);
        UpdateSprites((int)CurrSpriteAngle);
        SetSortOrder(SortOrderIndex, forceSort: true);
    }

    SpriteAngleType FindSide(float clockwise)
    {
        // The cone for the back lies on both sides of straight up.
        float end = SpriteDirectionData[0].ConeDegrees / 2;
        if (end > 0 && (clockwise <= end || clockwise >= 360 - end))
            return SpriteAngleType.Back;
        for (var side = SpriteAngleType.BackDiagonalRight; side < SpriteAngleType.Max; side++)
        {
            end += SpriteDirectionData[(int)side].ConeDegrees;
            if (end > 0 && clockwise <= end)
                return side;
        }
        return SpriteAngleType.Front;
    }

    public bool SpriteTypeIsSupported(SpriteAngleType type) => SpriteDirectionData.Exists(side => side.SpriteType == type);

    public SpriteAngleType GetClosestSupportedSpriteType(SpriteAngleType type) =>
        SpriteTypeIsSupported(type) ? type : SpriteAngleType.Front;

    public void UpdateSprites(int spriteAngleIndex)
    {
        if (!UsesSpriteAngles)
            return;
        foreach (var part in Parts)
        {
            if (!part.IsRendering)
                continue;
            Show(part, part.Sprites.ElementAtOrDefault(spriteAngleIndex));
            if (part.IsFlipped != part.FlipSprites.ElementAtOrDefault(spriteAngleIndex))
                part.Object.LocalScale *= new Vector3(-1, 1, 1);
        }
    }

    /// <summary>Puts the figure in front of those with lower layers, its parts in the order of the side that is shown.</summary>
    public void SetSortOrder(int sortLayer, bool forceSort = false, int spriteAngleOverride = -1)
    {
        if (sortLayer == SortOrderIndex && !forceSort)
            return;
        SortOrderIndex = sortLayer;
        int side = spriteAngleOverride < 0 ? (int)CurrSpriteAngle : spriteAngleOverride;
        var order = SpriteDirectionData.ElementAtOrDefault(side)?.SortOrder;
        foreach (var part in Parts)
        {
            if (part.SpriteComp?.Material is not { } material)
                continue;
            int place = order?.IndexOf(part.SpriteID) ?? (material.RenderQueue - FirstQueue) % LayerSize;
            if (place >= 0)
                material.RenderQueue = FirstQueue + sortLayer * LayerSize + place;
        }
    }

    public void SetColor(Color color)
    {
        foreach (var renderer in Object.AllBelow<MeshRenderer>())
            if (renderer.Material is { } material)
                material.Color = color;
    }
}
