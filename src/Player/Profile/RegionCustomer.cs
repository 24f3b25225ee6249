/*
 * Lets the catalogue of regions ask about the player and charge him without knowing his profile.
 * Connect registers an instance as the catalogue's player and gives the profile two callbacks, one
 * that loads the owned regions from the record and one that writes them back. The other members
 * forward to the player's record, the profile data or the saver.
 */
namespace Zephyrine;

/// <summary>The player as the catalogue of regions sees him. The regions that he owns are saved in his record.</summary>
public sealed class RegionCustomer(GameProfile profile) : IRegionCustomer
{
    /// <summary>
    /// Looked up at each use, so a call reaches the record that the profile gives out at that
    /// moment.
    /// </summary>
    PlayerStats Player => profile.GetUserData();

    public static void Connect(GameProfile profile)
    {
        var regions = WorldInfo.RegionMgr;
        regions.Player = new RegionCustomer(profile);
        profile.Share(Take, _ => profile.GetUserData().Regions = regions.ToDict());

        void Take(GameProfileData data)
        {
            // Ownership from data loaded earlier is cleared first, so that it cannot remain beside
            // what the record says.
            foreach (var region in regions.SaveData.Values)
                region.Purchased = region.DidLoadAtStartup = false;
            regions.FromDict(profile.GetUserData().Regions);
            // Without a stored name, the region id in the record stays as it is.
            if (profile.GetUserData().TakeNameOfLastRegion() is { } name)
                profile.GetUserData().LastPlayedRegion = regions.GetRegionIDByName(name);
        }
    }

    public int LastPlayedRegion => Player.LastPlayedRegion;

    public bool CanPay(CostType money, int price) => Player.CanPay(money, price);

    public int GetCurrentRank() => Player.GetCurrentRank();

    public int GetTokensForRegion(int regionID) => Player.GetTokensForRegion(regionID);

    public bool MapLtOActivated
    {
        get => profile.ProfileData.MapLtOActivated;
        set => profile.ProfileData.MapLtOActivated = value;
    }

    public int MapLtORegion
    {
        get => profile.ProfileData.MapLtORegion;
        set => profile.ProfileData.MapLtORegion = value;
    }

    public void RemoveCurrency(CostType type, int amount, string reason, string detail) =>
        Player.RemoveCurrency(type, amount, reason, detail);

    public void RemoveRegionTokens(int regionID, int amount, string reason) =>
        Player.RemoveTokens(RewardType.TokenRegion, regionID, amount, reason);

    public void RequestSave() => ZPPersistentData.Instance.SetPendingSerialize();
}
