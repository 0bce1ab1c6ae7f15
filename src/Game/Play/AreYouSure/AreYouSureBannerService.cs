using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Store;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Economy.Store.Shelves;

namespace Oravine.Game.Play.AreYouSure;

/// <summary>Chooses what is offered to a player who is about to give a level up.</summary>
public sealed class AreYouSureBannerService(StoreLayoutService store, InAppController purchases, IIapService products, IConfigDefaultsService configDefaults)
{
    private const string PassOffer = "qiro_pass";

    private string OfferToggle => configDefaults.GetClientDefault("are_you_sure_bottom_banner_offer", PassOffer);

    /// <summary>The season pass or the special offer, whichever is configured, and else the other; none while nothing can be bought.</summary>
    public InAppBundleParam? FindOffer()
    {
        if (!purchases.IsInitialized)
            return null;
        var shelves = store.GetAll();
        var offers = shelves.Large.Concat(shelves.Medium).Concat(shelves.Small).ToList();
        var (pass, special) = (offers.Find(offer => offer.InAppType == InAppType.QiroPass), offers.Find(offer => offer.IsSpecialOffer));
        return OfferToggle == PassOffer ? pass ?? special : special ?? pass;
    }

    public AreYouSureBundleAnalyticsData Describe(InAppBundleParam offer) => new(
        OfferToggle, offer.ID, offer.Product.name, (float)offer.Product.localizedPrice, (float)products.GetDollarEquivalent(offer.ID),
        offer.Product.isoCurrencyCode, "AreYouSurePopUp", offer.ID, offer.Rewards);
}
