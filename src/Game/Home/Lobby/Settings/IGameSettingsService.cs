namespace Oravine.Game.Home.Lobby.Settings;

/// <summary>What the settings show and do. Each value stays where its owner keeps it.</summary>
public interface IGameSettingsService
{
    bool IsMusicOn { get; }

    bool IsSoundOn { get; }

    bool IsVibrationOn { get; }

    /// <summary>Whether the device can vibrate at all.</summary>
    bool IsVibrationEnabled { get; }

    /// <summary>On, and allowed by the device.</summary>
    bool IsNotificationsOn { get; }

    bool IsNotificationsEnabled { get; }

    /// <summary>Whether the player can object to the use of data.</summary>
    bool IsPrivacyPreferencesEnabled { get; }

    /// <summary>Whether there is a web site with help and the legal texts.</summary>
    bool HasWebPages { get; }

    /// <summary>Whether the player is asked to link an account.</summary>
    bool IsSocialLoginEnabled { get; }

    bool IsUserAlreadyLoggedIn { get; }

    /// <summary>Whether friends can be invited, and the player has come far enough for it.</summary>
    bool IsInviteFriendsButtonActive { get; }

    bool IsInvitePartnerButtonEnabled { get; }

    /// <summary>The key of the reason why partners can't be invited; empty while they can.</summary>
    string InvitePartnerButtonTooltipKey { get; }

    bool IsHighFpsDeviceCapable { get; }

    /// <summary>Each returns the new state.</summary>
    bool ToggleMusic(SettingsScreenArguments args);

    bool ToggleSound(SettingsScreenArguments args);

    bool ToggleVibration(SettingsScreenArguments args);

    /// <summary>Leads to the device's own settings as long as those forbid notifications; the new state may come much later.</summary>
    void ToggleNotifications(SettingsScreenArguments args, Action<bool> onNotificationsStateChanged);

    /// <summary>Makes the choices ready before the player asks for them.</summary>
    Task PreloadPrivacyPreferences(CancellationToken token);

    /// <summary>Shows the choices when they are ready, unless the player has gone on meanwhile.</summary>
    Task OpenPrivacyPreferences(CancellationToken token);

    /// <summary>Does nothing while an earlier attempt still runs.</summary>
    void OpenInviteFriends(SettingsScreenArguments args);

    /// <summary>Asks the event for its pop-up; ends when that is open, or after two seconds.</summary>
    Task OpenInvitePartner(SettingsScreenArguments args);

    /// <summary>Chooses the frame rate anew.</summary>
    void UpdateFps();

    void OpenPrivacyPolicy(SettingsScreenArguments args);

    void OpenTermsAndConditions(SettingsScreenArguments args);

    void DeleteAccount(SettingsScreenArguments args);

    /// <summary>Opens the help page with the player's ids filled in.</summary>
    void OpenSupport(SettingsScreenArguments args);

    /// <summary>Opens the help page with a request that describes the error.</summary>
    void OpenSupportWithError(string errorDescription, string reason, string impressionSource);
}
