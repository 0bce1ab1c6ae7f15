using Oravine.Game.Base.Common;

namespace Oravine.Game.LiveOps;

/// <summary>The backend has pushed the present state of some events.</summary>
public sealed class OnLiveOpsStateDataUpdatedSignal<TResponse> : Signal<TResponse?>;

/// <summary>Asks the backend for the state of the events with these ids.</summary>
public sealed class GetLiveOpsStateDataSignal : Signal<List<string>>;

/// <summary>An event's data after its activation, for the offline copy of the list.</summary>
public sealed record UpdateLiveOpCacheAfterActivationPayload(string EventId, string EventType, ILiveOpData? Data);

public sealed class UpdateLiveOpCacheAfterActivationSignal : Signal<UpdateLiveOpCacheAfterActivationPayload>;

/// <summary>The end of the event with this id is being sent; it is not registered again in this run.</summary>
public sealed class EndLiveOpSentSignal : Signal<string>;

/// <summary>The event with this id has ended.</summary>
public sealed class LiveOpEndedSignal : Signal<string>;

public sealed class ExpeditionAchievementDataUpdatedSignal : Signal<ExpeditionAchievementDataUpdatePayload>;

/// <summary>Cancels every <see cref="LiveOpGameAction"/> of the event whose id is the key.</summary>
public sealed class LiveOpAbortSignal : IdentitySignal<string>;

public sealed record LiveOpsActivationReceivedPayload(string EventId, string ActivationDataJson);

/// <summary>An activation with data has come, whether or not anybody waited for it.</summary>
public sealed class LiveOpsActivationReceivedSignal : Signal<LiveOpsActivationReceivedPayload>;

/// <summary>The <see cref="ILiveOpsIdentifierLookupService"/> has recorded an event's kind.</summary>
public sealed class LiveOpsTypeInfoRegisteredSignal : Signal;
