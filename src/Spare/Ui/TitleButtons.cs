namespace Zephyrine;

/// <summary>Leads from any page to the runners.</summary>
public sealed class UITitleRunnerScreenButton : Component
{
    protected override void Started() => Object.Get<Button>()!.Clicked = OnRunnerScreenButtonClicked;

    public void OnRunnerScreenButtonClicked() => WorldInfo.UISystemController?.PushMenu("FE_RunnerSelect");
}

/// <summary>Leads from any page to the map, and by its banner to the region there that a video opens.</summary>
public sealed class UITitleScreenMapButton : Component
{
    [Live]
    public Button? RewardedMapBanner;

    protected override void Started()
    {
        Object.Get<Button>()!.Clicked = OnRegionButtonClicked;
        if (RewardedMapBanner.Live() is { } banner)
            banner.Clicked = OnRewardedMapBannerClicked;
    }

    public void OnRegionButtonClicked()
    {
        Reports.Send("ButtonClicked", ("Source", "Map"));
        WorldInfo.UISystemController?.PushMenu("FE_RegionSelect");
    }

    public void OnRewardedMapBannerClicked() => RewardedAdManager.OnRewardedMapButtonTapped("Title");
}

/// <summary>Offers more coins for a video as long as there is one, and tells how long they still come.</summary>
public sealed class UIRewardedBoostButton : Component
{
    [Live]
    SceneObject? _particles;

    /// <param name="particles">Seen as long as there is something to get.</param>
    public void Initialize(SceneObject? particles = null)
    {
        _particles = particles ?? _particles;
        ToggleColorAndParticles();
    }

    public void SetButtonCallback(Action callback) => Object.Get<Button>()!.Clicked = callback;

    protected override void Update() => ToggleColorAndParticles();

    void ToggleColorAndParticles()
    {
        bool isRunning = RewardedAdManager.IsBoosted,
            isOn = !isRunning && (GameProfile.GetActiveUserData().IsAdRemovalPurchased() || AdManager.IsAdAvailable(AdType.Video));
        if (_particles.Live() is { } particles)
            particles.Active = isOn;
        var group = Object.GetOrAdd<Group>();
        (group.IsInteractable, group.Alpha) = (isRunning || isOn, isRunning || isOn ? 1 : 0);
        if (Object.Find("Label")?.Get<Label>() is { } label)
            (label.Text, label.Tint) = (
                isRunning ? RewardedAdManager.GetHUDBannerLabel() : "Boost",
                isOn ? Color.White : UIUtilities.DisabledColor
            );
    }
}

/// <summary>Marks the button that leads to the videos.</summary>
public sealed class UIWatchAdsButton : Component;
