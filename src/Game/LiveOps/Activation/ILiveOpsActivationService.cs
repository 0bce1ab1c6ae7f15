using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.LiveOps.Activation;

/// <summary>Activates an event for the player at the backend, and reports its end.</summary>
public interface ILiveOpsActivationService
{
    /// <summary>Asks, and waits for the backend's push with the event's data. Throws when those don't fit the type.</summary>
    /// <param name="timeout">In seconds of game time.</param>
    Task<WebsocketRequestResult<T>> ActivateLiveOps<T>(string id, string? parentId, float timeout = 60) where T : class;

    /// <summary>The same for an event that can't begin without: it throws when the backend refuses or doesn't answer.</summary>
    /// <param name="kind">As the log calls the event, such as "cards".</param>
    async Task<T> ActivateOrThrow<T>(string id, string? parentId, string kind) where T : class
    {
        var result = await ActivateLiveOps<T>(id, parentId);
        return result.IsSuccess ? result.Data : throw new InvalidOperationException($"Unable to activate {kind} live ops, id: {id}, error: {result.Error}");
    }

    /// <summary>Ends the event for good: it is not registered again in this run, and the backend no longer lists it.</summary>
    void DeactivateLiveOps(string id, string? parentId, bool completed, LiveOpEndInfo? endInfo = null);

    /// <summary>Puts the activated data into the offline copy of the list.</summary>
    void UpdateCachedLiveOpDataAfterActivation<T>(string eventId, string eventType, T data) where T : ILiveOpData;
}

/// <summary>An event whose activation the backend tracks: every message names those that are started.</summary>
public interface IActivationScheduledLiveOp
{
    bool Started { get; }
}

/// <summary>Why an event ended for the player, and when the player's run began and ended (server time; 0 when unknown).</summary>
public sealed record LiveOpEndInfo(string? Reason, long RunStart, long RunEnd);

public sealed record LiveOpsActivationData(string? EventId, bool IsActive, JToken? Data);

public sealed record LiveOpsDeactivationData(string? EventId, bool Success);

public sealed record LiveOpsDeletionData(string? EventId);
