using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Home.Social.Gifts;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Teams.CardAlbums;

/// <summary>Builds an album's view data, counts in them, and puts them into the words of reports.</summary>
public static class CardsDataUtility
{
    private const int LeastReportedCards = 12;

    public static SetViewData SetDataToViewData(
        SetData setData, AlbumSeasonDataModel dataModel, CardsAssetsController assetsController, SeasonalAlbumSetsColorsRegistry colorsRegistry)
    {
        var cards = (setData.Cards ?? []).ToDictionary(card => card.Id, card => CardDataToViewData(card, dataModel, assetsController));
        return new()
        {
            Rewards = setData.Rewards, Position = setData.Position, SetId = setData.Id, CardsData = cards,
            NewCardsAmount = { Value = cards.Values.Count(card => card.IsNew.Value) },
            SetComponentAsset = assetsController.GetCardsLiveOpAsset(setData.Id),
            LocalizationKey = setData.Asset?.LocalizationKey ?? "",
            SetColor = colorsRegistry.GetSetColor(setData.Position - 1),
        };
    }

    public static CardViewData CardDataToViewData(CardData cardData, AlbumSeasonDataModel dataModel, CardsAssetsController assetsController) => new()
    {
        Rarity = cardData.Rarity, Position = cardData.Position, Type = cardData.Type, Tradable = cardData.Tradable, Id = cardData.Id,
        LocalizationKey = cardData.Asset?.LocalizationKey ?? "",
        IsExists = dataModel.IsCardExists(cardData.Id),
        Amount = dataModel.GetCardAmount(cardData.Id),
        IsNew = { Value = dataModel.IsNewCard(cardData.Id) },
        Asset = assetsController.GetCardsLiveOpAsset(cardData.Id),
    };

    public static Dictionary<string, T> GetSortedPositionDictionary<T>(IEnumerable<SetViewData> setsData, Func<SetViewData, T> elementSelector) =>
        setsData.OrderBy(set => set.Position).ToDictionary(set => KeyOf(set.Position, set.SetId), elementSelector);

    public static int GetAccumulatedUniqueRarityCollected(IEnumerable<CardViewData> cards) => cards.Where(card => card.IsExists).Sum(card => card.Rarity);

    public static int GetSetTotalCollectedCards(SetViewData set) => set.CardsData.Values.Sum(card => card.Amount);

    public static int GetSetUniqueCollectedCards(SetViewData set) => set.CardsData.Values.Count(card => card.IsExists);

    public static float GetSetProgressBar(SetViewData set) => set.CardsData.Count == 0 ? 0 : (float)GetSetUniqueCollectedCards(set) / set.CardsData.Count;

    public static Dictionary<string, object?> GetBaseSetParams(SetViewData set) =>
        new() { ["set_id"] = set.SetId, ["set_name"] = set.LocalizationKey, ["set_number"] = set.Position };

    public static Dictionary<string, object?> GetBaseAnalyticsParams(CardsLiveOpData data) => new()
    {
        ["event_id"] = data.EventId,
        ["parent_event_id"] = data.ParentEventId,
        ["album_id"] = data.Analytics.AlbumId,
        ["start_date"] = data.StartDate,
        ["end_date"] = data.EndDate,
        ["time_left"] = (int)LiveOpsUtility.TimeLeft(data.EndDate, Stage.Clock.UtcNow.ToUnixTimeMilliseconds()).TotalMinutes,
        ["iteration"] = data.SubEventIndex,
        ["max_iteration"] = data.LastSubEventIndex,
    };

    public static string GetPackTypeString(int packTooltip) => packTooltip < 1 ? "pack_new" : $"pack_{packTooltip}_stars";

    /// <summary>Whether the card's set is complete; true for a card of no set.</summary>
    public static bool GetIfLastCardInSet(IEnumerable<SetViewData> sets, string cardId) =>
        sets.FirstOrDefault(set => set.CardsData.ContainsKey(cardId))?.IsComplete ?? true;

    /// <summary>Describes a grant that has been added: each copy with the amount that the player had right after it.</summary>
    public static Dictionary<string, object?> GetCollectedCardsAnalyticsData(IReadOnlyList<string> cards, ICardsDataProvider dataProvider)
    {
        Dictionary<string, object?> slots = [];
        for (var i = 0; i < Math.Max(cards.Count, LeastReportedCards); i++)
        {
            var (slot, cardId) = ($"card_{i + 1:D2}", i < cards.Count ? cards[i] : "");
            dataProvider.TryGetCardConfigById(cardId, out var card);
            (slots[$"{slot}_id"], slots[$"{slot}_type"], slots[$"{slot}_name"]) = (card?.Id, card?.TypeName, card?.LocalizationKey);
            if (i < cards.Count)
                slots[$"{slot}_count"] = card?.Amount - cards.Skip(i + 1).Count(later => later == cardId);
        }

        return slots;
    }

    /// <summary>The cards that the player has only through these gifts, which have been added.</summary>
    public static HashSet<string> CheckNewIds(IEnumerable<ReceivedGiftData> giftData, ICardsDataProvider cardsDataProvider) =>
    [
        .. giftData.GroupBy(received => received.Gift.Name)
            .Where(gifts => cardsDataProvider.TryGetCardConfigById(gifts.Key, out var card) && card.Amount == gifts.Sum(received => received.Gift.Amount))
            .Select(gifts => gifts.Key),
    ];

    public static AllRewards GetRewardItemsAllRewards(GenericRewardsData genericRewardsData) =>
        RewardsUtil.GetCalculatedRewards(RewardsUtil.GetAggregatedGiftsFromGenericRewards(genericRewardsData));

    /// <summary>What the chest holds with which a prize begins; null for any other prize.</summary>
    internal static GenericRewardsData? GetChestItems(GenericRewardsData? prize) => prize?.Rewards is [GenericRewardChestData chest, ..] ? new(chest.RewardItems) : null;

    internal static string KeyOf(int position, string id) => $"{position:D2}_{id}";
}
