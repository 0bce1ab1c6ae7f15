using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Play.GameLoop;

public sealed class ImprovedLevelChestConfigDataModel : DataModel
{
    public bool improvedLevelChestEnabled;

    /// <summary>So many of the last chests come again and again.</summary>
    public int loopingLastChestCount;

    public List<LevelChestReward> levelChestRewards = [];
}

/// <summary>Two are equal when they hold the same gifts in the same order, at the same level.</summary>
public sealed class LevelChestReward : IEquatable<LevelChestReward>
{
    /// <summary>The progress at which it is given.</summary>
    public int level;

    public List<GiftData> gifts = [];

    public bool Equals(LevelChestReward? other) => other != null && level == other.level && gifts.Select(Content).SequenceEqual(other.gifts.Select(Content));

    public override bool Equals(object? obj) => Equals(obj as LevelChestReward);

    public override int GetHashCode() => HashCode.Combine(level, gifts.Count);

    private static (int, int, GiftType) Content(GiftData gift) => (gift.amount, gift.type, gift.giftType);
}

/// <summary>The chests on the way through the levels.</summary>
public sealed class ImprovedLevelChestConfigData : ConfigurationData<ImprovedLevelChestConfigDataModel, ImprovedLevelChestConfigData>
{
    /// <summary>A configuration without chests changes nothing.</summary>
    public static void InitializeConfig(GameConfig gameConfig, IConfigDefaultsService configDefaults)
    {
        if (gameConfig.ImprovedLevelChestConfig is not { LevelChestRewards: { Count: > 0 } rewards } section)
            return;

        Model.improvedLevelChestEnabled = configDefaults.GetToggle("new_levelchest_on", false);
        Model.loopingLastChestCount = section.LoopingLastChestCount;
        Set(ref Model.levelChestRewards, rewards);
    }
}

public sealed class ImprovedLevelChestDataModel : DataModel
{
    public LevelChestReward? nextReward;
    public int previousChestClaimedLevel;
}

/// <summary>The chest that the player is on the way to.</summary>
public sealed class ImprovedLevelChestData : CloudSavedData<ImprovedLevelChestDataModel, ImprovedLevelChestData>;
