using Newtonsoft.Json;
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Play.LevelEnd;

/// <summary>What a play-on brings along.</summary>
public sealed class AreYouSureReviveRewardsData
{
    /// <summary>From the n-th play-on of a level on.</summary>
    [JsonProperty("from")]
    public int PlayOnUsage { get; set; }

    public int MinLevel { get; set; }

    public GenericRewardsData? Rewards { get; set; }

    public GameState GameState { get; set; } = GameState.NORMALSEQUENCE;
}
