namespace Oravine.Game.Events.DailyPuzzle.Calendar;

/// <summary>The cells of a calendar.</summary>
/// <param name="GridWidth">From the middle of a cell to that of the next.</param>
public sealed record GridData(int RowCount = CalenderData.Rows, int ColumnCount = CalenderData.Columns, float GridWidth = 132, float GridHeight = 148);

/// <summary>The days of a month in their weeks, below the names of the weekdays. One of those that are open is chosen.</summary>
public class DayButtonGroup<T> : Element where T : DayButton, new()
{
    private const float Gap = 10;

    private readonly List<T> _buttons = [];
    private readonly Column _column = new(14, "Month") { Dock = Side.Top };
    private readonly Column _weeks = new(Gap, "Weeks");

    public DayButtonGroup() : base("Calendar")
    {
        var weekdays = new Row(Gap, "Weekdays");
        for (var day = 1; day <= Grid.ColumnCount; day++)
            weekdays.Add(new Label(Text.Of($"WEEKDAY_{day}")) { Size = new(DayButton.CellSize.X, 44), Style = Lettering.OneLine(38), Color = Palette.Lilac });
        for (var week = 0; week < Grid.RowCount; week++)
        {
            var row = new Row(Gap, "Week");
            for (var day = 0; day < Grid.ColumnCount; day++)
            {
                var button = new T();
                button.Clicked += () => DayPressed?.Invoke(button);
                _buttons.Add(button);
                row.Add(button);
            }

            _weeks.Add(row);
        }

        _column.Content = [weekdays, _weeks];
        Add(_column);
    }

    /// <summary>Also for a day that can't be played.</summary>
    public event Action<T>? DayPressed;

    public GridData Grid { get; } = new();

    public IReadOnlyList<T> Buttons => _buttons;

    public T? Selected => _buttons.Find(button => button.IsSelected);

    public int GetCompletedDayCount() => _buttons.Count(button => button.Data.DayState == DayState.Completed);

    /// <summary>Shows a month, with no day chosen.</summary>
    public void SetButtonData(CalenderData month)
    {
        for (var i = 0; i < _buttons.Count; i++)
        {
            _buttons[i].Initialize(month.Days[i]);
            _buttons[i].Deselect();
        }

        // A week without a day of the month takes no room, and a sixth one finds its own in the height of five.
        var weeks = _weeks.Children.OfType<Row>().ToList();
        foreach (var week in weeks)
            week.Active = week.Children.OfType<DayButton>().Any(day => day.Data.DayState != DayState.None);
        var count = weeks.Count(week => week.Active);
        var height = Math.Min(DayButton.CellSize.Y, (5 * Grid.GridHeight - Gap - (count - 1) * Gap) / count);
        foreach (var button in _buttons)
            button.Size = DayButton.CellSize with { Y = height };
        Size = new(_column.Measure(Axis.Horizontal).Preferred, _column.Measure(Axis.Vertical).Preferred);
    }

    public void Select(T? chosen)
    {
        foreach (var button in _buttons)
            button.Deselect();
        chosen?.Select();
    }

    public T? Find(DateTime? day) => _buttons.Find(button => button.Data.DateTime == day?.Date && button.Data.DayState != DayState.None);
}

/// <summary>Of the older day quests.</summary>
public sealed class DayButtonGroup : DayButtonGroup<DayButton>;

/// <summary>Of a month that the backend counts.</summary>
public sealed class DailyPuzzleDayButtonGroup : DayButtonGroup<DailyPuzzleDayButton>;
