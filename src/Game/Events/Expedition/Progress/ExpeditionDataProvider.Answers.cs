using Oravine.Game.Events.Expedition.Chapters;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.Network;

namespace Oravine.Game.Events.Expedition.Progress;

public sealed partial class ExpeditionDataProvider
{
    private bool IsChapterCompleted => ProgressBarDataHandler.IsAllStagesCompleted();

    private IEnumerable<NonLinearInteractionData> StageInteractions =>
        Interactions.Where(interaction => InteractionInfoHelper.ExtractStageId(interaction.InteractionId!) == CurrentStageId);

    public Task<NonLinearExpeditionProgressResponseData> GetAfterInteractionProgress(string interactionID, string chapterId) =>
        Task.FromResult(new NonLinearExpeditionProgressResponseData
        {
            GenericRewardsIdsToCollectImmediately = [],
            CompletedInteractions = interactionsTracker.GetAndClearCompletedInteractions(),
            Completed = IsChapterCompleted,
        });

    public Task<NonLinearExpeditionStateResponseData> GetResponseDataState()
    {
        var chapters = LiveOpData.Config.Chapters;
        foreach (var chapter in chapters)
            chapter.Status = GetChapterInfoStatus(chapter.ChapterId!);

        return Task.FromResult(new NonLinearExpeditionStateResponseData
        {
            Completed = IsChapterCompleted,
            ChaptersInfo = chapters,
            CompletedInteractions = [.. GetCompletedInteractionIds(CurrentChapterId)],
            FallbackCurrentInteractionId = GetLastNonGateInteractionId(),
            StartInteractionId = Interactions[0].InteractionId,
            CurrentChapterInfo = CurrentChapterData,
            AccumulationBarsId = CurrentChapterId,
        });
    }

    public ExpeditionStartData GetStartData() => new(
        new(
            EventType, EventId, EventSubType, Settings.CurrencyName, Settings.BonusKeys, new Dictionary<string, string>(),
            (EventEndTime - timeProvider.ServerTimeInMilliseconds) / 1000),
        userInfo.UserId ?? "");

    public bool IsInteractionAvailable(string interactionId) => ExpeditionUtil.GetInteractionDataById(CurrentChapterData, interactionId) != null;

    public bool IsStageCompleted(string stageId)
    {
        var completed = GetCompletedInteractionIds(CurrentChapterId);
        return StageInteractions.Where(interaction => !completed.Contains(interaction.InteractionId!)).Sum(interaction => interaction.Points) == 0;
    }

    public ExtendedProgressBarData GetProgressBarDataById(string? progressBarId)
    {
        var stage = ProgressBarDataHandler.GetProgressBarDataById(progressBarId);
        return new()
        {
            AllMissionsCompleted = IsChapterCompleted && CurrentChapterId == LastAvaliableChapterId,
            TotalMissions = StageInteractions.Count(),
            DynamicGrandPrize = GetStageRewardsById(stage.StageId)?.Rewards,
            MissionPoints = stage.MissionPoints,
            MissionTargetPoints = stage.MissionTargetPoints,
            RewardClaimKey = GetRewardKey(stage.StageId),
        };
    }

    private NonLinearChapterInfoStatus GetChapterInfoStatus(string chapterID)
    {
        if (!IsChapterVisited(chapterID) && !IsChapterPassed(chapterID))
            return NonLinearChapterInfoStatus.Unreached;
        var completed = GetCompletedInteractionIds(chapterID).Count;
        if (completed == 0)
            return NonLinearChapterInfoStatus.Reached;
        return completed == Interactions.Count ? NonLinearChapterInfoStatus.Completed : NonLinearChapterInfoStatus.Opened;
    }

    private bool IsChapterPassed(string chapterID) => FindChapterIndexById(chapterID) < FindChapterIndexById(CurrentChapterId);

    private int FindChapterIndexById(string chapterID) => LiveOpData.Config.Chapters.FindIndex(chapter => chapter.ChapterId == chapterID);

    /// <summary>Where the player stands: gates are opened from afar.</summary>
    private string? GetLastNonGateInteractionId() =>
        GetCompletedInteractionIds(CurrentChapterData.Id!).LastOrDefault(
            id => ExpeditionUtil.GetInteractionDataById(CurrentChapterData, id) is { } interaction && interaction.Type != InteractionTypes.CompletionGate)
        ?? Interactions[0].InteractionId;
}
