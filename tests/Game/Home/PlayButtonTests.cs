using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards.Multiplier;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.LevelScreen;

namespace Oravine.Game.Tests.Home;

public sealed class PlayButtonTests : IDisposable
{
    private readonly HeadlessHost _host = new();

    public PlayButtonTests() => QiroApplication.StartServices();

    public void Dispose()
    {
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

        _host.Run(301);
        Assert.False(_host.IsVisible("Badge"));
        button.Deactivate();
    }

    [Theory]
    [InlineData(LobbyButtonState.Final, "Level 1", GameState.NORMALSEQUENCE, null)]
    [InlineData(LobbyButtonState.JoinMaster, "Pitwarden", GameState.LOBBY, null)]
    [InlineData(LobbyButtonState.ForceUpdate, "Level 1", GameState.LOBBY, "UpdatePopUp")]
    [InlineData(LobbyButtonState.ComingSoon, "Level 1", GameState.LOBBY, "ComingSoon")]
    [InlineData(LobbyButtonState.FailedToLoadContent, "Level 1", GameState.LOBBY, "FailedToLoadPopup")]
    public void The_league_decides_what_follows_the_last_level(LobbyButtonState state, string text, GameState expected, string? popUp)
    {
        ServiceLocator.Add<IQiroMasterProgressService>(new League(state));
        QiroApplication.RootContainer.Spawn(UIContainer.Template);
        QiroApplication.RootContainer.Resolve<GameStateManager>().SetGameState(GameState.LOBBY);
        UIContainer.Instance!.ScreenManager.OpenScreen(MenuManager.LobbyScreen);
        _host.Run(0.5);
        Assert.Equal(text, _host.Text("Play"));

        _host.Press("Play");
        _host.Run(2);
        Assert.Equal(expected, QiroApplication.RootContainer.Resolve<GameStateManager>().GameState);
        Assert.Equal(state == LobbyButtonState.JoinMaster ? 0 : -1, PlayerData.Round);
        Assert.True(popUp == null || _host.IsVisible(popUp));
    }

    [Fact]
    public void Golden_tiles_are_counted_only_in_a_level_that_has_some()
    {
        var tiles = new GoldenTileQuestProgressController();
        Stage.Add(tiles);
        tiles.OnGoldenTileQuestControllerCreated(0, 0);
        tiles.OnGoldenTileArrived();
        Assert.False(tiles.Active);

        tiles.OnGoldenTileQuestControllerCreated(3, 12);
        tiles.OnGoldenTileArrived();
        tiles.OnGoldenTileArrived();
        _host.Run(1);
        Assert.Equal("5/12", _host.Text("Golden tiles"));
        Assert.Equal(1, tiles.Children[0].Scale.X);
    }

    private sealed class League(LobbyButtonState state) : IQiroMasterProgressService
    {
        public bool HasJoined() => false;

        public LobbyButtonState GetLobbyButtonState() => state;

        public string GetQiroMastersId() => "";
    }

    private sealed class Next(LevelDifficulty difficulty) : ILevelDifficultyService
    {
        public LevelDifficulty GetLevelDifficultyForProgress() => difficulty;

        public int GetRewardForLevel(int normalReward) => normalReward;
    }
}
