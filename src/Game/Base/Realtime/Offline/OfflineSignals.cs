using Oravine.Game.Base.Common;

namespace Oravine.Game.Base.Realtime;

/// <summary>The game went offline or came back: the new mode.</summary>
public sealed class OfflineModeChangedSignal : Signal<GameplayMode>;

/// <summary>Offline play was wanted but cannot begin: why.</summary>
public sealed class EnterOfflineFailedSignal : Signal<string>;

/// <summary>Back online: what was kept meanwhile can be sent.</summary>
public sealed class OfflineModeSyncSignal : Signal;

/// <summary>Asks that the connection be checked before the game goes back online.</summary>
public sealed class OfflineModeVerifyConnectionSignal : Signal;

/// <summary>The real-time channel is alive.</summary>
public sealed class WebSocketConnectedSignal : Signal;

/// <summary>The real-time channel is dead.</summary>
public sealed class WebSocketDisconnectedSignal : Signal;
