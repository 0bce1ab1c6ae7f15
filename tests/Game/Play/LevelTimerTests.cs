using Oravine.Game.Base.Common;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Tests.Play;

public sealed class LevelTimerTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly LevelTimer _timer;
    private (int Total, int Left) _reported;
    private double _shown;

    public LevelTimerTests()
    {
        _timer = new LevelTimer(() => 60, (duration, timeLeft) => _reported = ((int)duration, (int)timeLeft));
        Stage.Add(new SceneObject { _timer });
        EventManager.TimerChanged += Show;
        _timer.Initialize(90);
        _timer.LevelInitialize(new LevelEntranceDetails(GameState.DAILYQUEST));
    }

    public void Dispose()
    {
        EventManager.TimerChanged -= Show;
        _host.Dispose();
    }

    private void Show(double seconds) => _shown = seconds;

    [Fact]
    public void Pauses_and_fail_screens_cost_no_time()
    {
        _host.Run(40);
        _timer.StopTimer();
        _host.Run(25);
        _timer.ResumeTimer();
        Assert.Equal(50, _shown, 1);
        _host.Run(51);
        Assert.Equal(0, _shown);

        _timer.LevelFail(new LevelLostEventParams(FailReason.TIMESISUP));
        Assert.Equal((90, 0), _reported);
        _timer.LevelRevive(new LevelReviveParams(FailReason.TIMESISUP));
        Assert.Equal((150, 60), _reported);

        _host.Run(49.5);
        _timer.LevelFail(new LevelLostEventParams(FailReason.BOMB));
        _host.Run(30);
        _timer.LevelRevive(new LevelReviveParams(FailReason.BOMB));
        Assert.Equal((150, 10), _reported);
    }

    [Fact]
    public void A_stopped_clock_loses_no_time()
    {
        _host.Run(10);
        _timer.StopTimer();
        _host.Run(30);
        _timer.ResumeTimer();
        _host.Run(5);
        Assert.Equal(75, _shown, 1);
    }

    [Fact]
    public void A_clock_that_is_set_back_gives_no_time()
    {
        _host.Run(10);
        _host.Clock.UtcNow -= TimeSpan.FromHours(1);
        _host.Run(1);
        Assert.InRange(_shown, 78.9, 80.1);
    }
}
