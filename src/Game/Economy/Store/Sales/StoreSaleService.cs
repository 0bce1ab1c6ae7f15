using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Parameters;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store.Configuration;
using Oravine.Game.Economy.Store.Shelves;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Economy.Store.Sales;

/// <summary>
/// The store's sales: those of a calendar, or one that comes back by itself, as the configuration says at the start. What
/// the player sees on the shelves and gets for it is settled when the store opens, or an offer elsewhere.
/// </summary>
public sealed class StoreSaleService(INewStoreService store, DynamicStorePackageParam dynamicStore, SaleAnnouncer announcer)
    : IStoreSaleService, IListener, IParameterSource
{
    private IStoreSaleService? _sales;

    public void Listen(Subscriptions signals) => signals.On<GameDataLoadedSignal>(Initialize);

    public void Initialize()
    {
        _sales = Choose();
        var record = StoreData.PlayerActivityTrackRecord;
        if (_sales == null || record.isCalendricSale != _sales is CalendricStoreSaleService)
            (record.saleInitialized, record.inSale) = (false, false);

        // A sale that ended while the game was closed must not show on the offers outside the store.
        announcer.Settle(record.inSale && GetRemainingSaleDurationInSeconds() > 0);
    }

    public void CheckSaleFirstInitialized() => _sales?.CheckSaleFirstInitialized();

    public void ShowOnOffers() => _sales?.ShowOnOffers();

    public bool TryStartSale() => _sales?.TryStartSale() == true;

    public int GetRemainingSaleDurationInSeconds() => _sales?.GetRemainingSaleDurationInSeconds() ?? 0;

    public DateTime? GetActiveSaleEndTimeUtc() => _sales?.GetActiveSaleEndTimeUtc();

    public bool IsActiveSaleBadgeEnabled() => _sales?.IsActiveSaleBadgeEnabled() == true;

    public string GenerateEventId() => _sales?.GenerateEventId() ?? "";

    public void AddParameters(ParameterGroup group, IAnalyticsEvent analyticsEvent)
    {
        if (group == ParameterGroup.StoreSale)
            analyticsEvent.AddParam("promotion_event_id", GenerateEventId());
    }

    private static StoreSaleConfigDataModel CalendarOf(DynamicStoreConfigSaleDataModel sales) => new()
    {
        saleList =
        [
            .. (sales.SaleList ?? []).Where(sale => sale is { DurationInHours: > 0 and <= ushort.MaxValue }).Select(sale => new SaleConfigModel
            {
                startedDays = sale.StartedDays?.FindAll(Enum.IsDefined) ?? [], startTime = sale.StartTime ?? "", durationInHours = sale.DurationInHours,
                promotionRatio = sale.PromotionRatio, saleEnabled = sales.SaleEnabled, saleBadgeEnabled = sale.SaleBadgeEnabled,
            }),
        ],
    };

    private IStoreSaleService? Choose()
    {
        if (!store.IsDynamicStoreEnable())
        {
            return LiveOpsFeatureFlagConfigData.Instance.model.storeSaleConfigEnabled
                ? new CalendricStoreSaleService(() => StoreSaleConfigData.Instance.model, announcer)
                : new DefaultStoreSaleService(announcer);
        }

        if (dynamicStore.DynamicStoreConfigSaleDataModel is not { SaleEnabled: true } sales)
            return null;

        var calendar = CalendarOf(sales);
        return new CalendricStoreSaleService(() => calendar, announcer);
    }
}
