using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Unclaimed;

namespace Oravine.Game.Events.Expedition.LiveOp;

/// <summary>Which expedition runs.</summary>
public interface IExpeditionDataProviderBase
{
    string EventId { get; }

    string EventType { get; }

    string EventSubType { get; }

    /// <summary>In milliseconds of the server's clock.</summary>
    long EventEndTime { get; }

    string ExpeditionCurrencyName { get; }

    string CurrentChapterId { get; }

    string CurrentInteractionId { get; }

    /// <summary>Until when what the event has stored is kept: some days longer than the event.</summary>
    long EventDataTtl { get; }

    /// <summary>The current chapter has achievements that are not all paid.</summary>
    bool HasUnclaimedAchRewards();

    /// <summary>None when the chapter has no achievements.</summary>
    string? GetChapterAchievementsInstanceId(string chapterId);
}

/// <summary>What the running event is made of, and how far the player has come in it.</summary>
public interface IExpeditionDataProvider : IExpeditionDataProviderBase
{
    GenericRewardsData? GrandPrize { get; }

    /// <summary>The names of the currencies that fly to a counter of their own.</summary>
    IReadOnlySet<string> AnimatedCurrencies { get; }

    /// <summary>The texts under which unclaimed rewards are shown.</summary>
    UnclaimedRewardsEventKeys ExpeditionLiveOpKeys { get; }

    bool IsEventCompletedPopupShown { get; set; }

    bool IsEventCompleted { get; set; }

    /// <summary>Under which a reward of this event is remembered as claimed.</summary>
    /// <param name="id">What it was paid for.</param>
    string GetRewardKey(string? id);

    /// <summary>None for a stage that the current chapter doesn't have.</summary>
    GenericRewardsData? GetStageRewardsById(string stageId);

    /// <summary>Keeps rewards until the run is over.</summary>
    void AddPendingInteractionRewards(string interactionId, IReadOnlyList<IGenericRewardData> rewards);

    IReadOnlyDictionary<string, IReadOnlyList<IGenericRewardData>> GetPendingInteractionRewards();

    void RemovePendingInteractionRewards(IEnumerable<string> interactionIds);

    bool IsChapterVisited(string chapterId);

    void MarkChapterFullyCompleted(string chapterId);

    bool IsChapterFullyCompleted(string chapterId);
}
