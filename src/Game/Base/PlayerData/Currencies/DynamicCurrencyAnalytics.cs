using Oravine.Game.Base.Common;

namespace Oravine.Game.Base.PlayerData.Currencies;

/// <summary>What the owner of a currency adds to the reports about it.</summary>
public interface IDynamicCurrencyAnalytics
{
    Dictionary<string, object?>? GetAdditionalEarnedAnalytics();

    Dictionary<string, object?>? GetAdditionalSpentAnalytics();

    void GetGenericData(Dictionary<string, object?> eventData, string eventName, GiftData giftData);
}

public interface IDynamicCurrencyAnalyticsProvider
{
    /// <summary>From now on this one adds to the reports.</summary>
    void Initialize(IDynamicCurrencyAnalytics analyticsController);

    void DecorateEvent(Dictionary<string, object?> eventData, string eventName, GiftData giftData);
}

/// <summary>Lets the mini-game that runs add to all reports about earned currencies.</summary>
public sealed class DynamicCurrencyAnalyticsProvider : IDynamicCurrencyAnalyticsProvider
{
    private IDynamicCurrencyAnalytics? _currencyAnalytics;

    public void Initialize(IDynamicCurrencyAnalytics analyticsController) => _currencyAnalytics = analyticsController;

    public void DecorateEvent(Dictionary<string, object?> eventData, string eventName, GiftData giftData) =>
        _currencyAnalytics?.GetGenericData(eventData, eventName, giftData);
}
