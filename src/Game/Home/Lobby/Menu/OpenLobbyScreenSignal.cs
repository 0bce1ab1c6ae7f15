using Oravine.Game.Base.Common;

namespace Oravine.Game.Home.Lobby.Menu;

/// <summary>Asks the lobby to slide to its own page.</summary>
public sealed class OpenLobbyScreenSignal : Signal;
