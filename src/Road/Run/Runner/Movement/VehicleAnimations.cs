namespace Zephyrine;

public enum VehicleAnims
{
    Default,
    Enter,
    Jump,
}

/// <summary>The clip that a vehicle plays for one of its movements.</summary>
public sealed class VehicleAnimationClipOverride
{
    public VehicleAnims VehicleAnim;
    public string Name = "";
}

/// <summary>Names the clips of a vehicle.</summary>
public sealed class VehicleAnimations : Component
{
    public List<VehicleAnimationClipOverride> VehicleAnimationOverrides = [];
}
