using System.Text;

namespace Zephyrine;

/// <summary>More facts about the device, a speed test of random numbers, and texts as bytes.</summary>
public static class SpareDevice
{
    const string LogChannel = "Utilities";
    const int Draws = 10_000_000,
        MostDrawn = 10_000;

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

        public static DateTime ConvertJavaTimestampToDateTimeLocal(long javaTimestamp) =>
            KorvexSystemUtilities.ConvertJavaTimestampToDateTimeUtc(javaTimestamp).ToLocalTime();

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

    extension(RandomStream)
    {
        /// <summary>Writes into the log how long millions of random numbers of each kind take.</summary>
        public static void TestRandomSeedTimes()
        {
            int seed = (int)(DateTime.Now.Ticks % 100_000_000);
            Random own = new(seed),
                world = World.Current.Random;
            KorvexLog.Log("Core", "Random number speed tests");
            (string Text, Action Draw)[] kinds =
            [
                ("KeldaRandom  : value function", () => world.NextSingle()),
                ("SystemRandom : value function", () => own.NextDouble()),
                ("KeldaRandom  : range function", () => world.Next(0, MostDrawn)),
                ("SystemRandom : range function", () => own.Next(0, MostDrawn)),
                ("SystemRandom : range function", () => own.Next(MostDrawn)),
            ];
            foreach (var (text, draw) in kinds)
            {
                long start = System.Diagnostics.Stopwatch.GetTimestamp();
                for (int i = 0; i < Draws; i++)
                    draw();
                KorvexLog.Log(
                    "Core",
                    text + " called {0} times took {1} seconds",
                    Draws,
                    System.Diagnostics.Stopwatch.GetElapsedTime(start).TotalSeconds
                );
            }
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
