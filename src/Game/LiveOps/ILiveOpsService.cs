namespace Oravine.Game.LiveOps;

/// <summary>Holds the objects of all listed events, and starts, ticks and ends them by the server's time.</summary>
public interface ILiveOpsService
{
    /// <summary>Makes the event's object, or hands the data to the one that is there. An event whose end was sent never comes back.</summary>
    void RegisterEvent<T>(string eventId, ILiveOpData data) where T : class, IScheduledLiveOp;

    void RemoveEvent(string eventId);

    /// <summary>Whether the event is held, in whatever state.</summary>
    bool IsEventActive(string eventId);

    /// <summary>The started events of a type, as they are each time the sequence is walked.</summary>
    IEnumerable<T> GetActiveEvents<T>();
}
