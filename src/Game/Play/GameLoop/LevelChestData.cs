using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Play.GameLoop;

public sealed class ImprovedLevelChestConfigDataModel : DataModel
{
    public bool improvedLevelChestEnabled;

    /// <summary>So many of the last chests come again and again.</summary>
    public int loopingLastChestCount;

    public List<LevelChestReward> levelChestRewards = [];
}

public sealed class LevelChestReward
{
    /// <summary>The progress at which it is given.</summary>
    public int level;

    public List<GiftData> gifts = [];
}

/// <summary>The chests on the way through the levels.</summary>
public sealed class ImprovedLevelChestConfigData : ConfigurationData<ImprovedLevelChestConfigDataModel, ImprovedLevelChestConfigData>;

public sealed class ImprovedLevelChestDataModel : DataModel
{
    public LevelChestReward? nextReward;
    public int previousChestClaimedLevel;
}

/// <summary>The chest that the player is on the way to.</summary>
public sealed class ImprovedLevelChestData : CloudSavedData<ImprovedLevelChestDataModel, ImprovedLevelChestData>;
