using Newtonsoft.Json;
using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Play.Levels;

/// <summary>The player's coming levels and how they are balanced.</summary>
public sealed class LevelStateData
{
    [JsonProperty("dlb")]
    public DynamicLevelBalancingData? DynamicLevelBalancingData { get; set; }

    [JsonProperty("dlbSettings")]
    public DynamicLevelBalancingSettings? DynamicLevelBalancingSettings { get; set; }

    /// <summary>Orders the backend's messages; an older one never replaces a newer.</summary>
    public long EventTimestamp { get; set; }

    public List<LevelConfig>? ProgressionLevels { get; set; }

    public List<LevelConfig>? QiroMasterLevels { get; set; }

    public List<InLevelRewardMap>? InLevelRewardsMap { get; set; }

    public ProgressionLevelSettings? ProgressionLevelSettings { get; set; }

    /// <summary>Of the first level that has this board; the levels come before the league's rounds.</summary>
    public (string? AssetPath, string? ConfigurationName) GetLevelData(string boardId) => (
        from level in (ProgressionLevels ?? []).Concat(QiroMasterLevels ?? [])
        from board in level.UniqTileBoardModels ?? []
        where board.LevelId == boardId
        select (board.AssetPath, level.ConfigurationName)).FirstOrDefault();

    public LevelConfig? GetCurrentLevelConfig(int playerProgress, bool isQiroMasterLevel) =>
        (isQiroMasterLevel ? QiroMasterLevels : ProgressionLevels)?.Find(level => level.LevelIndex == playerProgress);
}

/// <summary>The boards of one level.</summary>
public sealed class LevelConfig : TileBoardGroupLevel
{
    public int LevelIndex { get; set; }

    public string? ConfigurationName { get; set; }

    public GoalsConfig? goalsConfig { get; set; }

    public InLevelRewardsRef? InLevelRewardsRef { get; set; }
}

public sealed class GoalsConfig
{
    public int coinsPerTile;
    public bool displayFTUE;
    public string? goldenTilesInAlgo;
    public int unlockLevel = 10;
    public int endTimeIndication;
}

/// <summary>The weighted tables from which a level draws the rewards that lie on its board.</summary>
public sealed record InLevelRewardsRef(List<InLevelRewardsConfig>? Packs, List<InLevelRewardsConfig>? Coins);

public sealed record InLevelRewardsConfig(int Weight, List<InLevelRewardsItem>? Items);

public sealed record InLevelRewardsItem(string? ItemId, int ItemsAmount, string? Size);

/// <summary>What an item of those tables holds.</summary>
public sealed class InLevelRewardMap
{
    public string? Id { get; set; }

    public GenericRewardsData? Rewards { get; set; }
}

public sealed class ProgressionLevelSettings
{
    [JsonProperty("bonusLevelsConfig")]
    public BonusLevelsConfig? BonusLevels { get; set; }
}

/// <summary>The indexes of the bonus levels.</summary>
public sealed class BonusLevelsConfig
{
    [JsonProperty("progressionLevels")]
    public List<int>? MainProgression { get; set; }

    [JsonProperty("qiroMasterLevel")]
    public List<int>? QiroMaster { get; set; }
}

public sealed class DynamicLevelBalancingSettings
{
    [JsonProperty("applyFromHoleSize")]
    public int ApplyFromHoleSize { get; set; }
}

/// <summary>One rule by which balancing prefers some pieces to others.</summary>
public sealed record RuleSet(int Weight, string? Formula);
