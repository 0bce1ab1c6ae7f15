using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData.Currencies;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Store.Platform;
using Oravine.Game.Economy.Store.Purchases;
using static Oravine.Game.Economy.Ads.Interstitials.InterstitialAdsConst;

namespace Oravine.Game.Economy.Ads.Interstitials;

/// <summary>The currency that stands for the purchase of a game without adverts.</summary>
public interface IInterstitialAdsDynamicCurrencyService
{
    int CurrencyAmount { get; }

    /// <summary>What is paid for does not end, whoever grants it from now on.</summary>
    void KeepForever();
}

/// <summary>Reads it, and lets it arrive without a show.</summary>
public sealed class InterstitialAdsDynamicCurrencyService(IDynamicCurrencyService currencies) : IInterstitialAdsDynamicCurrencyService, IService
{
    public int CurrencyAmount => currencies.GetCurrencyAmount(NoInterstitialAdsDynamicCurrencyName);

    public Task InitializeAsync()
    {
        currencies.RegisterCurrenciesIgnoringGameAction(NoInterstitialAdsDynamicCurrencyName);
        if (currencies.IsCurrencyRegistered(NoInterstitialAdsDynamicCurrencyName))
            KeepForever();
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync() => Task.CompletedTask;

    public void KeepForever() => currencies.SetTTL(NoInterstitialAdsDynamicCurrencyName, InfiniteTtl);
}

/// <summary>Whether an advert could be fetched.</summary>
public interface IInternetService
{
    bool IsConnected { get; }
}

/// <summary>Takes the backend's reach for that of the internet.</summary>
public sealed class InternetService(IInternetReachabilityService reachability) : IInternetService
{
    public bool IsConnected => reachability.IsConnected;
}

/// <summary>Tells the interstitials of purchases.</summary>
public interface IInterstitialAdsInAppService;

/// <summary>Raises a signal for each purchase that the store has granted.</summary>
public sealed class InterstitialAdsInAppService(InAppManager inAppManager) : IInterstitialAdsInAppService, IService
{
    public Task InitializeAsync()
    {
        inAppManager.OnPurchaseSuccessAction += OnPurchaseSuccess;
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        inAppManager.OnPurchaseSuccessAction -= OnPurchaseSuccess;
        return Task.CompletedTask;
    }

    private static void OnPurchaseSuccess(PlatformPurchase purchase, bool isProductPurchase) =>
        SignalBus.Get<InterstitialAdsInAppPurchaseSuccess>().Invoke(purchase.Product.Id);
}
