using System.Globalization;
using Newtonsoft.Json;
using Oravine.Game.Base.Analytics.Sinks.Outside;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Base.Analytics.Front;

/// <summary>The player's record and session as analytics count them, and the way of stats to the mobile analytics service.</summary>
public sealed class VLMAnalytics : IService
{
    private const string UserDataKey = "VLM.AnalyticsUserData";
    private const double SecondsBetweenSessionChecks = 5;

    private static readonly int[] EventDaySpan = [0, 1, 3, 7];

    private readonly Subscriptions _subscriptions = new();
    private readonly CancellationTokenSource _end = new();
    private readonly SessionCounter _sessionCounter;
    private readonly FirebaseHandler _firebase;
    private readonly ISocialAnalyticsSdk _social;
    private long _lastLevelStartTime;
    private long _lastBackgroundTimeLostLevelEvent;
    private long _lastAppWentIntoBackgroundTime;

    public VLMAnalytics(FirebaseHandler firebase, ISocialAnalyticsSdk social)
    {
        (_firebase, _social) = (firebase, social);
        _sessionCounter = new(IncreaseSessionNumber);
        IsFirstSession = !Preferences.Current.Has(UserDataKey);
        UserData = LoadUserData() ?? new() { UserId = $"{Guid.NewGuid()}", FirstTouchTimestamp = Now };
        IncreaseSessionNumber();
    }

    /// <summary>The levels whose win is told together with the days since the installation.</summary>
    public static IReadOnlyList<int> LevelCompleteSpan { get; } = [10, 20, 25, 30, 40, 50];

    /// <summary>The same for the number of daily puzzles begun.</summary>
    public static IReadOnlyList<int> DailyQuestCountSpan { get; } = [1];

    public UserData UserData { get; }

    public bool IsFirstSession { get; }

    public int SessionCompletedLevelCount { get; private set; }

    private static long Now => Stage.Clock.UtcNow.ToUnixTimeMilliseconds();

    public Task InitializeAsync()
    {
        _subscriptions.On(SignalBus.Get<OnApplicationPauseSignal>(), OnApplicationPause);
        WatchSession(_end.Token).Forget(ErrorTags.Analytics);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        _end.Cancel();
        return Task.CompletedTask;
    }

    public long GetSessionId() => _sessionCounter.SessionId;

    /// <summary>The session's id as logins and events carry it.</summary>
    public string GetSessionIdText() => GetSessionId().ToString(CultureInfo.InvariantCulture);

    public void LogGenericEvent(string key) => _firebase.LogEvent(key, []);

    public void LogGenericEventWithParams(string key, IReadOnlyDictionary<string, object?>? extraParams) =>
        _firebase.LogEvent(key, extraParams ?? new Dictionary<string, object?>());

    /// <param name="level">The ids of the level's boards.</param>
    public void LogLevelEvent(int progress, string? level, LevelStatus status, IReadOnlyDictionary<string, object?> extraParams)
    {
        var hasEnded = status is LevelStatus.Fail or LevelStatus.Success;
        if (status == LevelStatus.Start)
            (_lastLevelStartTime, _lastBackgroundTimeLostLevelEvent) = (Now, 0);
        if (hasEnded)
            UserData.PlayCount++;
        if (status == LevelStatus.Success)
            CountWin(progress);
        if (hasEnded)
            SaveUserData();

        _firebase.LogEvent("level_event",
        [
            new("progress", progress),
            new("level", level),
            new("status", (int)status),
            new("duration", hasEnded ? CalculateLevelDuration() : 0f),
            .. extraParams,
        ]);
    }

    /// <summary>Seconds since the level began, without the last stay in the background.</summary>
    public float CalculateLevelDuration() => (Now - _lastLevelStartTime - _lastBackgroundTimeLostLevelEvent) / 1000f;

    /// <summary>Tells, once for each, the day marks after the installation that a milestone was reached within.</summary>
    public void LogInstallDateRelatedEvents(string eventPrefix, IReadOnlyList<int> progressSpan, int eventProgress)
    {
        if (!progressSpan.Contains(eventProgress))
            return;

        var days = GetDaysPassedSinceInstall();
        foreach (var mark in EventDaySpan.Where(mark => mark >= days))
        {
            var key = $"{eventPrefix}{eventProgress}_d{mark}";
            if (Preferences.Current.GetBool(key))
                continue;

            Preferences.Current.Set(key, true);
            LogGenericEvent(key);
            LogSocialEvent(key);
        }

        Preferences.Current.Flush();
    }

    public int GetDaysPassedSinceInstall() => (int)((Now - UserData.FirstTouchTimestamp) / TimeSpan.MillisecondsPerDay);

    public void LogSocialEvent(string name, float? valueToSum = null) => _social.LogAppEvent(name, valueToSum, new Dictionary<string, object?>());

    private static UserData? LoadUserData()
    {
        try
        {
            return Preferences.Current.GetText(UserDataKey) is { Length: > 0 } stored ? Json.Read<UserData>(stored) : null;
        }
        catch (JsonException)
        {
            // It holds only counts for reports, which begin anew.
            return null;
        }
    }

    private void CountWin(int progress)
    {
        SessionCompletedLevelCount++;
        UserData.SuccessfulLevels++;
        UserData.Progress++;

        var step = progress <= 100 ? 10 : progress <= 500 ? 20 : 50;
        if (progress is >= 1 and <= 1000 && progress % step == 0)
        {
            LogSocialEvent("fb_mobile_level_achieved", progress);
            LogSocialEvent($"level_{progress}");
            LogGenericEvent($"level_{progress}");
        }

        LogInstallDateRelatedEvents("level_", LevelCompleteSpan, progress);
    }

    private void IncreaseSessionNumber()
    {
        UserData.AmountSession++;
        SaveUserData();
    }

    private void SaveUserData()
    {
        Preferences.Current.Set(UserDataKey, Json.Write(UserData));
        Preferences.Current.Flush();
    }

    private void OnApplicationPause(bool isPaused)
    {
        if (isPaused)
        {
            _lastAppWentIntoBackgroundTime = Now;
            _sessionCounter.OnApplicationResignOrPause();
            return;
        }

        if (_lastAppWentIntoBackgroundTime > 0)
            _lastBackgroundTimeLostLevelEvent = Now - _lastAppWentIntoBackgroundTime;
        _sessionCounter.OnApplicationResume();
    }

    private async Task WatchSession(CancellationToken end)
    {
        while (true)
        {
            await Wait.Seconds(SecondsBetweenSessionChecks, end);
            _sessionCounter.Check();
        }
    }
}
