using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Collection;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.Levels.ContentBlocks;

namespace Oravine.Game.Tests.Home;

public sealed class CollectionTests : IDisposable
{
    private readonly TestGame _game = new TestGame { Level = 2 }.Start();
    private readonly List<bool> _badge = [];

    public CollectionTests() => SignalBus.Get<CollectionNotificationUpdateSignal>().Subscribe(_badge.Add);

    private IContentBlockService Service => _game.Get<IContentBlockService>();

    public void Dispose()
    {
        SignalBus.Get<CollectionNotificationUpdateSignal>().Unsubscribe(_badge.Add);
        _game.Dispose();
    }

    [Theory]
    [InlineData(0, 12)]
    [InlineData(9, 12)]
    [InlineData(10, 11)]
    [InlineData(119, 1)]
    [InlineData(120, 0)]
    [InlineData(200, 0)]
    public void The_player_is_in_the_pack_of_the_next_level(int won, int expected)
    {
        PlayerData.Progress = won;
        Assert.Equal(expected, Service.GetNextIndex());
        Assert.True(Service.GetContentBlocksData()[expected].State is ContentBlockState.Current or ContentBlockState.ComingSoon);
    }

    [Fact]
    public void A_finished_pack_is_announced_once_and_pays_once()
    {
        _game.Get<IConfigDefaultsService>().Init(new Dictionary<string, bool> { ["collection_rewards"] = true }, null);
        (PlayerData.Progress, PlayerData.Coin) = (12, 0);
        Service.GetContentBlocksData();
        Service.GetContentBlocksData();
        Assert.Equal([true], _badge);

        var screens = UIContainer.Instance!.ScreenManager;
        screens.OpenScreen(CollectionScreen.Name);
        _game.Run(1);
        Assert.Equal([true, false], _badge);
        var claimed = Service.GetContentBlocksData().Single(block => block.State == ContentBlockState.Claimable).Pack;
        _game.Press("Collect");
        Assert.Equal(claimed.Coins, PlayerData.Coin);
        _game.Run(2);
        Assert.Equal(claimed.Coins, PlayerData.CoinExcludingQueue);
        Service.Claim(claimed);
        Assert.Equal(claimed.Coins, PlayerData.Coin);

        screens.CloseScreenNow(CollectionScreen.Name);
        screens.OpenScreen(CollectionScreen.Name);
        _game.Run(0.5);
        Assert.False(_game.IsVisible("Collect"));
        Assert.Equal([true, false], _badge);
    }
}
