using System.Runtime.CompilerServices;

namespace Zephyrine.Tests;

/// <summary>Wherever the checks run, their player lives at one place: laws and days differ from country to country.</summary>
static class Home
{
    [ModuleInitializer]
    internal static void Settle()
    {
        Environment.SetEnvironmentVariable("LC_ALL", "zh_CN.UTF-8");
        Environment.SetEnvironmentVariable("TZ", "Asia/Shanghai");
        TimeZoneInfo.ClearCachedData();
    }
}
