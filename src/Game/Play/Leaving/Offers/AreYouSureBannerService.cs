using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Store;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Economy.Store.Sales;
using Oravine.Game.Economy.Store.Shelves;

namespace Oravine.Game.Play.Leaving.Offers;

/// <summary>Chooses what is offered to a player who is about to give a level up.</summary>
public sealed class AreYouSureBannerService(
    StoreShelves store, IStoreSaleService sales, StorePasses storePasses, InAppController purchases, IConfigDefaultsService configDefaults, IQiroPassOffer pass)
{
    private const string PassOffer = "qiro_pass";

    /// <summary>The older, weekly pass, while it can be bought.</summary>
    public IQiroPassOffer? EligiblePass => pass.IsEligibleForPurchase() ? pass : null;

    /// <summary>The season pass or the special offer, whichever is configured, and else the other. False while neither can be bought.</summary>
    public bool TryGetFailScreenBundleData(out FailScreenDynamicBundleData data)
    {
        var toggle = configDefaults.GetClientDefault("are_you_sure_bottom_banner_offer", PassOffer);
        var bundles = FetchBundles();
        var (pass, special) = (Choose(bundles, toggle, InAppType.QiroPass), Choose(bundles, toggle, InAppType.SpecialOffer));
        var (first, second) = toggle == PassOffer ? (pass, special) : (special, pass);
        data = IsValid(first) ? first : second;
        return IsValid(data);
    }

    /// <summary>The season pass of the classic store, whose shelves need not hold it.</summary>
    public FailScreenDynamicBundleData GetOldQiroPassBundleData() => Choose(FetchBundles(), PassOffer, InAppType.QiroPass);

    /// <summary>The special offer that follows one that was bought; none when that was the last.</summary>
    public FailScreenDynamicBundleData? GetNextFunnelBundleData(FailScreenDynamicBundleData bought) =>
        Choose(FetchBundles(), bought.InAppTypeToggleString, InAppType.SpecialOffer) is var next && IsValid(next) ? next : null;

    private static bool IsValid(FailScreenDynamicBundleData data) =>
        data.CurrentInAppBundle != null && (data.InAppTypeToggle != InAppType.QiroPass || data.IsQiroPassAvailable);

    private List<InAppBundleParam> FetchBundles()
    {
        sales.ShowOnOffers();
        return purchases.IsInitialized ? store.Fetch().GetAllBundleParams() : [];
    }

    private FailScreenDynamicBundleData Choose(List<InAppBundleParam> bundles, string toggle, InAppType kind)
    {
        var bundle = bundles.Find(offer => offer.InAppType == kind || (kind == InAppType.SpecialOffer && offer.IsSpecialOffer));
        return new(bundles, toggle, kind, storePasses.ForSale != null)
        {
            CurrentInAppBundle = bundle, InAppModel = (kind == InAppType.QiroPass ? GetPassModel() : null) ?? bundle?.Product,
        };
    }

    private InAppModel? GetPassModel() => EligiblePass switch
    {
        null => null,
        var pass when pass.IsPurchased() && pass.IsPremiumPassEnabled() => pass.GetCurrentPremiumModel(),
        var pass => pass.InAppModel,
    };
}

[RootInstaller]
public sealed class AreYouSureBannerServiceInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<AreYouSureBannerService>();
}
