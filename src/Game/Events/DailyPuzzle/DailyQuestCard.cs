using Oravine.Engine.Graphics;
using Oravine.Engine.Interface;
using Oravine.Engine.Interface.Kit;
using Oravine.Engine.Motion;
using Oravine.Engine.Text;

namespace Oravine.Game.Events.DailyPuzzle;

/// <summary>A leaf of the calendar that is ticked off.</summary>
public sealed class DailyQuestCard : Plate
{
    private readonly Label _month = new() { Inset = new(24, 16, 24, 300), Style = Lettering.On(Tone.Red, 62) };
    private readonly Label _day = new() { Inset = new(20, 130, 20, 20), Style = Lettering.OneLine(210, FontWeight.Black), Color = Palette.Plum };
    private readonly Picture _tick = new("icons/check")
    {
        Anchor = Side.BottomRight, Offset = new(-12, 12), Size = new(200), Mode = PictureMode.Filled, FillMethod = FillMethod.Horizontal,
    };

    public DailyQuestCard() : base(new(Palette.Paper) { Radius = 64, Lip = 18, Light = 6 }, "Day card")
    {
        Size = new(380, 420);
        Content = [new Plate(new(Tone.Red) { Radius = 64 }, "Month") { Inset = new(0, 0, 0, 300) }, _month, _day, _tick];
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
