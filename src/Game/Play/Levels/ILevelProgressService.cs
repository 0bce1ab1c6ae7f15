using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.Levels.Sources;

namespace Oravine.Game.Play.Levels;

/// <summary>
/// Knows which level the player plays next and which boards it has. A lookup counts the levels after the present one,
/// so 3 gives four. A level that is not known has no boards.
/// </summary>
public interface ILevelProgressService
{
    void SetLevelConfigSource(ILevelConfigSource levelConfigSource);

    void DebugRequiredLevels(int progressLookup, int qiroMasterProgressLookup, DateTime dateTime);

    /// <summary>Every board that the coming levels may need, then those of the league's rounds.</summary>
    List<int> GetRequiredLevelsIds(int progressLookup, int qiroMasterProgressLookup);

    /// <param name="includeAllSplits">False gives of an expert level only the board that would be played now.</param>
    List<int> GetRequiredLevelsRegular(int progressLookup, bool includeAllSplits);

    List<int> GetRequiredLevelsDailyQuest(DateTime dateTime);

    List<int> GetRequiredLevelsQiroMaster(int qiroMasterProgressLookup);

    /// <summary>The level of any index, as it would be played now.</summary>
    UniqTileCountLevelModel GetLevel(int progress);

    UniqTileCountLevelModel GetCurrentLevel();

    UniqTileCountLevelModel GetCurrentQiroMasterLevel();

    /// <summary>The round's number within the league's fixed lists; -1 without such lists.</summary>
    int GetQiroMastersLoopingLevel(int qiroMasterProgress);

    DailyQuestModel GetDailyQuestModel(DateTime dateTime, out string configName);

    LevelProperty GetCurrentLevelProperty();

    int GetLevelSplitCount(int progress);

    bool IsNextLevelBonus();
}

/// <summary>The start has chosen where the levels come from.</summary>
public sealed class LevelProgressServiceInitializedSignal : Signal;

/// <summary>The level that is about to start keeps its boards, whatever list the backend sends meanwhile.</summary>
public sealed class LevelProgressSaveCurrentLevelSignal : Signal;

/// <summary>The present level follows the backend's list again.</summary>
public sealed class LevelProgressClearCurrentLevelSignal : Signal;
