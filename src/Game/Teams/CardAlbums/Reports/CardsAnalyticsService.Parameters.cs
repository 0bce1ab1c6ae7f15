/*
 * Builds the parameter groups and the opening part of the events that the signal handlers send.
 * The Begin methods start an event with the album's base parameters, and handlers then chain
 * further groups such as Pack, Card or Trading. Values come from the active event and from the
 * provider in _album, so they describe the album at the moment of sending. Lookups that fail go
 * through NotFound, which logs and lets the event go out without that group.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Teams.CardAlbums.Trading;

namespace Oravine.Game.Teams.CardAlbums.Reports;

// The groups of parameters that the events share. A group whose subject is unknown is null, and adds nothing.
public sealed partial class CardsAnalyticsService
{
    private static int Indicator(bool value) => value ? 1 : 0;

    /// <summary>
    /// Rewards are first broken down into gifts, whose coin values are summed; no rewards count as
    /// 0.
    /// </summary>
    private static int RewardValue(GenericRewardsData? rewards) =>
        rewards == null ? 0 : RewardsUtil.GetAggregatedGiftsFromGenericRewards(rewards).Sum(GiftUtil.GetValueOfGiftInCoin);

    /// <summary>
    /// No rewards give an empty dictionary rather than null, so SetProgression can merge the result
    /// straight away.
    /// </summary>
    private static Dictionary<string, object?> Rewards(GenericRewardsData? rewards)
    {
        Dictionary<string, object?> fields = [];
        if (rewards != null)
            RewardsUtil.AddAllRewardParams(fields, CardsDataUtility.GetRewardItemsAllRewards(rewards));
        return fields;
    }

    private static Dictionary<string, object?>? Set(SetViewData? set) => set == null ? null : CardsDataUtility.GetBaseSetParams(set);

    /// <summary>
    /// The base and reward fields are copied into a new dictionary, and the three entries below
    /// replace any of the same name.
    /// </summary>
    private static Dictionary<string, object?> SetProgression(SetViewData set) => new(CardsDataUtility.GetBaseSetParams(set).Merge(Rewards(set.Rewards)))
    {
        ["set_completed_ind"] = Indicator(set.IsComplete),
        ["unique_cards_collected"] = CardsDataUtility.GetSetUniqueCollectedCards(set),
        ["total_cards_collected"] = CardsDataUtility.GetSetTotalCollectedCards(set),
    };

    private static Dictionary<string, object?> Trading(TradingPopupEventPayload trade) =>
        new() { ["collector_hashed_id"] = trade.FriendId, ["sender_hashed_id"] = trade.MyHashedId, ["remained_cards_to_send"] = trade.RemainedCardsToSend };

    private static Dictionary<string, object?>? InventoryUpdate(InventoryUpdatePayload? payload)
    {
        if (payload == null)
            return null;

        // The reason goes in first, followed by the two groups of extra information.
        var fields = new Dictionary<string, object?> { ["reason"] = payload.Reason.ToString() }.Merge(payload.ExtraInfo).Merge(payload.ExtraInfoStreaming);
        // Repeats the grant's event id under a name that marks it as the source, since the album
        // has an event id too. With event_id "a", source_event_id also becomes "a", unless the
        // extra information already supplied one, which TryAdd keeps.
        if (fields.TryGetValue("event_id", out var sourceEventId))
            fields.TryAdd("source_event_id", sourceEventId);
        return fields;
    }

    private IAnalyticsEvent Begin(string name) => CreateEvent(name).AddParams(Base());

    private IAnalyticsEvent BeginTyped(string name) => Begin(name).AddParam("type", _album.EventType).AddParam("sub_type", _album.EventSubType);

    private IAnalyticsEvent BeginPopup(string name, CardsSpecialEventPopupBasePayload popup) =>
        BeginTyped(name).AddParam("page_name", popup.PageName).AddParam("source", popup.Source);

    /// <summary>
    /// A null page is passed on as the step.
    /// </summary>
    private IAnalyticsEvent BeginInfo(string name, int? page) => Begin(name).AddParam("source", "album_page").AddParam("type", _album.EventType).AddParam("step", page);

    /// <summary>
    /// Null outside an active album, so an event can still be sent then, only without the album's
    /// parameters.
    /// </summary>
    private Dictionary<string, object?>? Base() => activeEvent.IsActive ? _album.GetBaseCardAnalyticsParams() : null;

    /// <summary>
    /// Progress of the whole album. OnSetOpened uses two of these names for figures of a single
    /// set.
    /// </summary>
    private Dictionary<string, object?> AlbumProgression() => new()
    {
        ["total_cards_in_album"] = activeEvent.TotalCardsInAlbum,
        ["total_cards_collected"] = activeEvent.TotalCardsCollected,
        ["unique_cards_collected"] = activeEvent.UniqueCardsCollected,
        ["season_bar_progress"] = $"{activeEvent.SeasonBarProgress:F4}",
        ["acc_unique_rarity_collected"] = activeEvent.UniqueCardsTotalRarityValue,
    };

    private Dictionary<string, object?>? Pack(string? packId, string packUuid, bool withAmount)
    {
        // A grant without a pack is normal, so an empty id returns quietly, while an id missing
        // from the configuration is logged as an error.
        if (string.IsNullOrEmpty(packId))
            return null;
        if (!_album.TryGetPackConfigById(packId, out var pack))
            return NotFound("Pack config not found, returned null");

        Dictionary<string, object?> fields = new()
        {
            ["pack_uuid"] = packUuid, ["pack_id"] = packId, ["pack_type"] = CardsDataUtility.GetPackTypeString(pack.Tooltip), ["rarity"] = pack.Tooltip,
        };
        // The amount is the configured pack size, not a count of the cards received.
        if (withAmount)
            fields["amount"] = pack.Size;
        return fields;
    }

    private Dictionary<string, object?>? Card(string? cardId, bool withType = true)
    {
        if (!_album.TryGetCardConfigById(cardId, out var card))
            return NotFound("Card config not found, returned null");

        Dictionary<string, object?> fields = new()
        {
            ["card_id"] = card.Id, ["card_name"] = card.LocalizationKey, ["position"] = card.Position, ["rarity"] = card.Rarity,
            ["tradable_card_ind"] = Indicator(card.Tradable),
        };
        // Callers whose event already carries the album's type under "type" pass false, as the
        // clicked trading pop-up does, to keep the two meanings apart.
        if (withType)
            fields["type"] = card.TypeName;
        return fields;
    }

    /// <summary>
    /// Adds nothing and logs nothing when the card belongs to no known set; SetByCard logs that
    /// case and also adds the set's unique count.
    /// </summary>
    private Dictionary<string, object?>? SetOf(string? cardId) => Set(_album.GetSetDataByCardId(cardId));

    private Dictionary<string, object?>? SetByCard(string cardId) => _album.GetSetDataByCardId(cardId) is { } set
        ? new(CardsDataUtility.GetBaseSetParams(set)) { ["set_unique_cards_collected"] = CardsDataUtility.GetSetUniqueCollectedCards(set) }
        : NotFound("set config not found, returned null");

    /// <summary>
    /// Returns null so that a failed lookup can log and leave its group out in one expression.
    /// </summary>
    private Dictionary<string, object?>? NotFound(string message)
    {
        logger.Error(message, CardsLiveOpConst.CardsLogsTag);
        return null;
    }
}
