using Oravine.Game.Base.Common;

namespace Oravine.Game.Base.Realtime;

/// <summary>The queue of unacknowledged messages has changed.</summary>
public sealed class BufferUpdatedSignal : Signal;

/// <summary>The backend told how far it got in the resumed session: the last delivery index that it received.</summary>
public sealed class OfflineBufferStateMessageReceivedSignal : Signal<int>;

/// <summary>A new session id was made and stored.</summary>
public sealed class WebSocketNewSessionSignal : Signal;

/// <summary>Drop what is unacknowledged and connect again in a new session: the reason.</summary>
public sealed class WebSocketResetSessionSignal : Signal<string>;

/// <summary>A request that went to the socket has its result.</summary>
public sealed class WebSocketRequestReplyFinishedSignal : Signal<WebSocketRequestReplySignalPayload>;

/// <summary>One step of the channel, raised only while verbose socket analytics are on.</summary>
public sealed class WebsocketVerboseLogAnalyticSignal : Signal<WebsocketVerboseLogAnalyticPayload>;

/// <summary>How long a request took and how it ended; the error is the result's short one.</summary>
public sealed record WebSocketRequestReplySignalPayload(float TimeInSeconds, string Topic, string Action, bool Success, string? Error);

/// <summary>The kind of a trace entry and its detail.</summary>
public sealed record WebsocketVerboseLogAnalyticPayload(string Topic, string? Data);
