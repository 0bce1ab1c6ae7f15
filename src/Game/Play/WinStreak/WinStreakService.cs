/*
 * Puts one fixed object in front of the streak's kinds, so that callers can hold it before the
 * kind is known. Until Initialize has run, forwarded calls land on a WinStreakDisabledService.
 * Initialize levels the stored record, picks the kind from the feature flags, starts it, and only
 * then lets IsInitialized answer true. WinStreakManager makes that call when the game data is
 * loaded, before it reads the count or resets a lost streak.
 */
using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Schedules;
using Oravine.Game.Play.WinStreak.Calendric;

namespace Oravine.Game.Play.WinStreak;

/// <summary>Stands for the kind of streak that was configured when the game started; until then, for none.</summary>
/// <param name="container">Analytics ask the streak and the kinds report to analytics, so the kind is made late.</param>
public sealed class WinStreakService(
    ISaveLoadData<LiveOpsFeatureFlagConfigDataModel> flags,
    ISaveLoadData<WinStreakDataModel> defaultData,
    ISaveLoadData<CalendricWinStreakDataModel> calendricData,
    Container container) : IWinStreakService, IService
{
    /// <summary>
    /// Holds the disabled kind rather than null, so the forwarding members need no check of their
    /// own before Initialize.
    /// </summary>
    private IWinStreakService _serviceImpl = new WinStreakDisabledService();
    private bool _isInitialized;

    /// <summary>
    /// Has nothing to wait for: the choice of the kind needs loaded game data and is left to
    /// Initialize.
    /// </summary>
    public Task InitializeAsync() => Task.CompletedTask;

    /// <summary>
    /// Only a kind that is IDisposable has something to release; for the others the cast gives null
    /// and the call is skipped.
    /// </summary>
    public Task DeinitializeAsync()
    {
        (_serviceImpl as IDisposable)?.Dispose();
        return Task.CompletedTask;
    }

    /// <summary>
    /// Takes effect once: a later call returns at the flag, so a change of the configured kind does
    /// not swap the running one. The flag is set last, so if making or starting the kind throws,
    /// IsInitialized stays false.
    /// </summary>
    public void Initialize()
    {
        if (_isInitialized)
            return;
        // Must come before the kind is made, so that both data models hold the shared record by
        // the time a kind can read them.
        ShareRecord();
        // WinStreakKind.None and Calendric are matched by name; whatever other value the flags
        // hold ends in OldWinStreakService.
        _serviceImpl = flags.Load().winStreakKind switch
        {
            WinStreakKind.None => new WinStreakDisabledService(),
            WinStreakKind.Calendric => container.Create<CalendricWinStreakService>(),
            _ => container.Create<OldWinStreakService>(),
        };
        // The field already points to the new kind here while IsInitialized still says false.
        // Events sent during this call therefore get no streak parameters from
        // WinStreakParameters.
        _serviceImpl.Initialize();
        _isInitialized = true;
    }

    public bool IsInitialized() => _isInitialized;

    /// <summary>
    /// Leaves the dictionary as it is before Initialize, so the placeholder kind adds nothing to
    /// the stats.
    /// </summary>
    public void AddStat(Dictionary<string, object?> stats)
    {
        if (_isInitialized)
            _serviceImpl.AddStat(stats);
    }

    public OnlineSpecialEvent CreateOnlineSpecialEventStat(string action, string creativeTheme) =>
        _serviceImpl.CreateOnlineSpecialEventStat(action, WinStreakUtil.DefaultTheme);

    public void TryActivateForFirstLevelToShow() => _serviceImpl.TryActivateForFirstLevelToShow();

    public void InitializeForDebugger() => _serviceImpl.InitializeForDebugger();

    public bool IsActive() => _serviceImpl.IsActive();

    public bool IsActiveAfterOneLevel() => _serviceImpl.IsActiveAfterOneLevel();

    public void TryAssignLevelGroupBeforeOneLevel() => _serviceImpl.TryAssignLevelGroupBeforeOneLevel();

    public bool ShouldShowLobbyButton() => _serviceImpl.ShouldShowLobbyButton();

    public void ResetWinStreak() => _serviceImpl.ResetWinStreak();

    public int GetCurrentWinStreakCount() => _serviceImpl.GetCurrentWinStreakCount();

    public int GetDirectWinStreakCount() => _serviceImpl.GetDirectWinStreakCount();

    public void IncreaseWinStreak() => _serviceImpl.IncreaseWinStreak();

    public bool TryGetCurrentReward([NotNullWhen(true)] out WinStreakQuestReward? reward) => _serviceImpl.TryGetCurrentReward(out reward);

    public bool TryGetRewardAtStreak(int streak, [NotNullWhen(true)] out WinStreakQuestReward? reward) => _serviceImpl.TryGetRewardAtStreak(streak, out reward);

    public bool ShouldGiveReward() => _serviceImpl.ShouldGiveReward();

    public bool CanGetRewardIn(int streak) => _serviceImpl.CanGetRewardIn(streak);

    public bool IsAboutToGetReward() => _serviceImpl.IsAboutToGetReward();

    public WinStreakInfoPopUpState GetWinStreakInfoPopUpState() => _serviceImpl.GetWinStreakInfoPopUpState();

    public bool TryGetRemainingDurationAsSeconds(out int seconds) => _serviceImpl.TryGetRemainingDurationAsSeconds(out seconds);

    public void StopShowingNotificationIcon() => _serviceImpl.StopShowingNotificationIcon();

    public bool ShouldShowNotification() => _serviceImpl.ShouldShowNotification();

    public bool TrySetMaxWinStreakRecord(int record) => _serviceImpl.TrySetMaxWinStreakRecord(record);

    public int GetMaxWinStreakRecord() => _serviceImpl.GetMaxWinStreakRecord();

    public bool IsMaxStreakEnabled() => _serviceImpl.IsMaxStreakEnabled();

    public int GetNextRewardedStep() => _serviceImpl.GetNextRewardedStep();

    public int GetCurrentWinStreak() => _serviceImpl.GetCurrentWinStreak();

    public WinStreakTimerKind GetTimerKind() => _serviceImpl.GetTimerKind();

    public WinStreakKind GetWinStreakKind() => _serviceImpl.GetWinStreakKind();

    public bool TryGenerateEventId(out string eventId) => _serviceImpl.TryGenerateEventId(out eventId);

    public Schedule? GetSchedule() => _serviceImpl.GetSchedule();

    /// <summary>The player's record survives a change of the kind.</summary>
    private void ShareRecord()
    {
        // Each kind keeps its record in its own model. With 7 in one and 4 in the other, both
        // become 7 and both are saved; with equal records nothing is written.
        var (byPeriod, byCalendar) = (defaultData.Load(), calendricData.Load());
        if (byPeriod.maxWinStreakRecord == byCalendar.maxWinStreakRecord)
            return;
        // The maximum is worked out before either field is assigned, so the chained assignment
        // cannot compare a value that it has just overwritten.
        byPeriod.maxWinStreakRecord = byCalendar.maxWinStreakRecord = Math.Max(byPeriod.maxWinStreakRecord, byCalendar.maxWinStreakRecord);
        defaultData.Save(byPeriod);
        calendricData.Save(byCalendar);
    }
}
