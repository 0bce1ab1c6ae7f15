using Newtonsoft.Json;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Events.VanityIsland.Season;

/// <summary>A season of the island as the backend lists it. Times are the server's, in milliseconds.</summary>
public sealed class VanityIslandLiveOpConfig : ILockedLiveOpData, IScheduledLiveOpData
{
    /// <summary>For this player; see <see cref="LiveOpConst"/>.</summary>
    public string? Status { get; set; }

    public long StartDate { get; set; }

    public long EndDate { get; set; }

    public int? Priority { get; set; }

    /// <summary>Not read: the client's defaults decide on the lessons.</summary>
    [JsonProperty("ftue")]
    public bool ShowFtue { get; set; }

    public VanityIslandSettingsConfig Settings { get; set; } = new(0);

    public LiveOpThemeData? Theme { get; set; }

    public VanityIslandStoreConfig Store { get; set; } = new();

    /// <summary>In ascending order of the levels.</summary>
    public VanityIslandTokensPerLevelConfig[] TokensPerLevel { get; set; } = [];

    /// <summary>What every report of the season carries.</summary>
    public Dictionary<string, object?> Analytics { get; set; } = [];

    public string? EventType { get; set; }

    public string? EventSubType { get; set; }
}

public sealed record VanityIslandSettingsConfig(long InitialTokens);

public sealed class VanityIslandStoreConfig
{
    public VanityIslandProductConfig[] Products { get; set; } = [];

    /// <summary>One for each stage.</summary>
    public List<GenericRewardsData>? StageRewards { get; set; }

    /// <summary>For an island on which everything is built.</summary>
    public GenericRewardsData? GrandPrize { get; set; }
}

/// <summary>Something to build.</summary>
/// <param name="ItemName">Also names its theme.</param>
/// <param name="Stage">Counted from 1.</param>
/// <param name="Index">Its place in the stage.</param>
/// <param name="Price">In tokens.</param>
public sealed record VanityIslandProductConfig(string ItemName, int Stage, int Index, int Price);

/// <summary>The tokens that a won level brings from <paramref name="MinLevel"/> on.</summary>
public sealed record VanityIslandTokensPerLevelConfig(int MinLevel, int RegularLevel, int HardLevel, int SuperHardLevel);
