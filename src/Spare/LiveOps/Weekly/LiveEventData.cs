using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.LiveOps.Weekly;

/// <summary>When an event runs that the game schedules by itself, week after week.</summary>
public class LiveEventConfigData : DataModel
{
    /// <summary>A run starts at the midnight with which each of these begins.</summary>
    public List<DayOfWeek> startedDays = [];

    public bool enabled;
    public int firstLevelToShow;
    public int durationInHours;
    public bool showAtSessionStart;
    public int nTimesShowAtSessionStartPerEvent;
    public bool showAtLobbyReturn;
    public int nTimesShowAtLobbyReturnPerEvent;

    public int DurationInSeconds() => durationInHours * 3600;
}

/// <summary>The same for an event in which players need a name.</summary>
public class LiveTournamentConfigData : LiveEventConfigData
{
    /// <summary>How often it may ask for one.</summary>
    public int maxEnterCredentialsOffer;
}

/// <summary>One run of a weekly event, known by its number and the hour of its end.</summary>
public class LiveEventHistory
{
    public int id;
    public DateTime endDateTime;
    public bool giftClaimed;
    public int currentShownCountAtLobbyReturn;
    public int currentShownCountAtSessionStart;
    public DateTime nextEventStartDateTime;

    public LiveEventHistory()
    {
    }

    public LiveEventHistory(DateTime endDateTime, DateTime nextEventStartDateTime, int id) =>
        (this.endDateTime, this.nextEventStartDateTime, this.id) = (endDateTime, nextEventStartDateTime, id);

    public override bool Equals(object? obj) =>
        obj is LiveEventHistory other && id == other.id && endDateTime.Date == other.endDateTime.Date && endDateTime.Hour == other.endDateTime.Hour;

    public override int GetHashCode() =>
        unchecked(((((91 + endDateTime.Year) * 7 + endDateTime.Month) * 19 + endDateTime.Day) * 23 + endDateTime.Hour) * 31 + id);
}

/// <summary>The present run of a weekly event, and those in which the player took part.</summary>
public abstract class LiveEventData<T> : DataModel where T : LiveEventHistory, new()
{
    /// <summary>Only older saves have a value here.</summary>
    public DateTime endDateTime;

    public T currentEvent = new();
    public List<T> eventHistories = [];

    public T? GetLastEventHistory() => eventHistories.LastOrDefault();

    public void RemoveLastEventHistory()
    {
        if (eventHistories.Count > 0)
            eventHistories.RemoveAt(eventHistories.Count - 1);
    }

    public virtual void StartNewEvent(DateTime endDateTime, DateTime nextEventStartDateTime) =>
        currentEvent = new() { endDateTime = endDateTime, nextEventStartDateTime = nextEventStartDateTime, id = currentEvent.id + 1 };

    /// <summary>Appends the present run to the history.</summary>
    public abstract void AddNewEventHistory();
}

/// <summary>The same with the count of how often the player was asked for a name.</summary>
public abstract class LiveTournamentData<T> : LiveEventData<T> where T : LiveEventHistory, new()
{
    public int currentEnterCredentialsOffer;
}
