namespace Zephyrine;

/// <summary>Lets the pictures of some materials wander, for all who share them.</summary>
public sealed class UVAnim : Component
{
    public List<Material> mUV_Mats = [];

    /// <summary>Widths and heights of the picture a second.</summary>
    public float mX_Speed,
        mY_Speed;

    protected override void Update()
    {
        var way = new Vector2(mX_Speed, mY_Speed) * Time.Delta;
        foreach (var material in mUV_Mats)
            material.TextureOffset += way;
    }
}
