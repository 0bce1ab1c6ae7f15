using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Economy.Store.Shelves;
using Oravine.Game.Play.Leaving.Offers;

namespace Oravine.Game.Economy.Store.Screens;

/// <summary>Sells one product of the store as its card describes it, and lets the player see it arrive.</summary>
public sealed class BundleController(InAppBundleParam offer)
{
    private IReadOnlyDictionary<string, object?>? _bannerPurchaseParams;

    /// <summary>Where the card stands, for the report of its purchase; none in the store itself.</summary>
    public string? ImpressionSource { get; init; }

    public void SetBannerPurchaseParams(IReadOnlyDictionary<string, object?> parameters) => _bannerPurchaseParams = parameters;

    public void OnPurchaseButtonDown() => QiroApplication.RootContainer.Resolve<InAppController>().BuyProduct(new(offer.ID)
    {
        PromisedCoins = offer.SaleParam.CoinAmount,
        AnalyticsParams = CreateAnalyticsParams(),
        onPurchaseSuccessAction = () => StoreData.ApplyPurchase(offer.ID, useQueue: true, offer.SaleParam.CoinAmount),
        onPurchaseCompletedScreenClosedAction = OnPurchaseCompletedScreenClosed,
    });

    private Dictionary<string, object?> CreateAnalyticsParams()
    {
        var parameters = _bannerPurchaseParams?.ToDictionary() ?? [];
        if (ImpressionSource != null)
            parameters["impression_source"] = ImpressionSource;
        return parameters;
    }

    // What waited for lives or coins behind the store goes on when it closes, and must find them.
    private void OnPurchaseCompletedScreenClosed()
    {
        LifeSystemData.ClaimLifeQueue();
        SignalBus.Get<StorePurchaseClaimedSignal>().Invoke();
        if (offer.IsSpecialOffer)
            SignalBus.Get<FailScreenFunnelOfferPurchaseCompleteSignal>().Invoke();
        new CloseStoreCommand(CloseStoreReason.Purchase).Execute();
        ShowStorePurchaseRewardsCommand.ReturnHomeAndPlayRewards().Forget(ErrorTags.IAP);
    }
}
