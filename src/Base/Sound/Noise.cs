namespace Zephyrine;

/// <summary>Sounds of the runner's body, of the cable and of his end, and small ones of menus and banners. A name is also that of its sound.</summary>
public enum Noise
{
    none,
    stepStone,
    stepPlank,
    stepSnow,
    stepSand,
    stepWater,
    leap,
    breath,
    handOnStone,
    closeCall,
    zipGrab,
    zipRelease,
    gem,
    choose,
    milestone,
    record,
    breakThrough,
    hatLands,
    hatRises,
    seesStars,
    seesBirds,
    vanish,
    MAX,
}
