using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Economy.Store.Sales;

/// <summary>
/// A sale of so many hours, the first one some time after the first visit, the next whenever the player comes by after a pause.
/// It goes by the clock of the machine.
/// </summary>
public sealed class DefaultStoreSaleService(SaleAnnouncer announcer) : IStoreSaleService
{
    private const float Multiplier = 1.5f;

    private static PlayerActivityTrackRecord Record => StoreData.PlayerActivityTrackRecord;

    // What is known may be of another kind of sale.
    private static bool IsKnown => Record is { saleInitialized: true, isCalendricSale: false };

    public void CheckSaleFirstInitialized()
    {
        if (!IsKnown)
            Begin(Stage.Clock.UtcNow.AddHours(StoreData.SaleDurationAsHours));
    }

    public void ShowOnOffers() => announcer.Show(GetRemainingSaleDurationInSeconds() >= 0, Multiplier);

    public bool TryStartSale()
    {
        CheckSaleFirstInitialized();
        if (Stage.Clock.UtcNow > Record.saleEndTime.AddDays(StoreData.SaleStartsNDaysLater))
            Begin(Stage.Clock.UtcNow);

        var isActive = GetRemainingSaleDurationInSeconds() >= 0;
        var isNew = isActive && !Record.inSale;
        if (isNew)
            announcer.Begin(Stage.Clock.ToUtc(Record.saleStartTime), Stage.Clock.ToUtc(Record.saleEndTime));
        Record.saleMultiplier = Multiplier;
        announcer.Settle(isActive);
        return isNew;
    }

    public int GetRemainingSaleDurationInSeconds() => IsKnown ? StoreData.GetRemainingSaleDurationInSeconds() : -1;

    // Whoever shows the time left goes by the server's clock.
    public DateTime? GetActiveSaleEndTimeUtc() =>
        GetRemainingSaleDurationInSeconds() >= 1 ? ServerClock.Current.UtcNow + (Stage.Clock.ToUtc(Record.saleEndTime) - Stage.Clock.UtcNow) : null;

    public bool IsActiveSaleBadgeEnabled() => false;

    public string GenerateEventId() => SaleAnnouncer.EventIdOf(Stage.Clock.ToUtc(Record.saleStartTime), Stage.Clock.ToUtc(Record.saleEndTime));

    private static void Begin(DateTime start)
    {
        (Record.saleStartTime, Record.saleEndTime) = (start, start.AddHours(StoreData.SaleDurationAsHours));
        (Record.saleInitialized, Record.isCalendricSale) = (true, false);
        StoreData.SaveData();
    }
}
