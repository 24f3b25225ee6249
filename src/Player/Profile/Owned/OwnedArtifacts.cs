/*
 * Answers which artifacts the player owns, sees and can afford, and sells them. PurchaseArtifact
 * relies on CanAffordArtifact for its checks, then adds the id to artifactsPurchased and takes the
 * price through RemoveCurrency. The badge count uses the same check, but counts each progression
 * once however many of its levels are affordable.
 */
namespace Zephyrine;

/// <summary>The lasting improvements that the player has bought.</summary>
public static class OwnedArtifacts
{
    public static bool IsArtifactPurchased(this PlayerStats player, int artifactID) =>
        artifactID >= 0 && player.artifactsPurchased.Contains(artifactID);

    /// <summary>Whether the artifact is shown to the player, because he has found it or his rank is high enough.</summary>
    public static bool IsArtifactDiscovered(this PlayerStats player, int artifactID, bool checkRank) =>
        artifactID >= 0
        && (
            player.artifactsDiscovered.Contains(artifactID)
            || !checkRank
            || ArtifactStore.GetArtifactProtoData(artifactID) is { } artifact && player.GetCurrentRank() >= artifact.requiredRank
        );

    /// <summary>
    /// An owned artifact is never affordable, so a repeated purchase ends before it costs anything.
    /// Any cost type but Coin is checked against the gems.
    /// </summary>
    public static bool CanAffordArtifact(this PlayerStats player, int artifactID) =>
        !player.IsArtifactPurchased(artifactID)
        && ArtifactStore.GetArtifactProtoData(artifactID) is { cost: >= 0 } artifact
        && player.CanPay(artifact.costType == CostType.Coin ? CostType.Coin : CostType.Special, artifact.cost);

    public static void PurchaseArtifact(this PlayerStats player, int artifactID)
    {
        if (!player.CanAffordArtifact(artifactID) || ArtifactStore.GetArtifactProtoData(artifactID) is not { } artifact)
            return;
        player.artifactsPurchased.Add(artifactID);
        int level = ArtifactStore.GetProgressionSequenceIndexFromArtifact(artifactID);
        // The detail joins the title without spaces and the level: "Long Jump" at level 2 gives
        // "LongJumpLvl2".
        player.RemoveCurrency(artifact.costType, artifact.cost, "upgradePowerUP", $"{artifact.title.Replace(" ", "")}Lvl{level}");
        GoalManager.UpdateStatValueByType(ObjectiveType.UnlockArtifacts);
        // Requested here as well, because RemoveCurrency returns early for a cost type such as
        // Free and then asks for neither a save nor an upload.
        ZPPersistentData.Instance.SetPendingSerialize();
        ZPPersistentData.Instance.SetPendingCloudResolve(inSaveToCloud: true);
        Reports.Send("purchaseArtifact", ("Artifact", artifact.title), ("Level", level));
    }

    /// <summary>The number of abilities that the player could improve now; 0 while he has no coins.</summary>
    public static int GetBadgeCountForArtifacts(this PlayerStats player) =>
        player.CoinCount == 0
            ? 0
            : ArtifactStore
                .Artifacts.Where(a => a.boundCharacterId < 0 || player.IsCharacterPurchased(a.boundCharacterId))
                .Select(ArtifactStore.GetProgressionFromArtifactData)
                .OfType<List<int>>()
                .Distinct()
                .Count(levels => levels.Exists(player.CanAffordArtifact));
}
