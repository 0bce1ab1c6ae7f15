/*
 * Takes the player to the chapter whose id the teleport model holds, while a cover hides the map.
 * Work changes the chapter over the network, prepares the assets, sets up the scene in ShowChapter
 * and then chooses CHAPTER_ENTERED. A cover that fails leads straight to TELEPORT_FAILED, whereas
 * a refused change or failed assets first ask the network for the former chapter. Waits that go
 * through the visit end the work with an exception once the run has left the state.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Events.Expedition.Assets;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.Network;
using Oravine.Game.Events.Expedition.Popups;
using Oravine.Game.Events.Expedition.Reports;
using Oravine.Game.Events.Expedition.World;
using static Oravine.Game.Events.Expedition.States.ExpeditionState;

namespace Oravine.Game.Events.Expedition.States;

/// <summary>Brings the player into a chapter that is known already.</summary>
public sealed class NonLinearChapterTransitionFlow(
    ExpeditionStateModel stateModel, IExpeditionLogger logger, INonLinearChapterInputController camera, INonLinearTeleportModel teleport,
    INonLinearExpeditionNetworkManager network, INonLinearExpeditionInfoModel infoModel, IExpeditionEventModel eventModel, IExpeditionAssetsManager assets,
    ILoadingProgressController loadingProgress, INonLinearCharacterController character,
    IExpeditionChapterTransitionPopupController chapterTransitionPopup, IExpeditionAnalyticsProvider analytics, IExpeditionTeleportController teleports,
    IItemStateController items, IStageProgressBarController progressBar, ChapterCover cover) : ExpeditionFlow(stateModel, logger)
{
    private readonly IExpeditionLogger _logger = logger;

    public override ExpeditionState State => CHAPTER_TRANSITION;

    public override ExpeditionState[] SupportedTransitionsTo =>
        [ABORTED, CHAPTER_ENTERED, CLOSE_GAME, END_EVENT_CLOSE_GAME, CHAPTER_TRANSITION, TELEPORT_FAILED];

    protected override async Task Work(StateVisit visit)
    {
        // Both ids are read before anything changes: this one goes into the signal at the end, the
        // next is the way back if the change fails.
        var origin = infoModel.SelectedInteractionId;
        var cachedChapterId = infoModel.CurrentChapter?.ChapterId;
        if (eventModel.IsEventEnded)
            return;

        // A text from Lower is the reason for a failure; null lets the work go on.
        if (await cover.Lower(TimestampType.CHAPTER_TRANSITION, chapterTransitionPopup.LoadAndShowPopup, visit) is { } failure)
        {
            AbortedWithError(failure);
            return;
        }

        // The order matters: the assets are prepared only once the chapter has changed, and a
        // false from either step leads to the way back.
        if (!await ChangeChapter(teleport.SelectedChapterId, visit) || !await PrepareAssets(visit))
        {
            await AbortWithUpdate(cachedChapterId, visit);
            return;
        }

        var exit = await ShowChapter(visit);
        analytics.TrackExpeditionLoading(TimestampType.CHAPTER_TRANSITION);
        StateModel.ChangeState(CHAPTER_ENTERED);
        // This wait doesn't go through the visit, because the next state is already chosen and the
        // signal below must still be sent after it.
        if (exit != null)
            await teleports.RunExitTeleportGate(exit);
        SignalBus.Get<TeleportSignal>().Invoke(origin!);
    }

    private async Task<bool> ChangeChapter(string? chapterId, StateVisit visit)
    {
        if (string.IsNullOrEmpty(chapterId))
            return false;
        // The choice is used up before the request, so it is gone whether the request succeeds or
        // not.
        teleport.ResetSelectedChapterId();
        return await visit.Until(network.ChangeChapter(chapterId));
    }

    private Task<bool> PrepareAssets(StateVisit visit)
    {
        loadingProgress.NextProgressBarStep();
        return visit.Until(assets.PrepareAssets());
    }

    /// <summary>Returns the gate out of which the character comes, if it went through that one before.</summary>
    private async Task<ExpeditionItemStateHolder?> ShowChapter(StateVisit visit)
    {
        loadingProgress.NextProgressBarStep();
        character.SetStartPosition();
        character.RunIdleAnimation();
        camera.SetCameraPosition();

        var gate = infoModel.ChapterTeleportGateInteractionInfo;
        // Without a gate, or with one the player never passed, exit is null and the character
        // simply stands at the start position.
        var exit = gate != null && infoModel.IsPassedInteraction(gate.IdInfo.InteractionId) ? items.GetHolder(gate.SpawnId) : null;
        if (exit != null)
            character.SetCharacterActive(false);

        // The popup closes last, so the progress bar and the loading are finished before the
        // chapter comes into view.
        await visit.Until(progressBar.ChangeChapter());
        await visit.Until(loadingProgress.CompleteLoadingProcess());
        await visit.Until(chapterTransitionPopup.CloseAsync(unloadBundleAfterClose: true));
        return exit;
    }

    private void AbortedWithError(string abortedStateMessage)
    {
        _logger.LogError($"State Flow error : {abortedStateMessage}");
        StateModel.ChangeState(TELEPORT_FAILED);
    }

    /// <summary>
    /// With a null or empty id ChangeChapter returns false without a request. Its result isn't
    /// needed, as TELEPORT_FAILED follows in either case and that state's flow prepares the assets.
    /// </summary>
    private async Task AbortWithUpdate(string? chapterId, StateVisit visit)
    {
        _logger.LogError("State Flow error : Returned to previous chapter");
        teleport.SetSelectedChapterId(chapterId);
        await ChangeChapter(chapterId, visit);
        StateModel.ChangeState(TELEPORT_FAILED);
    }
}
