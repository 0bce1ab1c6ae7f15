using System.Text.Json.Nodes;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store;
using Oravine.Game.Economy.Store.Platform;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Economy.Store.Shelves;

namespace Oravine.Game.Tests.Economy;

/// <summary>Paid goods come exactly once, whatever the store of the machine does and whenever the program is killed.</summary>
public sealed class PurchaseSafetyTests : IDisposable
{
    /// <summary>
    /// More than zero, so that a grant that replaced the balance instead of adding to it would
    /// show.
    /// </summary>
    private const int CoinsBefore = 50;

    private readonly TestGame _game;
    /// <summary>
    /// Each start binds a new store, with no fault set and an empty Paid list. That is why a
    /// purchase held back before a kill can arrive after it.
    /// </summary>
    private MoodyStore _store = null!;

    public PurchaseSafetyTests() => _game = new()
    {
        Level = 30,
        Prepare = () => PlayerData.Coin = CoinsBefore,
        Bind = bind => bind.Instance<IPlatformStore>(_store = new()),
    };

    /// <summary>
    /// The step that the kill prevents. Before Delivery the game does not hear of the payment;
    /// before Confirmation it gives the goods but the platform store is not told; with Nothing the
    /// purchase runs to its end.
    /// </summary>
    public enum KilledBefore { Delivery, Confirmation, Nothing }

    /// <summary>
    /// Four kinds of goods times three moments make twelve cases.
    /// </summary>
    public static MatrixTheoryData<string, KilledBefore> Purchases => new(["pack", "classic", "piggy bank", "refill"], Enum.GetValues<KilledBefore>());

    public void Dispose() => _game.Dispose();

    [Theory]
    [MemberData(nameof(Purchases))]
    public void What_was_paid_for_is_given_once_whenever_the_program_is_killed(string kind, KilledBefore killedBefore)
    {
        _game.Toggles["storeV2"] = kind != "classic";
        _game.Start();
        _store.KilledBefore = killedBefore;
        var coins = Pay(kind);
        // For the pack, a kill before Delivery leaves 50 coins and the other two cases already
        // show 2,050.
        Assert.Equal(killedBefore == KilledBefore.Delivery ? CoinsBefore : CoinsBefore + coins, PlayerData.Coin);

        // The first restart may deliver again what is still unconfirmed; the second shows that it
        // was then settled for good.
        for (var start = 0; start < 2; start++)
        {
            KillAndStart();
            Assert.Equal(CoinsBefore + coins, PlayerData.Coin);
        }

        // An empty list in the platform store's own file means that no purchase waits for
        // confirmation any more.
        Assert.Equal("[]", File.ReadAllText(Directory.GetFiles(_game.DataFolder, "platform-store.json", SearchOption.AllDirectories)[0]));
        if (kind != "pack")
            return;

        var funnel = _game.Get<DynamicInAppModelConverterService>();
        Assert.False(_game.Get<DynamicStorePurchaseService>().IsQueuedForRestore("qiro.match.starterbundle", out _));
        Assert.Equal("qiro.offer2", funnel.GetCurrentFunnelPackId());
    }

    [Fact]
    public void The_thanks_for_a_pack_that_arrives_after_a_restart_list_its_goods()
    {
        _game.Start();
        _store.KilledBefore = KilledBefore.Delivery;
        Pay("pack");
        KillAndStart();
        _game.WaitForScreen("PurchaseCompletedPopUp");

        Assert.Equal("2,000", _game.Text("PurchaseCompletedPopUp/Goods/Label"));
    }

    [Fact]
    public void A_purchase_that_is_delivered_twice_at_once_is_given_and_thanked_for_once()
    {
        _game.Start();
        _store.KilledBefore = KilledBefore.Delivery;
        Pay("pack");
        // The first delivery was held back, so these two calls are the first that the game hears
        // of the payment. They follow each other without a frame between them, which leaves no
        // time for the first to finish.
        _store.Game.ProcessPurchase(_store.Paid[0]);
        _store.Game.ProcessPurchase(_store.Paid[0]);
        _game.PressWhenReady("PurchaseCompletedPopUp/CONTINUE");
        _game.Run(2);

        Assert.Equal((CoinsBefore + 2000, false), (PlayerData.Coin, _game.IsVisible("PurchaseOverlay")));
        Assert.False(_game.IsVisible("PurchaseCompletedPopUp"));
    }

    [Fact]
    public void A_pack_that_is_no_longer_sold_waits_until_it_is_again()
    {
        _game.Start();
        _store.KilledBefore = KilledBefore.Delivery;
        Pay("pack");

        JsonNode? shipped = null;
        // The right side is evaluated first, so the clone is taken before the entry is emptied. A
        // clone is needed because a JsonNode can have one parent only, and it is put back into a
        // config further down.
        _game.Backend.Edit("game-config", config => (shipped, config["storeV2_display"]) = (config["storeV2_display"]!.DeepClone(), new JsonObject()));
        _game.ExpectError("was paid for, but is no longer sold");
        KillAndStart();
        Assert.Equal(CoinsBefore, PlayerData.Coin);

        // The purchase was not confirmed while its pack was missing, so the platform store still
        // has it to deliver at the next start.
        _game.Backend.Edit("game-config", config => config["storeV2_display"] = shipped);
        KillAndStart();
        Assert.Equal(CoinsBefore + 2000, PlayerData.Coin);
    }

    [Fact]
    public void An_old_purchase_that_arrives_twice_during_another_is_given_once_and_so_is_the_other()
    {
        _game.Start();
        _store.KilledBefore = KilledBefore.Delivery;
        Pay("pack");
        var old = _store.Paid.Single();
        // Ends the game's wait for the pack, though it was paid for, so that another purchase can
        // begin while the old one is still outstanding.
        _store.Game.OnPurchaseFailed(old.Product.Id, PurchaseFailReason.Unknown);
        _store.KilledBefore = KilledBefore.Nothing;

        _game.PressWhenReady("Buy qiro.coins1");
        // The old purchase arrives after the new one has begun and before it is paid. The pack's
        // 2,000 and the 1,000 of qiro.coins1 make the 3,000 expected below.
        _store.Game.ProcessPurchase(old);
        _store.Game.ProcessPurchase(old);
        _game.PressWhenReady("PLATFORM_BUY");
        _game.Run(1);

        Assert.Equal((CoinsBefore + 3000, "PurchaseCompletedPopUp"), (PlayerData.Coin, _game.TopScreen));
    }

    [Fact]
    public void Of_the_features_that_remember_a_product_the_latest_grants_it()
    {
        // Promotion does not remember the product. The other two both give the time 0, and of
        // these QiroPass is expected to grant it. The objects live outside the game, so their
        // counts survive the kill.
        Feature[] features = [new(PurchaseContextKind.Promotion, began: null), new(PurchaseContextKind.QiroPass, began: 0), new(PurchaseContextKind.MiniGame, began: 0)];
        // Added to the store's binding with +=, and before the start, so that the features are
        // bound at both starts.
        _game.Bind += bind => Array.ForEach(features, feature => bind.Instance<IPurchaseContextService>(feature));
        _game.Start();
        _store.KilledBefore = KilledBefore.Delivery;
        _game.Get<IIapService>().BuyProduct(new("qiro.match.coins1"));
        _game.PressWhenReady("PLATFORM_BUY");
        KillAndStart();

        Assert.Equal([0, 1, 0], features.Select(feature => feature.Granted));
        // The feature grants the product in its own way, so the coins of the ordinary product must
        // not come on top.
        Assert.Equal(CoinsBefore, PlayerData.Coin);
    }

    [Theory]
    [InlineData(PurchaseFailReason.NoInternetConnection)]
    [InlineData(PurchaseFailReason.PaymentDeclined)]
    public void A_failure_says_so_and_frees_the_input(PurchaseFailReason reason)
    {
        _game.Start().PressWhenReady("Coins");
        _store.Refusal = reason;
        _game.PressWhenReady("Buy qiro.coins1");
        // That OK and then Close can be pressed is itself the check that the input is free again.
        _game.PressWhenReady("PurchaseFailedPopUp/OK");
        _game.PressWhenReady("DynamicStorePopUp/Close");

        Assert.Equal((CoinsBefore, false), (PlayerData.Coin, _game.IsVisible("PurchaseOverlay")));
    }

    [Fact]
    public void Over_the_socket_the_goods_come_at_once_and_the_report_when_the_backend_approves()
    {
        _game.Toggles["use_iap_verification"] = true;
        _game.Start();
        Pay("pack");
        _game.SendReports();

        Assert.Equal(CoinsBefore + 2000, PlayerData.Coin);
        // The exact list also rules out a report that is sent twice.
        Assert.Equal(["in_app_purchase", "in_app_purchase_client"], _game.Events().Select(sent => sent.Name).Where(name => name.StartsWith("in_app_purchase")));
    }

    /// <returns>The coins that it holds.</returns>
    private int Pay(string kind)
    {
        _game.Run(2);
        // The piggy bank is filled to its last progress point and the lives are used up before
        // their screens are opened, so that there is something to buy there.
        if (kind == "piggy bank")
            PiggyBankData.Coins = PiggyBankData.Config.piggyBankProgressPoints[^1].coinAmount;
        if (kind == "refill")
            LifeSystemData.LooseLife(5);

        // The coins are read before buying, as the purchase may change the piggy bank. The kinds
        // pack and classic share the last case and differ in the storeV2 toggle of their test.
        var (door, button, coins) = kind switch
        {
            "piggy bank" => ("Piggy bank", "Buy piggy bank", PiggyBankData.Coins),
            "refill" => ("Lives", "Buy bundle", RefillBundlePackConfigData.Instance.model.InAppModel.coin),
            _ => ("Coins", "Buy qiro.starterbundle", 2000),
        };
        foreach (var name in (string[])[door, button, "PLATFORM_BUY"])
            _game.PressWhenReady(name);
        _game.Run(1);
        return coins;
    }

    private void KillAndStart()
    {
        _game.Kill();
        _game.Start().Run(1);
    }

    /// <summary>
    /// A null began means that the feature does not remember the product, whatever the sku.
    /// </summary>
    private sealed class Feature(PurchaseContextKind kind, long? began) : IPurchaseContextService
    {
        public int Granted { get; private set; }

        public PurchaseContextKind ContextKind => kind;

        public bool IsQueuedForRestore(string sku, out Dictionary<string, object?>? inAppEnrichment)
        {
            inAppEnrichment = null;
            return began != null;
        }

        public long GetPurchaseTime(string sku) => began ?? 0;

        public void RestorePurchase(string sku) => Granted++;
    }

    /// <summary>The real one, which may refuse, no longer reach the game, or no longer be reached by it.</summary>
    private sealed class MoodyStore : IPlatformStore, IPlatformStoreListener
    {
        private readonly StandInPlatformStore _store = new();

        /// <summary>
        /// Tests call this directly to deliver a purchase again, which goes past both KilledBefore
        /// and the Paid list. It is null until Initialize.
        /// </summary>
        public IPlatformStoreListener Game { get; private set; } = null!;

        public KilledBefore KilledBefore { get; set; } = KilledBefore.Nothing;

        public PurchaseFailReason? Refusal { get; set; }

        public List<PlatformPurchase> Paid { get; } = [];

        public void Initialize(IReadOnlyCollection<InAppModel> products, IPlatformStoreListener listener)
        {
            // Set before the inner store starts, because that store reports back to this object,
            // which passes the calls on to Game.
            Game = listener;
            _store.Initialize(products, this);
        }

        public void InitiatePurchase(PlatformProduct product, int? promisedCoins)
        {
            // A refusal goes straight back to the game; the inner store does not learn of the
            // attempt.
            if (Refusal is { } reason)
                Game.OnPurchaseFailed(product.Id, reason);
            else
                _store.InitiatePurchase(product, promisedCoins);
        }

        public void ConfirmPendingPurchase(string transactionId)
        {
            // Without the confirmation the inner store keeps the purchase open and delivers it
            // again after a restart.
            if (KilledBefore != KilledBefore.Confirmation)
                _store.ConfirmPendingPurchase(transactionId);
        }

        public void OnInitialized(IReadOnlyList<PlatformProduct> products) => Game.OnInitialized(products);

        public void OnInitializeFailed(string error) => Game.OnInitializeFailed(error);

        public void ProcessPurchase(PlatformPurchase purchase)
        {
            // Recorded before the check, so that a purchase that is held back can still be
            // delivered by a test.
            Paid.Add(purchase);
            if (KilledBefore != KilledBefore.Delivery)
                Game.ProcessPurchase(purchase);
        }

        public void OnPurchaseFailed(string productId, PurchaseFailReason reason) => Game.OnPurchaseFailed(productId, reason);
    }
}
