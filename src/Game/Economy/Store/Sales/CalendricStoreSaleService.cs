using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store.Rounding;

namespace Oravine.Game.Economy.Store.Sales;

/// <summary>Sales that come back every week.</summary>
public sealed class CalendricStoreSaleService(IGlobalRoundingService rounding) : IStoreSaleService
{
    private readonly record struct Window(DateTime Start, DateTime End, SaleConfigModel Sale);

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

    // Of several at a time, the one that began first.
    private static Window? FindCurrent()
    {
        var now = Stage.Clock.UtcNow;
        Window? first = null;
        foreach (var sale in StoreSaleConfigData.Instance.model.saleList)
        {
            foreach (var day in sale.startedDays)
            {
                var start = now.Date.AddDays(day - now.DayOfWeek).AddMinutes(Durations.ConvertStringHourToMinutes(sale.startTime));
                if (start > now)
                    start = start.AddDays(-7);
                var window = new Window(start, start.AddHours(sale.durationInHours), sale);
                if (now < window.End && !(first?.Start <= start))
                    first = window;
            }
        }

        return first;
    }
}
