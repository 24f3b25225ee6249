using static Content.FrostSides;
using static Content.UsualKinds;

namespace Content;

/// <summary>The pieces of the frozen wall.</summary>
public static class FrostBase
{
    internal static readonly RoadKit Road = new Rampart();

    public static readonly ZoneBundleInfo Info = ZoneMaker.Bundle(FrostRegion.Name, 1, "Base");

    public static readonly Recipe Recipe = new(Info, () => [("Zones/Frost/Base", Make())]);

    public static SceneObject Make(bool bakes = true)
    {
        var zone = new ZoneMaker(FrostRegion.ID, 1, "Frost");
        zone.Kind(UsualKinds.Start, "Fort", new() { SpecialType = TrackPieceDefinition.Special.Start, SelectionOdds = 0 });
        zone.Look("Start", FrostPlaces.Start);
        zone.Kind(Plain, "Wall", new());
        zone.Look("Slopes", Road.Between(Slope, Slope))
            .Look("Firs", Road.Between(Firs, Slope))
            .Look("FirsRight", Road.Between(Slope, Firs))
            .Look("Ice", Road.Between(IceFall, Slope))
            .Look("IceRight", Road.Between(Firs, IceFall));
        zone.Look("Beacon", Road.Between(Beacon, Slope, FrostPlaces.Fires))
            .Look("Camp", Road.Between(Camp, Firs))
            .Look("Guards", Road.Between(Guards, Guards))
            .Look("Gatehouse", Road.Between(Slope, Slope, FrostPlaces.Gatehouse));
        zone.Look("Snowman", Road.Between(Slope, Winterers.Snowman))
            .Look("FrozenShip", Road.Between(Winterers.FrozenShip, Slope))
            .Look("Fisher", Road.Between(Slope, Winterers.Fisher));
        zone.Bends(Road, Firs, Slope);
        zone.Turns(Road, Slope, ("", FrostPlaces.BeaconSign), ("Ice", FrostPlaces.IceSign));
        zone.Hill(
            Road,
            "Climb",
            3.4f,
            up: 7,
            on: 27,
            down: 20,
            IceFall,
            Slope,
            ToSlide(),
            Road.Between(Guards, Slope, FrostObstacles.Banners)
        );
        zone.Hill(Road, "Dip", -3.4f, up: 8, on: 28, down: 21, Firs, Slope, ToJump(), Road.Between(IceFall, Camp, FrostObstacles.Fire));

        zone.Kind(11, "Wall jump", ToJump(odds: 0.5f));
        zone.Look("Stakes", Road.Between(Slope, Firs, FrostObstacles.Stakes))
            .Look("IceBlocks", Road.Between(IceFall, Slope, FrostObstacles.IceBlocks))
            .Look("Fire", Road.Between(Camp, Slope, FrostObstacles.Fire));
        zone.Kind(18, "Snowballs", ToJump(2, 0.7f));
        zone.Look("Snowballs", Road.Falling(IceFall, Slope, FrostPlaces.Snowball), finds: false);
        zone.Kind(12, "Wall slide", ToSlide(odds: 0.5f));
        zone.Look("Portcullis", Road.Between(Slope, Slope, FrostObstacles.Portcullis))
            .Look("Icicles", Road.Between(Firs, Slope, FrostObstacles.Icicles))
            .Look("Banners", Road.Between(Slope, Guards, FrostObstacles.Banners));
        zone.Stones(Road, IceFall, Slope);
        zone.Kind(13, "Shields", ToStumble());
        zone.Look("Shields", Road.Between(Firs, Firs, FrostObstacles.Shields));
        zone.Kind(14, "Breach", ToJump(odds: 0.5f));
        zone.Look("Breach", Road.Broken(Slope, Slope)).Look("BreachByIce", Road.Broken(IceFall, Firs));
        zone.Kind(15, "Half wall left", Half(-1));
        zone.Look("HalfLeft", Road.Ledge(-1, IceFall, Slope));
        zone.Kind(16, "Half wall right", Half(1));
        zone.Look("HalfRight", Road.Ledge(1, IceFall, Slope));
        return zone.Build(
            new RegionZoneInfo
            {
                TransitionToZoneSupported = true,
                AllowObstacleDuringFastTurn = true,
                Gameplay = ZPGameRunnerGameplay.Run,
            },
            bakes
        );
    }
}
