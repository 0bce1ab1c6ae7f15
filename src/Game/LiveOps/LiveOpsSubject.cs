namespace Oravine.Game.LiveOps;

/// <summary>Live data of one event.</summary>
public interface ILiveOpsData
{
    string? EventId { get; set; }
}

/// <summary>Wants the live data of one event.</summary>
public interface ILiveOpsObserver
{
    string? EventId { get; }

    void UpdateData(ILiveOpsData data);
}

/// <summary>Hands live data to the one observer of their event.</summary>
public interface ILiveOpsSubject
{
    /// <summary>Takes the place of an earlier observer of the same event.</summary>
    void RegisterObserver(ILiveOpsObserver observer);

    void RemoveObserver(ILiveOpsObserver observer);

    void NotifyObservers<T>(T data) where T : ILiveOpsData;
}

/// <inheritdoc cref="ILiveOpsSubject"/>
public sealed class LiveOpsSubject : ILiveOpsSubject
{
    private readonly Dictionary<string, ILiveOpsObserver> _observers = [];

    public void RegisterObserver(ILiveOpsObserver observer)
    {
        if (!string.IsNullOrEmpty(observer.EventId))
            _observers[observer.EventId] = observer;
    }

    public void RemoveObserver(ILiveOpsObserver observer)
    {
        if (!string.IsNullOrEmpty(observer.EventId))
            _observers.Remove(observer.EventId);
    }

    public void NotifyObservers<T>(T data) where T : ILiveOpsData
    {
        if (data.EventId != null && _observers.TryGetValue(data.EventId, out var observer))
            observer.UpdateData(data);
    }
}
