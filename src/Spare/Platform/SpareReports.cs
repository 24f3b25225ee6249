namespace Zephyrine;

/// <summary>More values for reports.</summary>
public static class SpareReports
{
    extension(ZPAnalyticsHelper)
    {
        /// <summary>As many microseconds as a report can hold. Endless time counts as the least number.</summary>
        public static int ConvertSecondsToMicroseconds(double seconds) =>
            double.IsInfinity(seconds) ? int.MinValue : int.CreateSaturating(seconds * 1_000_000);

        /// <summary>0 without an active challenge.</summary>
        public static long GetActiveRegionChallengeID() => ZPWorldInfo.RegionChallengeMgr.ActiveChallenge?.ID ?? 0;
    }
}
