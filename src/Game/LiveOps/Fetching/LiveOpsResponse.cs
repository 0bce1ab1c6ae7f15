using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Promotions;

namespace Oravine.Game.LiveOps.Fetching;

/// <summary>An entry of the event list. Its data stay raw until the registry of its type converts them.</summary>
public sealed record LiveOpResponse(
    [property: JsonProperty("eventId")] string EventId,
    [property: JsonProperty("eventType")] string EventType,
    [property: JsonProperty("data")] JToken? Data);

/// <summary>Events in the backend's order.</summary>
public sealed record LiveOpsResponse([property: JsonProperty("events")] List<LiveOpResponse>? Events);

/// <summary>Everything that the backend lists for the player; also the form of the offline copy.</summary>
public sealed record AllEventsResponse(
    [property: JsonProperty("events")] List<LiveOpResponse>? Events,
    [property: JsonProperty("promotions"), JsonConverter(typeof(PromotionListConverter))] List<PromotionResponse>? Promotions);

/// <summary>A parsed event, for registries that need no record of their own.</summary>
public sealed record LiveOpResponseModel(string Id, int? Priority, long StartDate, long EndDate, ILiveOpData LiveOpData);

/// <summary>A complete list has come, with the ids of the dynamic events, which no list removes.</summary>
public sealed class LiveOpsDataFetchedSignal<TResponse> : Signal<TResponse?, HashSet<string>>;

/// <summary>The backend has pushed new or changed events.</summary>
public sealed class PushedLiveOpsDataFetchedSignal<TResponse> : Signal<TResponse?>;
