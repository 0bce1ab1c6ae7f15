using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.FrameRate;
using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Analytics.Sinks.Outside;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Tests.Base.Analytics.Catalogue;

public sealed class GameStatsTests
{
    /// <summary>
    /// The rows are samples of the steps: 12 is reported and 13 not, 120 but not 105. As 1250 is
    /// passed over and 1450 is not, a change of the steps should be held against these rows.
    /// </summary>
    [Theory]
    [InlineData(12, true)]
    [InlineData(13, false)]
    [InlineData(105, false)]
    [InlineData(120, true)]
    [InlineData(1250, false)]
    [InlineData(1400, true)]
    [InlineData(1450, true)]
    [InlineData(5000, true)]
    [InlineData(5100, false)]
    public void Milestones_grow_rarer_along_the_road(int level, bool isReported) => Assert.Equal(isReported, GameStatsManager.IsReportedLevel(level));

    [Fact]
    public void The_tenth_win_ends_the_tutorial_for_every_service_that_counts_it()
    {
        using var game = new TestGame { Level = 10, Toggles = { ["applovin_max_events"] = true } }.Start();
        game.WinLevel();

        // The attempt starts with status 2 at progress 9 and is won with status 1 at progress 10,
        // while the level stays 10 in both.
        Assert.Equal(["9 10 2", "10 10 1"], Stats(game, "level_event", "progress level status"));
        Assert.Superset(new HashSet<string> { "ftue_complete", "level_10_complete", "level_10_d0", "level_10" }, Names<StandInMobileAnalytics>(game));
        Assert.Superset(new HashSet<string> { "ftue_complete", "level_10_complete" }, Names<StandInAttribution>(game));
        Assert.Equal(["level", "tutorial"], Names<StandInAdMediation>(game).Order());
    }

    /// <summary>
    /// Losing and then going home must give one failure, status 0, not two. The share of golden
    /// tiles is absent at the start and -1 at the end.
    /// </summary>
    [Fact]
    public void An_attempt_that_is_given_up_fails_once_and_the_last_life_is_told()
    {
        using var game = new TestGame { Level = 12 }.Start();
        LifeSystemData.CurrentLifeCount = 1;
        game.LoseLevel();
        game.GoHome();

        Assert.Equal(["2 -", "0 -1"], Stats(game, "level_event", "status CollectedGoldenTilePercentage"));
        Assert.Equal(["0"], Stats(game, "LifeFinished", "Life"));
        Assert.Contains("LifeFinished", Names<StandInAttribution>(game));
    }

    /// <summary>
    /// No tiles collected out of none would be a division of zero by zero, so the share has to be
    /// given as 0. The 300 seconds in the background would push the duration far out of the
    /// expected range.
    /// </summary>
    [Fact]
    public void A_level_without_golden_tiles_has_a_share_of_none_and_its_time_leaves_out_the_background()
    {
        using var game = new TestGame { Level = 12 }.Start();
        game.Services.Instance<IGoldenTileCounts>(new NoGoldenTiles()).OnlyFor<GameStatsManager>();
        game.EnterLevel();
        game.Minimise();
        game.Skip(TimeSpan.FromMinutes(5));
        game.Restore();
        game.WinLevel();

        var won = game.Get<StandInMobileAnalytics>().Reports.Last(report => report.Name == "level_event").Parameters;
        Assert.Equal(0.0, won["CollectedGoldenTilePercentage"]);
        Assert.InRange((double)won["duration"]!, 0.1, 10);
    }

    /// <summary>
    /// All figures but fps_100 rest on whole milliseconds with a top of 249: 33.3, 66.6, 300 and
    /// 300 count as 33, 66, 249 and 249, and their mean of 149.25 is cut to 149. fps_100 is the
    /// longest frame itself, rounded: 300. Percentiles take the lower neighbour, so fps_90 of 10,
    /// 10, 20, 30 is 20.
    /// </summary>
    [Theory]
    [InlineData(new[] { 10f, 10, 20, 30 }, "17 10 20 20 20 30")]
    [InlineData(new[] { 12.3f }, "13 13 13 13 13 12")]
    [InlineData(new[] { 16.6f }, "16 16 16 16 16 17")]
    [InlineData(new[] { 16.7f }, "17 17 17 17 17 17")]
    [InlineData(new[] { 33.3f, 66.6f, 300, 300 }, "149 66 249 249 249 300")]
    public void Frame_times_become_percentiles(float[] milliseconds, string expected)
    {
        var (frames, figures) = (new FrameData(), new Dictionary<string, object?>());
        Array.ForEach(milliseconds, frames.Add);
        frames.AddFigures(figures);

        Assert.Equal(expected, SentEvents.Read(figures, "fps_average fps_50 fps_90 fps_95 fps_99 fps_100"));
    }

    [Theory]
    [InlineData(0.016f, 60)]
    [InlineData(0.1f, 15)]
    public void A_slow_game_reports_its_frames_sooner(float frameSeconds, int interval)
    {
        using var game = new TestGame { Level = 12 }.Start();
        var tracker = new AnalyticsFpsTracker(game.Get<IAppCycleAnalyticsService>());
        tracker.LogFps(frameSeconds);
        tracker.SetGamePhase(GamePhase.Quest);
        // Attached after the change of phase, so a report about the frame logged before it would
        // not be counted.
        var sent = new SentEvents(game);

        // The interval is split so that one frame falls a second before its end and one upon it.
        foreach (var seconds in (int[])[interval - 1, 1])
        {
            game.Skip(TimeSpan.FromSeconds(seconds));
            tracker.LogFps(frameSeconds);
        }

        Assert.Single(sent.Read("fps_report", "phase nos"), "Quest 2");
    }

    [Fact]
    public void A_frame_without_time_does_not_spoil_the_mean_rate()
    {
        using var game = new TestGame { Level = 12 }.Start();
        var (rates, stats) = (game.Get<FpsCalculator>(), new Dictionary<string, object?>());
        rates.ResetFps();
        // A frame of zero seconds has no finite rate, and one such value would ruin the mean. With
        // it left out, the frame of 0.1 seconds alone gives 10.
        game.Step(0);
        game.Step(0.1);
        rates.AddStat(stats);

        Assert.Equal(10, (double)stats["avgFps"]!, 0.01);
        Assert.Equal(1, stats["spikeCount"]);
    }

    /// <summary>
    /// A set drops repeats and order, so it shows that a name was sent but not how often; Stats
    /// keeps both.
    /// </summary>
    private static HashSet<string> Names<T>(TestGame game) where T : StandInService => [.. game.Get<T>().Reports.Select(report => report.Name)];

    private static IEnumerable<string> Stats(TestGame game, string name, string keys) =>
        game.Get<StandInMobileAnalytics>().Reports.Where(report => report.Name == name).Select(report => SentEvents.Read(report.Parameters, keys));

    private sealed class NoGoldenTiles : IGoldenTileCounts
    {
        public bool IsGoldenTileQuestActive => true;

        public int CollectedGoldenTileCount => 0;

        public int InLevelGoldenTileCount => 0;
    }
}
