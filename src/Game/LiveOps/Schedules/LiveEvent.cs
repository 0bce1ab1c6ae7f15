namespace Oravine.Game.LiveOps.Schedules;

/// <summary>An event in a weekly window that the player can join.</summary>
public interface ILiveEvent
{
    /// <summary>A joined event is live until it is completed, also past its window.</summary>
    bool IsLive(DateTime dateTime);

    bool IsTimeOver(DateTime dateTime);

    bool IsCompleted();

    void Complete();

    bool IsJoined();

    void Join();

    bool IsAvailableToJoin(DateTime dateTime);

    WeeklySchedule GetSchedule();
}

/// <inheritdoc cref="ILiveEvent"/>
public abstract class LiveEvent : ILiveEvent
{
    public WeeklySchedule schedule = new();
    public bool isJoined;
    public bool isCompleted;

    protected LiveEvent() { }

    protected LiveEvent(WeeklySchedule schedule) => this.schedule = schedule;

    public bool IsLive(DateTime dateTime) => isJoined ? !isCompleted : schedule.IsBetweenStartAndEndDateTime(dateTime);

    public bool IsTimeOver(DateTime dateTime) => schedule.IsTimeOver(dateTime);

    public bool IsCompleted() => isCompleted;

    public void Complete() => isCompleted = true;

    public bool IsJoined() => isJoined;

    public void Join() => isJoined = true;

    public abstract bool IsAvailableToJoin(DateTime dateTime);

    public WeeklySchedule GetSchedule() => schedule;
}
