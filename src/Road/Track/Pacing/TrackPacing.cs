namespace Zephyrine;

/// <summary>
/// Chooses the pieces of the track and pushes the runner forward. The track creator keeps pacings on a stack and asks
/// the top one. This plain kind honours nothing but the selection odds.
/// </summary>
public class TrackPacing : Component
{
    readonly List<TrackPieceDefinition> _candidates = [];

    /// <summary>This pacing has just become the top one.</summary>
    public virtual void Initialize(TrackCreator creator, TrackPacing? previousPacing) { }

    public virtual void OnStartGame() { }

    /// <summary>Another pacing comes on top of this one.</summary>
    public virtual void PauseActivePacing(TrackCreator creator) { }

    /// <summary>This pacing is the top one again.</summary>
    public virtual void ResumeActivePacing(TrackCreator creator) { }

    public virtual void RemovePacing(TrackCreator creator, bool isTrackShutdown) { }

    /// <summary>Once a frame while the runner runs, with the metres of this frame.</summary>
    public virtual void UpdatePacing(float deltaDistance) { }

    /// <summary>The runner goes on after a death in a tutorial; the track may be built anew.</summary>
    public virtual void OnContinue(TrackCreator creator) { }

    public virtual void OnEnterPiece(TrackPiece newPiece, ZPRunnerPawn? runner) { }

    public virtual bool IsTutorial() => false;

    public virtual bool IsDone() => false;

    /// <summary>The pieces with which a track begins when this pacing is on top.</summary>
    public virtual TrackSection? GetStartingSection() => null;

    public bool HasStartingSection() => GetStartingSection() is { Count: > 0 };

    /// <summary>Fills the record with what shall follow the piece, or leaves it empty.</summary>
    public virtual void SelectPiece(TrackCreator creator, TrackPiece piece, NewTrackPieceInfo newPieceInfo) =>
        SelectRandomPiece(creator, piece, newPieceInfo);

    /// <summary>The force that pushes the runner in this frame.</summary>
    public virtual float CalcRunnerForce(ZPRunnerPawn runner, float lastForce) => lastForce;

    protected void SelectRandomPiece(TrackCreator creator, TrackPiece piece, NewTrackPieceInfo newPieceInfo)
    {
        var random = World.Current.Random;
        _candidates.Clear();
        foreach (var definition in creator.GetZoneInfo(piece.GetZoneID())?.Definitions ?? [])
            if (definition.SelectionOdds >= 1 || definition.SelectionOdds * 1000 > random.Next(1000))
                _candidates.Add(definition);
        if (_candidates.Count == 0)
            TrackSystem.Error("No definitions available!!");
        else
            newPieceInfo.Definition = _candidates[random.Next(_candidates.Count)];
    }
}
