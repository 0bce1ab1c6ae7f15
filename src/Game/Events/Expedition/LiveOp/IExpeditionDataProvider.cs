using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Unclaimed;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.Progress;

namespace Oravine.Game.Events.Expedition.LiveOp;

/// <summary>Which expedition runs, and where the player is in it.</summary>
public interface IExpeditionDataProviderBase
{
    string EventId { get; }

    string EventType { get; }

    string EventSubType { get; }

    string CurrentChapterId { get; }

    /// <summary>In milliseconds of the server's clock.</summary>
    long EventEndTime { get; }

    /// <summary>Until when what the event has stored is kept: some days longer than the event.</summary>
    long EventDataTtl { get; }

    string CurrentStageId { get; }

    string CurrentInteractionId { get; }

    string ExpeditionCurrencyName { get; }

    void Initialize(ExpeditionLiveOpData liveOpData, IExpeditionPlayerDataModel playerDataModel);

    void OnDataUpdated(ExpeditionLiveOpData liveOpData);

    /// <summary>The current chapter has achievements that are not all paid.</summary>
    bool HasUnclaimedAchRewards();

    /// <summary>None when the chapter has no achievements.</summary>
    string? GetChapterAchievementsInstanceId(string chapterId);
}

/// <summary>What the running event is made of, and how far the player has come in it.</summary>
public interface IExpeditionDataProvider : IExpeditionDataProviderBase, IExpeditionDataModelRead
{
    /// <summary>The last chapter of the event.</summary>
    string? LastAvaliableChapterId { get; }

    GenericRewardsData? GrandPrize { get; }

    /// <summary>The names of the currencies that fly to a counter of their own.</summary>
    IReadOnlySet<string> AnimatedCurrencies { get; }

    /// <summary>The texts under which unclaimed rewards are shown.</summary>
    UnclaimedRewardsEventKeys ExpeditionLiveOpKeys { get; }

    bool IsEventCompletedPopupShown { get; set; }

    bool IsEventCompleted { get; set; }

    /// <summary>With what a run begins.</summary>
    ExpeditionStartData GetStartData();

    /// <summary>The current chapter has it.</summary>
    bool IsInteractionAvailable(string interactionId);

    /// <summary>The stage in which the player is, whatever the id says.</summary>
    bool IsStageCompleted(string stageId);

    /// <summary>The stage in which the player is, whatever the id says.</summary>
    ExtendedProgressBarData GetProgressBarDataById(string? progressBarId);

    /// <summary>None for a stage that the current chapter doesn't have.</summary>
    GenericRewardsData? GetStageRewardsById(string stageId);

    /// <summary>Under which a reward of this event is remembered as claimed.</summary>
    /// <param name="metadataId">What it was paid for.</param>
    string GetRewardKey(string? metadataId);

    /// <summary>0 when the chapter has no achievements.</summary>
    int GetAchievementProgress(string chapterId);

    int GetAchievementTargetProgress(string chapterId);

    /// <summary>None for an interaction without rewards.</summary>
    List<IGenericRewardData>? GetInteractionRewards(string interactionId);

    /// <summary>The player has come far enough for the key storage.</summary>
    bool StorageShouldBeOpened();

    /// <summary>The number of the chapter that opens the key storage.</summary>
    int GetMinKeyStorageChapter();

    /// <summary>The interactions of the current chapter whose item has this name.</summary>
    List<string> GetInteractionsWithAssetKey(string assetName);

    /// <summary>The interactions that bring a key.</summary>
    List<string> GetKeyInteractionIdForCurrentChapter();

    /// <summary>The treasures that hold what an activity obstacle asks for.</summary>
    List<string> GetActivityObstacleCostIds();

    void MarkChapterFullyCompleted(string chapterId);

    bool IsChapterFullyCompleted(string chapterId);

    /// <summary>Keeps rewards until the run is over.</summary>
    void AddPendingInteractionRewards(string interactionId, IReadOnlyList<IGenericRewardData> rewards);

    IReadOnlyDictionary<string, List<GenericRewardData>> GetPendingInteractionRewards();

    void RemovePendingInteractionRewards(IEnumerable<string> interactionIds);
}
