using Oravine.Game.Base.Analytics.Parameters;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData.Currencies;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Base.Analytics;

/// <summary>Adds to the event of a gain what a feature knows of its own goods. It is shown every gain.</summary>
public interface IEarnedEventDecorator
{
    void DecorateEarnedEvent(IAnalyticsEvent earned, InventoryUpdateRequest request);
}

// What the player gains.
public partial interface IAppCycleAnalyticsService
{
    /// <param name="productID">The product that it came with, if it was bought.</param>
    void SendEarnedStat(InventoryUpdateRequest request, string? productID);
}

public sealed partial class AppCycleAnalyticsService
{
    private Lazy<IEarnedEventDecorator[]> _earnedDecorators = null!;
    private Lazy<IDynamicCurrencyAnalyticsProvider> _dynamicCurrencyAnalyticsProvider = null!;

    [Inject]
    public void InjectEarning(Lazy<IEarnedEventDecorator[]> earnedDecorators, Lazy<IDynamicCurrencyAnalyticsProvider> dynamicCurrencyAnalyticsProvider) =>
        (_earnedDecorators, _dynamicCurrencyAnalyticsProvider) = (earnedDecorators, dynamicCurrencyAnalyticsProvider);

    public void SendEarnedStat(InventoryUpdateRequest request, string? productID)
    {
        var (payload, reason) = (request.Payload, request.Payload.Reason);
        if (reason == InventoryUpdateReason.IAPSoftCurrency && request.GroupType is nameof(GiftType.Booster) or nameof(GiftType.NewPrebooster))
            return;

        var reasonText = reason.GetEnumMemberValue();
        var earned = CreateEvent("earned")
            .AddParam("amount", request.Amount)
            .AddParam("reason", reasonText)
            .AddParam("product_id", string.IsNullOrEmpty(productID) ? reasonText : productID)
            .AddParam("status", 1)
            .AddParam("type", request.GiftTypeString)
            .AddParam("group_type", request.GroupType)
            .AddParam("coins_amount", request.ValueInCoins)
            .AddParam("level_source", reason == InventoryUpdateReason.DailyPuzzle ? LocalLevels : ResolveOtaConfig());
        AddOrigin(earned, request, productID);

        earned.AddParams(payload.ExtraInfoStreaming);
        foreach (var (key, value) in payload.ExtraInfo)
            earned.AddParam(key == "gameState" ? "game_state" : key, value);
        With(earned, ParameterGroup.LevelBalancing, ParameterGroup.RoundProgress);

        // These are given in minutes.
        if (request.GroupType is nameof(GiftType.LimitedBooster) or nameof(GiftType.NewLimitedPrebooster))
            earned.AddParam("duration", request.Amount * 60);
        if (payload.IsWithCachedDefaults)
            OverrideLevelAnalyticsWithCurrent(earned);
        if (IsDailyUpdateReason(reason))
            AddDailyPuzzle(earned, earned: true, reason);
        if (request is { GroupType: nameof(GiftType.DynamicCurrency), GiftData: DynamicCurrencyGiftData currency })
            AddEventCurrency(earned, currency);
        earned.Send(flushImmediately: true);
    }

    private static bool IsDailyUpdateReason(InventoryUpdateReason reason) => reason
        is InventoryUpdateReason.Dailyquest
        or InventoryUpdateReason.CooldownFinished
        or InventoryUpdateReason.SkipCooldown
        or InventoryUpdateReason.DailyQuestMissionComplete;

    private void AddOrigin(IAnalyticsEvent earned, InventoryUpdateRequest request, string? productId)
    {
        var payload = request.Payload;
        if (payload.Reason == InventoryUpdateReason.PerProgress)
            With(earned, ParameterGroup.TimedLevel, ParameterGroup.SuperBoosterOfWonLevel);
        if (request.GiftData?.giftType == GiftType.Pack && payload.ExtraInfo.GetValueOrDefault("pack_id") is { } packId)
            earned.AddParams(CardPacks.GetPackEarnedParams($"{packId}", request.Amount));
        AddLatestPurchase(earned, productId);
        foreach (var decorator in _earnedDecorators.Value)
            decorator.DecorateEarnedEvent(earned, request);
        if (payload.Reason == InventoryUpdateReason.GoldenCollection)
            With(earned, ParameterGroup.GoldenTileOrigin);
    }

    private void AddEventCurrency(IAnalyticsEvent earned, DynamicCurrencyGiftData currency)
    {
        var parameters = new Dictionary<string, object?>(earned.AddParam("currency_name", currency.currencyName).AsDictionary());
        _dynamicCurrencyAnalyticsProvider.Value.DecorateEvent(parameters, earned.Name, currency);
        earned.AddParams(parameters);
    }
}
