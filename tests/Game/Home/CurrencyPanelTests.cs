using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.Expedition;
using Oravine.Game.Home.Currency;
using Oravine.Game.Home.Lobby.Chains;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.Lives;

namespace Oravine.Game.Tests.Home;

public sealed class CurrencyPanelTests : IDisposable
{
    private readonly TestGame _game = new TestGame { Level = 2 }.Start();

    public CurrencyPanelTests() => _game.Screens.CloseAllScreensNow();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Coins_in_flight_are_not_counted_before_they_land()
    {
        PlayerData.Coin = 380;
        PlayerData.AddToCoinQueue(120);
        UIContainer.Instance!.CurrencyVisualizerContainer.CurrencyPanelVisibility = new(ShowCoin: true);
        Assert.Equal("380", _game.Text("Coins"));
        PlayerData.GetFromCoinQueue(20);
        _game.Run(1);
        Assert.Equal("400", _game.Text("Coins"));
        PlayerData.TryUseCoin(490);
        _game.Run(1);
        Assert.Equal("0", _game.Text("Coins"));
    }

    [Fact]
    public void Coins_are_written_as_the_language_does_it()
    {
        Localisation.Language = "de";
        PlayerData.Coin = 12345;
        UIContainer.Instance!.CurrencyVisualizerContainer.CurrencyPanelVisibility = new(ShowCoin: true);
        Assert.Equal("12.345", _game.Text("Coins"));
    }

    [Fact]
    public void The_panel_leaves_with_the_pages_but_comes_back_for_a_pop_up()
    {
        const string coins = "Coins";
        var root = UIContainer.Instance!;
        root.ScreenManager.OpenScreen(MenuManager.LobbyScreen);
        root.CurrencyVisualizerContainer.OnPageMove(1.5f);
        Assert.True(_game.IsVisible(coins));
        root.CurrencyVisualizerContainer.OnPageMove(3);
        Assert.False(_game.IsVisible(coins));
        LifeSystemData.LooseLife();
        new ShowNoLivesLeftPopupCommand(false, null, allowBulkUse: false, "lives_hud").Execute();
        _game.Run(0.5);
        Assert.True(_game.IsVisible(coins));
        _game.Press("Close");
        _game.Run(0.5);
        Assert.False(_game.IsVisible(coins));
    }

    [Fact]
    public void A_pinned_panel_stays_and_a_lifted_one_still_knows_where_coins_will_land()
    {
        var root = UIContainer.Instance!;
        var panel = root.CurrencyVisualizerContainer;
        root.ScreenManager.OpenScreen(MenuManager.LobbyScreen);
        _game.Run(0.1);
        var coins = panel.GetCoinPosition();
        panel.PinToCurrentPage(true);
        panel.OnPageMove(3);
        Assert.Equal(coins, panel.GetCoinPosition());
        panel.ActivatePassiveMode();
        _game.Run(1);
        Assert.False(_game.IsVisible("Coins"));
        Assert.Equal(coins.Y, panel.GetCoinPosition().Y, 0.01);
        panel.ActivateDisplayMode();
        _game.Run(1);
        Assert.True(_game.IsVisible("Coins"));
        panel.PinToCurrentPage(false);
        Assert.False(_game.IsVisible("Coins"));
    }

    [Fact]
    public void Rewards_for_the_profile_fly_to_its_button_while_it_shows()
    {
        var panel = UIContainer.Instance!.CurrencyVisualizerContainer;
        panel.CurrencyPanelVisibility = new(ShowSettings: true);
        Assert.True(panel.TryGetProfileRewardPosition(out _));
        panel.CurrencyPanelVisibility = new(ShowCoin: true);
        Assert.False(panel.TryGetProfileRewardPosition(out _));
    }

    [Fact]
    public void A_feature_that_fills_the_display_takes_the_lobbys_shade_away_until_it_ends()
    {
        var screens = UIContainer.Instance!.ScreenManager;
        var service = _game.Get<IUIContainerService>();
        screens.OpenScreen(MenuManager.LobbyScreen);
        Assert.True(_game.IsVisible("Darkener"));
        service.EnterMiniGameUI();
        screens.OpenScreen(MenuManager.LobbyScreen);
        Assert.False(_game.IsVisible("Darkener"));
        service.ExitMiniGameUI();
        Assert.True(_game.IsVisible("Darkener"));
    }

    [Fact]
    public void Earned_coins_fly_to_the_counter_once_however_often_the_lobby_opens()
    {
        PlayerData.Coin = 100;
        PlayerData.AddToCoinQueue(40);
        UIContainer.Instance!.ScreenManager.OpenScreen(MenuManager.LobbyScreen);
        _game.Get<LobbyReturnActions>().PlayTheLimitedSequenceInternal(isReturnToLobby: true);
        Assert.Equal("100", _game.Text("Coins"));
        _game.Run(0.8);
        UIContainer.Instance!.ScreenManager.OpenScreen(MenuManager.LobbyScreen);
        _game.Run(0.6);
        PlayerData.AddToCoinQueue(5);
        _game.Run(3);
        Assert.Equal((145, "140"), (PlayerData.Coin, _game.Text("Coins")));
    }

    [Fact]
    public void Limitless_lives_begin_when_they_land_in_the_lobby()
    {
        LifeSystemData.AddToLifeQueue(900);
        UIContainer.Instance!.ScreenManager.OpenScreen(MenuManager.LobbyScreen);
        _game.Get<LobbyReturnActions>().PlayTheLimitedSequenceInternal(isReturnToLobby: true);
        _game.Run(0.4);
        Assert.False(LifeSystemData.IsInLimitlessLife());
        UIContainer.Instance!.ScreenManager.OpenScreen(MenuManager.LobbyScreen);
        _game.Run(2);
        Assert.InRange(LifeSystemData.GetTimeLeftForLimitlessLife(), 890, 900);
    }

    [Fact]
    public void What_belongs_to_the_expedition_shows_only_while_there_is_one()
    {
        var place = new Slot("Expedition");
        var container = new ECContainer(place, place);
        container.SetActive(true);
        Assert.False(place.Active);
        _game.Get<IExpeditionActiveEvent>().Register(new("valley", new(), null!));
        container.SetActive(true);
        Assert.True(place.Active);
        container.SetActive(false);
        Assert.False(place.Active);
    }
}
