using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store;
using Oravine.Game.Economy.Store.RefillBundle;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.Lives;
using Oravine.Game.Teams.Service;

namespace Oravine.Game.Tests.Play;

public sealed class LivesOfferTests : IDisposable
{
    private const int Price = 900;

    private readonly HeadlessHost _host = new();
    private readonly Container _container = QiroApplication.StartServices();
    private readonly List<string> _resumed = [];

    public LivesOfferTests()
    {
        _container.Spawn(UIContainer.Template);
        for (var i = 0; i < 5; i++)
            LifeSystemData.LooseLife();
    }

    private static bool IsOpen => UIContainer.Instance!.IsScreenActive(NoLifesleftPopupScreen.Name);

    public void Dispose()
    {
        _host.Finish(QiroApplication.Shutdown());
        _host.Dispose();
    }

    [Fact]
    public void A_refill_is_paid_once_and_then_the_level_begins_once()
    {
        PlayerData.Coin = Price;
        Offer();
        _host.Press("REFILL");
        Assert.Equal((0, 5, 0), (PlayerData.Coin, LifeSystemData.CurrentLifeCount, _resumed.Count));
        PlayerData.Coin = Price;
        _host.Drag("REFILL", default);
        _host.Run(1);
        Assert.Equal((Price, 1, false), (PlayerData.Coin, _resumed.Count, IsOpen));
    }

    [Fact]
    public void Without_the_coins_nothing_is_given_and_who_leaves_does_not_play()
    {
        PlayerData.Coin = Price - 1;
        Offer();
        _host.Press("REFILL");
        Assert.Equal((Price - 1, 0, true), (PlayerData.Coin, LifeSystemData.CurrentLifeCount, IsOpen));
        Assert.True(UIContainer.Instance!.IsStoreActive());
        _host.Run(0.5);
        _host.Press("NewStorePopUp/Close");
        _host.Run(0.5);
        _host.Press("Close");
        LifeSystemData.GrantMaxLifeAmount();
        _host.Run(1);
        Assert.Equal((0, false), (_resumed.Count, IsOpen));
    }

    [Fact]
    public void Who_waits_for_the_next_life_plays_on_with_it()
    {
        Offer();
        _host.Clock.UtcNow += TimeSpan.FromSeconds(1801);
        _host.Run(1);
        Assert.Equal((1, 1, false), (LifeSystemData.CurrentLifeCount, _resumed.Count, IsOpen));
    }

    [Fact]
    public void A_bundle_is_offered_once_to_who_has_no_lives_and_leads_on_when_it_is_bought()
    {
        var bundle = new Bundle();
        _container.Instance<IRefillBundlePackService>(bundle);
        Offer();
        _host.Run(1);
        _host.Press("Buy bundle");
        _host.Run(1);
        Assert.Equal((1, 1, false), (bundle.Offers, _resumed.Count, IsOpen));

        LifeSystemData.LooseLife();
        new ShowNoLivesLeftPopupCommand(false, null, allowBulkUse: false, "lives_hud").Execute();
        _host.Run(0.5);
        Assert.Equal((1, false), (bundle.Offers, _host.IsVisible("Buy bundle")));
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

    private sealed class Bundle : IRefillBundlePackService
    {
        public int Offers { get; private set; }

        public bool TryShow(out InAppModel bundle)
        {
            Offers++;
            bundle = new() { coin = 500 };
            return true;
        }

        public double GetDollarEquivalent(InAppModel bundle) => 0;

        public void Buy(InAppModel bundle, Action onBought)
        {
            LifeSystemData.RefillLife();
            onBought();
        }
    }

    private void Offer()
    {
        new ShowNoLivesLeftPopupCommand(true, () => _resumed.Add("level"), allowBulkUse: false, "level_start").Execute();
        _host.Run(0.5);
    }
}
