using Oravine.Engine.Interface;
using Oravine.Engine.Interface.Kit;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Interface.Screens;
using Stopwatch = System.Diagnostics.Stopwatch;

namespace Oravine.Benchmarks;

internal static class ScreenBenchmarks
{
    [Benchmark("From the tap to the settings' first frame", 100)]
    private static Func<double> Opening() => () =>
    {
        QiroApplication.StartServices();
        // The screen with the button that is tapped has been drawn before.
        var frame = DrawingBenchmarks.FrameOf(new Slot("Lobby") { Inset = default, Content = [SmallButton.WithIcon("icons/gear")] });
        Engine.Scenes.Stage.Add(UIContainer.Build());
        frame();
        var started = Stopwatch.GetTimestamp();
        UIContainer.Instance!.ScreenManager.OpenScreen("SettingsPopUpLifeSystem");
        frame();
        return Stopwatch.GetElapsedTime(started).TotalMilliseconds;
    };
}
