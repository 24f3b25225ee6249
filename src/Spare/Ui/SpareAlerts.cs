using System.Runtime.CompilerServices;

namespace Zephyrine;

/// <summary>What can be asked of the messages that wait for the player.</summary>
public static class SpareAlerts
{
    extension(ZPAlertManager alerts)
    {
        /// <summary>The most urgent message of that type, or null.</summary>
        public AlertMessage? GetAlertOfType(AlertMessageType type) => alerts.Queue.FirstOrDefault(alert => alert.Type == type);

        public bool HasAlertOfTypeInAlertQueue(AlertMessageType type) => alerts.GetAlertOfType(type) is not null;

        /// <summary>Messages that cannot be shown yet count, too.</summary>
        public int GetAlertCount() => alerts.Queue.Count;

        public int GetActiveAndViewableAlertCount() => alerts.Queue.Count(static alert => alert.IsActiveAndViewable());

        public AlertMessage? GetActiveAlert() => alerts.ActiveAlert;

        public void ClearActiveAlert() => alerts.ActiveAlert = null;
    }

    extension(Cooldown cooldown)
    {
        public void ResetCooldown() => cooldown.CooldownStartValue = -1;
    }

    static readonly ConditionalWeakTable<Alert_SocialPopup, StrongBox<int>> _suggestions = [];

    extension(Alert_SocialPopup popup)
    {
        public int TitlePopupControlCount => _suggestions.GetOrCreateValue(popup).Value;

        /// <summary>Counts a suggestion on the title.</summary>
        public void Show()
        {
            if (popup.TitlePopupControlCount < popup.TitlePopupControl)
                _suggestions.GetOrCreateValue(popup).Value++;
            if (popup.TitlePopupControlCount >= popup.TitlePopupControl)
                GameProfile.SharedInstance.ProfileData.HasSeenFacebookPopUpInTitle = true;
        }
    }

    extension(Alert_SocialPopup)
    {
        /// <summary>The time since the player last followed the suggestion to connect.</summary>
        public static TimeSpan FacebookAlertIntervalPeriod() =>
            Time.UtcNow - GameProfile.SharedInstance.ProfileData.FacebookAlertLastVisitedDateTime;
    }

    extension(IUISystemController ui)
    {
        public void ShowErrorDialog(UIDialogWidget.UIDialogConfiguration configuration) => ui.ShowDialog(configuration, rightNow: false);

        public void ShowForceUpdateDialog(UIForceUpdateWidget.UIForceUpdateConfiguration configuration) =>
            ui.ShowDialog(configuration, rightNow: false);
    }
}

/// <summary>Invites to a new region challenge.</summary>
public sealed class Alert_NewChallenge : AlertMessage
{
    public Alert_NewChallenge() =>
        (ID, Type, Accepted) = (-6, AlertMessageType.NewChallenge, static () => UGUIChallengeScreen.Open(UGUIChallengeScreen.Tab.Global));
}

/// <summary>Tells that a friend dares the player; where the game services are off, it waits.</summary>
public sealed class Alert_NewGameCenterChallenge : AlertMessage
{
    public Alert_NewGameCenterChallenge() =>
        (ID, Type, Accepted) = (
            -4,
            AlertMessageType.NewGameCenterChallenge,
            // Dares stand below the challenges of the week.
            static () => UGUIChallengeScreen.Open(UGUIChallengeScreen.Tab.Weekly)
        );

    public override bool IsActiveAndViewable() => FeatureManager.IsFeatureEnabled(ZPGameServicesHelper.ZPGameServices);
}

/// <summary>Reminds the player to sign in to the game services, once.</summary>
public sealed class Alert_PlayGameServicesReminder : AlertMessage
{
    public Alert_PlayGameServicesReminder() =>
        (ID, Type, Accepted) = (-5, AlertMessageType.PlayGameServicesReminder, static () =>
            WorldInfo.UISystemController?.PushMenu("FE_Settings")
        );

    public override void Show()
    {
        GameProfile.SharedInstance.ProfileData.HasSeenPlayGameNag = true;
        base.Show();
    }
}
