using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Play.AreYouSure;

namespace Oravine.Game.Play.Leaving.Offers;

/// <summary>The offer below a lost level as events tell of it, and the content that stood above it.</summary>
public sealed class FailScreenAnalyticsData(FailScreenDynamicBundleData bundleData, FailScreenContentFlowController? flowController)
{
    public FailScreenDynamicBundleData CurrentBundleData => bundleData;

    public string Content { get; } = flowController?.GetCurrentContentFlowName() ?? "";

    public string OfferToggle => bundleData.InAppTypeToggleString;

    public string ProductID => bundleData.InAppModel?.id ?? "";

    public string ProductName => bundleData.InAppModel?.name ?? "";

    public float Price => (float)(bundleData.InAppModel?.localizedPrice ?? 0);

    public float PricePointUSD => ProductID.Length == 0 ? 0 : (float)QiroApplication.RootContainer.Resolve<IIapService>().GetDollarEquivalent(ProductID);

    public string Currency => bundleData.InAppModel?.isoCurrencyCode ?? "";

    public string Source => AreYouSurePopUp.Name;

    public string SKU => ProductID;

    private List<GiftData> Gifts => bundleData.InAppModel?.giftData ?? [];

    public AreYouSureBundleAnalyticsData GetAreYouSureAnalyticsData() => new(OfferToggle, ProductID, ProductName, Price, PricePointUSD, Currency, Source, SKU, Gifts);

    public void DecorateWithRewardParam(IDictionary<string, object?> resultDict) => RewardsUtil.AddAllRewardParams(resultDict, Gifts);
}
