namespace Zephyrine;

/// <summary>
/// A haze that draws away from pieces which come into sight, or closes in on some that go: they would stand there, or be gone, from one
/// picture to the next.
/// </summary>
/// <param name="from">Metres before the eye where it stands at first.</param>
public sealed class TrackHaze(Thing owner, RegionInfo region, float from, float to, Action? done = null)
{
    const float Seconds = 0.5f;

    /// <summary>What the pieces wear meanwhile, for each fading material.</summary>
    readonly Dictionary<Material, Material> _materials = [];

    float _end;

    public bool IsUnderWay { get; private set; }

    /// <summary>What comes or goes while others do joins them.</summary>
    public void Begin()
    {
        if (IsUnderWay)
            return;
        IsUnderWay = true;
        Place(0);
        Tween.Run(owner, Seconds, Place).With(Ease.Linear).OnGameTime().OnDone(End);
    }

    void End()
    {
        IsUnderWay = false;
        done?.Invoke();
    }

    public Material Of(Material fading)
    {
        if (!_materials.TryGetValue(fading, out var hazy))
            Place(_materials[fading] = hazy = fading.Copy());
        return hazy;
    }

    void Place(float share)
    {
        _end = float.Lerp(from, to, share);
        foreach (var material in _materials.Values)
            Place(material);
    }

    void Place(Material material) => TrackMaterials.SetFade(material, _end, _end - region.CullDistance + region.FadeInEndDistnace);
}
