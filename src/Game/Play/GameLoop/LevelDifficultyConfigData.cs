using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Play.GameLoop;

/// <summary>Levels bear the number that the player reads, from 1.</summary>
public sealed class LevelDifficultyConfigDataModel : DataModel
{
    public bool enabled;
    public HashSet<int> hardProgressList = [];
    public HashSet<int> superHardProgressList = [];
    public HashSet<int> hardQiroMasterProgressList = [];
    public HashSet<int> superHardQiroMasterProgressList = [];

    /// <summary>The coins for a won hard level, where that is more than for any other.</summary>
    public int hardCoinGift;

    public int superHardCoinGift;
}

/// <summary>Which levels are hard, and what they bring.</summary>
public sealed class LevelDifficultyConfigData : ConfigurationData<LevelDifficultyConfigDataModel, LevelDifficultyConfigData>;
