namespace Zephyrine;

/// <summary>The movements of a runner; each is a place in its lists of clips.</summary>
public enum CoreAnims
{
    Default,
    Jump,
    SlideDuckStart,
    SlideDuckIdle,
    Stumble,
    Enter,
    Exit,
    DeathSplat,
    DeathFall,
    DeathSlideDuck,
    DeathWaterfall,
    LeanLeft,
    LeanRight,
    JumpAlt,
    JumpAlt1,
    ZiplineIdle,
    Celebrate,
    IdleAlt,
    IdleAlt2,
    IdleAlt3,
}
