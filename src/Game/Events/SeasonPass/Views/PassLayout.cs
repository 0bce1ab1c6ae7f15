using Oravine.Game.Base.Common.Formatters;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Events.SeasonPass.Views;

/// <summary>What the pass's templates share. A theme's look brings their pictures.</summary>
internal static class PassLayout
{
    public const string Folder = "SeasonPass/";

    public static TimerView TimerOn(Pill pill)
    {
        var timer = new TimerView(pill.Label, TimeFormatterKind.LegacyDurationFormatter);
        pill.Add(timer);
        return timer;
    }

    /// <summary>Lets something jump for joy. One that jumps already begins anew, for it would grow with every jump.</summary>
    public static Tween Jump(this Element happy, float by, float seconds, float restScale = 1)
    {
        Tweens.Kill(happy);
        happy.Scale = new(restScale);
        return happy.PunchScale(new(by), seconds, swings: 4);
    }

    public static Label Words(string key, float size = 50) =>
        new(Text.Of(key)) { Size = new(800, 0), FitHeight = true, Style = Lettering.Plain(size), Color = Palette.Plum };
}
