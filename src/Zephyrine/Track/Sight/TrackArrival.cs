namespace Zephyrine;

/// <summary>
/// Lets pieces that a fork or a corner has hidden until now come out of the haze, the nearer ones first: they would stand there from one
/// picture to the next.
/// </summary>
public sealed class TrackArrival(Thing owner, RegionInfo region)
{
    const float Seconds = 0.5f;

    /// <summary>Metres before the eye where it begins.</summary>
    const float Nearest = 15;

    /// <summary>What the pieces wear meanwhile, for each fading material.</summary>
    readonly Dictionary<Material, Material> _materials = [];

    float _end;

    public bool IsUnderWay { get; private set; }

    /// <summary>What comes while others do joins them.</summary>
    public void Begin()
    {
        if (IsUnderWay)
            return;
        IsUnderWay = true;
        Place(0);
        Tween.Run(owner, Seconds, Place).With(Ease.Linear).OnGameTime().OnDone(() => IsUnderWay = false);
    }

    public Material Of(Material fading)
    {
        if (!_materials.TryGetValue(fading, out var arriving))
            Place(_materials[fading] = arriving = fading.Copy());
        return arriving;
    }

    void Place(float share)
    {
        _end = float.Lerp(Nearest, region.CullDistance, share);
        foreach (var material in _materials.Values)
            Place(material);
    }

    void Place(Material material) => TrackMaterials.SetFade(material, _end, _end - region.CullDistance + region.FadeInEndDistnace);
}
