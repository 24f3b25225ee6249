namespace Zephyrine;

/// <summary>The clip of one movement, with the names of the clips that hats and pets play to it.</summary>
public sealed class ZPAnimationClip
{
    /// <summary>Where it plays on the model; empty is the clip's own name.</summary>
    public string Name = "";
    public string AttachmentName = "",
        PetName = "";
    public CoreAnims CoreAnim;
    public Clip? AnimClip;

    // How the clip was played last, for ghosts that copy the runner.
    [Live]
    public bool Queued { get; set; }

    [Live]
    public bool Blended { get; set; }

    [Live]
    public float BlendTime { get; set; }

    public string PlayedName => Name.Length > 0 ? Name : AnimClip?.Name ?? "";
}

/// <summary>Carries the clips of a runner, or those that a zone puts in their place.</summary>
public sealed class RunnerAnimations : Component
{
    public List<ZPAnimationClip> ZPAnimationClips = [];

    /// <summary>One place for each movement: its last clip here, else the first of a list that fills the gaps, else nothing.</summary>
    public List<ZPAnimationClip?> ByMovement(IReadOnlyList<ZPAnimationClip?>? otherwise = null)
    {
        var places = new List<ZPAnimationClip?>();
        foreach (var movement in Enum.GetValues<CoreAnims>())
            places.Add(ZPAnimationClips.FindLast(c => c.CoreAnim == movement) ?? otherwise?.FirstOrDefault(c => c?.CoreAnim == movement));
        return places;
    }
}
