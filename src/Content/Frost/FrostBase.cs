/*
 * Puts together the zone of the frozen wall: Recipe defers to Make, which fills a ZoneMaker and
 * has it build the scene object. Calls on the zone go in groups, a Kind with the rules of play and
 * then the Looks that may stand for it, so a Look must follow its own Kind. Road turns sides and
 * obstacles into pieces, and Build comes last, when everything has been added.
 */
using static Content.FrostSides;
using static Content.UsualKinds;

namespace Content;

/// <summary>The pieces of the frozen wall.</summary>
public static class FrostBase
{
    internal static readonly RoadKit Road = new Rampart();

    public static readonly ZoneBundleInfo Info = ZoneMaker.Bundle(FrostRegion.Name, 1, "Base");

    /// <summary>
    /// Must stay below Info: static fields are set in the order they are written, and Recipe would
    /// otherwise take Info while it is still unset. Make runs only when the lambda is called.
    /// </summary>
    public static readonly Recipe Recipe = new(Info, () => [("Zones/Frost/Base", Make())]);

    public static SceneObject Make(bool bakes = true)
    {
        var zone = new ZoneMaker(FrostRegion.ID, 1, "Frost");
        zone.Kind(UsualKinds.Start, "Fort", new() { SpecialType = TrackPieceDefinition.Special.Start, SelectionOdds = 0 });
        zone.Look("Start", FrostPlaces.Start);
        zone.Kind(Plain, "Wall", new());
        // The third argument is the slot that holds obstacles further down; plain looks leave it
        // empty or give it Court. Looks named Right have their namesake side second.
        zone.Look("Slopes", Road.Between(Steeps, Slope, Court))
            .Look("Firs", Road.Between(Firs, Lookout))
            .Look("FirsRight", Road.Between(Glade, Firs, rim: Parapets.Palisade))
            .Look("Ice", Road.Between(IceFall, Steeps, rim: Parapets.Ice))
            .Look("IceRight", Road.Between(Larches, IceFall));
        zone.Look("Boulders", Road.Between(Boulders, Glade, rim: Parapets.Shields))
            .Look("Larches", Road.Between(Cove, Larches))
            .Look("Open", Road.Between(Slope, Steeps, Court, Parapets.Shields))
            .Look("Pass", Road.Between(Boulders, Slope, Court));
        zone.Look("Glacier", Road.Between(Glacier, Cove, rim: Parapets.Ice))
            .Look("Lookout", Road.Between(Lookout, Frosted, rim: Parapets.Palisade))
            .Look("Frosted", Road.Between(Frosted, Glade));
        zone.Bends(Road, Glade, Steeps);
        zone.Turns(Road, Slope, ("", FrostPlaces.BeaconSign), ("Ice", FrostPlaces.IceSign));
        // The rule has to suit the obstacle in the last argument: Banners hang, so this hill asks
        // for a slide, while the dip has fire and asks for a jump. The kind numbers 7, 27 and 20
        // are used nowhere else in this method.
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
            Road.Between(Boulders, Slope, FrostObstacles.Banners)
        );
        zone.Hill(Road, "Dip", -3.4f, up: 8, on: 28, down: 21, Firs, Slope, ToJump(), Road.Between(IceFall, Larches, FrostObstacles.Fire));

        zone.Kind(11, "Wall jump", ToJump(odds: 0.5f));
        zone.Look("Stakes", Road.Between(Slope, Firs, FrostObstacles.Stakes))
            .Look("IceBlocks", Road.Between(IceFall, Slope, FrostObstacles.IceBlocks))
            .Look("Fire", Road.Between(Frosted, Slope, FrostObstacles.Fire));
        zone.Kind(18, "Snowballs", ToJump(2, 0.7f));
        zone.Look("Snowballs", Road.Falling(IceFall, Slope, FrostPlaces.Snowball), finds: false);
        // All three obstacles below end in Hang, as those of the wall jump end in Stop; a new look
        // must be passable in the same way.
        zone.Kind(12, "Wall slide", ToSlide(odds: 0.5f));
        zone.Look("Portcullis", Road.Between(Slope, Slope, FrostObstacles.Portcullis))
            .Look("Icicles", Road.Between(Firs, Slope, FrostObstacles.Icicles))
            .Look("Banners", Road.Between(Slope, Boulders, FrostObstacles.Banners));
        zone.Stones(Road, IceFall, Slope);
        zone.Kind(13, "Shields", ToStumble());
        zone.Look("Shields", Road.Between(Firs, Firs, FrostObstacles.Shields));
        zone.Kind(14, "Breach", ToJump(odds: 0.5f));
        zone.Look("Breach", Road.Broken(Slope, Slope)).Look("BreachByIce", Road.Broken(IceFall, Firs));
        // The sign given to Half and to Ledge must agree, -1 for left and 1 for right, or the
        // rules would not match the road that is seen.
        zone.Kind(15, "Half wall left", Half(-1));
        zone.Look("HalfLeft", Road.Ledge(-1, IceFall, Slope));
        zone.Kind(16, "Half wall right", Half(1));
        zone.Look("HalfRight", Road.Ledge(1, IceFall, Slope));
        FrostSights.Add(zone);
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
