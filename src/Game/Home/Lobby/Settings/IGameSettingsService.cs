namespace Oravine.Game.Home.Lobby.Settings;

/// <summary>What the settings show and do. Each value stays where its owner keeps it.</summary>
public interface IGameSettingsService
{
    bool IsMusicOn { get; }

    bool IsSoundOn { get; }

    bool IsVibrationOn { get; }

    /// <summary>Whether the device can vibrate at all.</summary>
    bool IsVibrationEnabled { get; }

    /// <summary>Whether there is a web site with help and the legal texts.</summary>
    bool HasWebPages { get; }

    /// <summary>Each returns the new state.</summary>
    bool ToggleMusic(SettingsScreenArguments args);

    bool ToggleSound(SettingsScreenArguments args);

    bool ToggleVibration(SettingsScreenArguments args);

    void OpenPrivacyPolicy(SettingsScreenArguments args);

    void OpenTermsAndConditions(SettingsScreenArguments args);

    void DeleteAccount(SettingsScreenArguments args);

    /// <summary>Opens the help page with the player's ids filled in.</summary>
    void OpenSupport(SettingsScreenArguments args);
}
