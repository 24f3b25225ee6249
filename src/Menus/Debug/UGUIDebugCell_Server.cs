/*
 * Shows the server addresses, the versions and the open menus as facts that are read again while
 * the page is in view, so they follow a configuration that is processed anew by the button.
 */
namespace Zephyrine;

/// <summary>Which servers this installation works with, and which version of the game it is.</summary>
public sealed class UGUIDebugCell_Server : DebugPage
{
    public override string Title => "Server";

    protected override void Build()
    {
        Fact("Configuration", static () => Shown(PlatformGameSettings.ConfigURL));
        Fact("Its text", static () => Promotion.SharedInstance.HasDownloadedPromoText ? "from the server" : "kept or shipped");
        Fact("Content", static () => Shown(PlatformGameSettings.AssetBundleURL));
        Fact("Game server", static () => Shown(PlatformGameSettings.RestURL));
        Fact("Account", static () => Shown(PlatformGameSettings.PublisherURL));
        Fact("This version", static () => GameProfile.BuildVersion);
        Fact("Version before", static () => GameProfile.SharedInstance.Installation.LastVersion);
        Fact("Open menus", static () => World.Current.Find<ZPUIManager>()?.GetSceneStackAsCSV());
        Buttons("Configuration", 200, ("Read again", static () => Promotion.SharedInstance.ProcessPromo()));
    }

    /// <summary>
    /// Fact replaces only null with "-", so an address without characters must become null or its
    /// row would show nothing.
    /// </summary>
    static string? Shown(string address) => address.Length > 0 ? address : null;
}
