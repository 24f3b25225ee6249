namespace Zephyrine;

/// <summary>The perks of the pet and the hat that run along.</summary>
public sealed class PerkManager
{
    /// <summary>How far the runner leans before it counts.</summary>
    const float Tilted = 0.5f;

    static readonly PerGame<PerkManager> _instance = new(static () => new());
    public static PerkManager Instance => _instance.Value;

    public Perk PetPerk { get; } = new();
    public Perk HatPerk { get; } = new();

    /// <summary>A run begins: the perks of what is worn now count from nothing.</summary>
    public void OnGameStart()
    {
        UpdatePerk();
        PetPerk.Reset();
        HatPerk.Reset();
    }

    public void UpdatePerk()
    {
        var character = GameProfile.GetActiveUserData().GetActiveCharacter();
        var power = PowerStore.PowerFromID(CharacterManager.ActivePowerId);
        PetPerk.Init(
            character is null ? null : PetManager.GetBundleInfoFromPetId(character.GetCurrentPetId(CharacterAttachmentLocation.Root)),
            power
        );
        HatPerk.Init(
            character is null
                ? null
                : AttachmentManager.SharedInstance.GetBundleInfo(character.GetCurrentAttachmentId(CharacterAttachmentLocation.Head)),
            power
        );
    }

    /// <summary>A length made longer by both perks; for any other boost the factor by which something is better.</summary>
    public double PowerBuff(double value, Boost boostType)
    {
        double share = (PetPerk.Buff(boostType) + HatPerk.Buff(boostType)) / 100.0;
        return boostType == Boost.Duration ? value + share * value : 1 + share;
    }

    // What happens in the run

    static bool Listens(ZPRunnerPawn runner) => !runner.TheGame.Tutorials.IsActive;

    public void Count(PerkCount what, float amount, ZPRunnerPawn runner)
    {
        if (!Listens(runner))
            return;
        PetPerk.Count(what, amount, runner);
        HatPerk.Count(what, amount, runner);
    }

    public void StartAgain(PerkCount what, ZPRunnerPawn runner)
    {
        if (!Listens(runner))
            return;
        PetPerk.StartAgain(what);
        HatPerk.StartAgain(what);
    }

    /// <summary>Once a frame, with the metres that it added to the run.</summary>
    public void OnRun(float metres, ZPRunnerPawn runner)
    {
        bool isTilted = MathF.Abs(runner.PlayerXOffset) > Tilted;
        Count(PerkCount.DistanceNoCoinCollected, metres, runner);
        Count(PerkCount.DistanceTravelled, metres, runner);
        Count(isTilted ? PerkCount.DistanceWithTilt : PerkCount.DistanceWithoutTilt, metres, runner);
        StartAgain(isTilted ? PerkCount.DistanceWithoutTilt : PerkCount.DistanceWithTilt, runner);
    }

    public void OnStumble(ZPRunnerPawn runner)
    {
        StartAgain(PerkCount.DistanceTravelled, runner);
        StartAgain(PerkCount.StumbleAvoided, runner);
    }

    /// <summary>The runner has left a piece of the track behind.</summary>
    public void OnPiecePassed(TrackPiece piece, ZPRunnerPawn runner)
    {
        if (piece is { Definition.IsStumble: true, WasStumbledOver: false })
            Count(PerkCount.StumbleAvoided, 1, runner);
        if (piece.IsSlideUnder)
            Count(PerkCount.SlidedUnderObstacle, 1, runner);
    }
}
