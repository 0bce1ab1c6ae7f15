namespace Oravine.Game.Events.DailyPuzzle.Calendar;

/// <summary>A day of the calendar. A won one is ticked off; the chosen one is golden.</summary>
public class DayButton : Button
{
    public static readonly Vector2 CellSize = new(122, 138);

    private static readonly Mould Open = Moulds.Card with { Radius = 36, Lip = 10, Drop = 4, Blur = 4 };
    private static readonly Mould Chosen = new(Tone.Yellow) { Radius = 36, Lip = 10, Light = 4, Drop = 4 };
    private static readonly Mould Completed = new(Tone.Green) { Radius = 36, Lip = 10, Light = 4, Outline = 0 };
    private static readonly Mould Passive = new(Palette.Umber.WithAlpha(0.1f)) { Radius = 36 };

    private readonly MouldPicture _picture = new();
    private readonly Label _number = new() { Inset = new(6, 6, 0, 10) };
    private readonly Picture _tick = new("icons/check", "Tick") { Size = new(72), Offset = new(0, 5) };

    public DayButton() : base("Day")
    {
        Colors = new(Color.White, Color.White, Color.White);
        Content = [_number, _tick];
    }

    public DayButtonData Data { get; private set; }

    public bool IsSelected { get; private set; }

    public void Initialize(DayButtonData data)
    {
        Data = data;
        Name = $"Day {data.DateTime.Day}";
        // An empty cell keeps its place in the week.
        Alpha = data.DayState == DayState.None ? 0 : 1;
        Interactable = data.DayState != DayState.None;
        PressedScale = data.IsTappable ? 0.9f : 1;
        AnswersHover = data.IsTappable;
        _tick.Active = data.DayState == DayState.Completed;
        _number.Active = !_tick.Active;
        _number.Text = $"{data.DateTime.Day}";
        WriteNumber();
    }

    public void Select() => Show(isSelected: true);

    public void Deselect() => Show(isSelected: false);

    protected override void Draw(Painter painter)
    {
        var mould = Data.DayState switch
        {
            _ when IsSelected => Chosen,
            DayState.Completed => Completed,
            DayState.Passive => Passive,
            _ => Open,
        };
        _picture.Draw(painter, mould, Rect);
    }

    private void Show(bool isSelected)
    {
        IsSelected = isSelected;
        WriteNumber();
    }

    private void WriteNumber()
    {
        _number.Style = IsSelected ? Lettering.On(Tone.Yellow, 58) : Lettering.OneLine(54, FontWeight.Black);
        _number.Color = IsSelected ? Color.White : Data.DayState == DayState.Passive ? Color.Hex("#A87A3C") : Palette.Violet;
    }
}

/// <summary>A day of a month that the backend counts, from which a tick flies to the milestones when it is won.</summary>
public sealed class DailyPuzzleDayButton : DayButton, ICalendarButton
{
    private const float TickFlight = 0.7f;
    private const float TickArc = 160;

    private static readonly Mould TickPlate = new(Tone.Green) { Radius = 60, Lip = 8, Rim = 8 };

    bool ICalendarButton.IsActive => Data.DayState != DayState.None;

    public int Day
    {
        get => Data.Day;
        set => Initialize(Data with { DateTime = new(Data.DateTime.Year, Data.DateTime.Month, value) });
    }

    public void UpdateData(bool completed, bool force)
    {
        if (force || Data.DayState is DayState.Completed or DayState.NotCompleted or DayState.Today)
            Initialize(Data with { DayState = completed ? DayState.Completed : DayState.NotCompleted });
    }

    /// <summary>Lets the day jump, and its tick fly in an arc.</summary>
    public async Task FlyTick(Element target, CancellationToken token)
    {
        this.PunchScale(new(0.2f), 0.5f, swings: 3).Unscaled();
        await Wait.UnscaledSeconds(0.4, token);

        var tick = new Plate(TickPlate, "Flying tick") { Size = new(108), IgnoreLayout = true, Content = [new Picture("icons/check") { Size = new(72), Offset = new(0, 4) }] };

        // It flies upwards: the weeks above this one and the bar are drawn before it.
        Parent!.Add(tick);
        var (from, to) = (WorldPosition, target.WorldPosition);
        try
        {
            await Tween.To(0f, 1f, TickFlight, t =>
            {
                var place = Vector3.Lerp(from, to, t);
                tick.WorldPosition = place with { Y = place.Y + MathF.Sin(t * MathF.PI) * TickArc };
                tick.Scale = new(1 + 0.4f * MathF.Sin(t * MathF.PI) - 0.3f * t);
            }).Ease(Ease.InOutQuad).Unscaled().LinkTo(tick).Finished(token);
        }
        finally
        {
            tick.Destroy();
        }
    }
}
