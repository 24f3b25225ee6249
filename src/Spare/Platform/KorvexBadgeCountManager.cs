namespace Zephyrine;

/// <summary>The number on the program's icon. Computers show none.</summary>
public static class KorvexBadgeCountManager
{
    public static int GetBadgeCount() => 0;

    public static void SetBadgeCount(int count) { }
}
