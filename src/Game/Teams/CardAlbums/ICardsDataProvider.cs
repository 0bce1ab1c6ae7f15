using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Teams.CardAlbums;

/// <summary>Answers questions about one album, mostly for reports. It changes nothing.</summary>
public interface ICardsDataProvider
{
    string? EventType { get; }

    string? EventSubType { get; }

    /// <summary>In milliseconds.</summary>
    float EventDuration { get; }

    long EventEndDate { get; }

    int Priority { get; }

    BindableProperty<TimeSpan> EventTimeLeft { get; }

    void Initialize(CardsLiveOpData liveOpData, AlbumViewData albumViewData);

    void OnLiveOpDataUpdate(CardsLiveOpData liveOpData);

    SetViewData? GetSetDataByCardId(string? cardId);

    SetViewData? GetSetViewDataBySetId(string setId);

    GenericRewardsData? GetAlbumGrandPrize();

    /// <summary>JSON: the sets that lack one card, each with that card.</summary>
    string GetSetWithMissingCardAnalytic();

    /// <summary>JSON: how many cards of each set are collected.</summary>
    string GetSetStatusJson();

    GenericRewardsData GetAllSetsRewards();

    /// <summary>The sets' rewards and the prize, with each chest replaced by what it holds.</summary>
    GenericRewardsData GetTotalAlbumRewards();

    /// <summary>JSON: each set's rewards by name.</summary>
    string GetAlbumSetsReward();

    int GetAlbumAccUniqueRarityValue();

    int GetSetTotalCollectedCards(string setId);

    int GetSetUniqueCollectedCards(string setId);

    bool TryGetPackConfigById(string? packId, [NotNullWhen(true)] out PackConfigData? packConfigData);

    bool TryGetCardConfigById(string? cardId, [NotNullWhen(true)] out CardViewData? card);

    Dictionary<string, object?> GetBaseCardAnalyticsParams();

    /// <summary>Null for an unknown pack.</summary>
    Dictionary<string, object?>? GetPackEarnedParams(string? packId, int amount, bool addExtraParams);
}

/// <summary>Gives everybody who asks for an event's provider the same one.</summary>
public sealed class CardsDataProviderFactory(Container instantiator)
{
    private readonly CachedFactory<string, CardsDataProvider> _cache = new(instantiator);

    public ICardsDataProvider Create(string eventId) => _cache.Create(eventId);
}
