namespace Oravine.Game.Events.DailyPuzzle.Page;

/// <summary>A day of the calendar. A won one is ticked off; today's is golden.</summary>
public sealed class DayButton : Button
{
    public static readonly Vector2 CellSize = new(122);

    private static readonly Mould Open = Moulds.Card with { Radius = 36, Lip = 10, Drop = 4, Blur = 4 };
    private static readonly Mould Today = new(Tone.Yellow) { Radius = 36, Lip = 10, Light = 4, Drop = 4 };
    private static readonly Mould Completed = new(Tone.Green) { Radius = 36, Lip = 10, Light = 4, Outline = 0 };
    private static readonly Mould Passive = new(Palette.Umber.WithAlpha(0.1f)) { Radius = 36 };

    private readonly MouldPicture _picture = new();
    private readonly Label _number = new() { Inset = new(6, 6, 0, 10) };
    private readonly Picture _tick = new("icons/check", "Tick") { Size = new(72), Offset = new(0, 5) };
    private DayButtonData _data;

    public DayButton(Action<DateTime> onChosen) : base("Day")
    {
        Colors = new(Color.White, Color.White, Color.White);
        Content = [_number, _tick];
        Clicked += () => onChosen(_data.DateTime);
    }

    public DayButtonData Data => _data;

    public bool IsSelected { get; set; }

    public Picture Tick => _tick;

    public void Initialize(DayButtonData data)
    {
        _data = data;
        Name = $"Day {data.DateTime.Day}";
        // An empty cell keeps its place in the week.
        Alpha = data.DayState == DayState.None ? 0 : 1;
        Interactable = data.IsTappable;
        _tick.Active = data.DayState == DayState.Completed;
        _number.Active = !_tick.Active;
        _number.Text = $"{data.DateTime.Day}";
        _number.Style = data.DayState == DayState.Today ? Lettering.On(Tone.Yellow, 58) : Lettering.OneLine(54, FontWeight.Black);
        _number.Color = data.DayState switch
        {
            DayState.Today => Color.White,
            DayState.Passive => Palette.Umber.WithAlpha(0.45f),
            _ => Palette.Violet,
        };
    }

    protected override void Draw(Painter painter)
    {
        var mould = _data.DayState switch
        {
            DayState.Today => Today,
            DayState.Completed => Completed,
            DayState.Passive => Passive,
            _ => Open,
        };
        _picture.Draw(painter, IsSelected ? mould with { Rim = 8, RimColor = Palette.Caption, Drop = 0 } : mould, Rect);
    }
}
