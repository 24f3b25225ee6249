namespace Zephyrine;

/// <summary>Puts other pictures into textures that are in use.</summary>
public static class PNGTool
{
    /// <summary>Takes over a picture of the packed content; false when there is none.</summary>
    /// <param name="destination">Made when missing.</param>
    public static bool LoadFromBytes(ref Texture? destination, string path)
    {
        if (Resources.Load<Texture>(path) is not { } source)
            return false;
        destination ??= new();
        destination.File = source.File;
        destination.Pixels = source.Pixels;
        destination.Width = source.Width;
        destination.Height = source.Height;
        return true;
    }
}
