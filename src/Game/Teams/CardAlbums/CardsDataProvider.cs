using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Teams.CardAlbums;

public sealed class CardsDataProvider : ICardsDataProvider
{
    private AlbumViewData _albumViewData = new();
    private CardsLiveOpData _liveOpData = new();

    public string? EventType => _liveOpData.EventType;

    public string? EventSubType => _liveOpData.EventSubType;

    public float EventDuration => _liveOpData.EndDate - _liveOpData.StartDate;

    public long EventEndDate => _liveOpData.EndDate;

    public int Priority => _liveOpData.Priority ?? 0;

    public BindableProperty<TimeSpan> EventTimeLeft => _albumViewData.TimeLeft;

    private IEnumerable<SetViewData> Sets => _albumViewData.SetsData.Values;

    public void Initialize(CardsLiveOpData liveOpData, AlbumViewData albumViewData) => (_liveOpData, _albumViewData) = (liveOpData, albumViewData);

    public void OnLiveOpDataUpdate(CardsLiveOpData liveOpData) => _liveOpData = liveOpData;

    public SetViewData? GetSetDataByCardId(string? cardId) => _albumViewData.SetOf(cardId);

    public SetViewData? GetSetViewDataBySetId(string setId) => _albumViewData.SetsData.GetValueOrDefault(setId);

    public GenericRewardsData? GetAlbumGrandPrize() => _albumViewData.Prize;

    public string GetSetWithMissingCardAnalytic() => Summary(
        Sets.Where(set => set.CardsData.Count == set.CollectedCards.Value + 1),
        set => set.CardsData.Values.Where(card => !card.IsExists).Select(card => CardsDataUtility.KeyOf(card.Position, card.Id)).First());

    public string GetSetStatusJson() => Summary(Sets, set => set.CollectedCards.Value);

    public GenericRewardsData GetAllSetsRewards() => new([.. Sets.SelectMany(set => set.Rewards?.Rewards ?? [])]);

    public GenericRewardsData GetTotalAlbumRewards() => new(RewardsUtil.GetAggregateRewards([.. GetAllSetsRewards().Rewards, .. _albumViewData.Prize?.Rewards ?? []]));

    public string GetAlbumSetsReward() => Summary(Sets, set => RewardsUtil.GetAggregateRewards(set.Rewards?.Rewards ?? [])
        .GroupBy(reward => reward.Name ?? "")
        .ToDictionary(named => named.Key, named => named.Sum(reward => reward.Amount)));

    public int GetAlbumAccUniqueRarityValue() => CardsDataUtility.GetAccumulatedUniqueRarityCollected(_albumViewData.Cards);

    public int GetSetTotalCollectedCards(string setId) => CardsDataUtility.GetSetTotalCollectedCards(_albumViewData.SetsData[setId]);

    public int GetSetUniqueCollectedCards(string setId) => CardsDataUtility.GetSetUniqueCollectedCards(_albumViewData.SetsData[setId]);

    public bool TryGetPackConfigById(string? packId, [NotNullWhen(true)] out PackConfigData? packConfigData) =>
        (packConfigData = _liveOpData.Config.Packs?.GetValueOrDefault(packId ?? "")) != null;

    public bool TryGetCardConfigById(string? cardId, [NotNullWhen(true)] out CardViewData? card) => (card = GetSetDataByCardId(cardId)?.CardsData[cardId!]) != null;

    public Dictionary<string, object?> GetBaseCardAnalyticsParams() => CardsDataUtility.GetBaseAnalyticsParams(_liveOpData);

    public Dictionary<string, object?>? GetPackEarnedParams(string? packId, int amount, bool addExtraParams)
    {
        if (!TryGetPackConfigById(packId, out var pack))
            return null;

        var packType = CardsDataUtility.GetPackTypeString(pack.Tooltip);
        Dictionary<string, object?> earned = new() { [$"reward_{packType}"] = amount };
        if (addExtraParams)
            (earned["type"], earned["pack_type"], earned["album_id"]) = ("pack", packType, _liveOpData.Analytics.AlbumId);
        return earned;
    }

    public bool IsCardExists(string cardId) => TryGetCardConfigById(cardId, out var card) && card.IsExists;

    /// <summary>The ids of the sets' rewards, then that of the album's.</summary>
    public List<string> GetClaimableRewardsIds() =>
        [.. _liveOpData.Config.Sets.Select(set => _liveOpData.RewardIdOf(set.Id)), _liveOpData.RewardIdOf(_liveOpData.Analytics.AlbumId)];

    private static string Summary<T>(IEnumerable<SetViewData> sets, Func<SetViewData, T> value) => Json.Write(CardsDataUtility.GetSortedPositionDictionary(sets, value));
}
