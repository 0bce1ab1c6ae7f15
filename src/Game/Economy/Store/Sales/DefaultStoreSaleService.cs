using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store.Rounding;

namespace Oravine.Game.Economy.Store.Sales;

/// <summary>A sale of so many hours, the first one some time after the first visit, the next whenever the player comes by after a pause.</summary>
public sealed class DefaultStoreSaleService(IGlobalRoundingService rounding) : IStoreSaleService
{
    private const float Multiplier = 1.5f;

    private static PlayerActivityTrackRecord Record => StoreData.PlayerActivityTrackRecord;

    // What is known may be of another kind of sale.
    private static bool IsKnown => Record is { saleInitialized: true, isCalendricSale: false };

    private static bool IsActive => IsKnown && StoreData.GetRemainingSaleDurationInSeconds() >= 0;

    public DateTime? GetActiveSaleEndTimeUtc() => IsActive ? Record.saleEndTime.ToUniversalTime() : null;

    public bool IsActiveSaleBadgeEnabled() => false;

    public bool TryStartSale()
    {
        if (!IsKnown)
            Begin(Instants.Now.AddHours(StoreData.SaleDurationAsHours));
        else if (Instants.Now > Record.saleEndTime.AddDays(StoreData.SaleStartsNDaysLater))
            Begin(Instants.Now);

        var isNew = IsActive && !Record.inSale;
        if (isNew)
            rounding.Reset();
        (Record.inSale, Record.saleMultiplier) = (IsActive, Multiplier);
        StoreData.SaveData();
        return isNew;
    }

    private static void Begin(DateTime start)
    {
        (Record.saleStartTime, Record.saleEndTime) = (start, start.AddHours(StoreData.SaleDurationAsHours));
        (Record.saleInitialized, Record.isCalendricSale) = (true, false);
    }
}
