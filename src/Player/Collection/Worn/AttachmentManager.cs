namespace Zephyrine;

/// <summary>Knows all hats and other things that characters wear, and how each sits on each character.</summary>
public sealed class AttachmentManager : WornCatalogue<CharacterAttachmentData, AttachmentBundleInfo>
{
    /// <summary>The text that tells for each hat how it sits on each character.</summary>
    public const string PlacementResource = "Config/AttachmentData";

    static readonly PerGame<AttachmentManager> _shared = new(static () => new());
    static readonly PerGame<Dictionary<int, List<SpecificCharacterAttachmentData>>> _placements = new(ReadPlacements);

    AttachmentManager()
        : base(ContentUpdater.BundleType.Attachment) { }

    public static AttachmentManager SharedInstance => _shared.Value;

    protected internal override int IdOf(AttachmentBundleInfo info) => info.AttachmentId;

    protected override IEnumerable<int> GetWornIds(PlayableCharacter character) => character.CurrAttachments.Values;

    /// <summary>Call it before a configuration text is read: it registers what handles the lines.</summary>
    public static void InitializeConfig(PromoFile file) =>
        file.AddPromoLineHandler<CharacterAttachmentBundleConfigData>(line => SharedInstance.AddOrReplaceBundleInfo(line.BundleInfo));

    /// <summary>Finds an attachment, also one that only the given character has.</summary>
    public static CharacterAttachmentData? GetCharacterAttachmentData(int id, int characterId = -1) =>
        SharedInstance.GetItem(id)
        ?? CharacterManager.GetCharacterDataByCharacterId(characterId)?.PersonalAttachments.Find(a => a.AttachmentId == id);

    /// <summary>All attachments that a character could wear at one place.</summary>
    public List<int> GetPossibleCharacterAttachments(CharacterAttachmentLocation location, int characterId) =>
        [
            .. BundleInfos
                .Where(i => i.AttachLocation == location && IsAttachmentValidForCharacter(i.AttachmentId, characterId))
                .Select(i => i.AttachmentId),
        ];

    // How hats sit

    internal static Dictionary<int, List<SpecificCharacterAttachmentData>> Placed => _placements.Value;

    /// <summary>
    /// How a hat sits on a character; null when it does not fit. The shipped list lacks hats and characters that servers bring later: a new
    /// hat sits as its own record says or like other hats, and a new character wears hats like the one whose outfit it is, or in the usual
    /// way.
    /// </summary>
    public static SpecificCharacterAttachmentData? GetSpecificCharacterAttachmentData(int id, int characterId)
    {
        if (id == CharacterAttachmentData.InvalidId)
            return null;
        int root = CharacterManager.SharedInstance.Costumes.GetCostumeRootID(characterId);
        if ((In(Placed.GetValueOrDefault(id)) ?? In(GetCharacterAttachmentData(id, characterId)?.SpecificCharacterData)) is { } known)
            return known;
        // A character that can wear any known hat can wear a new one.
        var other = Placed.Values.Select(In).OfType<SpecificCharacterAttachmentData>().MaxBy(static p => p.Scale);
        return other is null ? new() { CharacterId = characterId, Scale = 1 }
            : Placed.ContainsKey(id) ? null
            : other;

        SpecificCharacterAttachmentData? In(List<SpecificCharacterAttachmentData>? list) =>
            list?.FindLast(p => p.CharacterId == characterId) ?? list?.FindLast(p => p.CharacterId == root);
    }

    public static bool IsAttachmentValidForCharacter(int id, int characterId) =>
        GetSpecificCharacterAttachmentData(id, characterId) is { Scale: not 0 };

    static Dictionary<int, List<SpecificCharacterAttachmentData>> ReadPlacements()
    {
        var placements = new Placements();
        if (Resources.Load<TextAsset>(PlacementResource) is not { } text || Json.Read(text.Text) is not Dict dict)
            KorvexLog.Warn(nameof(AttachmentManager), "LoadAttachmentData: Failed to get text asset");
        else
            placements.FromDict(new() { [Placements.Key] = dict });
        return placements.ByAttachment;
    }

    public static string WritePlacements(Dictionary<int, List<SpecificCharacterAttachmentData>> placements) =>
        Json.Write(new Placements { ByAttachment = placements }.ToDict()[Placements.Key]);

    sealed class Placements : Record
    {
        public const string Key = "A";

        [Key(Key, Always = true)]
        public Dictionary<int, List<SpecificCharacterAttachmentData>> ByAttachment = [];
    }

    // What is in memory

    public void SyncActiveAttachments() => SyncActive();

    public void SyncAttachmentsForCharacterIds(IEnumerable<int> characterIds) => SyncForCharacters(characterIds);

    public void SyncAttachmentsForIds(IEnumerable<int> ids) => Sync(ids, inUnloadOld: false);

    public void LoadAttachmentById(int id, bool inPriority, bool inUnloadOld) => LoadOne(id, inPriority, inUnloadOld);
}
