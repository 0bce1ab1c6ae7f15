using Newtonsoft.Json;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Teams.CardAlbums;

/// <summary>An album as the backend lists it. Times are milliseconds of the server's clock.</summary>
public sealed class CardsLiveOpData : ILockedLiveOpData, IScheduledLiveOpData
{
    public long StartDate { get; set; }

    public long EndDate { get; set; }

    public string? Status { get; set; }

    public string? EventSubType { get; set; }

    public string EventId { get; set; } = "";

    /// <summary>The season, which all its rounds share.</summary>
    public string? ParentEventId { get; set; }

    public string? EventType { get; set; }

    public int? Priority { get; set; }

    /// <summary>The round, from 1.</summary>
    public int SubEventIndex { get; set; }

    public int LastSubEventIndex { get; set; }

    public LiveOpThemeData? Theme { get; set; }

    public LiveOpThemeData? NextSubEventTheme { get; set; }

    public List<LiveOpTriggerData>? DisplayTriggers { get; set; }

    public CardsLiveOpConfigData Config { get; set; } = new();

    public CardsLiveOpAnalyticsData Analytics { get; set; } = new();

    internal string FeatureName => $"{EventType}_{EventSubType}";

    /// <param name="milestoneId">A set's id, or the album's.</param>
    internal string RewardIdOf(string? milestoneId) => LiveOpsUtility.GetLiveOpsClientRewardsId(EventType, EventSubType, EventId, milestoneId);
}

public sealed class CardsLiveOpConfigData
{
    public string? SeasonId { get; set; }

    public GenericRewardsData? SeasonStartPacks { get; set; }

    public GenericRewardsData? GrandPrize { get; set; }

    public List<SetData> Sets { get; set; } = [];

    public Dictionary<string, PackConfigData>? Packs { get; set; }

    /// <summary>A finished round makes way for the next only while the season has more minutes left than these.</summary>
    public int NextBlockLastMinutes { get; set; }
}

public sealed class CardsLiveOpAnalyticsData
{
    [JsonProperty("configuration_name")]
    public string? ConfigurationName { get; set; }

    public string? AlbumId { get; set; }
}

public sealed class SetData
{
    public string Id { get; set; } = "";

    /// <summary>From 1.</summary>
    public int Position { get; set; }

    public GenericRewardsData? Rewards { get; set; }

    public List<CardData>? Cards { get; set; }

    public SpriteAssetData? Asset { get; set; }
}

/// <param name="Rarity">Its stars.</param>
public sealed record CardData(string Id, SpriteAssetData? Asset, int Position, int Rarity, CardType Type, bool Tradable);

public enum CardType
{
    Common = 0,

    /// <summary>A golden card.</summary>
    Rare = 1,
}

public sealed record SpriteAssetData(string? Sprite, string? LocalizationKey);

public sealed class PackConfigData
{
    /// <summary>How many cards it holds.</summary>
    public int Size { get; set; }

    /// <summary>Its stars; a pack without any promises a new card.</summary>
    public int Tooltip { get; set; }

    public int NewCards { get; set; }
}

public sealed record CardsResponse(string EventId, string EventType, CardsLiveOpData Data) : LiveOpData<CardsLiveOpData>(EventId, EventType, Data);
