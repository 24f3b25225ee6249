namespace Zephyrine;

/// <summary>One reward with what it was earned for, and how far the player is with what it belongs to.</summary>
public static class RewardRow
{
    const float NoteHeight = 38;

    /// <param name="later">How much more of the same comes after it: the count is told as it stood with this reward.</param>
    public static SceneObject Create(SceneObject parent, RewardData reward, float width, int later = 0)
    {
        var progress = ProgressOf(reward, later);
        string note = progress is var (held, needed, owner) ? GoalOf(reward.Type, held, needed, owner) : NoteOf(reward, later);
        bool hasBoth = progress is not null && note.Length > 0;
        var row = Kit.Picture(parent, "Card_Wood", Frame.At(Frame.Top, 0, 0, width, 132 + (hasBoth ? NoteHeight : 0)), "Row").Object;
        RewardLook.Show(row, reward, Frame.At(Frame.Left, 16, 0, 100, 100));
        float room = width - 156;
        bool isAlone = progress is null && note.Length == 0;
        var place = isAlone ? Frame.At(Frame.Left, 132, 0, room, 46) : Frame.At(Frame.TopLeft, 132, -14, room, 46);
        Kit.Text(row, RewardLook.TextOf(reward), place, 36, Kit.Gold, Frame.Left, "Name");
        if (progress is var (count, whole, _))
        {
            var bar = Kit.Bar(row, "Bar_Gold", Frame.At(Frame.BottomLeft, 132, 18, room, 40));
            bar.SetQuietly((float)count / whole);
            Kit.Text(bar.Object, count >= whole ? "收集完成" : $"{count}/{whole}", Frame.Fill(8, 2, 8, 4), 26, Kit.Light, name: "Count");
        }
        if (note.Length > 0)
        {
            var below = hasBoth ? Frame.At(Frame.TopLeft, 132, -62, room, NoteHeight) : Frame.At(Frame.BottomLeft, 132, 14, room, 58);
            Kit.Text(row, note, below, 25, Kit.Pale, Frame.Left, "Note", wraps: !hasBoth);
        }
        return row;
    }

    static string NoteOf(RewardData reward, int later)
    {
        if (reward.Type == RewardType.MissionKey)
        {
            int missing = MissionsManager.KeysRequired - (GameProfile.GetActiveUserData().MissionKeyCount - later);
            return missing > 0
                ? Strings.Say("You need {0} more key{1} to open the daily quest chest!", missing, missing > 1 ? "s" : "")
                : Strings.Say("You have enough keys to open the daily quest chest!");
        }
        // A text that begins with the name is left out, as the name stands above it already. The word for a kind of thing does not count as
        // a name: a challenge may be called after coins.
        string name = RewardLook.NameOf(reward);
        bool isOwnName = name != RewardLook.Of(reward.Type).Word;
        string note = Array.Find(
            [reward.Note, reward.RewardPeekSummary, reward.RewardPeekTitle, reward.SubNote, RewardLook.Explain(reward)],
            text => text.Length > 0 && !(isOwnName && text.StartsWith(name, StringComparison.Ordinal))
        ) ?? reward.Title;
        return note.Trim().ReplaceLineEndings(" ");
    }

    /// <summary>What tokens are good for now; empty for all else.</summary>
    public static string GoalOf(RewardData reward) =>
        ProgressOf(reward, 0) is var (held, needed, owner) ? GoalOf(reward.Type, held, needed, owner) : "";

    static string GoalOf(RewardType type, int count, int whole, string owner) =>
        type == RewardType.Totem || owner.Length == 0 ? ""
        : count >= whole ? Strings.Say("Congratulations, you collected all {0} tokens to unlock {1}!", whole, owner)
        : type == RewardType.TokenCharacter ? $"收集 {whole - count} 个碎片来解锁新皮肤"
        : Strings.Say("Collect all {0} tokens to unlock {1}!", whole, owner);

    /// <summary>Null where nothing is left to reach.</summary>
    static (int Count, int Whole, string Owner)? ProgressOf(RewardData reward, int later)
    {
        var player = GameProfile.GetActiveUserData();
        switch (reward.Type)
        {
            case RewardType.TokenCharacter
                when CharacterManager.GetCharacterDataByCharacterId(reward.SubValue)
                    is { Price: { CostType: CostType.Token, Cost: > 0 and var cost } } character
                    && !player.IsCharacterPurchased(reward.SubValue):
                return (Math.Clamp(player.GetTokensForCharacter(reward.SubValue) - later, 0, cost), cost, character.Label);
            case RewardType.TokenRegion
                when ZPWorldInfo.RegionMgr.GetRegionTokenPrice(reward.SubValue) is > 0 and var price
                    && !ZPWorldInfo.RegionMgr.IsRegionPurchased(reward.SubValue):
                return (
                    Math.Clamp(player.GetTokensForRegion(reward.SubValue) - later, 0, price),
                    price,
                    ZPWorldInfo.RegionMgr.GetRegionDisplayNameByID(reward.SubValue, "")!
                );
            case RewardType.Totem:
                var totems = DailyCollectablesManager.Instance;
                int wanted = player.ExtraTotemsCollected > 0 ? totems.WantedToday : DailyCollectablesManager.TotemsForDay;
                return (Math.Min(totems.FoundToday, wanted), wanted, "");
            default:
                return null;
        }
    }
}
