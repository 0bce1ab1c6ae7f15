/*
 * Checks the banner carousel from the order of its sources, through the visible list, to the
 * reports it sends. StartWithAllSources registers a season pass and two promotions beside the shop
 * and a source that can be made to throw. The tests then either ask the banner service for its
 * list or open the screen for missing lives and swipe and press there; one starts from a lost
 * level instead. The pass and the promotions share one template, whose banner keeps the index that
 * the carousel gives it. Defaults, toggles and the extra binding are set before the game starts.
 */
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Promotions;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Store.Shelves;
using Oravine.Game.Events.SeasonPass;
using Oravine.Game.Events.SeasonPass.Balance;
using Oravine.Game.Home.Banners;
using Oravine.Game.Home.Banners.Views;
using Oravine.Game.Interface.Screens;
using Oravine.Game.LiveOps;
using Oravine.Game.Play.Lives;
using Oravine.Game.Tests.Events.SeasonPass;
using IBannerService = Oravine.Game.Home.Banners.IBannerService;

namespace Oravine.Game.Tests.Home;

public sealed class BannerCarouselTests : IDisposable
{
    private const string Banner = "Tests/Banner";

    private readonly BreakableSource _breakable = new();
    private readonly TestGame _game = new() { Level = 12, Toggles = { [BannerConst.CarouselToggleKey] = true } };

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Lower numbers come first. Without an override the pass leads the shop and the promotions
    /// follow; 3 moves the pass behind the shop, 0 moves both promotions to the front, and an
    /// amount of 2 cuts the list after the shop.
    /// </summary>
    [Theory]
    [InlineData("", "", "qiro_pass shop promotions:1 promotions:5")]
    [InlineData("banner_qiro_pass_priority", "3", "shop qiro_pass promotions:1 promotions:5")]
    [InlineData("banner_single_promotion_priority", "0", "promotions:1 promotions:5 qiro_pass shop")]
    [InlineData("banner_carousel_amount", "2", "qiro_pass shop")]
    public void Sources_come_by_priority_up_to_the_cap(string key, string value, string order)
    {
        // The empty key marks the row that overrides nothing.
        if (key != "")
            _game.Defaults[key] = value;
        StartWithAllSources();
        Assert.Equal(order, Order());
    }

    [Fact]
    public void A_bought_pass_has_no_banner_and_a_source_that_fails_empties_the_carousel()
    {
        StartWithAllSources();
        BuyPass();
        Assert.Equal("shop promotions:1 promotions:5", Order());
        // One failing source costs the banners of the others as well: the error is logged and the
        // result is null, not a shorter list.
        _breakable.Fails = true;
        _game.ExpectError("broken source");
        Assert.Null(_game.Get<IBannerService>().GetBanners(BannerContext.NoLives));
    }

    [Fact]
    public void Each_banner_that_the_list_rests_on_is_reported_once_and_a_click_names_its_place()
    {
        (_game.Defaults["banner_qiro_pass_priority"], _game.Defaults["banner_carousel_amount"]) = ("3", "3");
        // Priority 3 puts the pass behind the shop and the cap of 3 leaves room for one promotion,
        // so the places are 0 shop, 1 pass and 2 promotion.
        StartWithAllSources();
        OpenNoLives();
        Swipe(-300);
        // Too short to turn the page: the list settles back on index 1, which must not be reported
        // again. The next swipe reaches index 2.
        Swipe(-40);
        Swipe(-300);
        _game.Press("Test banner");
        Assert.Equal(2, _game.Find("Banner list")!.GetBelow<TestBanner>()!.OfferIndex);

        _game.SendReports();
        var (seen, click) = (_game.Events("carousel_offer_impression"), _game.Events("carousel_offer_clicked").Single());
        Assert.Equal(["0 Funnel", "1 pass", "2 offer"], seen.Select(sent => $"{sent["offer_index"]} {sent["type"]}"));
        Assert.Equal("qiro.pass", $"{seen[1]["SKU_1"]}");
        Assert.Equal("2 Coins NoLife no_life", $"{click["offer_index"]} {click["button_type"]} {click["source"]} {click["reason"]}");
        Assert.Equal(["0 shop", "1 qiro_pass", "2 promotions"], JArray.Parse($"{click["items_list"]}").Select(item => $"{item["index"]} {item["offer"]}"));
    }

    [Fact]
    public void A_refresh_replaces_the_banners_that_the_cells_hold()
    {
        StartWithAllSources();
        OpenNoLives();
        // Kept so that the test can see this very instance destroyed, not just out of sight.
        var old = _game.Find("Banner list")!.GetBelow<TestBanner>()!;
        BuyPass();
        _game.Find("Banners")!.Get<BannerDisplayView>()!.RefreshBanners();
        // The second refresh is asked for before any time has passed since the first; the single
        // shop banner below shows that overlapping refreshes leave no duplicate.
        _game.Find("Banners")!.Get<BannerDisplayView>()!.RefreshBanners();
        _game.Run(0.5);
        Assert.True(old.IsDestroyed);
        Assert.Single(_game.Find("Banners")!.GetAllBelow<ShopCarouselBanner>(inactive: true));
        Assert.True(_game.IsVisible("Shop banner"));
    }

    [Fact]
    public void The_shop_banner_below_a_lost_level_opens_the_store()
    {
        _game.Toggles["are_you_sure_new_logic"] = true;
        _game.Start().LoseLevel();
        _game.Run(1);
        _game.Press("Shop banner");
        _game.Run(1);
        Assert.True(UIContainer.Instance!.IsStoreActive());
        _game.SendReports();
        var click = _game.Events("carousel_offer_clicked").Single();
        Assert.Equal("AreYouSure OutOfSpace NORMALSEQUENCE", $"{click["source"]} {click["reason"]} {click["game_state"]}");
    }

    /// <summary>
    /// Makes the scene for the asset name that the pass and the promotions point to. The trigger is
    /// the button's action and also part of its content, so a press is reported as a click on the
    /// carousel.
    /// </summary>
    [Template(Banner)]
    private static SceneObject Build()
    {
        var trigger = new BannerClickTrigger();
        return new Button("Test banner", trigger.Click) { Size = new(900, 300), Content = [trigger, new TestBanner()] };
    }

    private void BuyPass() => _game.Get<IQiroPassBalanceDataProvider>().SetPurchased("pass", true);

    /// <summary>
    /// All promotions share one source key, so the product id is added to tell them apart, as in
    /// "promotions:1". The list must not be null, so this can't be used once a source fails.
    /// </summary>
    private string Order() => string.Join(' ', _game.Get<IBannerService>().GetBanners(BannerContext.NoLives)!
        .Select(banner => banner.SourceKey == "promotions" ? $"promotions:{banner.AnalyticsData!.ProductId}" : banner.SourceKey));

    /// <summary>
    /// The binding is assigned before Start so that the breakable source is there when the services
    /// are built. The run at the end gives the promotions, which begin in PendingStart, time to be
    /// started.
    /// </summary>
    private void StartWithAllSources()
    {
        _game.Bind = bind => bind.Instance(_breakable).AsInterfaces();
        _game.Start();
        var pass = new QiroPassLiveOpData
        {
            EventId = "pass", EventSubType = "orchard", EndDate = long.MaxValue, Settings = new() { PassOfferSKU = "qiro.pass" },
            Config = new([new() { PaidRewards = new([GenericRewardConfigData.CreateBasic(100)]) }]),
        };
        _game.Get<IQiroPassBalanceDataProvider>().SetTtl(pass.EventId, pass.EndDate);
        _game.Get<IQiroPassEventsManager>().RegisterEvent(pass, PassAssets.Of(new AddressableAsset(Banner)));
        // Registered as 5, then 1, so finding 1 before 5 in the list proves sorting and not the
        // order of registration.
        foreach (var priority in (int[])[5, 1])
            _game.Get<ILiveOpsService>().RegisterEvent<Promotion>($"{priority}", new PromotionLiveOpConfig());
        _game.Run(1.5);
    }

    private void OpenNoLives()
    {
        LifeSystemData.LooseLife();
        _game.Screens.OpenScreen(NoLifesleftPopupScreen.Name);
        _game.Run(1);
    }

    /// <summary>
    /// A negative distance moves on to higher indexes. The second that follows lets the list come
    /// to rest, and a banner is reported for the place where it rests.
    /// </summary>
    private void Swipe(float by)
    {
        _game.Drag("Banner list", new(by, 0));
        _game.Run(1);
    }

    private sealed class TestBanner : Component, IBannerAnalyticsContext, IQiroPassV2BundleView
    {
        /// <summary>
        /// Starts at -1, so a banner that was never given its place can't pass for the one at index
        /// 0.
        /// </summary>
        public int OfferIndex { get; private set; } = -1;

        public void SetBannerAnalyticsContext(int offerIndex, string itemsList) => OfferIndex = offerIndex;

        public void Activate(InAppBundleParam? bundleParam, InAppBundleAnalyticData analyticData) { }
    }

    /// <summary>
    /// Gives an empty list while it works, so it leaves the expected orders untouched and matters
    /// only when Fails is set.
    /// </summary>
    private sealed class BreakableSource : IBannerSource
    {
        public bool Fails { get; set; }

        public string Key => "breakable";

        public int Priority => 100;

        public IReadOnlyList<BannerData> GetBanners(BannerContext context) => Fails ? throw new InvalidOperationException("broken source") : [];
    }

    /// <summary>Paid in coins; its id is its priority.</summary>
    private sealed class Promotion : IScheduledLiveOp, IPromotionLiveOp
    {
        public string Id { get; private set; } = "";

        public bool IsGameStateValid => true;

        public long StartTime => 0;

        /// <summary>
        /// Endless, so that no promotion runs out while a test advances the time.
        /// </summary>
        public long EndTime => LiveOpsUtility.EndlessTimeStamp;

        public LiveOpEventState State { get; private set; }

        public bool ShowBanner => true;

        /// <summary>
        /// The id has to be a whole number, so Initialize must have run before this is read.
        /// </summary>
        public int Priority => int.Parse(Id);

        public string Type => "offer";

        public string SubType => "single";

        public void Initialize(string id, ILiveOpData data) => (Id, State) = (id, LiveOpEventState.PendingStart);

        public void UpdateData(ILiveOpData data) { }

        public void Start() => State = LiveOpEventState.Started;

        public void Tick() { }

        public void End() => State = LiveOpEventState.Ended;

        public IAsset GetBannerAsset() => new AddressableAsset(Banner);

        public PromotionViewData GetViewData() => new() { Id = Id, PromotionName = "Picnic", OffersData = [new()] };
    }
}
