using Newtonsoft.Json;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Play.WinStreak.Calendric;

public sealed class CalendricWinStreakConfigDataModel : DataModel
{
    public List<CalendricWinStreakEvent> calendricWinStreakEvents = [];
}

/// <summary>A time in which levels won one after another bring rewards.</summary>
public sealed class CalendricWinStreakEvent
{
    public string? id;
    public string? segment;

    /// <summary>"freeze" switches it off.</summary>
    public string? mode;

    public int firstLevelToShow;
    public bool showMaxStreak;
    public bool showLobbyIcon;

    // Milliseconds since 1970.
    [JsonProperty("startDate")] public long startTimestampMs;
    [JsonProperty("endDate")] public long endTimestampMs;

    [JsonProperty("calendricFortunePathSteps")] public List<CalendricWinStreakQuestStep> calendricWinStreakQuestSteps = [];

    internal bool IsFrozen => mode == "freeze";

    internal DateTime Start => DateOf(startTimestampMs);

    internal DateTime End => DateOf(endTimestampMs);

    // A date that no calendar has must not fail whoever asks for the streak.
    private static DateTime DateOf(long milliseconds) =>
        DateTime.UnixEpoch.AddMilliseconds(Math.Clamp(milliseconds, 0, DateTimeOffset.MaxValue.ToUnixTimeMilliseconds()));
}

public sealed class CalendricWinStreakQuestStep
{
    /// <summary>The wins that earn it.</summary>
    public int streakStep;

    public List<GiftData> gifts = [];
    public Events.StreakQuest.ChestType chestType;

    public override bool Equals(object? obj) =>
        obj is CalendricWinStreakQuestStep other && streakStep == other.streakStep && WinStreakUtil.AreSameGifts(gifts, other.gifts);

    public override int GetHashCode() => streakStep;
}

public sealed class CalendricWinStreakConfigData : ConfigurationData<CalendricWinStreakConfigDataModel, CalendricWinStreakConfigData>
{
    public static void InitializeConfig(List<CalendricWinStreakEvent> events) => Set(ref Model.calendricWinStreakEvents, events);
}

public sealed class CalendricWinStreakDataModel : DataModel
{
    public int currentWinCount;
    [RemoteDataIgnore] public bool shouldShowNotificationIcon = true;
    public int maxWinStreakRecord;

    /// <summary>The event that runs, as it was when it began.</summary>
    public CalendricWinStreakEvent? currentEvent;

    public int currentStreak;
}

public sealed class CalendricWinStreakData : CloudSavedData<CalendricWinStreakDataModel, CalendricWinStreakData>;
