using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Store.Sales;

namespace Oravine.Game.Economy.Store.Configuration;

/// <summary>What the backend's configuration says of the dynamic store, without the packs that can't be sold.</summary>
public sealed class DynamicStorePackageParam(ILogger logger)
{
    public DynamicStoreConfigDisplayDataModel? DynamicStoreConfigDisplayDataModel { get; private set; }

    public DynamicStoreConfigSaleDataModel? DynamicStoreConfigSaleDataModel { get; private set; }

    public void Take(DynamicStoreConfigDisplayDataModel? display, DynamicStoreConfigSaleDataModel? sale)
    {
        DynamicStoreConfigSaleDataModel = sale;
        if (display == null)
        {
            DynamicStoreConfigDisplayDataModel = null;
            return;
        }

        var packs = display.Packs?.FindAll(IsSound) ?? [];
        DynamicStoreConfigDisplayDataModel = new()
        {
            Packs = packs,
            FunnelSettings = display.FunnelSettings,
            FunnelOffers = [.. (display.FunnelOffers ?? []).Where(offer => Has(offer?.PackId)).OrderBy(offer => offer.Index)],
            StoreDisplay = display.StoreDisplay?.FindAll(HasPack) ?? [],
        };

        bool Has(string? packId) => packs.Exists(pack => pack.PackId == packId);

        bool HasPack(StoreDisplayModel? entry)
        {
            if (entry != null && (entry.Is(StoreDisplayModel.Funnel) || entry.Is(StoreDisplayModel.Pass) || Has(entry.PackId)))
                return true;

            logger.Error($"Unable to find packId for storeDisplay {entry?.OfferType}.", ErrorTags.Rewards);
            return false;
        }
    }

    private bool IsSound(DynamicStorePackageModel? pack)
    {
        if (pack is { PackId.Length: > 0, Sku.Length: > 0, GiftItems: [_, ..] gifts } && gifts.TrueForAll(gift => gift is { amount: > 0 } && Enum.IsDefined(gift.giftType)))
            return true;

        logger.Error($"The pack '{pack?.PackId}' is left out: it needs an id, a product, and gifts of known kinds with an amount.", ErrorTags.Rewards);
        return false;
    }
}
