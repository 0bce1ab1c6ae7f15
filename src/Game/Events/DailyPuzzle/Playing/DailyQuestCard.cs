namespace Oravine.Game.Events.DailyPuzzle.Playing;

/// <summary>A leaf of the calendar that is ticked off.</summary>
public sealed class DailyQuestCard : Plate
{
    private readonly Label _month = new() { Inset = new(24, 24, 12, 298), Style = Lettering.On(Tone.Red, 62) };
    private readonly Label _day = new() { Inset = new(20, 20, 8, 8), Style = Lettering.OneLine(210, FontWeight.Black), Color = Palette.Plum };
    private readonly Picture _tick = new("icons/check") { Size = new(100), Mode = PictureMode.Filled, FillMethod = FillMethod.Horizontal };

    public DailyQuestCard() : base(new(Tone.Red) { Radius = 64, Lip = 18, Light = 6 }, "Day card")
    {
        Size = new(380, 420);
        Content =
        [
            _month,
            new Plate(new(Palette.Paper) { Radius = 48 }, "Page") { Inset = new(14, 14, 120, 32), Content = [_day] },
            new Plate(new(Tone.Green) { Radius = 80, Lip = 10, Rim = 10 }, "Done") { Anchor = Side.BottomRight, Offset = new(-16, 22), Size = new(156), Content = [_tick] },
        ];
    }

    public void Prepare(DateTime day)
    {
        (Alpha, _tick.FillAmount) = (0, 0);
        _month.Text = Text.Of($"MONTH_{day.Month}_SHORT");
        _day.Text = $"{day.Day}";
    }

    public void Activate(float duration)
    {
        this.PopIn(duration);
        Tween.To(0f, 1f, 0.5f, filled => _tick.FillAmount = filled).Delay(0.5f).Unscaled().LinkTo(_tick);
    }
}
