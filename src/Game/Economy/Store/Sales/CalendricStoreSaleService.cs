using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store.Rounding;
using Oravine.Game.Events.LiveOps.Schedules;

namespace Oravine.Game.Economy.Store.Sales;

/// <summary>Sales that come back every week.</summary>
public sealed class CalendricStoreSaleService(IGlobalRoundingService rounding) : IStoreSaleService
{
    private readonly record struct Window(DateTime Start, DateTime End, SaleConfigModel Sale);

    private static readonly CalendricLiveOpsScheduleCalculator<SaleConfigModel> Calculator = new();

    public DateTime? GetActiveSaleEndTimeUtc() => FindCurrent()?.End;

    public bool IsActiveSaleBadgeEnabled() => FindCurrent() is { Sale.saleBadgeEnabled: true };

    public bool TryStartSale()
    {
        var (record, current) = (StoreData.PlayerActivityTrackRecord, FindCurrent());
        var isNew = current is { } begun && record.saleStartTime != begun.Start;
        if (current is { } sale)
        {
            (record.saleStartTime, record.saleEndTime) = (sale.Start, sale.End);
            (record.saleInitialized, record.isCalendricSale) = (true, true);
            record.saleMultiplier = sale.Sale.promotionRatio + 1;
        }

        if (isNew)
            rounding.Reset();
        record.inSale = current != null;
        StoreData.SaveData();
        return isNew;
    }

    private static Window? FindCurrent()
    {
        var slots =
            from sale in StoreSaleConfigData.Instance.model.saleList
            from day in sale.startedDays
            select new ScheduleConfigModel<SaleConfigModel>(day, sale.durationInHours, Durations.ConvertStringHourToMinutes(sale.startTime), sale);
        return Calculator.GetScheduledFeatureModel([.. slots]) is { CurrentSchedule: { } window, CurrentPayload: { } running }
            ? new(window.startDateTime, window.endDateTime, running)
            : null;
    }
}
