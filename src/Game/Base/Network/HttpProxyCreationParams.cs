using Newtonsoft.Json;
using Oravine.Game.Base.Network.Messages;

namespace Oravine.Game.Base.Network;

/// <summary>How one service talks to the backend.</summary>
public sealed record HttpProxyCreationParams
{
    /// <summary>How often a request is sent until one attempt succeeds; it is always sent once.</summary>
    public int RetryAttempts { get; init; } = 2;

    /// <summary>Seconds for each attempt. Only whole ones count, and 0 sets no limit.</summary>
    public double Timeout { get; init; } = 5;

    /// <summary>Whether each attempt gets a line in the log.</summary>
    public bool VerboseLogging { get; init; } = true;

    /// <summary>How messages are sent to which <see cref="HttpProxy"/> is no way. A policy given here takes the place of the usual one.</summary>
    public HttpPolicy? TimeoutPolicy { get; init; }

    public HttpPolicy? NetworkErrorPolicy { get; init; }

    public HttpPolicy? UnAuthorizedPolicy { get; init; }

    /// <summary>All policies in one; filled in by the factory.</summary>
    public HttpPolicy? RunningPolicy { get; init; }

    public JsonSerializerSettings JsonSettings { get; init; } = Json.CamelCase;
}
