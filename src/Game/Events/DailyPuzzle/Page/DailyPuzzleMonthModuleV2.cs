using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Events.DailyPuzzle.Calendar;
using Oravine.Game.Events.DailyPuzzle.Tickets;

namespace Oravine.Game.Events.DailyPuzzle.Page;

/// <summary>A month on a sheet: its chests, its milestones and its days. The controller decides which month it is.</summary>
public sealed class DailyPuzzleMonthModuleV2 : Component, IMonthModule
{
    private const float HeaderHeight = 104;
    private const float Foot = 50;

    private readonly Panel _sheet = new(Text.Of("MONTH_1")) { Dock = Side.Top, Size = new(1010, 1180) };
    private readonly DailyPuzzleRewardsContainer _dailyPuzzleRewardsContainer = new();
    private readonly DailyPuzzleProgressController _dailyPuzzleGAEController = new();
    private readonly DailyPuzzlePlayButton _play = new();
    private readonly Column _column;
    private readonly DailyPuzzleCalendarController _calenderController;
    private readonly DailyQuestNavigationButtonsController _dailyQuestNavigationButtonsController;
    private readonly Plate _monthCompletedText = Done("MONTH_DONE");
    private readonly Plate _allDaysCompletesText = Done("ALL_DAYS_DONE");
    private IDailyPuzzleController _controller = null!;
    private ITimeProvider _time = null!;

    public DailyPuzzleMonthModuleV2()
    {
        var days = new DailyPuzzleDayButtonGroup();
        var offers = new Slot("Offers") { Anchor = Side.Bottom, Offset = new(0, -410), Content = [new DailyPuzzleAdsHolder()] };
        _calenderController = new() { Days = days, PlayButton = _play, Offers = offers, Progress = _dailyPuzzleGAEController, Title = _sheet.Headline! };
        _column = new(36)
        {
            Dock = Side.Top, Offset = new(0, -HeaderHeight),
            Content =
            [
                new Column(-6) { Content = [_dailyPuzzleRewardsContainer.View, _dailyPuzzleGAEController.View] }, days,
            ],
        };
        _sheet.Content =
        [
            _column, _calenderController, new Slot("Below") { Anchor = Side.Bottom, Offset = new(0, -194), Content = [_play.Button, _monthCompletedText, _allDaysCompletesText] },
            offers,
        ];
        _dailyQuestNavigationButtonsController = new(_sheet, DisplayNextMonth, DisplayPrevMonth);
        View = new("Month") { Inset = new(0, 0, 320, 0), Active = false, Content = [_sheet, this] };
    }

    public event Action? NextMonthPress;

    public event Action? PreviousMonthPress;

    public Slot View { get; }

    SceneObject IMonthModule.Owner => View;

    [Inject]
    public void Inject(IDailyPuzzleController controller, ITimeProvider time) => (_controller, _time) = (controller, time);

    public void InitializeCalenderController(DateTime dateTime) => _calenderController.Initialize(dateTime, isRealTimeCurrentMonth: true);

    public void DisplayNextMonth() => Turn(NextMonthPress);

    public void DisplayPrevMonth() => Turn(PreviousMonthPress);

    public void UpdateCalendarView(DateTime date, bool currentMonth, bool nextMonthAvailable, bool previousMonthAvailable)
    {
        // All days of a past month can be played.
        if (!currentMonth)
            date = new(date.Year, date.Month, DateTime.DaysInMonth(date.Year, date.Month));
        _dailyPuzzleRewardsContainer.UpdateMonth(date.Month);
        _calenderController.InitializeData(date, currentMonth);
        UpdateCompletion(date);
        _dailyQuestNavigationButtonsController.UpdateNavigationButtonsVisual(nextMonthAvailable, previousMonthAvailable);
        _sheet.Size = _sheet.Size with { Y = HeaderHeight + _column.Measure(Axis.Vertical).Preferred + Foot };
    }

    protected override void OnCreate() => _controller.RegisterMonthModule(this);

    private static Plate Done(string key) => new(Moulds.Pill, key)
    {
        Size = new(960, 120), Active = false, Content = [new Label(Text.Of(key)) { Inset = new(48, 48, 0, 0), Style = Lettering.OneLine(48), Color = Color.White }],
    };

    private void Turn(Action? press)
    {
        press?.Invoke();
        SignalBus.Get<DailyPuzzleScreenViewOpenedSignal>().Invoke();
    }

    private void UpdateCompletion(DateTime month)
    {
        var today = _time.ServerTimeDate;
        var isMonthCompleted = _controller.IsMonthCompleted(month.Year, month.Month);
        var isUpToDate = !isMonthCompleted && (month.Year, month.Month) == (today.Year, today.Month)
            && Enumerable.Range(1, today.Day).All(day => _controller.IsDayWon(new(month.Year, month.Month, day)));
        (_monthCompletedText.Active, _allDaysCompletesText.Active) = (isMonthCompleted, isUpToDate);
        _calenderController.ChangeButtonsState(!isMonthCompleted && !isUpToDate);
    }
}
