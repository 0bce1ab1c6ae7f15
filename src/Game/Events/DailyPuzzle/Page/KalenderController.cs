namespace Oravine.Game.Events.DailyPuzzle.Page;

/// <summary>The days of a month in their weeks. One of the open ones is chosen.</summary>
public sealed class KalenderController : Element
{
    private const float Gap = 10;

    private readonly List<DayButton> _buttons = [];
    private readonly Column _column = new(14, "Month") { Dock = Side.Top };
    private readonly Column _weeks = new(Gap, "Weeks");

    public KalenderController() : base("Calendar")
    {
        var weekdays = new Row(Gap, "Weekdays");
        for (var day = 1; day <= CalenderData.Columns; day++)
            weekdays.Add(new Label(Text.Of($"WEEKDAY_{day}")) { Size = new(DayButton.CellSize.X, 44), Style = Lettering.OneLine(38), Color = Palette.Lilac });
        for (var week = 0; week < CalenderData.Rows; week++)
        {
            var row = new Row(Gap, "Week");
            for (var day = 0; day < CalenderData.Columns; day++)
            {
                var button = new DayButton(Choose);
                _buttons.Add(button);
                row.Add(button);
            }

            _weeks.Add(row);
        }

        _column.Content = [weekdays, _weeks];
        Add(_column);
    }

    /// <summary>The day that the player has chosen; none when no day of the month is open.</summary>
    public DateTime? SelectedDay { get; private set; }

    /// <summary>Another day is chosen, or none.</summary>
    public event Action? SelectionChanged;

    /// <param name="wish">The day to choose if it is open; otherwise it is the latest that is.</param>
    public void Initialize(CalenderData month, DateTime? wish)
    {
        for (var i = 0; i < _buttons.Count; i++)
            _buttons[i].Initialize(month.Days[i]);

        // A week without a day of the month takes no room, and a sixth one finds its own in the height of five.
        var weeks = _weeks.Children.OfType<Row>().ToList();
        foreach (var week in weeks)
            week.Active = week.Children.OfType<DayButton>().Any(day => day.Data.DayState != DayState.None);
        var count = weeks.Count(week => week.Active);
        var height = Math.Min(DayButton.CellSize.Y, (5 * DayButton.CellSize.Y - (count - 5) * Gap) / count);
        foreach (var button in _buttons)
            button.Size = DayButton.CellSize with { Y = height };
        Size = new(_column.Measure(Axis.Horizontal).Preferred, _column.Measure(Axis.Vertical).Preferred);

        Select(_buttons.Exists(button => button.Data.DateTime == wish && button.Data.IsTappable) ? wish : month.LatestOpenDay);
    }

    public DayButton? Find(DateTime day) => _buttons.Find(button => button.Data.DateTime == day.Date && button.Data.DayState != DayState.None);

    private void Choose(DateTime day)
    {
        DailyPuzzleClicks.Report(DailyPuzzleViewClickType.Day_clicked, day);
        Select(day);
        Find(day)?.PunchScale(new(0.1f), 0.35f, swings: 2).Unscaled();
    }

    private void Select(DateTime? day)
    {
        SelectedDay = day;
        foreach (var button in _buttons)
            button.IsSelected = button.Data.DateTime == day && button.Data.IsTappable;
        SelectionChanged?.Invoke();
    }
}
