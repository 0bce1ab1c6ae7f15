using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store;
using Oravine.Game.Economy.Store.Platform;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Tests.Economy;

/// <summary>A program that is killed somewhere between the payment and the end of the purchase.</summary>
public sealed class PurchaseSafetyTests : IDisposable
{
    private const string Product = "qiro.coins1";

    private readonly string _folder = Directory.CreateTempSubdirectory("oravine-").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Theory]
    [InlineData(KilledBefore.Delivery, 50)]
    [InlineData(KilledBefore.Confirmation, 1550)]
    [InlineData(KilledBefore.Nothing, 1550)]
    public void What_was_paid_for_is_given_once_whenever_the_program_is_killed(KilledBefore killedBefore, int coinsAtOnce)
    {
        Assert.Equal(coinsAtOnce, Run(killedBefore, buys: true));
        Assert.Equal(1550, Run(KilledBefore.Nothing, buys: false));
        Assert.Equal(1550, Run(KilledBefore.Nothing, buys: false));
        Assert.Equal("[]", File.ReadAllText(Path.Combine(_folder, "Data", "platform-store.json")));
    }

    [Fact]
    public void What_is_no_longer_in_the_catalogue_waits_until_it_is_again()
    {
        Run(KilledBefore.Delivery, buys: true);
        Assert.Equal(50, Run(KilledBefore.Nothing, buys: false, isSold: false));
        Assert.Equal(1550, Run(KilledBefore.Nothing, buys: false));
    }

    private int Run(KilledBefore killedBefore, bool buys, bool isSold = true)
    {
        using var host = new HeadlessHost(_folder);
        var game = QiroApplication.CreateRootContext();
        game.Instance<IPlatformStore>(new KilledStore(killedBefore));
        PlayerData.LoadData();
        StoreData.LoadData();
        StoreData.InitializeConfig(StoreData.GetInitialModel());
        if (!isSold)
            StoreData.NewInAppModels.Remove(Product);
        host.Finish(((IService)game.Resolve<InAppController>()).InitializeAsync());
        game.Spawn(UIContainer.Template);
        game.Resolve<InAppController>().InitializeStorePurchasing();
        if (buys)
        {
            PlayerData.Coin = 50;
            // As in a sale that is over when the game starts again.
            game.Resolve<InAppController>().BuyProduct(new(Product)
            {
                PromisedCoins = 1500, onPurchaseSuccessAction = () => StoreData.ApplyPurchase(Product, useQueue: false, 1500),
            });
            host.Run(0.5);
            host.Press("PLATFORM_BUY");
        }

        host.Run(0.5);
        host.Finish(Preferences.Current.WhenWritten());
        host.Run(0.1);
        var coins = PlayerData.Coin;
        // End the old controller, so that it does not hear the next run.
        host.Finish(((IService)game.Resolve<InAppController>()).DeinitializeAsync());
        game.Dispose();
        return coins;
    }

    public enum KilledBefore { Delivery, Confirmation, Nothing }

    /// <summary>The real one, which no longer reaches the game, or is no longer reached by it.</summary>
    private sealed class KilledStore(KilledBefore killedBefore) : IPlatformStore, IPlatformStoreListener
    {
        private readonly StandInPlatformStore _store = new();
        private IPlatformStoreListener? _game;

        public void Initialize(IReadOnlyCollection<InAppModel> products, IPlatformStoreListener listener)
        {
            _game = listener;
            _store.Initialize(products, this);
        }

        public void InitiatePurchase(PlatformProduct product, int? promisedCoins) => _store.InitiatePurchase(product, promisedCoins);

        public void ConfirmPendingPurchase(string transactionId)
        {
            if (killedBefore == KilledBefore.Confirmation)
                throw new OperationCanceledException("Nothing happens after the end");
            _store.ConfirmPendingPurchase(transactionId);
        }

        public void OnInitialized(IReadOnlyList<PlatformProduct> products) => _game!.OnInitialized(products);

        public void ProcessPurchase(PlatformPurchase purchase)
        {
            if (killedBefore != KilledBefore.Delivery)
                _game!.ProcessPurchase(purchase);
        }

        public void OnPurchaseFailed(string productId, PurchaseFailReason reason) => _game!.OnPurchaseFailed(productId, reason);
    }
}
