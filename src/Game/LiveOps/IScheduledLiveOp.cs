namespace Oravine.Game.LiveOps;

public enum LiveOpEventState
{
    NotInitialized = 0,
    PendingStart = 1,
    Starting = 2,
    Started = 3,
    Ending = 4,
    Ended = 5,
}

/// <summary>How a later record of an event reaches its object.</summary>
public enum LiveOpDataUpdateMode
{
    /// <summary>The record replaces the event's data.</summary>
    Override = 0,

    /// <summary>The event merges the record by itself.</summary>
    Additive = 1,
}

/// <summary>An event as the <see cref="ILiveOpsService"/> drives it. Times are the server's, in Unix milliseconds.</summary>
public interface IScheduledLiveOp
{
    string Id { get; }

    /// <summary>Whether the game is in a state in which the event may start now.</summary>
    bool IsGameStateValid { get; }

    long StartTime { get; }

    /// <summary><see cref="LiveOpsUtility.EndlessTimeStamp"/> for an event that never ends by time.</summary>
    long EndTime { get; }

    LiveOpEventState State { get; }

    /// <summary>Called once, right after the object is made.</summary>
    void Initialize(string id, ILiveOpData data);

    /// <summary>Called whenever the backend sends the event again.</summary>
    void UpdateData(ILiveOpData data);

    void Start();

    /// <summary>Called every frame while it is started.</summary>
    void Tick();

    /// <summary>Begins to end it; only the first call counts.</summary>
    void End();
}
