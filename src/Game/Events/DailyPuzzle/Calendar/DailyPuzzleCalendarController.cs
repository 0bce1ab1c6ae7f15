using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.Localization;
using Oravine.Game.Base.Network;
using Oravine.Game.Events.DailyPuzzle.Page;

namespace Oravine.Game.Events.DailyPuzzle.Calendar;

/// <summary>The calendar of the month that is shown: one of its open days is chosen, and the last won one sends its tick to the milestones.</summary>
public sealed class DailyPuzzleCalendarController : Component
{
    private readonly Subscriptions _subscriptions = new();
    private DailyPuzzleController _controller = null!;
    private IConfigDefaultsService _configDefaults = null!;
    private CancellationTokenSource? _flight;

    public required DailyPuzzleDayButtonGroup Days { get; init; }

    public required DailyPuzzlePlayButton PlayButton { get; init; }

    /// <summary>What makes tickets come sooner. It goes with the play button.</summary>
    public required Element Offers { get; init; }

    public required DailyPuzzleProgressController Progress { get; init; }

    public required Headline Title { get; init; }

    [Inject]
    public void Inject(DailyPuzzleController controller, IConfigDefaultsService configDefaults) => (_controller, _configDefaults) = (controller, configDefaults);

    public void Initialize(DateTime dateTime, bool isRealTimeCurrentMonth)
    {
        PlayButton.Initialize(openedFromFailLevel: false);
        Progress.Initialize();
        InitializeData(dateTime, isRealTimeCurrentMonth);
    }

    public void InitializeData(DateTime dateTime, bool isRealTimeCurrentMonth)
    {
        _flight?.Cancel();
        var month = new DailyPuzzleCalenderData(dateTime, isRealTimeCurrentMonth, _controller);
        Days.SetButtonData(month);
        Title.Text = LocalizationUtil.Fill("MONTH_YEAR", ("MONTH", Text.Of($"MONTH_{dateTime.Month}")), ("YEAR", $"{dateTime.Year}"));
        var first = _configDefaults.GetToggle("Is_first_uncompleted_day_should_be_selected", false) ? month.EarliestOpenDay : month.LatestOpenDay;
        if (Days.Find(first) is { } button)
            OnDateButtonDown(button);
    }

    public void OnDateButtonDown(DailyPuzzleDayButton button)
    {
        Days.Select(button);
        _controller.CurrentSelectedDay = button.Data.DateTime;
        PlayButton.UpdateDate(button.Data.DateTime);
    }

    public void ChangeButtonsState(bool state) => PlayButton.Button.Active = Offers.Active = state;

    protected override void OnCreate()
    {
        Days.DayPressed += OnDayPressed;
        foreach (var button in Days.Buttons)
            _controller.RegisterCalendarButton(button);
        _subscriptions
            .On<PlayCompleteLevelScenarioSignal>(() => Celebrate().Forget())
            .On<OnDailyPuzzleScreenDeselectedSignal>(() => _flight?.Cancel());
    }

    protected override void OnDestroy()
    {
        _subscriptions.Clear();
        _flight?.Cancel();
        foreach (var button in Days.Buttons)
            _controller.RemoveCalendarButton(button);
    }

    private void OnDayPressed(DailyPuzzleDayButton button)
    {
        if (button.Data.IsTappable)
        {
            OnDateButtonDown(button);
            button.PunchScale(new(0.1f), 0.35f, swings: 2).Unscaled();
        }

        DailyPuzzleClicks.Report(DailyPuzzleViewClickType.Day_clicked, button.Data.DateTime);
    }

    // The day that was won last stands last in the list, wherever in the month it lies.
    private async Task Celebrate()
    {
        if (!Owner.IsActive || _controller.CurrentLiveOp?.Data.State is not { DynamicDataPerEvent: [.., var won] }
            || Days.Buttons.FirstOrDefault(button => button.Day == won) is not { } button)
            return;

        _flight?.Cancel();
        using var flight = _flight = new();
        if (_controller.IsMilestoneCompleted())
            _controller.HoldInput();
        try
        {
            await Wait.EndOfFrame(flight.Token);
            await button.FlyTick(Progress.FlyingAiTarget, flight.Token);
            SoundManager.Instance?.PlaySoundFx(SoundFxType.NewQiroPassMissionProgress);
            SignalBus.Get<UpdateDailyPuzzleProgressViewSignal>().Invoke();
        }
        catch (OperationCanceledException)
        {
            // The player has left the page, and sees the rest when it is opened the next time.
            _controller.ReleaseInput();
        }
        finally
        {
            if (_flight == flight)
                _flight = null;
        }
    }
}
