namespace Zephyrine;

/// <summary>What a pacing answers when it is asked for the next piece: a definition, or the first piece of a queue.</summary>
public sealed class NewTrackPieceInfo
{
    public TrackPieceDefinition? Definition;
    public QueuedTrackPiece? Piece;

    /// <summary>What follows <see cref="Piece"/>.</summary>
    public TrackSection? Queue;

    /// <summary>Remembered on the new piece and asked first for what comes after it.</summary>
    public TrackPacing? Pacing;

    public void SetAllMembersNull() => (Definition, Piece, Queue, Pacing) = (null, null, null, null);

    public bool AreAllMembersNull() => Definition is null && Piece is null && Queue is null && Pacing == null;
}
