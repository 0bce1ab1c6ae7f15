/*
 * Tells whether the revamped lobby is on, with false as the fallback; UIData.GetLobbyType asks
 * this before the other lobby toggles.
 */
using Oravine.Game.Base.Network;

namespace Oravine.Game.Interface.Screens;

/// <summary>The switches of the revamped interface.</summary>
public static class UiRevampConst
{
    public static bool IsLobbyRevampEnabled(IConfigDefaultsService configDefaultsService) => configDefaultsService.GetToggle(Toggle.Lobby, false);

    public static class Toggle
    {
        public const string Lobby = "vi_ui_revamp_lobby";
    }
}
