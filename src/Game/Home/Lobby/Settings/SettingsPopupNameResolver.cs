using Oravine.Game.Base.Common;

namespace Oravine.Game.Home.Lobby.Settings;

/// <summary>Chooses the settings for the place where the player is.</summary>
public sealed class SettingsPopupNameResolver(IGameStateManager? gameStateManager = null)
{
    public string GetName() => gameStateManager?.GameState == GameState.LOBBY ? SettingsPopUpLifeSystem.Name : SettingsPopupInLevel.Name;
}
