using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.Lives;
using Oravine.Game.Teams.Service.Lives;

namespace Oravine.Game.Tests.Play;

public sealed class LivesOfferTests : IDisposable
{
    private const int Price = 900;

    private readonly TestGame _game = new TestGame { Level = 2 }.Start();
    private readonly List<string> _resumed = [];

    public LivesOfferTests()
    {
        for (var i = 0; i < 5; i++)
            LifeSystemData.LooseLife();
    }

    private static bool IsOpen => UIContainer.Instance!.IsScreenActive(NoLifesleftPopupScreen.Name);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_refill_is_paid_once_and_then_the_level_begins_once()
    {
        PlayerData.Coin = Price;
        Offer();
        _game.Press("REFILL");
        Assert.Equal((0, 5, 0), (PlayerData.Coin, LifeSystemData.CurrentLifeCount, _resumed.Count));
        PlayerData.Coin = Price;
        _game.Drag("REFILL", default);
        _game.Run(1);
        Assert.Equal((Price, 1, false), (PlayerData.Coin, _resumed.Count, IsOpen));
    }

    [Fact]
    public void Without_the_coins_nothing_is_given_and_who_leaves_does_not_play()
    {
        PlayerData.Coin = Price - 1;
        Offer();
        _game.Press("REFILL");
        Assert.Equal((Price - 1, 0, true), (PlayerData.Coin, LifeSystemData.CurrentLifeCount, IsOpen));
        Assert.True(UIContainer.Instance!.IsStoreActive());
        _game.Run(0.5);
        _game.Press("DynamicStorePopUp/Close");
        _game.Run(0.5);
        _game.Press("Close");
        LifeSystemData.GrantMaxLifeAmount();
        _game.Run(1);
        Assert.Equal((0, false), (_resumed.Count, IsOpen));
    }

    [Fact]
    public void Lives_that_fill_up_meanwhile_need_no_refill()
    {
        Offer();
        var refill = (Button)_game.Find("REFILL")!;
        Assert.True(refill.Interactable);
        _game.Skip(TimeSpan.FromHours(3));
        _game.Run(1);
        Assert.Equal((5, true, false), (LifeSystemData.CurrentLifeCount, IsOpen, refill.Interactable));
    }

    [Fact]
    public void The_lobby_does_not_say_full_in_the_last_second_before_a_life()
    {
        _game.Skip(TimeSpan.FromSeconds(1799.3));
        Assert.Equal(0, LifeSystemData.CurrentLifeCount);
        Assert.NotEqual("Full", ((Pill)_game.Find("Lives")!).Label.Shown);
        _game.Run(1);
        Assert.Equal(1, LifeSystemData.CurrentLifeCount);
    }

    [Fact]
    public void Looking_at_the_lobby_costs_no_lives_when_the_clock_steps_back()
    {
        LifeSystemData.IncreaseLife(3);
        _game.Clock.UtcNow -= TimeSpan.FromSeconds(2);
        _game.Run(1);
        Assert.Equal(3, LifeSystemData.CurrentLifeCount);
    }

    [Fact]
    public void The_offer_tells_that_it_has_closed_after_a_refill()
    {
        var closed = new List<string>();
        using var subscriptions = new Subscriptions();
        subscriptions.On(SignalBus.Get<LegacyPopUpDeactivatedSignal>(), popUp => closed.Add(popUp.GetName()));
        PlayerData.Coin = Price;
        Offer();
        _game.Press("REFILL");
        _game.Run(1);
        Assert.Equal([NoLifesleftPopupScreen.Name], closed);
    }

    [Fact]
    public void A_life_that_arrives_by_waiting_begins_no_level_by_itself()
    {
        Offer();
        _game.Clock.UtcNow += TimeSpan.FromSeconds(1801);
        _game.Run(1);
        Assert.Equal((1, 0, true), (LifeSystemData.CurrentLifeCount, _resumed.Count, IsOpen));
    }

    [Fact]
    public void A_bundle_is_offered_to_who_has_no_lives_and_leads_on_when_it_is_bought()
    {
        RefillBundlePackConfigData.Instance.model.firstLevelToShow = 0;
        Offer();
        _game.Run(1);
        foreach (var button in (string[])["Buy bundle", "PLATFORM_BUY", "PurchaseCompletedPopUp/CONTINUE"])
            _game.PressWhenReady(button);
        _game.Run(1);
        Assert.Equal((1, false), (_resumed.Count, IsOpen));

        LifeSystemData.LooseLife();
        new ShowNoLivesLeftPopupCommand(false, null, allowBulkUse: false, "lives_hud").Execute();
        _game.Run(0.5);
        Assert.False(_game.IsVisible("Buy bundle"));
    }

    [Theory]
    [InlineData(true, 2, true, true, false, 2)]
    [InlineData(true, 0, true, false, true, 0)]
    [InlineData(true, 2, false, true, true, 2)]
    [InlineData(false, 0, true, false, true, 0)]
    public void Free_lives_take_the_place_of_the_paid_ones_only_while_there_are_any(
        bool available, int donations, bool preferBank, bool showsFree, bool showsPaid, int count)
    {
        var state = new TeamsLivesRefillState(available, allowBulkUse: false, collectableCount: 0, donations, preferBank);
        Assert.Equal((showsFree, showsPaid, count), (state.Available, state.ShowCoinRefill, state.DisplayedCount));
    }

    private void Offer()
    {
        new ShowNoLivesLeftPopupCommand(true, () => _resumed.Add("level"), allowBulkUse: false, "level_start").Execute();
        _game.Run(0.5);
    }
}
