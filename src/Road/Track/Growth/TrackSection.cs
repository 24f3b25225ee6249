namespace Zephyrine;

/// <summary>A run of pieces planned ahead.</summary>
public sealed class TrackSection : Record
{
    [Key("P", Always = true)]
    public List<QueuedTrackPiece> Pieces = [];

    [Key("L", Always = true)]
    public bool TrackLoop;

    public TrackSection() { }

    /// <summary>Holds the same entries as another section.</summary>
    public TrackSection(TrackSection other) => Pieces.AddRange(other.Pieces);

    /// <summary>Reads the form of older texts, too.</summary>
    public override bool FromDict(Dict dict)
    {
        if (!dict.TryGetValue("Pieces", out object? old))
            return base.FromDict(dict);
        Pieces = [.. (old as List<object?> ?? []).OfType<Dict>().Select(QueuedTrackPiece.FromOldDict)];
        TrackLoop = DictionaryHelper.ReadBool(dict, "Loop");
        return true;
    }

    public int Count => Pieces.Count;
    public QueuedTrackPiece this[int index] => Pieces[index];

    public QueuedTrackPiece TakeFirst()
    {
        var first = Pieces[0];
        Pieces.RemoveAt(0);
        return first;
    }
}

public enum TrackPieceAttachType
{
    /// <summary>With all that belongs before, in and after the piece.</summary>
    Normal,

    /// <summary>The piece alone.</summary>
    Basic,
}

/// <summary>One entry of a section: which piece, how to attach it, and what happens when the runner enters it.</summary>
public sealed class QueuedTrackPiece : Record
{
    [Key("ID", Always = true)]
    public TrackID ID = new();

    /// <summary>Null lets the piece choose.</summary>
    [Key("V", Always = true)]
    public string? Variation;

    [Key("A", Always = true)]
    public TrackPieceAttachType Attach;
    public OnEnterPieceInfo EnterPiece = new();

    internal static QueuedTrackPiece FromOldDict(Dict dict)
    {
        var piece = new QueuedTrackPiece
        {
            ID = new(
                DictionaryHelper.ReadInt(dict, "region_id", -1),
                DictionaryHelper.ReadInt(dict, "zone_id", -1),
                DictionaryHelper.ReadInt(dict, "piece_id", -1)
            ),
            Variation = DictionaryHelper.ReadString(dict, "variation"),
            Attach = DictionaryHelper.ReadEnum<TrackPieceAttachType>(dict, "attach"),
        };
        if (piece.Variation == "Any")
            piece.Variation = null;
        return piece;
    }

    public override bool FromDict(Dict dict)
    {
        bool complete = base.FromDict(dict);
        if (Variation == "Any")
            Variation = null;
        return complete;
    }
}
