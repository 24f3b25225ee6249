namespace Zephyrine;

/// <summary>Addresses, headers and error numbers of web requests, pictures with readable points, and how long random numbers take.</summary>
public static class SpareNet
{
    const int Draws = 10_000_000,
        MostDrawn = 10_000;

    extension(KorvexWebRequest)
    {
        /// <summary>"https://host" of a whole address; empty for anything else.</summary>
        public static string GetURLBase(string inURL) =>
            Uri.TryCreate(inURL, UriKind.Absolute, out var address) ? $"{address.Scheme}://{address.Host}" : "";

        /// <summary>What the numbers of some phones' connections mean among those of the web.</summary>
        public static int ConvertNSURLConnectionErrorCodesToHTTPStatusCodes(int inErrorCode) =>
            inErrorCode switch
            {
                -1011 => 500,
                -1009 or -1003 => 404,
                -1001 => 408,
                -1 or -999 or -1000 or -1002 or -1010 or >= -1008 and <= -1004 or >= -1017 and <= -1012 => 400,
                _ => inErrorCode,
            };
    }

    extension(KorvexWebRequest request)
    {
        public string RequestHeadersToString() =>
            string.Join(", ", request.RequestHeaders.Select(static header => $"{header.Key}:{header.Value}"));
    }

    extension(Texture picture)
    {
        /// <summary>A copy whose points can be read; null where the program cannot open pictures.</summary>
        public Texture? Decompress() => World.Current.Decompress?.Invoke(picture);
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
}
