using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Metrics;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Tests.Base.Analytics;

public sealed class MetricsTests : IDisposable
{
    private readonly TestGame _game = new TestGame { Level = 12 }.Start();

    private IMetricsReporter Reporter => _game.Get<IMetricsReporter>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_metric_from_any_thread_has_the_default_dimensions_and_hides_who_plays()
    {
        var (reporter, userId) = (Reporter, _game.Get<IUserInfo>().UserId);
        _game.Finish(Task.Run(() => reporter.Send("m", 12345678, [new("who", $"x-{userId}")])));
        reporter.Send("secret", [new("reason", "first line\ntoken=abc")]);
        _game.SendReports();

        var line = Assert.Single(_game.Metrics("m"));
        Assert.StartsWith("m|1.234568E+07|os<>android<>", line);
        Assert.EndsWith($"user_id<>{userId}<>who<>x-user_id<>", line);
        Assert.Contains("progress<>10<>", line);
        Assert.Contains("screen<>lobby<>", line);
        Assert.Equal(14, line.Split("<>").Length / 2);
        Assert.EndsWith("reason<>first line token=***<>", Assert.Single(_game.Metrics("secret")));
    }

    [Fact]
    public void The_game_measures_its_start_its_memory_its_frames_and_its_errors()
    {
        _game.ExpectError("Something broke");
        Log.Warning("Nothing broke");
        _game.Finish(Task.Run(() => Log.Error("Something broke")));
        Platform.WarnOfLowMemory();
        _game.Run(10);
        _game.SendReports();

        Assert.Single(_game.Metrics("client_loading_started"));
        Assert.Single(_game.Metrics("client_loading_finished_duration"));
        Assert.NotEmpty(_game.Metrics("client_http_request_time"));
        Assert.EndsWith("type<>Error<>", Assert.Single(_game.Metrics("client_errors")));
        Assert.Equal(4, _game.Metrics("client_memory").Count(line => line.EndsWith("reason<>low_memory<>")));
        Assert.Equal(4, _game.Metrics("client_memory").Count(line => line.EndsWith("reason<>interval<>")));
        Assert.InRange(float.Parse(Assert.Single(_game.Metrics("client_performance")).Split('|')[1]), 59, 61);
    }

    [Fact]
    public void The_runners_of_a_former_game_go_when_they_have_sent_everything()
    {
        var former = Stage.Find<MetricModelRunnerWithImmediate>();
        _game.Finish(new Game.Home.Startup.RestartGameCommand("test").Restart());
        Assert.True(former.Exists());

        _game.SendReports();

        Assert.False(former.Exists());
    }
}
