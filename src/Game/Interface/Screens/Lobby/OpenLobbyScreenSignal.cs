using Oravine.Game.Base.Common;

namespace Oravine.Game.Interface.Screens.Lobby;

/// <summary>Asks the lobby to slide to its own page.</summary>
public sealed class OpenLobbyScreenSignal : Signal;
