using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards.Chests;
using Oravine.Game.Home.Consent;
using Oravine.Game.Home.Consent.Notifications;
using Oravine.Game.Home.Lobby.WelcomeBack;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Tests.Home.Consent;

public sealed class ComingBackTests : IDisposable
{
    private readonly TestGame _game = new TestGame { Level = 2 }.Start();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_welcome_back_gift_is_paid_once_after_more_than_twenty_days()
    {
        var coins = PlayerData.Coin;
        ComeBackAfter(TimeSpan.FromDays(20) - TimeSpan.FromMinutes(1));
        Assert.Equal(coins, PlayerData.Coin);

        ComeBackAfter(TimeSpan.FromDays(20) + TimeSpan.FromMinutes(2));
        _game.WaitForScreen(WelcomeBackPopUp.Name);
        _game.PressWhenReady("WELCOME_BACK_CLAIM");
        _game.RunUntil(() => _game.CanPress("Play"));
        Assert.Equal(coins + 300, PlayerData.Coin);

        ComeBackAfter(TimeSpan.FromMinutes(1));
        Assert.Equal(coins + 300, PlayerData.Coin);
    }

    [Fact]
    public void A_stuck_player_is_called_back_and_gets_the_chest_with_the_win()
    {
        var id = _game.Get<NotificationAssets>().StuckAtLevelNotification.GetDefaultNotificationId();
        for (var attempt = 1; attempt <= 3; attempt++)
        {
            _game.EnterLevel();
            _game.LoseLevel();
            _game.GoHome();
        }

        Assert.Contains(id, _game.Get<StandInNotifications>().Scheduled.Keys);
        ComeBackAfter(TimeSpan.FromHours(25));
        Assert.Equal((true, 0), Stuck());

        _game.EnterLevel();
        _game.WinLevel();
        var coins = PlayerData.Coin;
        _game.Finish(_game.Get<EnvironmentManager>().ReturnToLobby());
        _game.WaitForScreen(ChestClaimScreen.Name);
        Assert.Equal(((false, 1), coins + 100), (Stuck(), PlayerData.Coin));

        _game.PressWhenReady("CLAIM");
        _game.RunUntil(() => _game.CanPress("Play"));
    }

    private static (bool IsPending, int Given) Stuck()
    {
        var data = NotifyRewardSystemData.Instance.model.stuckAtOneLevelData;
        return (data.isNotificationReceived, data.givenRewardCount);
    }

    private void ComeBackAfter(TimeSpan absence)
    {
        _game.Run(1);
        _game.Close();
        _game.Date += absence;
        _game.Start();
        _game.Run(1);
    }
}
