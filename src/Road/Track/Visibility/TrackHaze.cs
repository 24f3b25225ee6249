namespace Zephyrine;

/// <summary>
/// A haze that draws away from pieces which come into sight, or closes in on some that go, because they must not appear or vanish within a
/// frame.
/// </summary>
/// <param name="from">Metres from the camera to the haze at first.</param>
public sealed class TrackHaze(Thing owner, RegionInfo region, float from, float to, Action? done = null)
{
    const float Seconds = 0.5f;

    /// <summary>The hazy copy of each fading material, which the pieces wear meanwhile.</summary>
    readonly Dictionary<Material, Material> _materials = [];

    float _end;

    public bool IsUnderWay { get; private set; }

    /// <summary>Starts the haze. Pieces that come or go while it moves share it.</summary>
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
