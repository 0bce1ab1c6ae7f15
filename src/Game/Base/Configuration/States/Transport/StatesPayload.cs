using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Oravine.Game.Base.Configuration.States.Transport;

/// <summary>Asks for domains by their names.</summary>
public sealed class GetStatesPayload
{
    [JsonProperty("nses")] public string[] Nses { get; init; } = [];
}

/// <summary>Records by their domain, on the way to the backend or from it.</summary>
public sealed class StatesPayload
{
    [JsonProperty("states")] public JObject States { get; init; } = [];

    /// <summary>Replies to a fetch bring it; on the way to the backend it travels in the message's metadata.</summary>
    [JsonProperty("edition")] public StateEdition? Edition { get; set; }

    /// <summary>The domains that the backend could not serve or store. Only replies have it.</summary>
    [JsonProperty("failed", NullValueHandling = NullValueHandling.Ignore)]
    public StateFailResponse[]? Failed { get; init; }

    public bool ShouldSerializeEdition() => false;

    /// <summary>A payload of these domains alone.</summary>
    public StatesPayload Of(IEnumerable<string> domains) => new() { States = new(States.Properties().Where(state => domains.Contains(state.Name))) };
}

/// <summary>Why the backend did not serve or store a domain.</summary>
public sealed record StateFailResponse(string Domain, StateFailError? Error)
{
    /// <summary>The backend holds no state of the domain yet, which is no error.</summary>
    [JsonIgnore] public bool IsMissing => Error?.Status == 404;
}

public sealed record StateFailError(int Status, string? Message);

/// <summary>The outcome of a request for states.</summary>
public sealed record StatesRequestResult(bool IsSuccess, StateFailResponse[] FailedDomains);
