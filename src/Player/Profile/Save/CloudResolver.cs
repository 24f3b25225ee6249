namespace Zephyrine;

/// <summary>Joins the save with the copy that the account's server keeps, outside runs, and sends the result back.</summary>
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
        // Once is enough, also for one that cannot be read.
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

    /// <summary>False when the copy cannot be read.</summary>
    public bool Join(string text)
    {
        var copy = SaveReader.ReadText(text, fromCloud: true, out var fault);
        if (copy is not null)
        {
            int runs = FTUEManager.Runs;
            profile.JoinWithCloud(copy);
            if (runs == 0 && FTUEManager.Runs > 0)
                FTUEManager.OnCloudResolveCompleted();
            // What its runs have opened there is open here, too.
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
