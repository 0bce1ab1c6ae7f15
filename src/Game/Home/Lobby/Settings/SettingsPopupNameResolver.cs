using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Home.Lobby.Settings;

/// <summary>Chooses the settings for the place where the player is.</summary>
public sealed class SettingsPopupNameResolver(IConfigDefaultsService? configDefaults = null, IGameStateManager? gameStateManager = null)
{
    /// <summary>Whether the lobby has a menu in place of the settings.</summary>
    public bool NewMenuEnabled => configDefaults?.GetToggle("new_menu", false) == true;

    public string GetName()
    {
        if (gameStateManager?.GameState != GameState.LOBBY)
            return SettingsPopupInLevel.Name;
        return NewMenuEnabled ? HamburgerMenuPopup.Name : SettingsPopUpLifeSystem.Name;
    }
}
