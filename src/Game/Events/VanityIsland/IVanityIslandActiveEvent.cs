using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Events.VanityIsland;

/// <summary>The island's running season, as levels ask it.</summary>
public interface IVanityIslandActiveEvent
{
    bool IsActive { get; }

    /// <summary>The tokens that winning the level earns.</summary>
    bool TryGetLevelTokensReward(int level, LevelDifficulty levelDifficulty, out int tokensAmount);

    /// <summary>A token, for its picture.</summary>
    IGenericRewardData GetEmptyTokenReward();
}
