using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Winning;

namespace Oravine.Game.Tests.Economy.Ads;

public sealed class OwnAdsTests : IDisposable
{
    private readonly TestGame _game = new TestGame { Level = 7, Toggles = { ["rewarded_ads_V2"] = false } }.Start();

    public OwnAdsTests()
    {
        PlayerData.Coin = 0;
        _game.Screens.CloseAllScreensNow();
        _game.Screens.OpenScreen(
            WinScreen.Name, new WinScreenArguments(new CoinReward(20), WinScreenAction.GoToNextLevel) { ChestProgress = (1, 5) });
        _game.Run(4);
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Who_watches_to_the_end_is_paid_in_that_moment_and_once()
    {
        _game.Press("Claim");
        _game.Run(1);
        Assert.Equal(0, Audio.Volume);
        foreach (var behind in (string[])["CONTINUE", "Claim", "icons/home"])
            Assert.Throws<InvalidOperationException>(() => _game.Press(behind));

        _game.RunUntil(() => PlayerData.Coin > 0);
        Assert.Equal(40, PlayerData.Coin);
        Assert.True(_game.IsVisible("Advert"));

        _game.Run(2);
        Assert.Equal(40, PlayerData.Coin);
        Assert.False(_game.IsVisible("Advert"));
        Assert.Equal(1, Audio.Volume);
        _game.Press("CONTINUE");
    }

    [Fact]
    public void Who_closes_it_early_gets_nothing_and_may_watch_another_one()
    {
        _game.Press("Claim");
        _game.Run(2);
        _game.Press("Advert/Panel/Close");
        _game.Run(6);
        Assert.Equal(0, PlayerData.Coin);
        Assert.True(_game.IsVisible("Claim"));

        _game.Press("Claim");
        _game.Run(6);
        Assert.Equal(40, PlayerData.Coin);
    }

    [Fact]
    public void The_game_can_end_while_one_is_shown()
    {
        _game.Press("Claim");
        _game.Run(1);
        _game.Restart();
        Assert.DoesNotContain(_game.Logged, line => line.Level >= LogLevel.Warning);
        Assert.Equal((0, 1), (PlayerData.Coin, Audio.Volume));
    }
}
