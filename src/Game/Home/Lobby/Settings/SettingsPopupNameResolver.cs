using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Home.Social.InviteFriends;

namespace Oravine.Game.Home.Lobby.Settings;

/// <summary>Chooses the settings for the place where the player is.</summary>
public sealed class SettingsPopupNameResolver(IConfigDefaultsService configDefaults, IGameStateManager gameStateManager, IInviteFriendsService inviteFriends)
{
    /// <summary>Whether the lobby has a menu in place of the settings.</summary>
    public bool NewMenuEnabled => configDefaults.GetToggle("new_menu", false);

    public string GetName()
    {
        if (gameStateManager.GameState != GameState.LOBBY)
            return SettingsPopupInLevel.Name;
        if (NewMenuEnabled)
            return HamburgerMenuPopup.Name;
        return inviteFriends.IsFeatureFlagActive() ? SettingsPopupInviteFriends.Name : SettingsPopUpLifeSystem.Name;
    }
}
