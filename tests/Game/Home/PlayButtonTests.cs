using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards.Multiplier;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.LevelScreen;
using Oravine.Game.Play.Levels.Progression;

namespace Oravine.Game.Tests.Home;

public sealed class PlayButtonTests : IDisposable
{
    private readonly TestGame _game = new TestGame { Level = 2 }.Start();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(LevelDifficulty.Normal, true)]
    [InlineData(LevelDifficulty.SuperHard, true)]
    [InlineData(LevelDifficulty.Expert, false)]
    [InlineData(LevelDifficulty.EGTEligible, false)]
    public void Double_rewards_show_from_the_moment_they_are_claimed_where_they_count(LevelDifficulty difficulty, bool isShown)
    {
        var button = new PlayButton();
        button.Inject(_game.Services, _game.Get<IRewardMultiplierService>(), new Next(difficulty), _game.Get<LevelProgressService>());
        Stage.Add(button.Button);
        button.Activate();
        Assert.False(HeadlessHost.IsVisible(button.Button.GetBelow<Badge>(inactive: true)!));

        _game.Get<IRewardMultiplierService>().ApplyMultiplier(TimeSpan.FromMinutes(5));
        _game.Step();
        Assert.Equal(isShown, HeadlessHost.IsVisible(button.Button.GetBelow<Badge>(inactive: true)!));

        _game.Run(303);
        Assert.False(HeadlessHost.IsVisible(button.Button.GetBelow<Badge>(inactive: true)!));
        button.Deactivate();
    }

    [Theory]
    [InlineData(LobbyButtonState.LevelOnly, "Level 2", GameState.NORMALSEQUENCE, null)]
    [InlineData(LobbyButtonState.JoinMaster, "Valley League", GameState.LOBBY, null)]
    [InlineData(LobbyButtonState.ForceUpdate, "Level 2", GameState.LOBBY, "UpdatePopUp")]
    [InlineData(LobbyButtonState.ComingSoon, "Level 2", GameState.LOBBY, "ComingSoon")]
    [InlineData(LobbyButtonState.FailedToLoadContent, "Level 2", GameState.LOBBY, "FailedToLoadPopup")]
    public void The_league_decides_what_follows_the_last_level(LobbyButtonState state, string text, GameState expected, string? popUp)
    {
        ServiceLocator.Add<IQiroMasterProgressService>(new League(state));
        _game.Get<GameStateManager>().SetGameState(GameState.LOBBY);
        UIContainer.Instance!.ScreenManager.OpenScreen(MenuManager.LobbyScreen);
        _game.Run(0.5);
        Assert.Equal(text, _game.Text("Play"));

        _game.Press("Play");
        if (expected == GameState.NORMALSEQUENCE)
            _game.PressWhenReady("PlayLevel");
        _game.Run(2);
        Assert.Equal(expected, _game.Get<GameStateManager>().GameState);
        Assert.Equal(-1, PlayerData.Round);
        Assert.True(popUp == null || _game.IsVisible(popUp));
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
        _game.Run(1);
        Assert.Equal("5/12", _game.Text("Golden tiles"));
        Assert.Equal(1, tiles.Children[0].Scale.X);
    }

    private sealed class League(LobbyButtonState state) : IQiroMasterProgressService
    {
        public bool IsBlockAvailable => true;

        public int GetProgress() => 0;

        public bool HasJoined() => false;

        public bool HasLeagueLeaderboard() => false;

        public LobbyButtonState GetLobbyButtonState() => state;

        public string GetQiroMastersId() => "";
    }

    private sealed class Next(LevelDifficulty difficulty) : ILevelDifficultyDataService
    {
        public LevelDifficulty GetLevelDifficultyForProgress() => difficulty;
    }
}
