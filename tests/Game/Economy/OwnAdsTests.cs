/*
 * Tests the game's built-in rewarded advert, offered on the win screen to raise the coins of a
 * level. The constructor starts the services on a headless host and opens that screen, and each
 * test presses Claim and then watches to the end, closes early or shuts the game down. Coins, the
 * visible advert and the audio volume show what state the game is left in.
 */
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Winning;

namespace Oravine.Game.Tests.Economy;

public sealed class OwnAdsTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly Container _container = QiroApplication.StartServices();

    public OwnAdsTests()
    {
        _container.Spawn(UIContainer.Template);
        PlayerData.Progress = 6;
        UIContainer.Instance!.ScreenManager.OpenScreen(
            WinScreen.Name, new WinScreenArguments(new CoinReward(20), WinScreenAction.GoToNextLevel) { ChestProgress = (1, 5) });
        // Gives the win screen time to finish appearing, so that its buttons can be pressed.
        _host.Run(4);
    }

    public void Dispose()
    {
        ServiceLocator.Clear();
        // One test shuts the application down itself, so there may be nothing left to end here.
        if (QiroApplication.RootContext != null)
            _host.Finish(QiroApplication.Shutdown());
        _host.Dispose();
    }

    [Fact]
    public void Who_watches_to_the_end_is_paid_in_that_moment_and_once()
    {
        _host.Press("Claim");
        _host.Run(1);
        Assert.Equal(0, Audio.Volume);
        // The buttons stay on the screen behind the advert, but a press on them has to fail while
        // it covers them.
        foreach (var behind in (string[])["CONTINUE", "Claim", "icons/home"])
            Assert.Throws<InvalidOperationException>(() => _host.Press(behind));

        _host.RunUntil(() => PlayerData.Coin > 0);
        Assert.Equal(40, PlayerData.Coin);
        // Payment comes before the advert disappears, so closing it afterwards can neither lose
        // the coins nor add to them.
        Assert.True(_host.IsVisible("Advert"));

        _host.Run(2);
        Assert.Equal(40, PlayerData.Coin);
        Assert.False(_host.IsVisible("Advert"));
        Assert.Equal(1, Audio.Volume);
        _host.Press("CONTINUE");
    }

    [Fact]
    public void Who_closes_it_early_gets_nothing_and_may_watch_another_one()
    {
        _host.Press("Claim");
        _host.Run(2);
        _host.Press("Advert/Panel/Close");
        // Runs past the point where the advert would have paid, which shows that closing it really
        // cancelled the reward.
        _host.Run(6);
        Assert.Equal(0, PlayerData.Coin);
        Assert.True(_host.IsVisible("Claim"));

        _host.Press("Claim");
        _host.Run(6);
        Assert.Equal(40, PlayerData.Coin);
    }

    [Fact]
    public void The_game_can_end_while_one_is_shown()
    {
        _host.Press("Claim");
        _host.Run(1);
        _host.Finish(QiroApplication.Shutdown());
        // Time goes on after the shutdown, so that anything the advert left running would show
        // itself in the log. The volume must be back at 1, and nothing is paid.
        _host.Run(6);
        Assert.DoesNotContain(_host.Logged, line => line.Level >= LogLevel.Warning);
        Assert.Equal((0, 1), (PlayerData.Coin, Audio.Volume));
    }
}
