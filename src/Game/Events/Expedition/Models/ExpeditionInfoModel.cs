using Oravine.Game.Events.Expedition.Chapters;

namespace Oravine.Game.Events.Expedition.Models;

/// <summary>Where the player stands in the expedition.</summary>
public interface IExpeditionInfoModel : IUpdatableFromEnterProxy
{
    /// <summary>The last stage of the chapter is done.</summary>
    bool IsChapterProgressCompleted { get; }

    /// <summary>Nothing of the expedition's progress is left.</summary>
    bool IsFullProgressComplete { get; }

    string? CurrentChapterAssetKey { get; }

    /// <summary>The highest stage whose gate is passed, from 1; 0 when none is.</summary>
    int CurrentStageIndex { get; }

    /// <summary>The chapter's place in the list of all, from 1.</summary>
    int CurrentChapterIndex { get; }

    string? SelectedInteractionId { get; }

    InteractionInfo? SelectedInteractionInfo { get; }

    ICurrentChapterInfo? CurrentChapter { get; }

    bool IsExpeditionCompleted { get; }

    bool IsCompletedDuringPlay { get; }

    InteractionInfo? GetInteractionInfo(string? interactionId);

    InteractionInfo? GetInteractionInfoBySpawnId(string? spawnId);

    /// <summary>True for what is not in the chapter, too.</summary>
    bool IsPassedInteraction(string? interactionId);

    /// <summary>Neither done nor open yet.</summary>
    bool IsUpcomingInteraction(string? interactionId);

    /// <summary>The player can do it now. Gates of stages open by themselves, so they never are.</summary>
    bool IsAvailableInteraction(string? interactionId);

    IInteractionInfo? GetInteractionInfoData(string? interactionId);
}

public abstract class ExpeditionInfoModel : IExpeditionInfoModel
{
    public bool IsChapterProgressCompleted { get; protected set; }

    public bool IsFullProgressComplete { get; protected set; }

    public string? CurrentChapterAssetKey { get; protected set; }

    public int CurrentStageIndex { get; protected set; }

    public int CurrentChapterIndex { get; protected set; }

    public string? SelectedInteractionId { get; protected set; }

    public InteractionInfo? SelectedInteractionInfo => GetInteractionInfo(SelectedInteractionId);

    public ICurrentChapterInfo? CurrentChapter { get; protected set; }

    public bool IsExpeditionCompleted { get; protected set; }

    public bool IsCompletedDuringPlay { get; protected set; }

    /// <summary>In the order of the chapter's list.</summary>
    protected OrderedDictionary<string, InteractionInfo> InteractionsInfo { get; set; } = [];

    public virtual void UpdateWithEnterProxy(ExpeditionStartData expeditionStartData)
    {
        InteractionsInfo.Clear();
        IsFullProgressComplete = false;
    }

    public InteractionInfo? GetInteractionInfo(string? interactionId) =>
        string.IsNullOrEmpty(interactionId) ? null : InteractionsInfo.GetValueOrDefault(interactionId);

    public InteractionInfo? GetInteractionInfoBySpawnId(string? spawnId) =>
        string.IsNullOrEmpty(spawnId) ? null : InteractionsInfo.Values.FirstOrDefault(info => info.SpawnId == spawnId);

    public IInteractionInfo? GetInteractionInfoData(string? interactionId) =>
        CurrentChapter?.InteractionsInfo.Find(interaction => interaction.InteractionId == interactionId);

    public abstract bool IsPassedInteraction(string? interactionId);

    public abstract bool IsAvailableInteraction(string? interactionId);

    public bool IsUpcomingInteraction(string? interactionId) => !IsPassedInteraction(interactionId) && !IsAvailableInteraction(interactionId);
}
