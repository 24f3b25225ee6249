namespace Zephyrine;

/// <summary>Pictures from files outside the packed content.</summary>
public static class KorvexResourceHelper
{
    const string LogChannel = "KorvexResourceHelper";

    static readonly byte[] _pngStart = [0x89, .. "PNG"u8],
        _pngEnd = [.. "IEND"u8, 0xAE, 0x42, 0x60, 0x82],
        _jpegStart = [0xFF, 0xD8, 0xFF],
        _jpegEnd = [0xFF, 0xD9];

    /// <summary>Null, with a warning, when there is no file or it is no whole picture.</summary>
    public static Texture? LoadTextureFromFile(string path)
    {
        byte[] bytes = [];
        string? failure =
            !File.Exists(path) ? "LoadTextureFromFile: File does not exist - '{0}'"
            : KorvexFileSystem.ReadFile(path, out bytes) != KorvexFileSystem.Status.Ok
                ? "LoadTextureFromFile: Failed to read bytes from '{0}'"
            : !IsPicture(bytes) ? "LoadTextureFromFile: Failed to generate texture from '{0}'"
            : null;
        if (failure is null)
            return new() { Name = Path.GetFileName(path), File = bytes };
        KorvexLog.Warn(LogChannel, failure, path);
        return null;
    }

    /// <summary>A picture of the packed content, or null. The log tells how it went.</summary>
    public static Texture? TryLoadTexture(string path)
    {
        KorvexLog.Log(LogChannel, "TryLoadTexture: Attempting asset load for {0}", path);
        var found = Resources.Load<Texture>(path);
        KorvexLog.Log(LogChannel, "TryLoadTexture: {0}", found is null ? "FAILED" : "SUCCESS");
        return found;
    }

    /// <summary>A PNG or JPEG file from its first mark to its last.</summary>
    public static bool IsPicture(ReadOnlySpan<byte> file) =>
        file.StartsWith(_pngStart) && file.EndsWith(_pngEnd) || file.StartsWith(_jpegStart) && file.EndsWith(_jpegEnd);
}
