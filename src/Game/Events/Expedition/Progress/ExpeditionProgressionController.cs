/*
 * Moves the player through chapters and interactions on the device and tells the rest of the game
 * by signals. ChangeChapter loads, announces and enters a chapter in one go;
 * InitializeChapterSilently and NotifyChapterInitialized split this, so that the announcement can
 * come later. MakeInteraction records a step, then handles its points, the gate of a finished
 * stage and the cost. The loaded chapter stays in _chapterData, where gates are searched and
 * achievement updates are matched.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Events.Expedition.Chapters;
using Oravine.Game.Events.Expedition.Currencies;
using Oravine.Game.Events.Expedition.Glow;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.Network;
using Oravine.Game.Events.Expedition.Reports;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Events.Expedition.Progress;

/// <summary>Brings the player forward, as a backend would do it.</summary>
public interface IExpeditionProgressionController
{
    /// <summary>None when the chapter can't be had; the player then stays in the old one.</summary>
    Task<NonLinearExpeditionStateResponseData?> ChangeChapter(string chapterId);

    /// <summary>Loads the chapter without telling anybody. None when it can't be had.</summary>
    Task<NonLinearCurrentChapterData?> InitializeChapterSilently(string chapterId, CancellationToken token);

    /// <summary>Tells of the chapter that was loaded silently.</summary>
    void NotifyChapterInitialized();

    /// <summary>Does the interaction and takes what it costs; false when there is nothing to do or too little to pay with.</summary>
    bool MakeInteraction(string chapterId, string interactionId);
}

public sealed class ExpeditionProgressionController : IExpeditionProgressionController, IListener
{
    private readonly IExpeditionChaptersController _chaptersController;
    private readonly IExpeditionActiveEvent _activeEvent;
    private readonly IExpeditionDataProvider _dataProvider;
    private readonly IExpeditionDataBridge _dataBridge;
    private readonly IInteractionsTracker _interactionsTracker;
    private readonly INonLinearExpeditionInfoModel _infoModel;
    private readonly IExpeditionLogger _logger;
    private readonly INonLinearExpeditionInventoryManager _inventoryManager;
    private readonly IExpeditionGlowController _glowController;
    private IExpeditionPlayerDataModel _playerDataModel = null!;
    private NonLinearCurrentChapterData? _chapterData;
    /// <summary>
    /// Set when a silent load finds no chapter, and used up on the next return to the lobby.
    /// </summary>
    private bool _isEventMissing;

    public ExpeditionProgressionController(
        IExpeditionChaptersController chaptersController, IExpeditionActiveEvent activeEvent, IExpeditionDataProvider dataProvider,
        IExpeditionDataBridge dataBridge, IInteractionsTracker interactionsTracker, INonLinearExpeditionInfoModel infoModel, IExpeditionLogger logger,
        INonLinearExpeditionInventoryManager inventoryManager, IExpeditionGlowController glowController)
    {
        (_chaptersController, _activeEvent, _dataProvider, _dataBridge) = (chaptersController, activeEvent, dataProvider, dataBridge);
        (_interactionsTracker, _infoModel, _logger) = (interactionsTracker, infoModel, logger);
        (_inventoryManager, _glowController) = (inventoryManager, glowController);
        // Fetched again at each registration. Until the first one the model is null, so chapters
        // and interactions need a registered event.
        activeEvent.SubscribeForActiveEventRegistration(() => _playerDataModel = activeEvent.PlayerDataModel!);
    }

    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<ExpeditionAchievementDataUpdatedSignal>(), OnAchievementDataUpdated)
        .On<ReturnToLobbySignal>(AskForMissingEvent);

    public async Task<NonLinearExpeditionStateResponseData?> ChangeChapter(string chapterId)
    {
        // Happens before the load, so the glow is off even if the chapter can't be had. The next
        // matching achievement update can start it again.
        _glowController.DeInitController();
        if (await _chaptersController.ChangeChapter(chapterId) is not { } chapter)
            return null;

        _chapterData = chapter;
        // Sent before the position moves, so the player model's CurrentChapterId still names the
        // old chapter when the listeners are called.
        SignalBus.Get<ChapterDataUpdatedSignal>().Invoke(chapter);
        _playerDataModel.SetCurrentInteractionId(_chaptersController.GetChapterStartInteraction(chapter));
        // No completed interaction means a first visit. Someone who returns gets only the start
        // position and the stage data.
        if (_playerDataModel.GetCompletedInteractionIds(chapter.Id!).Count == 0)
        {
            // Needs the position set above, because the stage signal carries the current stage.
            TellNewChapter(chapter.Id!);
            CompleteFirstInteraction(chapter);
        }

        TellStageData();
        return await _dataBridge.GetResponseDataState();
    }

    public async Task<NonLinearCurrentChapterData?> InitializeChapterSilently(string chapterId, CancellationToken token)
    {
        var chapter = await _chaptersController.ChangeChapter(chapterId);
        // The load itself doesn't get the token. A cancelled call stops here, before the flag, the
        // kept chapter or the position are touched.
        token.ThrowIfCancellationRequested();
        // Written on success too, so a later load that works takes back an earlier failure.
        _isEventMissing = chapter == null;
        if (chapter == null)
            return null;

        _chapterData = chapter;
        // For a chapter played before, this is the final position; in a new one
        // CompleteFirstInteraction then moves the player to the first interaction of the list.
        _playerDataModel.SetCurrentInteractionId(_chaptersController.GetChapterStartInteraction(chapter));
        if (_playerDataModel.GetCompletedInteractionIds(chapter.Id!).Count == 0)
            CompleteFirstInteraction(chapter);
        return chapter;
    }

    public void NotifyChapterInitialized()
    {
        if (_chapterData == null)
        {
            _logger.LogError("Cannot notify chapter initialized - no chapter data loaded");
            return;
        }

        SignalBus.Get<ChapterDataUpdatedSignal>().Invoke(_chapterData);
        // The silent load has already completed the first interaction, so a new chapter arrives
        // here with 1, not with 0 as in ChangeChapter. From 2 on, the player has been at work in
        // it and no start is told.
        if (_playerDataModel.GetCompletedInteractionIds(_chapterData.Id!).Count <= 1)
            TellNewChapter(_chapterData.Id!);
        TellStageData();
    }

    public bool MakeInteraction(string chapterId, string interactionId)
    {
        // The visit is checked first, since the player model counts a chapter as visited once its
        // completed interactions are asked for. The second check keeps an interaction from being
        // recorded twice and also ends the recursion through TryCompleteGate.
        if (!_dataProvider.IsChapterVisited(chapterId) || _dataProvider.GetCompletedInteractionIds(chapterId).Contains(interactionId)
            || !_dataProvider.IsInteractionAvailable(interactionId))
            return false;

        // Also calls InteractionCompleted, so the progress bar has the new points before the stage
        // signal goes out below.
        _playerDataModel.AddCompletedInteraction(chapterId, interactionId);
        _playerDataModel.SetCurrentInteractionId(interactionId);
        _interactionsTracker.TrackInteraction(interactionId);
        // An unknown interaction or one worth 0 points is passed over. One worth 5 points raises
        // the count by 1, not by 5.
        if (_infoModel.GetInteractionDataById(interactionId) is { Points: >= 1 })
        {
            TellStageData();
            _playerDataModel.IncrementPointsCount();
        }

        // Must come after the completion is recorded, as that may be what finishes the stage. If a
        // gate is made, the player's position is the gate afterwards, not this interaction.
        TryCompleteGate(chapterId, interactionId);
        if (!_inventoryManager.TryUseInteractionCost(interactionId))
            return false;
        // Counted only once the payment went through; a cost of 0 leaves the total alone.
        if (_inventoryManager.GetInteractionEcCost(interactionId) is > 0 and var cost)
            _playerDataModel.IncrementCurrencyUsed((int)cost);
        return true;
    }

    /// <summary>The last points of a stage open its gate.</summary>
    private void TryCompleteGate(string chapterId, string interactionId)
    {
        var stageId = InteractionInfoHelper.ExtractStageId(interactionId);
        // Also true when the gate itself has just been made. The gate is then found again, but
        // MakeInteraction turns it down as already completed, and the chain ends.
        if (!_dataProvider.IsStageCompleted(stageId))
            return;

        // Searches the loaded chapter, so chapterId has to be the one that was loaded last. The
        // stage must match too, because a chapter can hold gates of several stages.
        var gate = _chapterData?.Interactions?.Find(interaction =>
            interaction.Type == InteractionTypes.CompletionGate && InteractionInfoHelper.ExtractStageId(interaction.InteractionId!) == stageId);
        if (gate != null)
            MakeInteraction(chapterId, gate.InteractionId!);
        else
            _logger.LogError($"Error while trying to find completion gate for stage: {stageId}");
    }

    /// <summary>The player stands there already.</summary>
    private void CompleteFirstInteraction(NonLinearCurrentChapterData chapter)
    {
        // Needs a chapter with at least one interaction. It bypasses MakeInteraction, so this step
        // costs nothing, isn't tracked and doesn't raise the points count.
        var first = chapter.Interactions![0].InteractionId!;
        _playerDataModel.AddCompletedInteraction(chapter.Id!, first);
        _playerDataModel.SetCurrentInteractionId(first);
    }

    private void TellNewChapter(string chapterId)
    {
        SignalBus.Get<ExpeditionNewChapterStartedSignal>().Invoke(chapterId);
        SignalBus.Get<ExpeditionNewStageStartedSignal>().Invoke(_dataProvider.CurrentStageId);
    }

    /// <summary>
    /// Carries the chapter id, taken from the player's position; listeners have to look up the
    /// stage themselves.
    /// </summary>
    private void TellStageData() => SignalBus.Get<ExpeditionStageDataChangedSignal>().Invoke(_dataProvider.CurrentChapterId);

    // Without its chapter an event has ended before it began. The list brings it back, and with it the acorns of the next levels.
    private void AskForMissingEvent()
    {
        if (!_isEventMissing)
            return;
        // Reset before the signal, so that one failed load asks once, and a new failure during the
        // refresh can set it again.
        _isEventMissing = false;
        SignalBus.Get<UpdateLiveOpsSignal>().Invoke();
    }

    private void OnAchievementDataUpdated(ExpeditionAchievementDataUpdatePayload payload)
    {
        // Nobody has asked for achievements yet.
        if (_chapterData == null || !_activeEvent.IsActive)
            return;

        // Null when the chapter has no achievements in the configuration; an update that carries
        // an id is then logged and dropped.
        var instanceId = _dataProvider.GetChapterAchievementsInstanceId(_chapterData.Id!);
        if (payload.EventId != instanceId)
        {
            _logger.LogError(
                $"Updated on achievement data for event {payload.EventId} does not match current chapter achievements instance ID {instanceId}");
            return;
        }

        _playerDataModel.SetAchievementProgress(_chapterData.Id!, payload.Progress, payload.TargetProgress);
        // The progress above is stored even while the event is still being set up; the glow has to
        // wait until that is done.
        if (_activeEvent.IsInitialized)
            _glowController.InitController();
    }
}
