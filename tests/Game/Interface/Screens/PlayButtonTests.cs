/*
 * Checks the badge a play button shows while double rewards run, and the counter that fills as
 * golden tiles arrive. The constructor starts the services on a headless host for each test. A
 * test puts its object on the stage, moves the host's clock by hand and then reads what is
 * visible.
 */
using Oravine.Engine.Hosting;
using Oravine.Engine.Scenes;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Rewards.Multiplier;
using Oravine.Game.Interface.Screens.Lobby;
using Oravine.Game.Interface.Screens.Play;
using Oravine.Game.Play.GameLoop;
using Xunit;

namespace Oravine.Game.Tests.Interface.Screens;

public sealed class PlayButtonTests : IDisposable
{
    private readonly HeadlessHost _host = new();

    public PlayButtonTests() => QiroApplication.StartServices();

    public void Dispose()
    {
        // The locator is static, so a Next left in it could still decide the difficulty in a later
        // test.
        ServiceLocator.Clear();
        _host.Finish(QiroApplication.Shutdown());
        _host.Dispose();
    }

    [Theory]
    [InlineData(LevelDifficulty.Normal, true)]
    [InlineData(LevelDifficulty.SuperHard, true)]
    [InlineData(LevelDifficulty.Expert, false)]
    [InlineData(LevelDifficulty.EGTEligible, false)]
    public void Double_rewards_show_from_the_moment_they_are_claimed_where_they_count(LevelDifficulty difficulty, bool isShown)
    {
        ServiceLocator.Add<ILevelDifficultyService>(new Next(difficulty));
        var button = new PlayButton();
        Stage.Add(button.Button);
        button.Activate();
        Assert.False(_host.IsVisible("Badge"));

        QiroApplication.RootContainer.Resolve<IRewardMultiplierService>().ApplyMultiplier(TimeSpan.FromMinutes(5));
        _host.Step();
        Assert.Equal(isShown, _host.IsVisible("Badge"));

        // The multiplier lasts 5 minutes, or 300 seconds, so 301 seconds carry the clock past its
        // end.
        _host.Run(301);
        Assert.False(_host.IsVisible("Badge"));
        button.Deactivate();
    }

    [Fact]
    public void Golden_tiles_are_counted_only_in_a_level_that_has_some()
    {
        var tiles = new GoldenTileQuestProgressController();
        Stage.Add(tiles);
        // With nothing to collect in the level, the counter must stay inactive even when a tile
        // arrives.
        tiles.OnGoldenTileQuestControllerCreated(0, 0);
        tiles.OnGoldenTileArrived();
        Assert.False(tiles.Active);

        tiles.OnGoldenTileQuestControllerCreated(3, 12);
        tiles.OnGoldenTileArrived();
        tiles.OnGoldenTileArrived();
        _host.Run(1);
        // The count starts at 3 of 12, and the two arrivals make it 5.
        Assert.Equal("5/12", _host.Text("Golden tiles"));
        Assert.Equal(1, tiles.Children[0].Scale.X);
    }

    private sealed class Next(LevelDifficulty difficulty) : ILevelDifficultyService
    {
        public LevelDifficulty GetLevelDifficultyForProgress() => difficulty;

        public int GetRewardForLevel(int normalReward) => normalReward;
    }
}
