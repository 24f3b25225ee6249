/*
 * Enters the sights of the frozen wall in a zone's list, pairing a name and a RoomKind with the
 * method that builds the sight. The builders are handed over as method groups and not called here,
 * so listing a sight builds nothing yet. They come from Winterers, WallWorks, ColdBeasts and
 * HighAir, and the class keeps no state of its own.
 */
namespace Content;

/// <summary>All that one remembers of the frozen wall.</summary>
static class FrostSights
{
    public static void Add(ZoneMaker zone)
    {
        // Sight gives back something that takes the next Sight, so a group is one chain. Where
        // turn is left out, as for FrozenShip and Camp, the default of Sight holds.
        zone.Sight("Snowman", RoomKind.Ground, Winterers.Snowman, turn: 16)
            .Sight("FrozenShip", RoomKind.Ground, Winterers.FrozenShip)
            .Sight("Fisher", RoomKind.Ground, Winterers.Fisher, turn: 10)
            .Sight("Camp", RoomKind.Ground, Winterers.Camp)
            .Sight("Sauna", RoomKind.Ground, Winterers.Sauna, turn: 8)
            .Sight("SledgeHill", RoomKind.Ground, Winterers.SledgeHill, turn: 12)
            .Sight("SnowFort", RoomKind.Ground, Winterers.SnowFort, turn: 12);
        // The RoomKind has to suit the builder: the five entered as Across are given no turn, and
        // Lighthouse goes to Air.
        zone.Sight("Beacon", RoomKind.Ground, WallWorks.Beacon, turn: 20)
            .Sight("Knight", RoomKind.Ground, WallWorks.Knight, turn: 24)
            .Sight("Sculptor", RoomKind.Ground, WallWorks.Sculptor, turn: 20)
            .Sight("Lighthouse", RoomKind.Air, WallWorks.Lighthouse)
            .Sight("Gatehouse", RoomKind.Across, WallWorks.Gatehouse)
            .Sight("Guards", RoomKind.Across, WallWorks.Guards)
            .Sight("Ribs", RoomKind.Across, WallWorks.Ribs)
            .Sight("IceArch", RoomKind.Across, WallWorks.IceArch)
            .Sight("IceLanterns", RoomKind.Across, WallWorks.IceLanterns);
        // Nest, Climbers and Hermitage are modelled around an origin at road height with rock
        // reaching below it, which is why they are entered as Air and not as Ground.
        zone.Sight("Parade", RoomKind.Ground, ColdBeasts.Parade)
            .Sight("Mammoth", RoomKind.Ground, ColdBeasts.Mammoth, turn: 25)
            .Sight("BearAsleep", RoomKind.Ground, ColdBeasts.BearAsleep, turn: 8)
            .Sight("HotSpring", RoomKind.Ground, ColdBeasts.HotSpring, turn: 20)
            .Sight("Mail", RoomKind.Ground, ColdBeasts.Mail, turn: 12)
            .Sight("Whale", RoomKind.Ground, ColdBeasts.Whale, turn: 16)
            .Sight("Owl", RoomKind.Air, ColdBeasts.Owl, turn: 20)
            .Sight("Nest", RoomKind.Air, HighAir.Nest, turn: 12)
            .Sight("Climbers", RoomKind.Air, HighAir.Climbers, turn: 10)
            .Sight("Hermitage", RoomKind.Air, HighAir.Hermitage, turn: 12)
            .Sight("PandaBalloon", RoomKind.Air, ColdBeasts.PandaBalloon, turn: 10);
        // These four alone are marked rare.
        zone.Sight("BeastOnIce", RoomKind.Ground, ColdBeasts.BeastOnIce, turn: 20, rare: true)
            .Sight("Stag", RoomKind.Ground, ColdBeasts.Stag, turn: 25, rare: true)
            .Sight("Peeper", RoomKind.Ground, ColdBeasts.Peeper, turn: 12, rare: true)
            .Sight("SkyWhale", RoomKind.Air, ColdBeasts.SkyWhale, turn: 45, rare: true);
    }
}
