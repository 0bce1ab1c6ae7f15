using System.Globalization;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Events.DailyPuzzle.Months;

namespace Oravine.Game.Events.DailyPuzzle;

/// <summary>Keeps the months, and says which is shown. What the page does with them stands in the other part.</summary>
public sealed partial class DailyPuzzleController(
    DailyPuzzleVisualConfig visualConfig, IDailyPuzzleRewardService rewards, IDailyPuzzleFtueDataProvider ftue, IConfigDefaultsService configDefaults,
    ITimeProvider time, IGameStateManager gameState, UnsentWins unsentWins, ILogger logger)
    : IDailyPuzzleController, IListener
{
    private OrderedDictionary<int, DailyPuzzleLiveOp> _months = [];
    private int _duration;
    private int _timeLeft;

    public event Action<int, DailyPuzzleLiveOpData>? DailyPuzzleLiveOpRegistered;

    public IReadOnlyDictionary<int, DailyPuzzleLiveOp> DailyPuzzleLiveOps => _months;

    public int CurrentMonth { get; private set; }

    public DailyPuzzleLiveOp? CurrentLiveOp { get; private set; }

    public DateTime CurrentSelectedDay { get; set; }

    public DateTime PlayedDay => SignalBus.Get<OnDailyDateTimeChangedSignal>().GetLast(default) is { Year: > 1 } day ? day.Date : CurrentDate.Date;

    public bool IsFindingQuilloAlgo => CurrentLiveOp is { Data.LevelAlgorithm: LevelAlgorithm.WhereisQuillo };

    public string AnalyticsGameState => IsFindingQuilloAlgo ? "FINDINGQUILLO" : nameof(GameState.DAILYQUEST);

    public DailyMissionProgress? Missions => CurrentLiveOp is { Data: { State: { } state, Config.Missions: { } missions } data } && missions.ElementAtOrDefault(state.MissionIndex) is { } mission
        ? new(missions.Count, state.MissionIndex, mission.TargetPoint - mission.StartPoint, data.CurrentMilestoneProgress, state.CurrentAmount)
        : null;

    private DateTime CurrentDate => time.ServerTimeDate;

    /// <summary>The first month that was carried over from an older calendar.</summary>
    private DailyPuzzleLiveOp? MigratedMonth => _months.Values.FirstOrDefault(month => month.Data.State is { IsMigrated: true });

    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<ReturnToLobbyScreenSignal>(), _ => OnReturnToLobby())
        .On(SignalBus.Get<DailyPuzzleStateUpdateSignal>(), OnProgressUpdate)
        .On<UpdateDailyPuzzleProgressViewSignal>(() => RefreshProgress().Forget(LogTag))
        .On(SignalBus.Get<DailyPuzzleLevelFlowSignal>(), step => _wonDay = step == "completed" ? PlayedDay : null)
        .On(SignalBus.Get<OnDailyPuzzleScreenSelectedSignal>(), _ => OnPageSelected())
        .On(SignalBus.Get<OfflineModeChangedSignal>(), _ => unsentWins.SendAgain(_months.Values))
        .On<DailyPuzzleDayChangedSignal>(OnDayChanged);

    // The page may have turned to another month while the day is played.
    public string? GetCurrentEventId() => (gameState.GameState == GameState.DAILYQUEST ? _months.GetValueOrDefault(PlayedDay.Month) : CurrentLiveOp)?.Id;

    public DailyPuzzleLiveOpData? GetLiveOpData(int month) => _months.GetValueOrDefault(month)?.Data;

    public bool IsDayWon(DateTime day) =>
        _months.GetValueOrDefault(day.Month) is { } month && (month.Data.IsDayCompleted(day.Day) || unsentWins.Contains(month.Id, day.Day));

    public bool IsMonthCompleted(int year, int month) => GetLiveOpData(month)?.State is { } state && IsComplete(year, month, state);

    public string GetAnalyticsValueForSelectedLevelsAlgo() =>
        CurrentLiveOp is { Data.LevelAlgorithm: not LevelAlgorithm.NormalSequence } ? DailyPuzzleLiveOpRegistry.TypeName : "normal_sequence";

    public IReadOnlyList<DailyPuzzleLiveOp> GetAllMonthsConfiguration() => [.. _months.Values];

    public DailyPuzzleLiveOp? GetMonthConfiguration(int month)
    {
        if (_months.TryGetValue(month, out var liveOp))
            return liveOp;
        logger.Error($"Cant find a live op configuration for given month: {month}.", "DailYyPuzzleV2");
        return null;
    }

    public void RegisterDailyPuzzleLiveOp(DailyPuzzleLiveOp liveOp)
    {
        var month = liveOp.Data.Month;
        _months[month] = liveOp;
        unsentWins.SendAgain([liveOp]);

        // Days may have been won elsewhere, or the game was closed before it heard of its last win.
        if (liveOp.Data.State is { IsMigrated: false } state)
            PayMilestones(liveOp, paid: 0, state);
        DailyPuzzleLiveOpRegistered?.Invoke(month, liveOp.Data);

        // The month that is shown may have ended early and begun again. Another one can be turned to, and is shown when the
        // page is opened.
        if (CurrentMonth == month)
            UpdateMonth(month);
        else if (CurrentLiveOp != null)
        {
            _hasNewMonth = true;
            OnDayChanged();
        }
    }

    public bool ValidateDailyPuzzle()
    {
        if (_months.Count == 0)
        {
            SignalBus.Get<DailyPuzzleFaultyDataSignal>().Invoke("missing_events");
            return false;
        }

        if (_months.Values.Any(month => month.Data is not { State: not null, Config.Missions: not null }))
            return false;
        if (_months.Count < configDefaults.GetClientDefault("availableDailyPuzzleV2Months", 1))
            SignalBus.Get<DailyPuzzleFaultyDataSignal>().Invoke("missing_month");
        return true;
    }

    public bool IsMilestoneCompleted() =>
        CurrentLiveOp is { Data: { State: { } state, Config.Missions: { } missions } } && missions.ElementAtOrDefault(state.MissionIndex) is { } mission
        && (state.CurrentAmount == mission.TargetPoint || state.CurrentAmount == mission.StartPoint);

    public void SetTimeValues(float duration, float timeLeft) => (_duration, _timeLeft) = ((int)duration, (int)timeLeft);

    public IReadOnlyDictionary<string, object?> AddTimeRelatedParameters(LevelStatus status)
    {
        var values = new Dictionary<string, object?> { ["daily_puzzle_time"] = _duration.ToString(CultureInfo.InvariantCulture) };
        if (status != LevelStatus.Start)
            values["time_left"] = _timeLeft.ToString(CultureInfo.InvariantCulture);
        return values;
    }

    private static bool IsComplete(int year, int month, DailyPuzzleProgressStateData state) =>
        state.DynamicDataPerEvent.Distinct().Count() == DateTime.DaysInMonth(year, month);

    /// <summary>Pays all milestones that lie between two amounts of won days. Each is paid once, however often it is passed.</summary>
    private void PayMilestones(DailyPuzzleLiveOp month, int paid, DailyPuzzleProgressStateData state)
    {
        var reached = month.Data.Config?.Missions?.Where(mission => paid < mission.TargetPoint && mission.TargetPoint <= state.CurrentAmount) ?? [];
        var isAnyNew = false;
        foreach (var mission in reached.Where(mission => rewards.QueueMissionCompleted(month.Data, mission)))
        {
            isAnyNew = true;
            SignalBus.Get<DailyPuzzleMissionCompleteSignal>().Invoke();
        }

        if (isAnyNew && IsComplete(month.Data.Year, month.Data.Month, state))
            SignalBus.Get<DailyPuzzleMonthCompletedSignal>().Invoke();
    }
}
