namespace Zephyrine;

/// <summary>The one account of a game without a server.</summary>
public sealed class LocalAccount : IPlayerAccount
{
    public string UserId => "1";
}
