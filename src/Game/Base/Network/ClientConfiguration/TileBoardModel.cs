using Newtonsoft.Json;

namespace Oravine.Game.Base.Network.ClientConfiguration;

/// <summary>The levels of a configuration: by the name of their list, and all in the order in which they were read.</summary>
public sealed record LevelDataModels(Dictionary<string, TileBoardGroupLevel[]> LevelConfig, List<TileBoardGroupLevel> LevelData);

/// <summary>A level: one board or several, of which the first speaks for all.</summary>
public class TileBoardGroupLevel
{
    public List<TileBoardModel> UniqTileBoardModels { get; set; } = [];
}

public sealed class TileBoardModel
{
    /// <summary>Where the board's layout is.</summary>
    public string? AssetPath { get; set; }

    /// <summary>A text with the level's number in it.</summary>
    public string? LevelId { get; set; }

    public int UniqTileCount { get; set; }

    public int Duration { get; set; }

    public bool IsBonusLevel { get; set; }

    [JsonProperty("additionalParams")]
    public AdditionalParameters? AdditionalParameters { get; set; }

    [JsonProperty("screenshot")]
    public string? LevelPreviewAssetPath { get; set; }

    public bool IsExpertLevel { get; set; }

    public SocialProofData? SocialProof { get; set; }
}

/// <summary>How many others play or have won a level: numbers with the texts around them.</summary>
public sealed class SocialProofData
{
    public string? InLevelLocalizationKey { get; set; }

    public int InLevelValue { get; set; }

    public string? LevelWinLocalizationKey { get; set; }

    public int LevelWinValue { get; set; }
}
