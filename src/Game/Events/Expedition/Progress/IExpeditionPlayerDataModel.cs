using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Events.Expedition.Progress;

/// <summary>What the player has done in an event.</summary>
public interface IExpeditionDataModelRead
{
    bool IsChapterVisited(string chapterId);

    /// <summary>In the order in which they were done. A chapter that is asked for counts as visited.</summary>
    IReadOnlyList<string> GetCompletedInteractionIds(string chapterId);

    IReadOnlyList<string> GetAllCompletedInteractionIds();
}

public interface IExpeditionDataModelWrite
{
    void AddCompletedInteraction(string chapterId, string interactionId);

    void SetCurrentInteractionId(string interactionId);

    void SetAchievementProgress(string chapterId, int progress, int targetProgress);
}

/// <summary>The player's progress in one event. Every change is stored.</summary>
public interface IExpeditionPlayerDataModel : IExpeditionDataModelRead, IExpeditionDataModelWrite
{
    /// <summary>Called with each interaction that is completed.</summary>
    Action<string>? InteractionCompleted { get; set; }

    string CurrentStageId { get; }

    string CurrentChapterId { get; }

    /// <summary>Where the player stands.</summary>
    string CurrentInteractionId { get; }

    int TotalInteractionMade { get; }

    /// <summary>Of the interactions that were worth points, not of the points.</summary>
    int TotalPointsCount { get; }

    int TotalCurrencyUsed { get; }

    /// <summary>The event's icon calls for attention.</summary>
    bool BadgeIndicatorEnabled { get; set; }

    bool IsStartEventPopupShown { get; set; }

    bool IsEventCompletedPopupShown { get; set; }

    bool IsEndEventPopupShown { get; set; }

    bool IsEventCompleted { get; set; }

    void MarkChapterFullyCompleted(string chapterId);

    bool IsChapterFullyCompleted(string chapterId);

    /// <summary>0 when the chapter has no achievements.</summary>
    int GetAchievementProgress(string chapterId);

    int GetAchievementTargetProgress(string chapterId);

    void IncrementPointsCount();

    void IncrementCurrencyUsed(int amount);

    /// <summary>Keeps rewards that are granted later.</summary>
    void AddPendingInteractionRewards(string interactionId, IReadOnlyList<IGenericRewardData> rewards);

    IReadOnlyDictionary<string, List<GenericRewardData>> GetPendingInteractionRewards();

    void RemovePendingInteractionRewards(IEnumerable<string> interactionIds);

    /// <param name="endTime">Until when the progress is kept.</param>
    void Initialize(string eventId, long endTime);

    void UpdateTtl(long ttl);

    void DeInitialize();
}
