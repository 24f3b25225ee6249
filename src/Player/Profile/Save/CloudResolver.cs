namespace Zephyrine;

/// <summary>Merges the save with the copy on the account's server, outside runs, and uploads the result.</summary>
public sealed class CloudResolver(GameProfile profile)
{
    /// <summary>Seconds to wait for the server's answer.</summary>
    const double LongestUpload = 60;

    public bool IsRunning { get; private set; }

    public void ResolveWithCloud(bool inSaveToCloud)
    {
        KorvexLog.Log(GameProfile.LogChannel, "GameProfile: ResolveWithCloud called -- inSaveToCloud = {0}", inSaveToCloud);
        if (IsRunning || profile.Account.CloudLoadEventInfo is not { } fetched)
            return;
        IsRunning = true;
        profile.Run(Resolve(fetched, inSaveToCloud), failed: _ => IsRunning = false);
    }

    IEnumerator<Wait> Resolve(CloudEventInfo fetched, bool inSaveToCloud)
    {
        bool hasCopy = fetched is { Result: true, Results.Length: > 0 },
            isJoined = hasCopy && Join(fetched.Results);
        // Merge each copy once; one that cannot be read is not tried again either.
        if (hasCopy)
            fetched.Reset();
        if (inSaveToCloud && profile.Account.CloudSaveEventInfo is { } sent)
        {
            sent.ResetAsWaiting();
            profile.Account.SendSave(profile.GetCloudString());
            double end = Time.RealNow + LongestUpload;
            yield return Wait.Until(() => !sent.Waiting || Time.RealNow > end);
            KorvexLog.Log(GameProfile.LogChannel, sent.Result ? "Saved to cloud!!!!" : "Failed to Save to cloud!!!!");
        }
        Reports.Send("CloudResolve", ("HasCloudData", hasCopy.ToString()), ("ResolveSuccessful", isJoined.ToString()));
        IsRunning = false;
    }

    /// <summary>Merges a copy; false when it cannot be read.</summary>
    public bool Join(string text)
    {
        var copy = SaveReader.ReadText(text, fromCloud: true, out var fault);
        if (copy is not null)
        {
            int runs = FTUEManager.Runs;
            profile.JoinWithCloud(copy);
            if (runs == 0 && FTUEManager.Runs > 0)
                FTUEManager.OnCloudResolveCompleted();
            // Runs on the other device may have unlocked features: introduce them here, too.
            else
                FTUEManager.SetPostGameFTUETrigger();
            RegionChallengeDownloadManager.Instance.OnResolveGameProfileCompleted();
            ZPPersistentData.Instance.SetPendingSerialize();
            return true;
        }
        SaveReader.ReportFailure("CLOUD_" + fault!.Text);
        profile.Keeper?.KeepForSupport(text);
        return false;
    }
}
