using System.Security.Cryptography;
using System.Text;

namespace Zephyrine;

/// <summary>
/// Follows the player's requests to support for thirty days. What support grants is given once and saved, and only then acknowledged.
/// </summary>
public static class Reimbursements
{
    const string LogChannel = "ZPSupport",
        IdField = "support_id";
    const int DaysFollowed = 30;

    /// <summary>The requests for which an answer is being fetched.</summary>
    static readonly PerGame<HashSet<string>> _asked = new(static () => []);

    /// <summary>
    /// Answers that arrived during a run, kept until it has ended. Fetched anew each time, they might always come late for a player who
    /// runs on at once.
    /// </summary>
    static readonly PerGame<Dictionary<string, WebJob>> _late = new(static () => []);

    public static Dictionary<string, ReimbursementData> Requests => GameProfile.SharedInstance.ProfileData.Support;

    static void Post(string path, string id, Action<WebJob> done, string? text = null)
    {
        Dictionary<string, string> form = new() { [IdField] = id };
        if (text is not null)
            form["body"] = text;
        _ = new WebJob(
            PlatformGameSettings.SupportURL + path,
            HttpMethod.Post,
            new FormUrlEncodedContent(form),
            [new("Authorization", PlatformGameSettings.SupportKey)],
            KorvexWebRequest.WebRequestTimeout,
            done
        );
    }

    static void Save() => ZPPersistentData.Instance.SetPendingSerialize();

    // Asking

    /// <summary>Sends the player's text about his loss, and what he has now.</summary>
    public static void SendReimbursementRequest(string text)
    {
        string id = Convert.ToHexString(RandomNumberGenerator.GetBytes(8));
        Requests[id] = new() { RequestTime = Time.LocalNow };
        Save();
        Post(
            "/send_reimbursement_request",
            id,
            job =>
            {
                if (job.IsSuccess)
                {
                    Reports.Send("RequestReimbursement", ("SupportId", id));
                    WorldInfo.UISystemController?.Tell("请求已发送", "您的请求已发送,将很快得到处理.感谢您!");
                    return;
                }
                Requests.Remove(id);
                Save();
                ErrorHandler.ContinueError(ErrorHandler.SupportReimbursementsFailedError);
                Reports.Send("RequestReimbursementFailed", ("SupportId", id), ("Error", job.Error));
                WorldInfo.UISystemController?.Tell("请求失败", "您的请求未能发送.请稍后再试...");
            },
            text + DescribeStatus(GameProfile.GetActiveUserData())
        );
    }

    static string DescribeStatus(PlayerStats player)
    {
        StringBuilder status = new("\n\nCurrent Status: ");
        foreach (
            var (name, value) in ((string, object)[])
                [
                    ("Coins", player.CoinCount),
                    ("Lifetime Coins", player.LifetimeCoins),
                    ("Gems", player.SpecialCurrencyCount),
                    ("Lifetime Gems", player.LifetimeGems),
                    ("Daily Streak", player.CurrentDailyStreak),
                    ("Longest Streak", player.LongestDailyStreak),
                    ("Totems", player.TotalTotemsCollectedForCharReward),
                    ("Scrolls", player.ScrollCount),
                    ("Hats", List(player.CharacterAttachments.Select(hat => hat.AttachmentId))),
                    ("Characters", List(player.Characters.Select(character => character.CharacterId))),
                    ("Artifacts", List(player.CollectablesFound.Select(found => found.CollectableId))),
                    ("Regions", List(WorldInfo.RegionMgr.GetPurchasedRegionIDs())),
                    ("Pets", List(player.CharacterPets.Select(pet => pet.PetId))),
                    ("Character Tokens", Pairs(player.CharacterTokens.Select(token => (token.Key.ToString(), token.Value)))),
                    ("Perks", Pairs(player.potionsAvailable.Select(potion => (potion.ptype.ToString(), potion.PotionCount)))),
                ]
        )
            status.Append($"\n{name}: {value}");
        return status.ToString();

        static string List(IEnumerable<int> ids) => string.Join(", ", ids.Where(static id => id >= 0));
        // Support's tools expect exactly this form, without its closing brackets.
        static string Pairs(IEnumerable<(string Key, int Value)> pairs) =>
            string.Join("\"},\n{\" ", pairs.Select(pair => $"{pair.Key}\" : \"{pair.Value}")) is { Length: > 0 } all ? "[{\" " + all : "";
    }

    // Following

    /// <summary>Fetches the answers to open requests, and forgets old ones.</summary>
    public static void CheckForReimbursements()
    {
        if (PlatformGameSettings.SupportURL.Length == 0)
            return;
        var oldest = Time.LocalNow.AddDays(-DaysFollowed);
        foreach (var (id, request) in Requests.ToArray())
        {
            if (request.RequestTime < oldest)
            {
                Reports.Send("ReimbursementTimedOut", ("SupportId", id), ("Awarded", request.Awarded.ToString()));
                Requests.Remove(id);
                Save();
                continue;
            }
            if (_late.Value.Remove(id, out var answer))
                Take(id, answer);
            if (!request.Awarded && _asked.Value.Add(id))
                Post("/get_reimbursements", id, job => Take(id, job));
        }
    }

    static void Take(string id, WebJob job)
    {
        _asked.Value.Remove(id);
        // Not during a run, which goes on from the player's state at its start, nor while he chooses between two saves and may drop this
        // one: the answer waits for the end of the next run.
        if (WorldInfo.TheRun is { IsGameActive: true } || GameProfile.SharedInstance.Prospect == Prospect.Open)
        {
            _late.Value[id] = job;
            return;
        }
        var answer = job.IsSuccess ? Json.Read(job.Text) as List<object?> : null;
        // Parts for another open request come with that one's answer. Support may have typed its number in small letters.
        answer?.RemoveAll(element =>
            element is List<object?> { Count: 3 } parts
            && parts[0] is string owner
            && Requests.Any(other => !other.Value.Awarded && other.Key != id && other.Key.Equals(owner, StringComparison.OrdinalIgnoreCase))
        );
        if (answer is null)
        {
            KorvexLog.Error(LogChannel, "Failed to get reimbursements: {0}", job.Error ?? "bad response data");
            Reports.Send(
                "GetReimbursementFailed",
                ("SupportId", id),
                ("ErrorType", job.IsSuccess ? "BadResponse" : "HttpError"),
                ("Error", job.Error ?? job.Text)
            );
        }
        else if (answer.Count == 0)
            Reports.Send("ReimbursementNotFound", ("SupportId", id));
        // The account may have changed, or a merged save may say that the player has received it.
        else if (Requests.GetValueOrDefault(id) is { Awarded: false } request)
        {
            // Set before anything is given, so that an error on the way cannot give it twice.
            request.Awarded = true;
            request.Awarded = Apply(id, answer);
            if (request.Awarded)
                AcknowledgeWhenSaved(id);
        }
    }

    /// <summary>Gives what support has entered. False when the game understands none of it, so that support can correct it.</summary>
    static bool Apply(string id, List<object?> answer)
    {
        bool isRejected = false,
            isGiven = false;
        foreach (object? element in answer)
        {
            if (
                element is not List<object?> { Count: 3 } parts
                || parts[0] is not string
                || parts[1] is not string kind
                // A refusal contains no amount.
                || !TryReadAmount(parts[2], out int amount) && !kind.StartsWith("reject", StringComparison.Ordinal)
            )
            {
                KorvexAssert.Code("Malformed reimbursement data", KorvexAssert.Type.Always);
                continue;
            }
            var words = kind.Split("~~", StringSplitOptions.RemoveEmptyEntries);
            if (words is ["reject", ..])
                isRejected = true;
            else if (Give(GameProfile.GetActiveUserData(), words.FirstOrDefault(""), words.ElementAtOrDefault(1), amount))
                isGiven = true;
            else
                KorvexAssert.Code($"Invalid reimbursement type {kind}!", KorvexAssert.Type.Always);
        }
        if (!isRejected && !isGiven)
            return false;
        if (!isRejected)
            WorldInfo.UISystemController?.Tell(
                "Support Request",
                "Reimbursements applied. Thank you for contacting Korvex Support!",
                "OK!",
                rightNow: false
            );
        Reports.Send("GetReimbursement", ("SupportId", id), ("Status", isRejected ? "Rejected" : "Applied"));
        return true;
    }

    /// <summary>Reads an amount, which support's tables may write as 500.0 or as text.</summary>
    static bool TryReadAmount(object? stored, out int amount)
    {
        amount = Stored.Int(stored);
        return stored is int or long || Stored.TextOf(stored) == Stored.TextOf(amount);
    }

    /// <summary>Gives one thing; false for a kind that this version does not know.</summary>
    /// <param name="value">An amount, or the number of a thing.</param>
    static bool Give(PlayerStats player, string kind, string? detail, int value)
    {
        const string reason = "Reimbursement";
        bool hasDetail = int.TryParse(detail, out int thing);
        switch (kind)
        {
            case "coins":
                player.AwardCurrency(RewardType.Coins, Limit(player.CoinCount), reason);
                break;
            case "gems":
                player.AwardCurrency(RewardType.Gems, Limit(player.SpecialCurrencyCount), reason);
                break;
            case "scrolls":
                player.AddScrolls(value);
                break;
            case "totems":
                player.TotalTotemsCollectedForCharReward += Limit(player.TotalTotemsCollectedForCharReward);
                player.TotalTotemsCollectedInaDay = Math.Min(player.TotalTotemsCollectedInaDay, DailyCollectablesManager.TotemsForDay - 1);
                break;
            case "tokens" when hasDetail:
                player.GiveTokens(RewardType.TokenCharacter, thing, Limit(player.CharacterTokens.GetValueOrDefault(thing)), reason);
                Reports.Send("Tokens_Earned", ("Value", value), ("Origin", reason), ("DSI", Currencies.DaysSinceInstall));
                break;
            case "perks" when hasDetail && value < 0:
                player.potionsAvailable.Find(stack => (int)stack.ptype == thing)?.Add(value);
                break;
            case "perks" when hasDetail:
                Award(RewardType.Potion);
                break;
            case "characters" when CharacterManager.GetCharacterDataByCharacterId(value) is { } character:
                GiveCharacter(player, character, reason);
                break;
            case "pets" when PetManager.GetBundleInfoFromPetId(value) is not null:
                player.UnlockPet(value);
                break;
            case "attachments" when AttachmentManager.GetCharacterAttachmentData(value) is not null:
                player.UnlockAttachment(value);
                break;
            case "regions" when WorldInfo.RegionMgr.GetRegionSaveDataByID(value) is not null:
                WorldInfo.RegionMgr.UnlockRegion(value);
                break;
            case "collectables" when CollectablesManager.GetCollectable(value) is not null:
                Award(RewardType.Artifact);
                break;
            case "objectives" when ObjectivesManager.FindObjectiveByID(value) is not null:
                if (player.objectivesEarned.Contains(value))
                    break;
                player.objectivesEarned.Add(value);
                ObjectivesManager.FillActiveObjectives(player);
                GoalManager.FillCurrentGoals(player);
                break;
            case "missions":
                if (player.MissionsActive.Find(mission => mission.ID == value && !mission.Awarded) is { } mission)
                    (mission.EarnedStatValue, mission.Awarded) = (mission.StatValue, true);
                break;
            case "missionKeys":
                player.MissionKeyCount += Limit(player.MissionKeyCount);
                break;
            // Lasting purchases are named by their product; the amount 0 takes one back.
            case StorePurchases.AdRemovalProduct:
                player.SetAdRemovalSupportOverride(value > 0);
                if (value <= 0)
                    player.RemovePurchasedAdRemoval(kind);
                break;
            case StorePurchases.CoinDoublerProduct when value > 0:
                player.GiveCoinDoubler();
                break;
            case StorePurchases.CoinDoublerProduct:
                player.SetCoinDoublerSupportOverride(false);
                player.RemovePurchasedCoinDoubler();
                break;
            case "dailyStreak":
                (player.CurrentDailyStreak, player.LastDailyChallengeCompletionDateLocal) = (value, Time.LocalNow);
                player.LongestDailyStreak = Math.Max(player.LongestDailyStreak, value);
                break;
            default:
                return false;
        }
        return true;

        // Support can take things back, but not more than the player still has, nor give more than he can hold.
        int Limit(int held) => (int)Math.Clamp((long)value, -(long)held, (long)int.MaxValue - held);

        void Award(RewardType type) =>
            RewardDataManager.AwardRewards(
                [
                    new()
                    {
                        Type = type,
                        SubValue = thing,
                        Value = value,
                    },
                ],
                player,
                reason
            );
    }

    /// <summary>Gives a character; an outfit comes with the character to which it belongs.</summary>
    static void GiveCharacter(PlayerStats player, CharacterData character, string reason)
    {
        player.CompleteCharacterPurchase(character.CharacterId, inFromChestUnlock: false, inSourceForAnalytics: reason);
        if (character.IsOutfit && !player.IsCharacterPurchased(character.ParentID))
            player.CompleteCharacterPurchase(character.ParentID, inFromChestUnlock: false, inSourceForAnalytics: reason);
    }

    /// <summary>Support forgets an acknowledged request, so the save must be on the disk before.</summary>
    static void AcknowledgeWhenSaved(string id)
    {
        var profile = GameProfile.SharedInstance;
        // Saves that are already being written do not contain it: let them finish first.
        profile.Keeper?.Finish();
        World.Current.Post(() =>
        {
            profile.Saved += Acknowledge;
            profile.Serialize();
        });

        void Acknowledge(KorvexFileSystem.Status status)
        {
            if (status != KorvexFileSystem.Status.Ok)
            {
                Save();
                return;
            }
            profile.Saved -= Acknowledge;
            Post("/ack_reimbursement", id, job =>
            {
                if (job.IsSuccess)
                    Reports.Send("AckReimbursement", ("SupportId", id));
                else
                {
                    KorvexLog.Error(
                        LogChannel,
                        "Reimbursement ack failed! Not an issue for the user, but the reimbursements table won't get cleaned out"
                    );
                    Reports.Send("AckReimbursementFailed", ("SupportId", id), ("Error", job.Error));
                }
            });
        }
    }
}
