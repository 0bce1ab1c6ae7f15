using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Play.Levels;

/// <summary>
/// Levels with a second, harder board. The player has three attempts at it, each with its own extra coins; after the third
/// the level falls back to its regular board.
/// </summary>
public interface IExpertLevelsService
{
    bool IsExpertEnabled();

    /// <summary>Whether the level would be played on its expert board now.</summary>
    bool IsExpertLevel(int levelIndex);

    InventoryUpdateReason GetInventoryUpdateReason(int currentLevelIndex);

    /// <summary>The league's round for who has joined it, else the level's index.</summary>
    int GetCurrentProgress();

    /// <summary>The attempts that were begun: during attempt k it is k, before it k - 1.</summary>
    int GetCurrentAttemptNumber();

    int GetRemainingAttempts(int levelIndex);

    /// <summary>The extra coins for winning the running attempt.</summary>
    int GetCurrentAttemptReward(int levelIndex);

    /// <summary>The extra coins of the three attempts.</summary>
    List<int> GetAllAttemptRewards();

    /// <summary>True when the level has fallen back just now.</summary>
    bool TryTriggerFallback(int levelIndex);

    /// <summary>Known for the present level and for the one just won.</summary>
    bool HasTriggeredFallback(int levelIndex);

    bool ShouldShowFallbackAnimation(int levelIndex);

    /// <summary>The player has been told; the attempts count anew.</summary>
    void MarkFallbackAsDone();

    /// <summary>1 for an expert level, otherwise 0.</summary>
    int GetLevelSplitIndex(int levelIndex);

    /// <summary>The one of a level's boards that is played now.</summary>
    TileBoardModel? GetLevelSplit(List<TileBoardModel>? splits, int levelIndex);

    TileBoardModel? GetLevelSplit(int levelIndex);

    SocialProofData? GetSocialProofData(int levelIndex);

    /// <summary>Pays the extra coins, if there are any. Must come before the win resets the attempt number.</summary>
    CoinReward? CreateAndCreditExpertReward(int levelIndex, LevelWinParams levelWinParams);
}
