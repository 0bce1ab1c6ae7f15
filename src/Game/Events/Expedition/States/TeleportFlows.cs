/*
 * Covers the passage through a teleport gate and the recovery from a failed change of chapter. The
 * first flow checks the gate, pays while camera and character are on their way, and leaves the
 * next chapter's id in the teleport model, where the flow of CHAPTER_TRANSITION reads it. The
 * second flow clears that choice, prepares the assets, uncovers the map, puts the character at the
 * start and goes to CHAPTER_ENTERED.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Events.Expedition.Assets;
using Oravine.Game.Events.Expedition.Chapters;
using Oravine.Game.Events.Expedition.Interactions;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.Network;
using Oravine.Game.Events.Expedition.Popups;
using Oravine.Game.Events.Expedition.Reports;
using Oravine.Game.Events.Expedition.World;
using static Oravine.Game.Events.Expedition.States.ExpeditionState;

namespace Oravine.Game.Events.Expedition.States;

/// <summary>Takes the character through the gate to the next chapter.</summary>
public sealed class NonLinearTeleportStateFlow(
    ExpeditionStateModel stateModel, IExpeditionLogger logger, IExpeditionNavigationPathController path, IItemStateController items,
    INonLinearExpeditionInfoModel infoModel, INonLinearChapterInputController camera, INonLinearCharacterController character,
    IExpeditionTeleportController teleports, INonLinearExpeditionNetworkManager network, INonLinearTeleportModel teleport, IExpeditionDataProvider data,
    IStageRewards stageRewards) : ExpeditionFlow(stateModel, logger)
{
    public override ExpeditionState State => TELEPORT_GATE;

    public override ExpeditionState[] SupportedTransitionsTo => [NEXT_CHAPTER, CHAPTER_TRANSITION, IDLE, END_EVENT_CLOSE_GAME];

    /// <summary>The first chapter when the current one is not listed; none after the last.</summary>
    public INonLinearChapterInfo? GetNextChapterInfo() =>
        infoModel.ChaptersInfo.ElementAtOrDefault(1 + infoModel.ChaptersInfo.FindIndex(chapter => chapter.ChapterId == infoModel.CurrentChapter?.ChapterId));

    /// <summary>
    /// The next chapter is found at one past the current index. With three chapters, the last has
    /// index 2, so index 3 gives null and the flow returns to IDLE; an unlisted chapter has index
    /// -1, which leads to index 0.
    /// </summary>
    protected override async Task Work(StateVisit visit)
    {
        LockMap(true);
        LockGame(true);
        path.ClearAllLines();

        // Take no payment when the gate isn't on the map or no land follows.
        if (infoModel.SelectedInteractionInfo is not { } gate || items.GetHolder(gate.SpawnId) is not { } holder || GetNextChapterInfo() is not { } next)
        {
            StateModel.ChangeState(IDLE);
            return;
        }

        // Read once before paying, because the payment, the applied response and IsNew must all go
        // by how the gate stood on arrival.
        var wasPassed = infoModel.IsPassedInteraction(gate.IdInfo.InteractionId);
        // The request starts here and is awaited only after the walk, which hides its delay. Pay
        // itself doesn't wait through the visit, so an accepted payment still grants its rewards
        // when the state is left meanwhile.
        var payment = wasPassed ? Task.FromResult(true) : Pay(gate.IdInfo.InteractionId);
        await visit.Until(camera.FlyToTarget(holder));
        await visit.Until(character.MoveToSpawn(gate.SpawnId));
        if (!await visit.Until(payment))
        {
            StateModel.ChangeState(IDLE);
            return;
        }

        // A gate passed before sent no request, so there is no response of this passage to apply.
        if (!wasPassed)
            network.ApplyLastPlayResponseData();
        await visit.Until(teleports.RunTeleportSequenceForItem(holder));
        // Must be set before the state changes, since the flow that follows takes its target from
        // the teleport model.
        teleport.SetSelectedChapterId(next.ChapterId);
        StateModel.ChangeState(IsNew(next, wasPassed) ? NEXT_CHAPTER : CHAPTER_TRANSITION);
    }

    /// <summary>
    /// A visited chapter is never new. An unvisited one is new right after paying, but behind a
    /// gate passed before only if its status is Reached.
    /// </summary>
    private bool IsNew(INonLinearChapterInfo next, bool wasPassed) =>
        !data.IsChapterVisited(next.ChapterId!) && (!wasPassed || next.Status == NonLinearChapterInfoStatus.Reached);

    private async Task<bool> Pay(string gateId)
    {
        if (!await network.MakeInteraction(gateId))
            return false;
        // LastAcceptedInteractions is read only after the request was accepted, so a refusal
        // grants nothing.
        stageRewards.GrantFor(network.LastAcceptedInteractions);
        return true;
    }
}

/// <summary>Puts the player back into a chapter that can be played.</summary>
public sealed class TeleportFailedStateFlow(
    ExpeditionStateModel stateModel, IExpeditionLogger logger, INonLinearTeleportModel teleport, INonLinearExpeditionInfoModel infoModel,
    IExpeditionTransitionPopupController transitionPopup, IExpeditionChapterTransitionPopupController chapterTransitionPopup,
    INonLinearCharacterController character, IItemStateController items, IExpeditionTeleportController teleports, IExpeditionAssetsManager assets,
    IExpeditionDataProvider data) : ExpeditionFlow(stateModel, logger)
{
    public override ExpeditionState State => TELEPORT_FAILED;

    public override ExpeditionState[] SupportedTransitionsTo => [IDLE, CHAPTER_ENTERED, END_EVENT_CLOSE_GAME];

    protected override async Task Work(StateVisit visit)
    {
        // The player has to choose again.
        teleport.ResetSelectedChapterId();
        try
        {
            // An ordinary failure is logged and the recovery goes on. StateLeftException passes
            // through and ends the work, but the popups are closed in that case too.
            await visit.Until(assets.PrepareAssets());
        }
        catch (Exception e) when (e is not StateLeftException)
        {
            // The land that they left is there.
            Log.Exception(e);
        }
        finally
        {
            // Whatever comes of it, nothing may go on covering the map.
            transitionPopup.CloseAsync(unloadBundleAfterClose: false).Forget();
            // Neither closing is awaited, so the character is put in place while the popups may
            // still be going.
            chapterTransitionPopup.CloseAsync(unloadBundleAfterClose: false).Forget();
        }

        // Unlike ShowChapter in the transition flow, this doesn't ask whether the gate was passed:
        // a gate with a holder is enough.
        var exit = infoModel.ChapterTeleportGateInteractionInfo is { } gate ? items.GetHolder(gate.SpawnId) : null;
        // Hidden before it is moved, so that it doesn't show at the start position ahead of the
        // exit gate's sequence.
        if (exit != null)
            character.SetCharacterActive(false);
        character.SetStartPosition();
        character.RunIdleAnimation();
        if (exit != null)
            teleports.RunExitTeleportGate(exit).Forget();

        StateModel.ChangeState(CHAPTER_ENTERED);
        SignalBus.Get<ExpeditionTeleportFailedSignal>().Invoke(data.CurrentInteractionId);
    }
}
