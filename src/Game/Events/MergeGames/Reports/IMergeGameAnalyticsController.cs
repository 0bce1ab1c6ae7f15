using Oravine.Game.Events.MergeGames.Areas;
using Oravine.Game.Events.MergeGames.Data;

namespace Oravine.Game.Events.MergeGames.Reports;

/// <summary>Tells the mini-games' reports what happens on a merge board, and adds what only these games know to each of them.</summary>
public interface IMergeGameAnalyticsController
{
    void Initialize(MergeChainGameStateData stateData);

    void Deinitialize();

    void Update(MergeChainGameStateData stateData);

    /// <summary>Only boards with hidden areas have one.</summary>
    void SetLockedAreaController(IAreaRevealState lockedAreaController);

    void AddMergeGameAnalytics(Dictionary<string, object?> miniGameData, string eventName);

    void AddMergeGameEarnedAnalytics(Dictionary<string, object?> miniGameData);

    void AddMergeGameSpentAnalytics(Dictionary<string, object?> miniGameData);
}
