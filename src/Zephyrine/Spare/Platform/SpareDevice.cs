using System.Text;

namespace Zephyrine;

/// <summary>What else can be asked about the device, and texts as the bytes that it stores.</summary>
public static class SpareDevice
{
    const string LogChannel = "Utilities";

    static readonly UTF8Encoding _strict = new(encoderShouldEmitUTF8Identifier: false, throwOnInvalidBytes: true);

    extension(KorvexSystemUtilities)
    {
        /// <summary>Megabytes that nobody uses now.</summary>
        public static int GetAvailMemory()
        {
            var memory = GC.GetGCMemoryInfo();
            return (int)(Math.Max(0, memory.TotalAvailableMemoryBytes - memory.MemoryLoadBytes) >> 20);
        }

        /// <param name="javaTimestamp">Milliseconds since 1970.</param>
        public static DateTime ConvertJavaTimestampToDateTimeUtc(long javaTimestamp) => DateTime.UnixEpoch.AddMilliseconds(javaTimestamp);

        /// <summary>Computers have no identifier for advertisers.</summary>
        public static string GetAdvertisingID() => "*Unsupported*";

        public static bool IsAdTrackingEnabled() => true;

        /// <summary>Bytes of the drive that holds the player's files, or -1 when it does not tell.</summary>
        public static long GetOSTotalStorage()
        {
            try
            {
                return new DriveInfo(Path.GetFullPath(KorvexFileSystem.GetInternalPersistantDataPath())).TotalSize;
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException or ArgumentException)
            {
                return -1;
            }
        }

        public static bool IsValidForOSVersion(ApplicationVersionInfo? min, ApplicationVersionInfo? max) =>
            KorvexSystemUtilities.GetOSVersionNumber().IsInRange(min, max);

        /// <summary>Answers whether the system tells its version, which it always does.</summary>
        public static bool IsOSVersionNumberLessThan(ApplicationVersionInfo version, out bool isLess)
        {
            isLess = KorvexSystemUtilities.GetOSVersionNumber().LessThan(version);
            return true;
        }

        /// <summary>Answers whether the system tells its version, which it always does.</summary>
        public static bool IsOSVersionNumberGreaterThan(ApplicationVersionInfo version, out bool isGreater)
        {
            isGreater = KorvexSystemUtilities.GetOSVersionNumber().GreaterThan(version);
            return true;
        }

        /// <summary>The next multiple that is not below the number, also below zero. There are no multiples of 0: the number stays.</summary>
        public static int RoundUp(int number, int multiple)
        {
            double step = Math.Abs((double)multiple);
            return step == 0 ? number : (int)(Math.Ceiling(number / step) * step);
        }
    }

    extension(MeshRenderer renderer)
    {
        /// <summary>Whether the box around the thing reaches into what the camera sees.</summary>
        public bool IsVisibleFrom(Camera camera)
        {
            if (renderer.Mesh is not { } mesh)
                return false;
            var window = Screen.Current.Window;
            float aspect = window.X / window.Y;
            Span<bool> isBeyond = [true, true, true, true, true, true];
            for (int corner = 0; corner < 8; corner++)
            {
                var place = new Vector3(
                    (corner & 1) == 0 ? mesh.Min.X : mesh.Max.X,
                    (corner & 2) == 0 ? mesh.Min.Y : mesh.Max.Y,
                    (corner & 4) == 0 ? mesh.Min.Z : mesh.Max.Z
                );
                var seen = Vector3.Transform(renderer.Object.ToWorld(place), camera.View);
                float high = camera.HalfHeight(seen.Z, aspect),
                    wide = high * aspect;
                isBeyond[0] &= seen.X < -wide;
                isBeyond[1] &= seen.X > wide;
                isBeyond[2] &= seen.Y < -high;
                isBeyond[3] &= seen.Y > high;
                isBeyond[4] &= seen.Z < camera.Near;
                isBeyond[5] &= seen.Z > camera.Far;
            }
            // All corners lie beyond one side of the view.
            return !isBeyond.Contains(true);
        }
    }

    extension(KorvexEncodingHelper)
    {
        /// <summary>False without a text, which leaves the bytes as they are, or with half a character, which leaves none.</summary>
        public static bool ConvertStringToByteArrayWithUtf8Encoder(string? text, ref byte[]? bytes) =>
            Convert(
                text,
                ref bytes,
                _strict.GetBytes,
                "EncoderFallbackException when trying to convert Data string to byte[] array. Exception: {0}"
            );

        public static bool ConvertByteArrayToStringWithUtf8Encoder(byte[]? bytes, ref string? text) =>
            Convert(
                bytes,
                ref text,
                _strict.GetString,
                "DecoderFallbackException when trying to convert Data byte[] array to string. Exception: {0}"
            );
    }

    static bool Convert<TFrom, TTo>(TFrom? from, ref TTo? to, Func<TFrom, TTo> convert, string failure)
        where TFrom : class
        where TTo : class
    {
        if (from is null)
            return false;
        try
        {
            to = convert(from);
        }
        // Both fallback exceptions are of this kind.
        catch (ArgumentException error)
        {
            KorvexLog.Warn(LogChannel, failure, error);
            to = null;
        }
        return to is not null;
    }
}
