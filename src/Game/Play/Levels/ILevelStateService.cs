using Newtonsoft.Json;
using Oravine.Game.Base.Network.ClientConfiguration;

namespace Oravine.Game.Play.Levels;

/// <summary>Holds what the backend says of the player's coming levels.</summary>
public interface ILevelStateService
{
    /// <summary>None before the backend has answered.</summary>
    LevelStateData? LevelStateData { get; }

    /// <summary>Whether levels may be made easier for the player.</summary>
    bool DlbEnable { get; }

    DynamicLevelBalancingData? GetDlbData() => LevelStateData?.DynamicLevelBalancingData;
}

public sealed class LevelStateData
{
    [JsonProperty("dlb")]
    public DynamicLevelBalancingData? DynamicLevelBalancingData { get; set; }

    public List<LevelConfig>? ProgressionLevels { get; set; }
}

/// <summary>The boards of one level.</summary>
public sealed class LevelConfig
{
    public int LevelIndex { get; set; }

    public List<TileBoardModel>? UniqTileBoardModels { get; set; }
}
