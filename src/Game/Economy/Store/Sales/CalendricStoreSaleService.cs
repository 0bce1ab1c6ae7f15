/*
 * Works out the running sale from the weekly calendar anew for each question. FindCurrent turns
 * the calendar into schedule slots and gives the window of the present one, or null. TryStartSale
 * compares that window with the player's record, writes it there and has a new sale announced;
 * ShowOnOffers passes it to the shelves without touching the record.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.LiveOps.Schedules;

namespace Oravine.Game.Economy.Store.Sales;

/// <summary>Sales that come back every week.</summary>
public sealed class CalendricStoreSaleService(Func<StoreSaleConfigDataModel> calendar, SaleAnnouncer announcer) : IStoreSaleService
{
    private static readonly CalendricLiveOpsScheduleCalculator<SaleConfigModel> Calculator = new();

    private static PlayerActivityTrackRecord Record => StoreData.PlayerActivityTrackRecord;

    public void CheckSaleFirstInitialized()
    {
        (Record.saleInitialized, Record.isCalendricSale) = (true, true);
        StoreData.SaveData();
    }

    public void ShowOnOffers()
    {
        var current = FindCurrent();
        announcer.Show(current != null, current is { } sale ? MultiplierOf(sale) : StoreData.SaleMultiplier);
    }

    public bool TryStartSale()
    {
        var current = FindCurrent();
        // Compared before the record is overwritten below; afterwards the starts would be equal
        // and no sale would count as new.
        var isNew = current is { } begun && Record.saleStartTime != begun.Start;
        if (current is { } sale)
        {
            (Record.saleStartTime, Record.saleEndTime, Record.saleMultiplier) = (sale.Start, sale.End, MultiplierOf(sale));
            (Record.saleInitialized, Record.isCalendricSale) = (true, true);
            // Begin fixes the rounding rules for the sale, so it comes before Settle lets the
            // shelves follow.
            if (isNew)
                announcer.Begin(sale.Start, sale.End);
        }

        announcer.Settle(inSale: current != null);
        return isNew;
    }

    /// <summary>
    /// Whole seconds, cut off: in the last second of a sale this is 0, while -1 means none.
    /// </summary>
    public int GetRemainingSaleDurationInSeconds() => FindCurrent() is { } sale ? (int)(sale.End - ServerClock.Current.UtcNow).TotalSeconds : -1;

    public DateTime? GetActiveSaleEndTimeUtc() => FindCurrent()?.End;

    public bool IsActiveSaleBadgeEnabled() => FindCurrent() is { Sale.saleBadgeEnabled: true };

    public string GenerateEventId() => FindCurrent() is { } sale ? SaleAnnouncer.EventIdOf(sale.Start, sale.End) : "";

    /// <summary>
    /// A promotionRatio of 0.5 gives a multiplier of 1.5.
    /// </summary>
    private static float MultiplierOf(Window sale) => sale.Sale.promotionRatio + 1;

    private Window? FindCurrent()
    {
        // Each start day becomes a slot of its own: a sale on two days gives two, with the same
        // sale as payload.
        var slots =
            from sale in calendar().saleList
            from day in sale.startedDays
            select new ScheduleConfigModel<SaleConfigModel>(day, sale.durationInHours, Durations.ConvertStringHourToMinutes(sale.startTime), sale);
        return Calculator.GetScheduledFeatureModel([.. slots]) is { CurrentSchedule: { } window, CurrentPayload: { } running }
            ? new(window.startDateTime, window.endDateTime, running)
            : null;
    }

    private readonly record struct Window(DateTime Start, DateTime End, SaleConfigModel Sale);
}
