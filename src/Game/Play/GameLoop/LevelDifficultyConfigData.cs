using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Play.GameLoop;

/// <summary>The lists hold progress values: 0 is the first level.</summary>
public sealed class LevelDifficultyConfigDataModel : DataModel
{
    public bool enabled;
    public HashSet<int> hardProgressList = [];
    public HashSet<int> superHardProgressList = [];
    public HashSet<int> hardQiroMasterProgressList = [];
    public HashSet<int> superHardQiroMasterProgressList = [];

    /// <summary>For who asks; wins pay by <see cref="HoleLevelEarnings"/>.</summary>
    public int hardCoinGift;

    public int superHardCoinGift;
}

/// <summary>Which levels are hard, and what they bring.</summary>
public sealed class LevelDifficultyConfigData : ConfigurationData<LevelDifficultyConfigDataModel, LevelDifficultyConfigData>;
