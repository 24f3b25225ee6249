namespace Zephyrine;

/// <summary>More values for reports.</summary>
public static class SpareReports
{
    extension(ZPAnalyticsHelper)
    {
        /// <summary>As many as a report can hold. Time without an end counts as the least number.</summary>
        public static int ConvertSecondsToMicroseconds(double seconds) =>
            double.IsInfinity(seconds) ? int.MinValue : int.CreateSaturating(seconds * 1_000_000);

        /// <summary>0 while there is none.</summary>
        public static long GetActiveRegionChallengeID() => ZPWorldInfo.RegionChallengeMgr.ActiveChallenge?.ID ?? 0;
    }
}
