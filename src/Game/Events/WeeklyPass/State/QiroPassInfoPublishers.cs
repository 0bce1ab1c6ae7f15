/*
 * Works out the state of the week and the progress of the present step from the player's data and
 * the clock, and passes both on to listeners. Each handler computes its info in GetInfo and hands
 * it to its publisher in UpdateInfo; the publisher keeps it for GetLastInfo and raises its two
 * events. Listeners therefore hear of a change only when UpdateInfo is called, while GetInfo
 * answers afresh without telling anyone.
 */
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Events.WeeklyPass;

/// <summary>Whether the pass runs at all.</summary>
public interface IActiveness
{
    bool IsActive(DateTime dateTime);
}

public interface IDataSave
{
    void Save();
}

/// <summary>Keeps the last news, and tells each to its listeners.</summary>
public interface IInfoPublisher<T>
{
    event Action<T>? OnInfoChanged;

    /// <summary>Comes before <see cref="OnInfoChanged"/>.</summary>
    event Action<T>? PreOnInfoChanged;

    void Notify(T info);

    T GetLastInfo();
}

public abstract class QiroPassInfoPublisher<T> : IInfoPublisher<T>
    where T : struct
{
    private T _last;

    public event Action<T>? OnInfoChanged;

    public event Action<T>? PreOnInfoChanged;

    /// <summary>
    /// Stores the info before raising the events, so a listener that calls GetLastInfo gets the new
    /// one. Listeners run inside this call, and an exception from one keeps the rest from being
    /// told.
    /// </summary>
    public void Notify(T info)
    {
        _last = info;
        PreOnInfoChanged?.Invoke(info);
        OnInfoChanged?.Invoke(info);
    }

    /// <summary>
    /// Before the first Notify this is the default of T; for QiroPassStateInfo that means NotActive
    /// and the smallest DateTime.
    /// </summary>
    public T GetLastInfo() => _last;
}

public sealed class QiroPassStateInfoPublisher : QiroPassInfoPublisher<QiroPassStateInfo>;

public sealed class QiroPassStepProgressInfoPublisher : QiroPassInfoPublisher<QiroPassStepProgressInfo>;

/// <summary>Works out how the week stands.</summary>
public sealed class QiroPassStateInfoHandler(
    ISaveLoadData<QiroPassDataModel> data, QiroPassConfigDataModel config, QiroPassStateInfoPublisher publisher, IActiveness activeness, ITimeProvider time)
{
    public QiroPassStateInfoPublisher QiroPassStateInfoPublisher => publisher;

    public void UpdateInfo() => publisher.Notify(GetInfo());

    public QiroPassStateInfo GetInfo() => new(data.Load().qiroPassWeeklyUserHistory.schedule.endDateTime, GetState(time.LosAngeles));

    /// <summary>
    /// The first match wins, so the order matters: a week that is over and was never joined gives
    /// ResultState, not JoinState, and an inactive pass gives NotActive whatever the week holds.
    /// </summary>
    private QiroPassState GetState(DateTime dateTime)
    {
        var week = data.Load().qiroPassWeeklyUserHistory;
        return !activeness.IsActive(dateTime) ? QiroPassState.NotActive
            : week.IsTimeOver(dateTime) ? QiroPassState.ResultState
            : !week.isJoined ? QiroPassState.JoinState
            : week.IsUnlockedNewStep(config.qiroPassBank) ? QiroPassState.UnlockedNewStep
            : QiroPassState.Active;
    }
}

/// <summary>Works out how far the present step is.</summary>
public sealed class QiroPassStepProgressInfoHandler(
    ISaveLoadData<QiroPassDataModel> data, QiroPassStepProgressInfoPublisher publisher, IActiveness activeness, ITimeProvider time)
{
    public QiroPassStepProgressInfoPublisher QiroPassStepProgressInfoPublisher => publisher;

    /// <summary>
    /// While the pass is inactive nothing is published, so GetLastInfo keeps the progress from
    /// before.
    /// </summary>
    public void UpdateInfo()
    {
        if (activeness.IsActive(time.LosAngeles))
            publisher.Notify(GetInfo());
    }

    public QiroPassStepProgressInfo GetInfo() => data.Load().qiroPassWeeklyUserHistory.GetQiroPassStepProgressInfo();
}
