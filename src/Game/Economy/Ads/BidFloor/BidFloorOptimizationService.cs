/*
 * Binds the bid floor classes and feeds the history that their requests are built from.
 * InitializeAsync only listens for the finished login; OnAuthenticationFinished then prepares the
 * model and subscribes to loaded adverts, ended adverts and purchases. Each of those handlers
 * turns its event into one call on BidFloorDataModel, which saves at once.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Ads.Interstitials;
using Oravine.Game.Economy.Ads.Network;
using Oravine.Game.Economy.Ads.Rewarded;
using Oravine.Game.Economy.Store.Platform;
using Oravine.Game.Economy.Store.Purchases;

namespace Oravine.Game.Economy.Ads.BidFloor;

[RootInstaller]
public sealed class BidFloorOptimizationInstaller : Installer
{
    protected override void Install(Container bind)
    {
        // Bound as itself too, since the services below ask for the class and not for an
        // interface.
        bind.Single<BidFloorDataModel>().AsInterfacesAndSelf().With(nameof(BidFloorDataModel));
        bind.Single<BidFloorOptimizationService>().AsInterfaces();
        bind.Single<BidFloorFetcherService>().AsInterfaces();
        bind.Single<BidFloorStateService>().AsInterfaces();
    }
}

/// <summary>Writes adverts and purchases into the history, from the login on.</summary>
public sealed class BidFloorOptimizationService(BidFloorDataModel model, ITimeProvider time, InAppManager purchases, IIapService products) : IService
{
    private readonly Subscriptions _subscriptions = new();

    public Task InitializeAsync()
    {
        _subscriptions.On<OnAuthenticationFinishedSignal>(OnAuthenticationFinished);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        // Does nothing if the login never came, as removing an absent handler is allowed.
        purchases.OnPurchaseSuccessAction -= HandlePurchaseSuccess;
        return Task.CompletedTask;
    }

    private void OnAuthenticationFinished()
    {
        // Drops the login subscription, so a second login can't attach the purchase handler twice
        // and count each purchase double.
        _subscriptions.Clear();
        // Creates the entries of both advert types and zeroes the session's counts, so it comes
        // before events are recorded.
        model.Initialize();
        // Compares day numbers of server time: a last sync at 86,399,999 ms is day 0 and
        // 86,400,000 is day 1, so the daily counts return to 0.
        model.TryResetDailyAdCounters(time.ServerTimeInMilliseconds);
        purchases.OnPurchaseSuccessAction += HandlePurchaseSuccess;
        _subscriptions
            .On(SignalBus.Get<MaxAdsLoadedSignal>(), HandleAdLoaded)
            .On<RewardedAdsHiddenSignal>(HandleRewardedAdHidden)
            .On<InterstitialAdsEndSignal>(HandleInterstitialAdEnd);
    }

    private void HandlePurchaseSuccess(PlatformPurchase purchase, bool isProductPurchase)
    {
        if (isProductPurchase)
            model.RegisterPurchase((float)products.GetDollarEquivalent(purchase.Product.Id), time.ServerTimeInMilliseconds);
    }

    /// <summary>
    /// Revenue is for one advert, and the history holds it per thousand: 0.004 dollars become 4. It
    /// is noted at loading, whether or not the advert is shown later.
    /// </summary>
    private void HandleAdLoaded(MaxAdsLoadedSignalPayload loaded) =>
        model.RegisterEcpmValue(AdUnitTypeHelper.FromString(loaded.ImpressionSource), (float)(loaded.AdInfo.Revenue * 1000));

    private void HandleRewardedAdHidden() => model.RegisterWatchedAd(AdUnitType.Rewarded, time.ServerTimeInMilliseconds);

    private void HandleInterstitialAdEnd() => model.RegisterWatchedAd(AdUnitType.Interstitial, time.ServerTimeInMilliseconds);
}
