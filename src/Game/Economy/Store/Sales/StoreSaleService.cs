using Oravine.Game.Events.LiveOps;

namespace Oravine.Game.Economy.Store.Sales;

/// <summary>
/// The store's sales: those of a calendar, or one that comes back by itself, as the configuration says. What the player
/// sees on the shelves and gets for it is settled when the store opens.
/// </summary>
public sealed class StoreSaleService(CalendricStoreSaleService calendar, DefaultStoreSaleService recurring) : IStoreSaleService
{
    private IStoreSaleService Sales => LiveOpsFeatureFlagConfigData.Instance.model.storeSaleConfigEnabled ? calendar : recurring;

    public bool TryStartSale() => Sales.TryStartSale();

    public DateTime? GetActiveSaleEndTimeUtc() => Sales.GetActiveSaleEndTimeUtc();

    public bool IsActiveSaleBadgeEnabled() => Sales.IsActiveSaleBadgeEnabled();
}
