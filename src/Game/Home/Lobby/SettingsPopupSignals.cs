using Oravine.Game.Base.Common;

namespace Oravine.Game.Home.Lobby;

/// <summary>The settings are about to open.</summary>
public sealed class SettingsPopupOpenedSignal : Signal;

/// <summary>The settings have closed.</summary>
public sealed class SettingsPopupClosedSignal : Signal;
