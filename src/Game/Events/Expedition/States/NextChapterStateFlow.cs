/*
 * Takes the player from a finished chapter into the next one while popups hide the loading. Work
 * first runs Change, which lowers the cover, switches the chapter data, prepares the assets and
 * sets up the chapter, and which returns the name of the first step that failed, or null. On
 * success the world map and the next chapter's scenario follow, then NEXT_CHAPTER_ENTERED. On a
 * named failure the old chapter is requested again and the run goes to TELEPORT_FAILED. The
 * non-linear flow takes its target from the teleport model.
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

/// <summary>Celebrates a finished chapter, and leads the player into one that is new.</summary>
public abstract class NextChapterStateFlow(
    ExpeditionStateModel stateModel, IExpeditionLogger logger, IExpeditionEventModel eventModel, INonLinearExpeditionNetworkManager network,
    IExpeditionAssetsManager assets, IExpeditionChapterCompletedPopupController chapterCompletedPopup,
    IExpeditionTransitionPopupController transitionPopup, ILoadingProgressController loadingProgress, IChapterController chapter,
    INonLinearCharacterController character, IExpeditionWorldMapPopupController worldMapPopup, IExpeditionAnalyticsProvider analytics,
    IStageProgressBarController progressBar, ChapterCover cover, INonLinearExpeditionInfoModel infoModel) : ExpeditionFlow(stateModel, logger)
{
    private readonly IExpeditionLogger _logger = logger;

    public override ExpeditionState State => NEXT_CHAPTER;

    /// <summary>
    /// ABORTED is what Recover picks when a step throws. A step that merely returns false ends in
    /// TELEPORT_FAILED instead.
    /// </summary>
    public override ExpeditionState[] SupportedTransitionsTo => [ABORTED, NEXT_CHAPTER_ENTERED, CLOSE_GAME, END_EVENT_CLOSE_GAME, TELEPORT_FAILED];

    /// <summary>The chapter from which the player comes.</summary>
    protected string? CachedChapterId { get; private set; }

    protected INonLinearExpeditionNetworkManager Network => network;

    protected override async Task Work(StateVisit visit)
    {
        // Read together with the chapter id before Change loads other game data, because both must
        // describe the place that the player leaves.
        var origin = infoModel.SelectedInteractionId;
        CachedChapterId = infoModel.CurrentChapter?.ChapterId;
        if (eventModel.IsEventEnded)
            return;

        if (await Change(visit) is { } failure)
        {
            await AbortedWithError(failure, visit);
            return;
        }

        // ChapterCover has closed this popup once the celebration was up. It comes back to hide
        // the change from the celebration to the world map, and ShowWorldMap sees to its closing.
        await visit.Until(transitionPopup.LoadAndShowPopup());
        await visit.Until(chapterCompletedPopup.CloseAsync(unloadBundleAfterClose: true));
        await ShowWorldMap(visit);
        await visit.Until(chapter.RunNextChapterScenario());
        analytics.TrackExpeditionLoading(TimestampType.NEXT_CHAPTER);
        // The next state's flow is started before the signal goes out. The origin may be null here
        // when nothing was selected.
        StateModel.ChangeState(NEXT_CHAPTER_ENTERED);
        SignalBus.Get<TeleportSignal>().Invoke(origin!);
    }

    /// <param name="previousChapter">Back to where the player came from.</param>
    protected virtual Task<bool> ChangeChapter(bool previousChapter) => network.UpdateGameData(isExpeditionEnter: false);

    protected virtual void SetupChapter()
    {
        character.SetStartPosition();
        character.RunIdleAnimation();
    }

    private async Task ShowWorldMap(StateVisit visit)
    {
        // Shared with Uncover, which the popup gets as a callback. If the popup calls it, the flag
        // turns false and the cover is closed once; if not, the flag is still true after the wait
        // and the cover is closed here.
        var isCovered = true;
        await visit.Until(worldMapPopup.ShowPopupUntilClosed(Uncover, chapterCompleteMode: true));

        // A map that can't be shown never asks for it.
        if (isCovered)
            await visit.Until(Uncover());

        Task<bool> Uncover()
        {
            isCovered = false;
            return transitionPopup.CloseAsync(unloadBundleAfterClose: false);
        }
    }

    /// <summary>Returns what has failed.</summary>
    private async Task<string?> Change(StateVisit visit)
    {
        // Celebrate is handed over rather than run here, so that it begins only when the
        // transition popup already hides the map.
        if (await cover.Lower(TimestampType.NEXT_CHAPTER, () => Celebrate(visit), visit) is { } failure)
            return failure;
        // A refusal ends the change here, before any assets are prepared or the character is
        // moved.
        if (!await visit.Until(ChangeChapter(previousChapter: false)))
            return "Update Game Data";

        // The bar has four steps: ChapterCover takes the first, this is the second, the one after
        // the assets is the third, and CompleteLoadingProcess finishes it.
        loadingProgress.NextProgressBarStep();
        if (!await visit.Until(assets.PrepareAssets()))
            return "Prepare Assets";

        loadingProgress.NextProgressBarStep();
        SetupChapter();
        await visit.Until(progressBar.ChangeChapter());
        await visit.Until(loadingProgress.CompleteLoadingProcess());
        return null;
    }

    private async Task<bool> Celebrate(StateVisit visit)
    {
        // A missing map is only logged, since the chapter can change without it. The popup's own
        // result below is what decides whether the celebration counts as failed.
        if (!await visit.Until(worldMapPopup.PreloadPopupAssets()))
            _logger.LogError("State Flow error : Unable to preload World Map Popup - error while loading Chapter Map Assets.");
        return await chapterCompletedPopup.LoadAndShowPopup();
    }

    private async Task AbortedWithError(string abortedStateMessage, StateVisit visit)
    {
        // The result is ignored: whether or not the way back succeeds, the run goes on to
        // TELEPORT_FAILED. The popup is closed without unloading its bundle, unlike on success.
        await visit.Until(ChangeChapter(previousChapter: true));
        await visit.Until(chapterCompletedPopup.CloseAsync(unloadBundleAfterClose: false));
        _logger.LogError($"State Flow error : {abortedStateMessage}");
        StateModel.ChangeState(TELEPORT_FAILED);
    }
}

public sealed class NonLinearNextChapterStateFlow(
    ExpeditionStateModel stateModel, IExpeditionLogger logger, IExpeditionEventModel eventModel, INonLinearExpeditionNetworkManager network,
    IExpeditionAssetsManager assets, IExpeditionChapterCompletedPopupController chapterCompletedPopup,
    IExpeditionTransitionPopupController transitionPopup, ILoadingProgressController loadingProgress, IChapterController chapter,
    INonLinearCharacterController character, IExpeditionWorldMapPopupController worldMapPopup, IExpeditionAnalyticsProvider analytics,
    IStageProgressBarController progressBar, ChapterCover cover, INonLinearChapterInputController camera, INonLinearExpeditionInfoModel infoModel,
    INonLinearTeleportModel teleport)
    : NextChapterStateFlow(
        stateModel, logger, eventModel, network, assets, chapterCompletedPopup, transitionPopup, loadingProgress, chapter, character, worldMapPopup,
        analytics, progressBar, cover, infoModel)
{
    protected override async Task<bool> ChangeChapter(bool previousChapter)
    {
        // Without an id the network is not asked, and false makes Change report "Update Game
        // Data".
        if ((previousChapter ? CachedChapterId : teleport.SelectedChapterId) is not { Length: > 0 } chapterId)
            return false;

        // Going from A to B, the first call clears the selection and requests B, whose id is
        // already held in chapterId. If a later step fails, the second call selects A and requests
        // it.
        if (previousChapter)
            teleport.SetSelectedChapterId(chapterId);
        else
            teleport.ResetSelectedChapterId();
        return await Network.ChangeChapter(chapterId);
    }

    protected override void SetupChapter()
    {
        base.SetupChapter();
        // Comes after the base call, so the character already stands at its start when the camera
        // is placed.
        camera.SetCameraPosition();
    }
}
