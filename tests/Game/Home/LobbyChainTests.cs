using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Tests.Home;

public sealed class LobbyChainTests
{
    private static int CoinsOnTheirWay => PlayerData.Instance.model.coinQueue;

    private static TestGame BackFromAWin(bool speedUp)
    {
        // The streak's lesson would be due, and hold the play button back.
        var game = new TestGame { Level = 12, Toggles = { ["speed_up_lobby_animations"] = speedUp, ["level_streak_280"] = false } }.Start();
        game.WinLevel();
        game.Finish(game.Get<EnvironmentManager>().ReturnToLobby());
        game.RunUntil(() => !UIContainer.Instance!.Curtain.BlocksInput);
        game.Step();
        return game;
    }

    [Fact]
    public void The_lobby_takes_input_once_the_won_coins_have_arrived()
    {
        using var game = BackFromAWin(speedUp: false);
        var end = new SignalAwaiter<LobbyReturnActionsEndSignal>().AwaitSignalAsync();
        Assert.True(CoinsOnTheirWay > 0);
        Assert.False(game.CanPress("Play"));

        game.Finish(end);
        Assert.Equal(0, CoinsOnTheirWay);
        Assert.True(game.CanPress("Play"));
    }

    [Fact]
    public void A_player_in_a_hurry_plays_on_while_the_coins_fly_and_is_not_left_locked_out()
    {
        using var game = BackFromAWin(speedUp: true);
        var coins = PlayerData.Coin;
        Assert.True(game.CanPress("Play"));
        Assert.False(UIContainer.Instance!.MenuManager.IsSwipeEnabled);

        game.EnterLevel();
        Assert.True(UIContainer.Instance.MenuManager.IsSwipeEnabled);
        game.GoHome();
        Assert.True(game.CanPress("Play"));
        Assert.Equal((coins, 0), (PlayerData.Coin, CoinsOnTheirWay));
    }
}
