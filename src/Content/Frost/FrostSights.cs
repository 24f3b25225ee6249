namespace Content;

/// <summary>All that one remembers of the frozen wall.</summary>
static class FrostSights
{
    public static void Add(ZoneMaker zone)
    {
        zone.Sight("Snowman", SiteKind.Ground, Winterers.Snowman, turn: 16)
            .Sight("FrozenShip", SiteKind.Ground, Winterers.FrozenShip)
            .Sight("Fisher", SiteKind.Ground, Winterers.Fisher, turn: 10)
            .Sight("Camp", SiteKind.Ground, Winterers.Camp)
            .Sight("Sauna", SiteKind.Ground, Winterers.Sauna, turn: 8)
            .Sight("SledgeHill", SiteKind.Ground, Winterers.SledgeHill, turn: 12)
            .Sight("SnowFort", SiteKind.Ground, Winterers.SnowFort, turn: 12);
        zone.Sight("Beacon", SiteKind.Ground, WallWorks.Beacon, turn: 20)
            .Sight("Knight", SiteKind.Ground, WallWorks.Knight, turn: 24)
            .Sight("Sculptor", SiteKind.Ground, WallWorks.Sculptor, turn: 20)
            .Sight("Lighthouse", SiteKind.Air, WallWorks.Lighthouse)
            .Sight("Gatehouse", SiteKind.Across, WallWorks.Gatehouse)
            .Sight("Guards", SiteKind.Across, WallWorks.Guards)
            .Sight("Ribs", SiteKind.Across, WallWorks.Ribs)
            .Sight("IceArch", SiteKind.Across, WallWorks.IceArch)
            .Sight("IceLanterns", SiteKind.Across, WallWorks.IceLanterns);
        zone.Sight("Parade", SiteKind.Ground, ColdBeasts.Parade)
            .Sight("Mammoth", SiteKind.Ground, ColdBeasts.Mammoth, turn: 25)
            .Sight("BearAsleep", SiteKind.Ground, ColdBeasts.BearAsleep, turn: 8)
            .Sight("HotSpring", SiteKind.Ground, ColdBeasts.HotSpring, turn: 20)
            .Sight("Mail", SiteKind.Ground, ColdBeasts.Mail, turn: 12)
            .Sight("Whale", SiteKind.Ground, ColdBeasts.Whale, turn: 16)
            .Sight("Owl", SiteKind.Air, ColdBeasts.Owl, turn: 20)
            .Sight("Nest", SiteKind.Air, HighAir.Nest, turn: 12)
            .Sight("Climbers", SiteKind.Air, HighAir.Climbers, turn: 10)
            .Sight("Hermitage", SiteKind.Air, HighAir.Hermitage, turn: 12)
            .Sight("BearBalloon", SiteKind.Air, ColdBeasts.BearBalloon, turn: 10);
        zone.Sight("BeastOnIce", SiteKind.Ground, ColdBeasts.BeastOnIce, turn: 20, rare: true)
            .Sight("Stag", SiteKind.Ground, ColdBeasts.Stag, turn: 25, rare: true)
            .Sight("Peeper", SiteKind.Ground, ColdBeasts.Peeper, turn: 12, rare: true)
            .Sight("SkyWhale", SiteKind.Air, ColdBeasts.SkyWhale, turn: 45, rare: true);
    }
}
