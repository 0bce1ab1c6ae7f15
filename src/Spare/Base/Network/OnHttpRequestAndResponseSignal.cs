using Oravine.Game.Base.Common;

namespace Oravine.Game.Base.Network;

/// <summary>One request and its answer, for tools that watch the traffic. Normal play raises none.</summary>
public sealed class OnHttpRequestAndResponseSignal : Signal<OnHttpRequestAndResponsePayload>;

public sealed record OnHttpRequestAndResponsePayload(string Method, Uri Url, object? RequestBody, WebReply Response);
