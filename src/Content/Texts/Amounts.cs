namespace Content;

/// <summary>How numbers are said in sentences.</summary>
static class Amounts
{
    /// <summary>A number as the game writes all of them.</summary>
    public static string Count(double number) => $"{number:#,0.#}";

    /// <summary>A share in tenths.</summary>
    public static string Share(int percent) =>
        percent == 50 ? "一半"
        : percent is < 10 or >= 100 || percent % 5 != 0 ? percent + "%"
        : "一两三四五六七八九"[percent / 10 - 1] + (percent % 10 == 5 ? "成半" : "成");

    /// <summary>What a hat or pet does. {0} and {1} stand for its number and the share that it brings, {2} for a perk that is a share itself.</summary>
    public static string Perk(string text, WornBundleInfo worn) =>
        string.Format(text, Count(worn.perkFactorPrimary), Share(worn.perkFactorSecondary), Share(worn.perkFactorPrimary));
}
