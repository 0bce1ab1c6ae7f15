using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Economy.Promotions;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Events.Expedition.Chapters;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.Popups;
using Oravine.Game.Events.Expedition.States;
using Oravine.Game.Events.Expedition.World;

namespace Oravine.Game.Events.Expedition.Interactions;

/// <summary>Moves the bar of the stage.</summary>
public sealed class NonLinearInteractionUpdateStageProgressPhase(IExpeditionInfoModel infoModel, IStageProgressBarController progressBar) : IInteractionPhase
{
    public InteractionPhaseTag Tag => InteractionPhaseTag.StageProgressBar;

    public async Task Execute(InteractionExecutionData data)
    {
        if (data.IsStageCompleted)
            await progressBar.UpdateProgress(data.IsChapterCompleted);
        else if (!infoModel.IsChapterProgressCompleted)
            progressBar.UpdateProgress(isNextChapter: false).Forget();
    }
}

/// <summary>Opens the gates of the stages that were completed, and shows what they have paid.</summary>
public sealed class NonLinearInteractionStageCompletePhase(
    INonLinearButtonsFtueController buttonsFtue, IStageProgressBarController progressBar, IItemsAssetController items,
    INonLinearExpeditionInfoModel infoModel, IItemStateController itemStates, IExpeditionStageCompletePopupController popup,
    IGenericRewardsDataFlowHandler flow, IExpeditionProgressBarDataHandler progressBarData, IExpeditionViewController view,
    IExpeditionAnalyticsDataProvider analyticsData, IStageRewards stageRewards) : IInteractionPhase
{
    public InteractionPhaseTag Tag => InteractionPhaseTag.StageComplete;

    public async Task Execute(InteractionExecutionData data)
    {
        if (data.IsStageCompleted)
        {
            SignalBus.Get<ReportExpeditionMetricSignal>().Invoke(new("stage_completed", data.StageId));
            string[] gates = [.. infoModel.LastCompletedInteractions.Where(id => infoModel.GetInteractionDataById(id)?.Type == InteractionTypes.CompletionGate)];
            foreach (var gate in gates)
            {
                var info = infoModel.GetInteractionInfo(gate)!;
                await data.Visit.Until(ClaimStageRewards(info.IdInfo.FullStageId));
                await ShowStageComplete(info, data.Visit);
                SignalBus.Get<ExpeditionStageCompletedSignal>().Invoke();
            }

            popup.PreloadNextStageCompletePopupBundle();
        }

        buttonsFtue.TryToShowFlagLocatorFtue(progressBar.PreviousProgressData, progressBar.CurrentProgressData);
    }

    // The player has these rewards already.
    private async Task ClaimStageRewards(string stageId)
    {
        if (stageRewards.TakeUnseen(stageId) is not { } bundle)
            return;
        var payload = analyticsData.EnrichInventoryUpdatePayload(stageId, InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.Expedition));
        await flow.PlayRewardsClaim(RewardsUtil.GetImmediatePlayableRewards(bundle.Rewards, aggregate: false), payload);
        await progressBar.PlayClaimAnimation();
    }

    private async Task ShowStageComplete(InteractionInfo gate, StateVisit visit)
    {
        if (infoModel is { IsChapterProgressCompleted: true, IsNextChapterAvailable: true })
            await visit.Until(popup.ShowStageCompletePopup());
        progressBarData.IncrementStageIndex();
        progressBar.ChangeChapter().Forget();
        view.UpdateStage();
        await visit.Until(itemStates.StartReplacingState(gate.SpawnId));
        await visit.Until(items.UpdateAssetBySpawnId(gate.SpawnId));
        await visit.Until(itemStates.FinishReplacingState(gate.SpawnId));
        SignalBus.Get<ReportExpeditionMetricSignal>().Invoke(new("stage_gate_opened", gate.IdInfo.FullStageId));
    }
}

/// <summary>Celebrates once when nothing is left to do in any chapter.</summary>
public sealed class NonLinearInteractionEventCompletedPhase(
    INonLinearExpeditionInfoModel infoModel, IExpeditionDataProvider data, IExpeditionEventCompletedPopupController popup) : IInteractionPhase
{
    public InteractionPhaseTag Tag => InteractionPhaseTag.EventCompleted;

    public async Task Execute(InteractionExecutionData executionData)
    {
        if (!infoModel.IsCurrentChapterFullyCompleted)
            return;

        data.MarkChapterFullyCompleted(data.CurrentChapterId);
        if (data.IsEventCompletedPopupShown || !infoModel.ChaptersInfo.TrueForAll(chapter => data.IsChapterFullyCompleted(chapter.ChapterId!)))
            return;

        SignalBus.Get<ExpeditionEventCompletedSignal>().Invoke();
        data.IsEventCompletedPopupShown = true;
        await popup.ShowPopupUntilClosed();
    }
}

/// <summary>Tells that a chapter is over, and ends the expedition with the last one.</summary>
public abstract class InteractionCheckChapterEndPhase(INonLinearExpeditionInfoModel infoModel) : IInteractionPhase
{
    public InteractionPhaseTag Tag => InteractionPhaseTag.CheckChapterEnd;

    protected INonLinearExpeditionInfoModel InfoModel => infoModel;

    public abstract Task Execute(InteractionExecutionData executionData);
}

public sealed class NonLinearInteractionCheckChapterEndPhase(INonLinearExpeditionInfoModel infoModel, IExpeditionDataProvider data)
    : InteractionCheckChapterEndPhase(infoModel)
{
    // The flow reads the next state right after the call, so nothing here may wait.
    public override Task Execute(InteractionExecutionData executionData)
    {
        if (!executionData.IsChapterCompleted)
            return Task.CompletedTask;

        SignalBus.Get<ExpeditionChapterCompletedSignal>().Invoke();
        if (InfoModel.IsFullProgressComplete)
        {
            data.IsEventCompleted = true;
            executionData.NextState = ExpeditionState.COMPLETED;
        }

        return Task.CompletedTask;
    }
}

/// <summary>Offers the achievements of a finished chapter.</summary>
public sealed class NonLinearInteractionPushAchievementPopupPhase(
    INonLinearExpeditionInfoModel infoModel, IExpeditionDataProvider data, IExpeditionEventModel eventModel) : IInteractionPhase
{
    internal const string Source = "auto_trigger_chapter_complete";

    public InteractionPhaseTag Tag => InteractionPhaseTag.PushAchievementPopup;

    public Task Execute(InteractionExecutionData executionData)
    {
        if (executionData.IsChapterCompleted && !eventModel.IsEventEnded && data.HasUnclaimedAchRewards()
            && data.GetChapterAchievementsInstanceId(infoModel.CurrentChapter!.ChapterId!) is { Length: > 0 } achievements)
            SignalBus.Get<PromotionRequestToOpenSignal>().Invoke(achievements, Source, SequenceKind.Expedition);
        return Task.CompletedTask;
    }
}
