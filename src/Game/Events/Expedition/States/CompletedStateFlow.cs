/*
 * Celebrates the end of the expedition and then returns the run to IDLE. The map stays locked
 * while the character animation and the grand prize popup are awaited one after the other; the
 * idle flow unlocks it afterwards. An achievement popup may be requested last, without waiting for
 * it.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Economy.Promotions;
using Oravine.Game.Events.Expedition.Interactions;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Popups;
using Oravine.Game.Events.Expedition.Reports;
using Oravine.Game.Events.Expedition.World;
using static Oravine.Game.Events.Expedition.States.ExpeditionState;

namespace Oravine.Game.Events.Expedition.States;

/// <summary>Nothing is left to do in the whole expedition.</summary>
public abstract class CompletedStateFlow(ExpeditionStateModel stateModel, IExpeditionLogger logger) : ExpeditionFlow(stateModel, logger)
{
    public override ExpeditionState State => COMPLETED;
}

/// <summary>Shows the grand prize.</summary>
public sealed class NonLinearCompletedStateFlow(
    ExpeditionStateModel stateModel, IExpeditionLogger logger, INonLinearCharacterController character, IExpeditionDataProvider data,
    IExpeditionGrandPrizePopupController grandPrizePopup, IStageRewards stageRewards) : CompletedStateFlow(stateModel, logger)
{
    public override ExpeditionState[] SupportedTransitionsTo => [IDLE, END_EVENT_CLOSE_GAME];

    protected override async Task Work(StateVisit visit)
    {
        LockMap(true);
        // IDLE can lead here as well, and then the animation is left out; only a run that comes
        // straight from an interaction plays it.
        if (StateModel.PreviousState == INTERACTION)
            await visit.Until(character.RunCharacterAnimationByAction(CharacterAction.COMPLETED));
        await visit.Until(TryGrantAndShowGrandPrize());
        TryPushAchievementPopup();
        StateModel.ChangeState(IDLE);
    }

    // As a rule it was granted with the interaction that earned it.
    private Task TryGrantAndShowGrandPrize()
    {
        // Has to precede TakeUnseenGrandPrize, so that a prize granted only now is shown in the
        // same visit. With nothing unseen, the result is a completed task and no popup.
        stageRewards.GrantFor([]);
        return stageRewards.TakeUnseenGrandPrize() is { } rewards ? grandPrizePopup.ShowPopupUntilClosed(rewards) : Task.CompletedTask;
    }

    private void TryPushAchievementPopup()
    {
        // A chapter whose achievements id is null or empty gets no popup, even with unclaimed
        // rewards.
        if (data.HasUnclaimedAchRewards() && data.GetChapterAchievementsInstanceId(data.CurrentChapterId) is { Length: > 0 } achievements)
            SignalBus.Get<PromotionRequestToOpenSignal>().Invoke(achievements, NonLinearInteractionPushAchievementPopupPhase.Source, SequenceKind.Expedition);
    }
}
