/*
 * Fills the calendar with a month, chooses its latest open day and keeps the play button on the
 * chosen one. Initialize does this once for a month, and later taps reach the same
 * OnDateButtonDown through the handler that OnCreate adds.
 */
using Oravine.Game.Base.Localization;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Events.DailyPuzzle.Calendar;

/// <summary>The calendar of the older day quests. It chooses the latest day that is open.</summary>
public sealed class KalenderController : Component
{
    public required DayButtonGroup Days { get; init; }

    public required DailyQuestLobbyPlayButton PlayButton { get; init; }

    public required Headline Title { get; init; }

    public void Initialize(DateTime dateTime, bool isRealTimeCurrentMonth)
    {
        var month = new CalenderData(dateTime, isRealTimeCurrentMonth, QuestData.IsDayCompleted);
        Days.SetButtonData(month);
        Title.Text = LocalizationUtil.Fill("MONTH_YEAR", ("MONTH", Text.Of($"MONTH_{dateTime.Month}")), ("YEAR", $"{dateTime.Year}"));
        PlayButton.Initialize();
        // With no open day to find, no cell is chosen, and the button gets the date passed in,
        // marked as all completed.
        if (Days.Find(month.LatestOpenDay) is { } button)
            OnDateButtonDown(button);
        else
            PlayButton.UpdatePlayButton(dateTime, isAllDaysCompleted: true);
    }

    public void OnDateButtonDown(DayButton dayButton)
    {
        Days.Select(dayButton);
        PlayButton.UpdatePlayButton(dayButton.Data.DateTime, isAllDaysCompleted: false);
    }

    protected override void OnCreate() => Days.DayPressed += button =>
    {
        // DayPressed also fires for days that can't be played, so they must be held back here.
        if (button.Data.IsTappable)
            OnDateButtonDown(button);
    };
}
