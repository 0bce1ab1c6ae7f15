using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Home.Lobby;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Tests.Home;

public sealed class NoAdsButtonTests
{
    [Fact]
    public void The_game_without_ads_is_offered_where_there_are_ads_until_it_is_bought()
    {
        using var host = new HeadlessHost();
        var game = QiroApplication.StartServices();
        PlayerData.LoadData();
        StoreData.LoadData();
        game.Spawn(UIContainer.Template);
        game.Resolve<InAppController>().InitializeStorePurchasing();
        game.Resolve<ConfigurationResolver>().AdminConfiguration = new();
        var button = new NoAdsPurchaseButton();
        Stage.Add(button.Tile);
        button.Activate();
        Assert.False(button.Tile.Active);
        button.Deactivate();

        game.Resolve<ConfigurationResolver>().AdminConfiguration!.InterstitialAds = new() { Enabled = true };
        button.Activate();
        host.Press("No ads");
        host.Run(0.5);
        Assert.True(button.Tile.Active);
        host.Press("PLATFORM_BUY");
        host.Run(0.5);
        Assert.Equal((true, false), (PlayerData.NoAdsPurchased, button.Tile.Active));

        button.Deactivate();
        button.Activate();
        Assert.False(button.Tile.Active);
        button.Deactivate();
        host.Finish(QiroApplication.Shutdown());
    }
}
