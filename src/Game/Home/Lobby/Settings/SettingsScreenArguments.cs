using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Home.Lobby.Settings;

/// <summary>From where the settings were opened.</summary>
public enum SettingsLocation
{
    Lobby = 0,
    NormalInGame = 1,
    DailyInGame = 2,
    HamburgerMenu = 3,
}

public sealed class SettingsScreenArguments(SettingsLocation location, Action? onCompleteAction = null) : ScreenArguments(onCompleteAction)
{
    public SettingsLocation Location { get; } = location;

    public bool IsInLevel => Location is SettingsLocation.NormalInGame or SettingsLocation.DailyInGame;
}
