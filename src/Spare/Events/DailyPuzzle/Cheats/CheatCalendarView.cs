/*
 * Lays a month out as a grid of buttons, each of which flips its day between completed and open.
 * CheatCalendarView makes the buttons once, and its Init sets them up for the month it is given. A
 * tap changes the button's own state first, then travels through the callback from Init to
 * CheatDayCompleted. Nothing here writes to the month's data, so keeping the change is left to
 * whoever listens to that event.
 */
using Oravine.Game.Events.DailyPuzzle.Calendar;
using Oravine.Game.Events.DailyPuzzle.Months;

namespace Oravine.Game.Events.DailyPuzzle.Cheats;

/// <summary>A day that a tap completes, and the next one opens again.</summary>
public sealed class CalendarCheatButton : Button
{
    private static readonly Color NotCompletedColor = new(1, 0, 0, 1);
    private static readonly Color CompletedColor = new(0, 1, 0, 1);
    private static readonly Color NonInteractableColor = new(0.5f, 0.5f, 0.5f, 1);

    private readonly Picture _face = new() { Inset = default };
    private readonly Label _text = new() { Inset = default, Style = Lettering.OneLine(48) };
    private Action<int, bool> _completed = static (_, _) => { };
    private int _day;

    public CalendarCheatButton() : base("Cheat day")
    {
        Content = [_face, _text];
        Clicked += OnClicked;
    }

    public bool Completed { get; private set; }

    public new bool IsActive => Active;

    public void Init(Action<int, bool> callback) => _completed = callback;

    public void SetDay(int day)
    {
        (_day, Name) = (day, $"Cheat day {day}");
        _text.Text = $"{day}";
    }

    public void SetCompleted(bool completed)
    {
        Completed = completed;
        _face.Color = completed ? CompletedColor : NotCompletedColor;
    }

    public void SetInteractable(bool value)
    {
        // Has to follow SetCompleted, which would paint over the grey. Passing true leaves the
        // colour as it is.
        Interactable = value;
        if (!value)
            _face.Color = NonInteractableColor;
    }

    public void SetActive(bool value) => Active = value;

    private void OnClicked()
    {
        // Flipped before the callback runs, so that the listener is told the new state.
        SetCompleted(!Completed);
        _completed(_day, Completed);
    }
}

/// <summary>The days of a month, to be completed by taps.</summary>
public sealed class CheatCalendarView : Element
{
    private readonly Label _eventName = new() { Size = new(900, 70), Style = Lettering.Heavy(48), Color = Color.White };
    private readonly List<CalendarCheatButton> _buttons = [.. Enumerable.Range(0, CalenderData.Columns * CalenderData.Rows).Select(_ => new CalendarCheatButton())];

    public CheatCalendarView() : base("Cheat calendar")
    {
        var grid = new Grid(DayButton.CellSize, new(10)) { Columns = CalenderData.Columns, Content = [.. _buttons] };
        Size = new(1000, 1000);
        Content = [new Plate(Moulds.Well) { Inset = default }, new Column(30) { Content = [_eventName, grid] }];
    }

    public event Action<int, bool>? CheatDayCompleted;

    /// <param name="date">The first day of the month.</param>
    public void Init(DateTime date, DailyPuzzleLiveOpData data)
    {
        _eventName.Text = data.Name ?? "";
        var (day, days, today) = (1, DateTime.DaysInMonth(date.Year, date.Month), Stage.Clock.LocalNow);
        foreach (var (position, button) in _buttons.Index())
        {
            // Replaces the callback of an earlier Init, so one tap is never reported twice. The
            // event is read only at the tap, so later subscribers hear it too.
            button.Init((number, completed) => CheatDayCompleted?.Invoke(number, completed));
            // A month that begins on a Wednesday (3) hides positions 0 and 1 and has day 1 at
            // position 2. The day only moves on for buttons that are shown.
            var isShown = position + 1 >= (int)date.DayOfWeek && day <= days;
            button.SetActive(isShown);
            if (!isShown)
                continue;
            button.SetDay(day);
            button.SetCompleted(data.IsDayCompleted(day));
            button.SetInteractable(date.Month < today.Month || day <= today.Day);
            day++;
        }
    }

    public void ResetAllButtons()
    {
        // Repaints the shown days without raising CheatDayCompleted, so the stored days have to be
        // changed by the caller.
        foreach (var button in _buttons.Where(button => button.IsActive))
        {
            button.SetCompleted(false);
            button.SetInteractable(true);
        }
    }

    public void Close() => Active = false;
}
