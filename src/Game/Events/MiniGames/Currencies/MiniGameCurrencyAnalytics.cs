using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData.Currencies;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Events.MiniGames.Currencies;

/// <summary>Adds the running event to the reports about its currency.</summary>
public sealed class MiniGameCurrencyAnalytics(IDynamicCurrencyService dynamicCurrencyService) : IDynamicCurrencyAnalytics
{
    private MiniGameLiveOpData? _miniGameLiveOpData;
    private IMiniGameAnalyticsController? _miniGameAnalyticsController;

    public void Initialize(MiniGameLiveOpData liveOpData, IMiniGameAnalyticsController miniGameAnalyticsController) =>
        (_miniGameLiveOpData, _miniGameAnalyticsController) = (liveOpData, miniGameAnalyticsController);

    /// <summary>The event is over, and its successor may use the same currency.</summary>
    public void Deinitialize() => _miniGameLiveOpData = null;

    public Dictionary<string, object?> GetAdditionalSpentAnalytics()
    {
        if (_miniGameLiveOpData is not { } data)
            return [];
        var fields = GetCommonEntries(data);
        MiniGameUtils.AddMergeLiveOpAnalytics(data, fields);
        fields["reason"] = IsScripted(data) ? "MiniGameAction" : "MergeItemProduced";
        _miniGameAnalyticsController?.AddMiniGameSpecificAnalytics(fields, MiniGameConst.SpentEventName);
        return fields;
    }

    public Dictionary<string, object?> GetAdditionalEarnedAnalytics()
    {
        if (_miniGameLiveOpData is not { } data)
            return [];
        var fields = GetCommonEntries(data);
        if (!IsScripted(data))
            fields["amount"] = dynamicCurrencyService.GetCurrencyQueue(data.Config?.GeneralSettings?.DynamicCurrencyName ?? "");
        MiniGameUtils.AddMergeLiveOpAnalytics(data, fields);
        _miniGameAnalyticsController?.AddMiniGameSpecificAnalytics(fields, MiniGameConst.EarnedEventName);
        return fields;
    }

    public void GetGenericData(Dictionary<string, object?> eventData, string eventName, GiftData giftData)
    {
        if (_miniGameLiveOpData is not { } data || giftData is not DynamicCurrencyGiftData gift || gift.currencyName != data.Config?.GeneralSettings?.DynamicCurrencyName)
            return;
        eventData.Merge(GetCommonEntries(data));
        eventData["currency_event_id"] = data.EventId;
        eventData["reward_" + gift.currencyName] = gift.amount;
    }

    private static bool IsScripted(MiniGameLiveOpData data) => data.EventSubType == MiniGameConst.DynamicMiniGameSubtype;

    private static Dictionary<string, object?> GetCommonEntries(MiniGameLiveOpData data) => new()
    {
        ["coins_amount"] = 0, ["group_type"] = data.Config?.GeneralSettings?.CurrencyType, ["type"] = nameof(GiftType.DynamicCurrency),
    };
}
