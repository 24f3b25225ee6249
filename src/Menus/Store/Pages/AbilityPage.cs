namespace Zephyrine;

/// <summary>The abilities that the player learns for good, level by level.</summary>
public sealed class AbilityPage : StorePage
{
    public override int News => Player.GetBadgeCountForArtifacts();

    protected override void Fill()
    {
        foreach (var (ability, levels) in ArtifactStore.Progressions)
        {
            int reached = levels.Count(Player.IsArtifactPurchased);
            int next = levels.FindIndex(level => !Player.IsArtifactPurchased(level));
            if (ArtifactStore.GetArtifactProtoData(levels[next < 0 ? ^1 : next]) is not { cost: >= 0 } level)
                continue;
            // An ability of a character is offered with him.
            int owner = ArtifactStore.GetBoundCharacterFromArtifact(level.id);
            if (owner >= 0 && !Player.IsCharacterPurchased(owner) && !CharacterManager.SharedInstance.IsCharacterAvailable(owner))
                continue;
            var card = Card("Ability" + ability);
            string now = reached > 0 ? ArtifactStore.GetArtifactProtoData(levels[reached - 1])?.buffDescription ?? "" : "",
                then = next < 0 ? "" : level.buffDescription;
            card.Tell(new(level.iconName ?? "", level.title, 0, reached, levels.Count, now, then), level.description);
            if (owner >= 0 && !Player.IsCharacterPurchased(owner))
                card.Deed.Offer("Button_Dark", $"需要{CharacterManager.GetCharacterDataByCharacterId(owner)?.DisplayName}", null, "Lock");
            else if (next < 0)
                card.Deed.Offer("Button_Dark", "已满级", null, "Check");
            else if (!Player.IsArtifactDiscovered(level.id, checkRank: true))
                card.Deed.Offer("Button_Dark", $"等级 {level.requiredRank}", null, "Lock");
            else
                card.Deed.OfferPrice(level.costType, level.cost, () => Learn(level));
        }
    }

    void Learn(ArtifactProtoData level)
    {
        if (!UICurrencyWidget.CanPay(level.costType, level.cost))
            return;
        Player.PurchaseArtifact(level.id);
        Celebrate();
    }
}
