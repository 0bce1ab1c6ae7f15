/*
 * Copies the streak quest's eight counters between the live ImprovedCalendricGoldenTileDataModel
 * and a plain record. SerializeInternal reads the model into a new record, and Deserialize writes
 * such a record back over the model. Neither checks or converts a value, so a number comes back
 * exactly as the model held it.
 */
using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Events.StreakQuest.States;

/// <summary>The record of the domain "legacyLiveopsImprovedGoldenTile".</summary>
public sealed class ImprovedGoldenTileStateData : State
{
    public int CurrentStepStreak;
    public int GoldenTileQueue;
    public int GoldenTile;
    /// <summary>
    /// Pairs with the model's totalCollectedGoldenTileCountInEvent; the other names differ from the
    /// model's in their first letter alone.
    /// </summary>
    public int TotalCollectedGoldenTile;
    public int StreakQuestMultiplierIndex;
    public bool StreakQuestHasLastWonLevel;
    public int StreakQuestLastWonLevel;
    public int StreakQuestWinStreak;
}

/// <summary>Carries the counters of the streak quest.</summary>
public sealed class ImprovedGoldenTileState(ILogger logger) : StateServiceBase<ImprovedGoldenTileStateData>(logger, typeof(ImprovedCalendricGoldenTileDataModel))
{
    public override string Domain => "legacyLiveopsImprovedGoldenTile";

    public override bool IsMigratedFromLegacy => true;

    protected override ImprovedGoldenTileStateData SerializeInternal(IDataModelProvider provider)
    {
        var quest = provider.Get<ImprovedCalendricGoldenTileDataModel>();
        return new()
        {
            CurrentStepStreak = quest.currentStepStreak,
            GoldenTileQueue = quest.goldenTileQueue,
            GoldenTile = quest.goldenTile,
            TotalCollectedGoldenTile = quest.totalCollectedGoldenTileCountInEvent,
            StreakQuestMultiplierIndex = quest.streakQuestMultiplierIndex,
            StreakQuestHasLastWonLevel = quest.streakQuestHasLastWonLevel,
            StreakQuestLastWonLevel = quest.streakQuestLastWonLevel,
            StreakQuestWinStreak = quest.streakQuestWinStreak,
        };
    }

    /// <summary>
    /// Overwrites the eight counters whatever they held before, so a field left at 0 or false
    /// resets its counterpart. A counter added to the record needs a line here and one in
    /// SerializeInternal, or it is lost between saving and loading.
    /// </summary>
    protected override void Deserialize(ImprovedGoldenTileStateData record, IDataModelProvider provider)
    {
        var quest = provider.Get<ImprovedCalendricGoldenTileDataModel>();
        quest.currentStepStreak = record.CurrentStepStreak;
        quest.goldenTileQueue = record.GoldenTileQueue;
        quest.goldenTile = record.GoldenTile;
        quest.totalCollectedGoldenTileCountInEvent = record.TotalCollectedGoldenTile;
        quest.streakQuestMultiplierIndex = record.StreakQuestMultiplierIndex;
        quest.streakQuestHasLastWonLevel = record.StreakQuestHasLastWonLevel;
        quest.streakQuestLastWonLevel = record.StreakQuestLastWonLevel;
        quest.streakQuestWinStreak = record.StreakQuestWinStreak;
    }
}
