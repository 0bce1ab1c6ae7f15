/*
 * Keeps a stored record of the player's counts and passes events on to Firebase, the social SDK
 * and the conversion service. Construction loads or creates the record and counts a session;
 * InitializeAsync then listens for pauses and starts a loop that lets the session counter roll
 * over, and DeinitializeAsync ends both. A Start step sets the time from which a later Fail or
 * Success is measured. Those two steps also update and save the record, and a win may send
 * milestone events.
 */
using System.Globalization;
using Newtonsoft.Json;
using Oravine.Game.Base.Analytics.Conversion;
using Oravine.Game.Base.Analytics.Front.Utilities;
using Oravine.Game.Base.Analytics.Sinks.Outside;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Base.Analytics.Front;

/// <summary>The player's record and session as analytics count them, and the way of stats to the mobile analytics service.</summary>
public sealed partial class VLMAnalytics : IService
{
    private const double SecondsBetweenSessionChecks = 5;

    private static readonly int[] EventDaySpan = [0, 1, 3, 7];

    private readonly Subscriptions _subscriptions = new();
    private readonly SessionCounter _sessionCounter;
    private readonly FirebaseHandler _firebase;
    private readonly ISocialAnalyticsSdk _social;
    private readonly IConversionService _conversionService;
    private CoroutineRunner.Routine? _routine;
    /// <summary>
    /// Unix milliseconds, 0 until the first Start step. A Start has to come before the Fail or
    /// Success whose duration is wanted.
    /// </summary>
    private long _lastLevelStartTime;
    private long _lastBackgroundTimeLostLevelEvent;
    private long _lastAppWentIntoBackgroundTime;

    public VLMAnalytics(FirebaseHandler firebase, ISocialAnalyticsSdk social, IConversionService conversionService)
    {
        (_firebase, _social, _conversionService) = (firebase, social, conversionService);
        // The counter only stores this callback while it is being built. That matters because
        // UserData, which the callback changes, is not set yet.
        _sessionCounter = new(IncreaseSessionNumber);
        // Must be read before IncreaseSessionNumber below, which saves the record and so creates
        // the key.
        IsFirstSession = !Preferences.Current.Has(Constants.AnalyticsData);
        // A missing or unreadable record means a new user id and a first touch of now, so the days
        // since installation also begin again.
        UserData = LoadUserData() ?? new() { UserId = $"{Guid.NewGuid()}", FirstTouchTimestamp = Now };
        // Counts the launch itself; later sessions are counted when the counter rolls over.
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
        // A resign is treated as a pause and an entry to the foreground as its end, but only the
        // pause signal also checks the session at once.
        _subscriptions
            .On(SignalBus.Get<OnApplicationPauseSignal>(), OnApplicationPause)
            .On<TriggerOnPauseSignal>(OnApplicationResign)
            .On<ApplicationWillEnterForegroundSignal>(() => HandleApplicationOnBackground(isPaused: false));
        _routine = CoroutineRunner.Begin(RoutineTasks);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        CoroutineRunner.End(_routine);
        return Task.CompletedTask;
    }

    public long GetSessionId() => _sessionCounter.SessionId;

    /// <summary>The session's id as logins and events carry it.</summary>
    public string GetSessionIdText() => GetSessionId().ToString(CultureInfo.InvariantCulture);

    public void InitPushNotifications() => _firebase.Init();

    public string GetFCMToken() => _firebase.GetFCMToken();

    public string GetFirebaseInstanceId() => _firebase.GetInstanceID();

    public void LogGenericEvent(string key) => _firebase.LogGenericEvent(key);

    public void LogGenericEventWithParams(string key, IReadOnlyDictionary<string, object?>? extraParams) => _firebase.LogGenericEventWithParams(key, extraParams);

    /// <param name="level">The ids of the level's boards.</param>
    public void LogLevelEvent(int progress, string? level, LevelStatus status, IReadOnlyDictionary<string, object?>? extraParams)
    {
        // The step is counted while the arguments are evaluated, so the record is saved and any
        // milestone events are sent before the level event itself. The conversion service hears of
        // it last.
        _firebase.LogLevelEvent(progress, level, status, CountLevelStep(progress, status), extraParams);
        _conversionService.OnLevel(status);
    }

    public void LogLevelEvent(int progress, int level, LevelStatus status, IReadOnlyDictionary<string, object?>? extraParams)
    {
        _firebase.LogLevelEvent(progress, level, status, CountLevelStep(progress, status), extraParams);
        _conversionService.OnLevel(status);
    }

    /// <summary>Seconds since the level began, without the last stay in the background.</summary>
    public float CalculateLevelDuration() => (Now - _lastLevelStartTime - _lastBackgroundTimeLostLevelEvent) / 1000f;

    /// <summary>Tells, once for each, the day marks after the installation that a milestone was reached within.</summary>
    public void LogInstallDateRelatedEvents(string eventPrefix, IReadOnlyList<int> progressSpan, int eventProgress)
    {
        // The progress must equal a listed number; going from 9 to 11 tells nothing about 10.
        if (!progressSpan.Contains(eventProgress))
            return;

        // Level 10 won two days after the installation sends level_10_d3 and level_10_d7, since
        // marks 0 and 1 have passed. On day 0 all four marks qualify, and from day 8 none does.
        var days = GetDaysPassedSinceInstall();
        foreach (var mark in EventDaySpan.Where(mark => mark >= days))
        {
            var key = $"{eventPrefix}{eventProgress}_d{mark}";
            // The event's name doubles as the preference that marks it as sent.
            if (Preferences.Current.GetBool(key))
                continue;

            Preferences.Current.Set(key, true);
            LogGenericEvent(key);
            LogSocialEvent(key);
        }

        Preferences.Current.Flush();
    }

    /// <summary>
    /// Counts full spans of 24 hours, not calendar days: 23 hours give 0 and 25 hours give 1,
    /// whatever midnights lie between.
    /// </summary>
    public int GetDaysPassedSinceInstall() => (int)((Now - UserData.FirstTouchTimestamp) / TimeSpan.MillisecondsPerDay);

    public void LogSocialEvent(string name, float? valueToSum = null) => _social.LogAppEvent(name, valueToSum, new Dictionary<string, object?>());

    private static UserData? LoadUserData()
    {
        try
        {
            // Absent and empty text both give null, and the constructor then makes a new record.
            return Preferences.Current.GetText(Constants.AnalyticsData) is { Length: > 0 } stored ? Json.Read<UserData>(stored) : null;
        }
        catch (JsonException)
        {
            // It holds only counts for reports, which begin anew.
            return null;
        }
    }

    /// <returns>The level's duration where the step ends it, else 0.</returns>
    private float CountLevelStep(int progress, LevelStatus status)
    {
        // Clearing the background time keeps a stay during an earlier attempt from being taken off
        // this one. No other step resets the two, so after a Restart or Continue the duration
        // still counts from the last Start.
        if (status == LevelStatus.Start)
            (_lastLevelStartTime, _lastBackgroundTimeLostLevelEvent) = (Now, 0);
        if (status is not (LevelStatus.Fail or LevelStatus.Success))
            return 0;

        // Wins and losses both count as plays. The save comes after CountWin, so one write covers
        // all the counts.
        UserData.PlayCount++;
        if (status == LevelStatus.Success)
            CountWin(progress);
        SaveUserData();
        return CalculateLevelDuration();
    }

    private void CountWin(int progress)
    {
        SessionCompletedLevelCount++;
        UserData.SuccessfulLevels++;
        // The stored progress goes up by one per win, independently of the argument, which serves
        // only the milestones below.
        UserData.Progress++;
        SendFbMobileLevelAchieved(progress);
        LogInstallDateRelatedEvents("level_", LevelCompleteSpan, progress);
    }

    private void SendFbMobileLevelAchieved(int progress)
    {
        // The step widens with progress: 100 is a multiple of 10 and is told, 110 is not a
        // multiple of 20 and is skipped, 120 is told, 520 fails the step of 50 and 550 passes. The
        // lower bound keeps out 0, which every step divides. Nothing is remembered here, so a
        // repeated win at the same progress is told again.
        var step = progress <= 100 ? 10 : progress <= 500 ? 20 : 50;
        if (progress is >= 1 and <= 1000 && progress % step == 0)
        {
            LogSocialEvent("fb_mobile_level_achieved", progress);
            LogSocialEvent($"level_{progress}");
            LogGenericEvent($"level_{progress}");
        }
    }

    /// <summary>
    /// Also called by the session counter on a rollover, before it makes the new id, so SessionId
    /// is still the old one at that moment.
    /// </summary>
    private void IncreaseSessionNumber()
    {
        UserData.AmountSession++;
        SaveUserData();
    }

    /// <summary>
    /// Writes the whole record and flushes at once, so the counts do not wait for a later save.
    /// </summary>
    private void SaveUserData()
    {
        Preferences.Current.Set(Constants.AnalyticsData, Json.Write(UserData));
        Preferences.Current.Flush();
    }

    private void OnApplicationPause(bool isPaused)
    {
        // On a return, the time away must be taken off before the check; otherwise the absence
        // would count as play and could roll the session over.
        HandleApplicationOnBackground(isPaused);
        _sessionCounter.Check();
    }

    private void OnApplicationResign() => HandleApplicationOnBackground(isPaused: true);

    private void HandleApplicationOnBackground(bool isPaused)
    {
        if (isPaused)
        {
            _lastAppWentIntoBackgroundTime = Now;
            _sessionCounter.OnApplicationResignOrPause();
            return;
        }

        // Zero means there has been no pause yet. Without this test, a foreground signal at the
        // start would take the whole time since 1970 off the level's duration.
        if (_lastAppWentIntoBackgroundTime > 0)
            _lastBackgroundTimeLostLevelEvent = Now - _lastAppWentIntoBackgroundTime;
        _sessionCounter.OnApplicationResume();
    }

    private async Task RoutineTasks(CancellationToken end)
    {
        // The loop can be left only by an exception, so stopping it rests on the token given to
        // the wait and on DeinitializeAsync ending the routine.
        while (true)
        {
            await Wait.Seconds(SecondsBetweenSessionChecks, end);
            _sessionCounter.Check();
        }
    }
}
