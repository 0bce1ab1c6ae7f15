using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store.Rounding;
using Oravine.Game.Economy.Store.Shelves;

namespace Oravine.Game.Economy.Store.Sales;

/// <summary>Whether the store gives more coins for the money just now.</summary>
public interface IStoreSaleService
{
    /// <summary>Sets the kind of sale up, when the player first comes to the store.</summary>
    void CheckSaleFirstInitialized();

    /// <summary>Lets offers outside of the store promise what the store would; only the store itself begins a sale.</summary>
    void ShowOnOffers();

    /// <summary>Takes over the sale of this moment, or its end. True when another one has begun since the last time.</summary>
    bool TryStartSale();

    /// <summary>Not above 0 while there is no sale.</summary>
    int GetRemainingSaleDurationInSeconds();

    /// <summary>The end of the present sale; none while there is no sale.</summary>
    DateTime? GetActiveSaleEndTimeUtc();

    /// <summary>Whether a present sale is to be seen outside of the store too.</summary>
    bool IsActiveSaleBadgeEnabled();

    /// <summary>Names the present sale in reports.</summary>
    string GenerateEventId();
}

/// <summary>What every kind of sale does when one begins or ends.</summary>
public sealed class SaleAnnouncer(
    InAppModelConverterService classic, DynamicInAppModelConverterService dynamic, IGlobalRoundingService rounding, Lazy<LiveEventAnalyticsService> analytics)
{
    public const string EventName = "store_sale";

    public static string EventIdOf(DateTime startUtc, DateTime endUtc) => StringUtils.GenerateEventId(EventName, startUtc, endUtc);

    public void Begin(DateTime startUtc, DateTime endUtc)
    {
        analytics.Value.SendPromotionActivationStat(EventName, "Store Sale", startUtc, endUtc, EventIdOf(startUtc, endUtc), configurationSource: null, isSale: false);
        rounding.Reset();
    }

    /// <summary>Saves whether a sale runs, and lets the shelves follow.</summary>
    public void Settle(bool inSale)
    {
        StoreData.PlayerActivityTrackRecord.inSale = inSale;
        StoreData.SaveData();
        Show(inSale, StoreData.SaleMultiplier);
    }

    public void Show(bool inSale, float multiplier)
    {
        classic.UpdateInSaleData(inSale, multiplier);
        dynamic.UpdateInSaleData(inSale, multiplier);
    }
}
