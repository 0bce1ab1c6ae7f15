/*
 * Follows the tile that offers the game without ads: hidden while there are no ads, shown once
 * they are configured, and gone for good after the purchase.
 */
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Lobby;

namespace Oravine.Game.Tests.Home;

public sealed class NoAdsButtonTests
{
    [Fact]
    public void The_game_without_ads_is_offered_where_there_are_ads_until_it_is_bought()
    {
        using var game = new TestGame { Level = 2 }.Start();
        game.Screens.CloseAllScreensNow();
        var button = new NoAdsPurchaseButton();
        Stage.Add(button.Tile);
        button.Activate();
        Assert.False(button.Tile.Active);
        button.Deactivate();

        // Changed while the button is inactive, so that the next Activate meets the new setting.
        game.Get<ConfigurationResolver>().AdminConfiguration!.InterstitialAdsConfig = new() { Enabled = true };
        button.Activate();
        game.Press("No ads");
        game.Run(0.5);
        Assert.True(button.Tile.Active);
        game.Press("PLATFORM_BUY");
        game.Run(0.5);
        Assert.Equal((true, false), (PlayerData.NoAdsPurchased, button.Tile.Active));

        button.Deactivate();
        // Ads are still enabled here, so only the stored purchase can keep the tile hidden.
        button.Activate();
        Assert.False(button.Tile.Active);
        button.Deactivate();
    }
}
