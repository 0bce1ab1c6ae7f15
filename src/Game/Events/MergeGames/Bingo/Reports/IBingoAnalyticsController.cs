using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Events.MergeGames.Bingo.Reports;

/// <summary>Lets the pop-up add to the reports of its event.</summary>
public interface IBingoAnalyticsController
{
    /// <summary>The card that was filled last, as it was then.</summary>
    IReadOnlyDictionary<string, object?>? LastCompletedBoardAnalytics { get; }

    /// <summary>Adds the data to the named event if the action causes one.</summary>
    void WithEventData(string eventName, IReadOnlyDictionary<string, object?>? data, Action report);

    void Report(string eventName, Dictionary<string, object?>? additional = null, GenericRewardsData? rewards = null);
}
