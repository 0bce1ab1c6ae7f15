/*
 * Keeps the calendar, the bar of milestones and the day buttons in step with the months the
 * backend reports. The views register themselves, InitMonthModule picks the latest month that
 * isn't over, and UpdateMonth makes a month the shown one. OnProgressUpdate stores new states in
 * their months, pays the milestones reached and refreshes the days. _wonDay spans the time between
 * a win and the backend's count of it, and CelebrateWonDay clears it once both are there.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Events.DailyPuzzle.Months;
using Oravine.Game.Interface.Screens;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Events.DailyPuzzle;

// Drives the views of the page, and brings them the backend's news.
public sealed partial class DailyPuzzleController
{
    private const string LogTag = "daily-puzzle";

    /// <summary>
    /// A set, so a button that registers twice is updated once. Inactive buttons may stay in it,
    /// which is why the loops filter by IsActive.
    /// </summary>
    private readonly HashSet<ICalendarButton> _dayButtons = [];
    private IMonthModule? _module;
    private IDailyPuzzleProgressView? _progressView;
    private DateTime? _wonDay;
    private bool _hasNewMonth;
    private bool _holdsInput;

    public void RegisterCalendarButton(ICalendarButton button) => _dayButtons.Add(button);

    public void RemoveCalendarButton(ICalendarButton button) => _dayButtons.Remove(button);

    /// <summary>Shows every day of the month as not won, for those who work on the calendar.</summary>
    internal void OpenAllDays()
    {
        foreach (var button in _dayButtons.Where(button => button.IsActive))
            button.UpdateData(completed: false, force: true);
    }

    internal void ShowProgressNow()
    {
        if (CurrentLiveOp?.Data.State is { } state)
            _progressView?.UpdateData(state, animate: false, migrated: false).Forget(LogTag);
    }

    public void RegisterProgressBarView(IDailyPuzzleProgressView view) => _progressView = view;

    public void RegisterMonthModule(IMonthModule module)
    {
        // If the handlers stayed on, a replaced module could still turn the page, and one that
        // registers twice would turn two months at a press.
        if (_module is { } former)
        {
            former.NextMonthPress -= OnNextMonth;
            former.PreviousMonthPress -= OnPreviousMonth;
        }

        _module = module;
        _module.NextMonthPress += OnNextMonth;
        _module.PreviousMonthPress += OnPreviousMonth;
        InitMonthModule();
    }

    public void InitMonthModule()
    {
        if (_module is not { Owner.IsDestroyed: false } || !ValidateDailyPuzzle())
            return;
        // Cleared only past the check above, so a call that comes before the module is ready
        // leaves the flag for OnPageSelected to try again.
        _hasNewMonth = false;

        // Days of a month that is over would no longer count.
        var sorted = _months.Where(month => !IsOver(month.Value)).OrderBy(month => month.Value.StartingMonth).ToList();
        // When all months are over, the shown one and _months stay as they are.
        if (sorted.Count == 0)
            return;
        var latest = sorted[^1].Value.StartingMonth;
        _module.InitializeCalenderController(latest);

        // What lies before a month that was carried over belongs to the older calendar.
        var carriedOver = MigratedMonth?.StartingMonth;
        // With March carried over, January and February of the same year fall away and March
        // stays. With nothing carried over the year is null and matches none, so all of the sorted
        // months stay. Their order by starting month is kept, and TryGetNewMonth relies on it.
        _months = new(sorted.Where(month => !(month.Value.StartingMonth.Year == carriedOver?.Year && month.Key < carriedOver.Value.Month)));
        UpdateMonth(latest.Month);
    }

    public async Task SwitchToMigratedMonth()
    {
        if (MigratedMonth is not { Data: { State: { } state, Config.Missions: { } missions } } migrated || _progressView == null || _module == null)
            return;
        UpdateMonth(migrated.StartingMonth.Month);
        // The bar is first emptied without animation, so that the steps below can fill it mission
        // by mission.
        await _progressView.UpdateData(state with { MissionIndex = 0, CurrentAmount = 0, DynamicDataPerEvent = [], Extension = null }, animate: false, migrated: true);
        // With targets of 5, 10 and 20, a MissionIndex of 2 and 12 days counted, the bar stops at
        // 5, 10 and 12. The second bound is for an index past the last mission.
        for (var i = 0; i <= state.MissionIndex && i < missions.Count; i++)
        {
            var amount = Math.Min(missions[i].TargetPoint, state.CurrentAmount);
            var step = state with { MissionIndex = i, CurrentAmount = amount, DynamicDataPerEvent = [.. state.DynamicDataPerEvent.Take(amount)], Extension = null };
            HoldInput();
            try
            {
                // Only a mission whose target is covered by the entries is queued: 12 entries pay
                // for 5 and 10, but not for 20.
                if (state.DynamicDataPerEvent.Count >= missions[i].TargetPoint)
                    rewards.QueueMissionCompleted(migrated.Data, missions[i]);
                await _progressView.UpdateData(step, animate: true, migrated: true);
            }
            finally
            {
                ReleaseInput();
            }

            await rewards.PlayClaimAnimation();
        }

        // Without a month for today, the carried-over one stays on show.
        if (_months.ContainsKey(CurrentDate.Month))
            UpdateMonth(CurrentDate.Month);
    }

    /// <summary>Keeps taps away until the bar of milestones has moved.</summary>
    internal void HoldInput()
    {
        _holdsInput = true;
        UIContainer.Instance?.BlockInputPriority(this);
    }

    internal void ReleaseInput()
    {
        // Lets every way out call this freely: without a hold before it, UIContainer isn't told
        // anything.
        if (!_holdsInput)
            return;
        _holdsInput = false;
        UIContainer.Instance?.DontBlockInputPriority(this);
    }

    private static bool IsOver(DailyPuzzleLiveOp month) => month.State is LiveOpEventState.Ending or LiveOpEventState.Ended;

    /// <summary>
    /// The month must be a key of _months, or the indexer throws. The current month changes even
    /// when the views or the state are missing; only the drawing is skipped then.
    /// </summary>
    private void UpdateMonth(int month)
    {
        (CurrentMonth, CurrentLiveOp) = (month, _months[month]);
        if (_progressView == null || CurrentLiveOp.Data is not { State: { } state, Config.Missions: { } missions })
            return;
        _progressView.InitData(missions, state, visualConfig).Forget(LogTag);
        UpdateMonthViewCurrentLiveOp();
    }

    private void UpdateMonthViewCurrentLiveOp()
    {
        if (CurrentLiveOp is not { StartingMonth: var first } || _module is not { Owner.IsDestroyed: false })
            return;
        var now = CurrentDate;
        var isCurrent = (first.Year, first.Month) == (now.Year, now.Month);
        // On 15 May, May is drawn with today's date, while April and June get their own start. The
        // second argument is true for May and June and false for April, which is past.
        _module.UpdateCalendarView(isCurrent ? now : first, isCurrent || first > now, TryGetNewMonth(next: true, out _), TryGetNewMonth(next: false, out _));
    }

    private bool TryGetNewMonth(bool next, out int month)
    {
        // Neighbours go by place and not by number, so December can lead on to January. Past
        // either end the result is false and the month stays the shown one.
        var place = _months.IndexOf(CurrentMonth) + (next ? 1 : -1);
        var isThere = place >= 0 && place < _months.Count;
        month = isThere ? _months.GetAt(place).Key : CurrentMonth;
        return isThere;
    }

    private void OnNextMonth() => SwitchMonth(next: true, DailyPuzzleViewClickType.Next_month);

    private void OnPreviousMonth() => SwitchMonth(next: false, DailyPuzzleViewClickType.Prev_month);

    private void SwitchMonth(bool next, DailyPuzzleViewClickType click)
    {
        if (!TryGetNewMonth(next, out var month))
            return;
        UpdateMonth(month);
        // Sent after the switch, so it carries the month that was turned to and not the one that
        // was left.
        SignalBus.Get<DailyPuzzleScreenClickSignal>().Invoke(new(click, CurrentLiveOp!.StartingMonth));
    }

    // On the way back from a won day the page stays as it was until that is celebrated. Else it shows what is true now: another
    // day or month may have begun, and a milestone may have been reached while nobody looked.
    private void OnPageSelected()
    {
        // The backend counts no day of a month that is over.
        if (_wonDay is { } won && (!_months.TryGetValue(won.Month, out var month) || IsOver(month)))
            _wonDay = null;
        if (_wonDay != null || CurrentLiveOp == null)
            return;
        if (_hasNewMonth || IsOver(CurrentLiveOp))
            InitMonthModule();
        else
            UpdateMonth(CurrentMonth);
        rewards.PlayClaimAnimation().Forget(LogTag);
    }

    private void OnDayChanged()
    {
        // Nothing is redrawn during a level, since OnReturnToLobby brings the calendar up to date.
        if (gameState.GameState != GameState.LOBBY)
            return;
        // While a won day waits for its celebration, its month isn't swapped away, even if it is
        // over.
        if (_wonDay == null && CurrentLiveOp is { } shown && IsOver(shown))
            InitMonthModule();
        else
            UpdateMonthViewCurrentLiveOp();
    }

    private void OnReturnToLobby()
    {
        if (CurrentLiveOp == null)
            return;
        // The page may show another month than that of the won day, and CelebrateWonDay looks for
        // the day in the shown one only.
        if (_wonDay is { } won && won.Month != CurrentMonth && _months.ContainsKey(won.Month))
            UpdateMonth(won.Month);
        else
            UpdateMonthViewCurrentLiveOp();
        CelebrateWonDay();
    }

    /// <summary>Not before the backend has counted the day: until then there is nothing to show.</summary>
    private void CelebrateWonDay()
    {
        // The return to the lobby and the backend's count may come in either order. Both call
        // this, and the later one finds all conditions met.
        if (_wonDay is not { } won || CurrentLiveOp?.Data.IsDayCompleted(won.Day) != true || gameState.GameState != GameState.LOBBY)
            return;
        // Cleared before the signal, so that nothing it sets off can celebrate the same day again.
        _wonDay = null;
        SignalBus.Get<PlayCompleteLevelScenarioSignal>().Invoke();
    }

    private void OnProgressUpdate(DailyPuzzleServerStatesData? states)
    {
        if (states == null)
        {
            logger.Error("Invalid state received for daily puzzle live op", LogTag);
            return;
        }

        foreach (var state in (states.Events ?? []).Select(entry => entry.State).OfType<DailyPuzzleProgressStateData>())
        {
            // A carried-over state isn't taken in before ftue has been shown; RefreshProgress
            // keeps to the same rule.
            if (state.IsMigrated && !ftue.HasFtueBeenShown)
                return;
            // States are matched by id, and one that belongs to no known month is passed over.
            if (_months.Values.FirstOrDefault(month => month.Id == state.EventId) is { } month)
                Apply(month, state);
        }

        RefreshDays();
        CelebrateWonDay();
    }

    private void Apply(DailyPuzzleLiveOp month, DailyPuzzleProgressStateData state)
    {
        // Read before the state is replaced, because milestones are paid for the rise between the
        // two. A month without a state counts from 0, and the same state arriving twice shows no
        // rise and pays nothing more.
        var before = month.Data.State?.CurrentAmount ?? 0;
        if (before < state.CurrentAmount)
            PayMilestones(month, before, state);
        month.Data.State = state;
        unsentWins.Forget(month);
    }

    private void RefreshDays()
    {
        if (CurrentLiveOp is not { Data: var data, StartingMonth: var first })
            return;
        // Days count from 1, so day 1 adds nothing to the start of the month and day 15 adds 14.
        foreach (var button in _dayButtons.Where(button => button.IsActive))
            button.UpdateData(IsDayWon(first.AddDays(button.Day - 1)), force: false);

        // The day that was chosen may be one that is won by now.
        if (gameState.GameState == GameState.LOBBY && data.IsDayCompleted(CurrentSelectedDay.Day))
            UpdateMonthViewCurrentLiveOp();
    }

    private async Task RefreshProgress()
    {
        if (CurrentLiveOp is not { Data.State: { } state } || _progressView == null || (state.IsMigrated && !ftue.HasFtueBeenShown))
        {
            // Input may be held already when this is called, so it has to be let go even where
            // there is nothing to animate.
            ReleaseInput();
            return;
        }

        // A chest wants to be tapped, and plain rewards open nothing that would let taps through again.
        try
        {
            await _progressView.UpdateData(state, animate: true, migrated: false);
        }
        finally
        {
            ReleaseInput();
        }

        await rewards.PlayClaimAnimation();
    }
}
