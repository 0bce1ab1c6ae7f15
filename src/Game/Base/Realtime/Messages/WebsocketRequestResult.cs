using System.Diagnostics.CodeAnalysis;

namespace Oravine.Game.Base.Realtime;

/// <summary>The reply to a request, or why there is none: for a reader, and as one of the <see cref="WebsocketErrors"/>.</summary>
public sealed record WebsocketRequestResult<T>(
    [property: MemberNotNullWhen(true, "Data")] bool IsSuccess, T? Data, string? Error, string? ShortError);

/// <summary>The short errors of a request.</summary>
public static class WebsocketErrors
{
    public const string Offline = "offline-mode";
    public const string Disabled = "Websocket is disabled";
    public const string Timeout = "timeout";
    public const string DeserializationFailed = "deserialization_failed";
}
