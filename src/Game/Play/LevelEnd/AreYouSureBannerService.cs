using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Economy.Store.Shelves;

namespace Oravine.Game.Play.LevelEnd;

/// <summary>Chooses what is offered to a player who is about to give a level up.</summary>
public sealed class AreYouSureBannerService(StoreLayoutService store, InAppController purchases)
{
    /// <summary>The special offer that is on the store's shelves now; none after the last one, or while nothing can be bought.</summary>
    public InAppBundleParam? FindOffer()
    {
        if (!purchases.IsInitialized)
            return null;
        var shelves = store.GetAll();
        return shelves.Large.Concat(shelves.Medium).Concat(shelves.Small).FirstOrDefault(static offer => offer.IsSpecialOffer);
    }
}

[RootInstaller]
public sealed class AreYouSureBannerServiceInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<AreYouSureBannerService>();
}
