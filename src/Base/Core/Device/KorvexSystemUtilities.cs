namespace Zephyrine;

/// <summary>What the game asks about the device that it runs on.</summary>
public static class KorvexSystemUtilities
{
    /// <summary>How configuration texts and content folders name the platform.</summary>
    public const string Platform = "Android";

    /// <summary>The engine's version in configuration texts.</summary>
    public static readonly ApplicationVersionInfo KeldaVersion = new(2021, 3, 5, 1);

    const string VendorKey = "DeviceIdentifier";
    const string ModelFile = "/sys/devices/virtual/dmi/id/product_name";
    const int MemoryStep = 256;

    /// <summary>How the maker calls this device, or an empty text.</summary>
    public static string DeviceModel { get; } = KorvexFileSystem.ReadIfThere(ModelFile)?.Trim() ?? "";

    public static ApplicationVersionInfo GetOSVersionNumber()
    {
        var version = Environment.OSVersion.Version;
        return new(version.Major, version.Minor, Math.Max(0, version.Build), Math.Max(0, version.Revision));
    }

    /// <summary>Memory in megabytes, rounded up to the next 256.</summary>
    public static int GetHardwareMemorySize() =>
        (int)((GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / (1 << 20) + MemoryStep - 1) / MemoryStep * MemoryStep);

    /// <summary>Bytes that the player's files can still take, or -1 when the drive does not tell.</summary>
    public static long GetOSFreeStorage()
    {
        try
        {
            return new DriveInfo(Directory.CreateDirectory(KorvexFileSystem.GetInternalPersistantDataPath()).FullName).AvailableFreeSpace;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or ArgumentException)
        {
            return -1;
        }
    }

    /// <summary>32 hexadecimal digits that stay the same on this device.</summary>
    public static string GetVendorID()
    {
        var settings = World.Current.Settings;
        if (!settings.Has(VendorKey))
        {
            settings.Set(VendorKey, Guid.NewGuid().ToString("N"));
            settings.Save();
        }
        return settings.Text(VendorKey);
    }
}
