using Oravine.Engine.Scenes;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store.Rounding;

namespace Oravine.Game.Economy.Store.Sales;

/// <summary>Follows the calendar of sales. What the player sees on the shelves and gets for it is settled when the store opens.</summary>
public sealed class StoreSaleService(IGlobalRoundingService rounding) : IStoreSaleService
{
    private readonly record struct Window(DateTime Start, DateTime End, SaleConfigModel Sale);

    private static PlayerActivityTrackRecord Record => StoreData.PlayerActivityTrackRecord;

    public DateTime? GetActiveSaleEndTimeUtc() => FindCurrent()?.End;

    public bool IsActiveSaleBadgeEnabled() => FindCurrent() is { Sale.saleBadgeEnabled: true };

    /// <summary>Takes over the sale of this moment, or its end. True when another one has begun since the last time.</summary>
    public bool TryStartSale()
    {
        var current = FindCurrent();
        var isNew = current is { } begun && Record.saleStartTime != begun.Start;
        if (current is { } sale)
        {
            (Record.saleStartTime, Record.saleEndTime) = (sale.Start, sale.End);
            (Record.saleInitialized, Record.isCalendricSale) = (true, true);
            Record.saleMultiplier = sale.Sale.promotionRatio + 1;
        }

        if (isNew)
            rounding.Reset();
        Record.inSale = current != null;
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
