/*
 * Shows one month at a time and lets the player turn to its neighbours within the allowed range.
 * Initialize builds the range from the first playable day and today; it and both turning methods
 * end in Show, which stores the date and updates calendar, plant, text, buttons and height from
 * it. Initialize has to come first, because the range doesn't exist before it.
 */
using Oravine.Game.Base.Localization;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.DailyPuzzle.Calendar;
using Oravine.Game.Events.DailyPuzzle.Page;
using Oravine.Game.Home.Plants;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Events.DailyPuzzle.Quests;

/// <summary>A month of the older day quests on a sheet: its plant and its days, by the player's own clock.</summary>
public sealed class DailyQuestMonthModule : Component
{
    private const float HeaderHeight = 92;
    private const float Foot = 44;

    private readonly Panel _sheet = new(Text.Of("MONTH_1")) { Dock = Side.Top, Size = new(1010, 1180) };
    private readonly PlantPopUpProgressController _plantPopUpProgressController = new();
    private readonly Label _monthCompletedText = new() { Size = new(860, 50), Style = Lettering.Heavy(42), Color = Palette.Caption };
    private readonly KalenderController _kalenderController;
    private readonly DailyQuestNavigationButtonsController _dailyQuestNavigationButtonsController;
    private readonly Column _column;
    /// <summary>
    /// Null until Initialize has run; turning the page and IsMonthPossible rely on it.
    /// </summary>
    private MonthModuleLogicUnit? _months;

    public DailyQuestMonthModule()
    {
        var (days, play) = (new DayButtonGroup(), new DailyQuestLobbyPlayButton());
        _kalenderController = new() { Days = days, PlayButton = play, Title = _sheet.Headline! };
        _column = new(22) { Dock = Side.Top, Offset = new(0, -HeaderHeight), Content = [_monthCompletedText, _plantPopUpProgressController, days] };
        _sheet.Content = [_column, _kalenderController, new Slot("Below") { Anchor = Side.Bottom, Offset = new(0, -194), Content = [play.View] }];
        // The buttons get the turning methods as callbacks, which need the range only when
        // pressed, so it may still be missing here.
        _dailyQuestNavigationButtonsController = new(_sheet, DisplayNextMonth, DisplayPrevMonth);
        View = new("Month") { Inset = new(0, 0, 320, 0), Active = false, Content = [_sheet, this] };
    }

    public Slot View { get; }

    private static DateTime Now => Stage.Clock.LocalNow;

    public void Initialize(ScreenArguments? screenArguments)
    {
        // Another day or month may have begun since the page was last open; the month that was shown stays.
        var shown = _months?.GetCurrentDisplayingDateCopy() ?? Now;
        // Built anew on each call, because the range keeps the "today" it was given. If the page
        // stays in memory from 31 May to 1 June, June can be reached only through a new one.
        _months = new(QuestData.GetOriginDateTime(), Now);
        Show(shown, playAnimation: screenArguments is { Win: true });
    }

    public bool IsMonthPossible(DateTime targetDate) => _months!.IsMonthPossible(targetDate);

    public void DisplayNextMonth() => Turn(1);

    public void DisplayPrevMonth() => Turn(-1);

    private void Turn(int months)
    {
        // AddMonths shortens the day where needed, so 31 March less one month is a day in February
        // and no month is skipped.
        var target = _months!.GetCurrentDisplayingDateCopy().AddMonths(months);
        if (IsMonthPossible(target))
            Show(target, playAnimation: false);
    }

    private void Show(DateTime date, bool playAnimation)
    {
        var isCurrent = (date.Year, date.Month) == (Now.Year, Now.Month);
        // The current month stands at today and an earlier one at its last day, so turning back
        // from 10 May shows 30 April. The quest data below is asked with this adjusted date, not
        // with the one passed in.
        date = isCurrent ? Now : MonthModuleLogicUnit.LastDayOf(date);
        _months!.SetCurrentDisplayingDate(date);
        _kalenderController.Initialize(date, isCurrent);
        _plantPopUpProgressController.Initialize(QuestData.GetTargetPlantId(date), QuestData.GetPlantProgressData(date), playAnimation);
        // The text appears only if the completed days equal the month's total.
        _monthCompletedText.Active = QuestData.GetMonthCompleteRatio(date) is var (total, completed) && total == completed;
        _monthCompletedText.Text = LocalizationUtil.Fill("MONTH_COMPLETED", ("MONTH", Text.Of($"MONTH_{date.Month}")));
        // Uses the same test as Turn, so a button's look agrees with what a press does. In today's
        // month the next one starts after the last allowed day and is refused.
        _dailyQuestNavigationButtonsController.UpdateNavigationButtonsVisual(IsMonthPossible(date.AddMonths(1)), IsMonthPossible(date.AddMonths(-1)));
        // Comes last, because the height of the column depends on whether the text above is
        // active. A column of 900 gives a sheet of 92 + 900 + 44 = 1036.
        _sheet.Size = _sheet.Size with { Y = HeaderHeight + _column.Measure(Axis.Vertical).Preferred + Foot };
    }
}
