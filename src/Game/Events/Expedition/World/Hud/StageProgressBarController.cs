/*
 * Draws the stage progress bar and holds back incoming progress until someone asks to show it.
 * ChangeChapter drops the old data, fetches that of the current chapter, prepares the bar and then
 * subscribes to updates. Each update is only stored and marked as pending; UpdateProgress draws it
 * later. The first setup needs both a bar and an initialized live op, in either order. The
 * non-linear variant changes what is drawn for finished chapters.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.Reports;

namespace Oravine.Game.Events.Expedition.World.Hud;

/// <summary>Keeps the bar over the map in step with the stages of the chapter.</summary>
public class StageProgressBarController(
    IExpeditionExternalModel externalModel, IProgressBarService progressBarService, IExpeditionLogger logger, IExpeditionDataProvider dataProvider)
    : ExpeditionUiController, IStageProgressBarController, IListener
{
    /// <summary>
    /// Set by an incoming update, and cleared when it is shown or when the chapter's data is
    /// dropped.
    /// </summary>
    private bool _hasPendingProgress;
    /// <summary>
    /// The id used for subscribing, or null when not subscribed. The chapter's id may have moved on
    /// by the time the listener is removed.
    /// </summary>
    private string? _subscribedProgressBarId;
    private bool _isFtue;
    private bool _isLiveOpInitialized;
    private bool _initProgressBarOnLiveOpInitialize;

    public ProgressBarData? PreviousProgressData { get; private set; }

    public ProgressBarData? CurrentProgressData { get; private set; }

    /// <summary>
    /// A destroyed bar reads as null, so callers need only one check.
    /// </summary>
    private ExpeditionProgressBarComponent? Bar => UiHolder?.StageProgressBar is { IsDestroyed: false } bar ? bar : null;

    public void Listen(Subscriptions signals) =>
        signals.On<ExpeditionBeginCloseSignal>(ClearProgressData).On<ExpeditionLiveOpInitializedSignal>(OnLiveOpInitialized);

    public void ShowProgressBarFtue() => ShowFtueWhenReady().Forget("Expedition");

    /// <summary>Shows what has come since the last time. Doesn't wait for the picture.</summary>
    public Task UpdateProgress(bool isNextChapter)
    {
        if (!_hasPendingProgress || CurrentProgressData is not { } data)
            return Task.CompletedTask;

        // Cleared before drawing, so another call does nothing until new data arrives.
        _hasPendingProgress = false;
        // On the way to the next chapter the data may already describe a new stage, so the
        // finished one is drawn instead. Only the local variable changes; CurrentProgressData
        // keeps what was received.
        if (isNextChapter && data.CompletedMissions is { Length: > 0 })
            data = CloneFromCompletedMission(data);
        UiHolder?.PlayFlagAccumulationAnimation().Forget("Expedition");
        Bar?.UpdateProgressBar(data).Forget("Expedition");
        return Task.CompletedTask;
    }

    public void HideProgressBar() => Bar?.Owner.Active = false;

    public async Task ChangeChapter()
    {
        // Unsubscribes first, so updates of the old chapter can't mix with the new data, and a
        // chapter without data ends up with no subscription.
        ClearProgressData();
        if (progressBarService.GetProgressBarDataByID(dataProvider.CurrentChapterId) is not { } data)
        {
            logger.LogError($"Cannot initialize stage progress bar, progressData for {externalModel.ProgressBarId} is missing");
            HideProgressBar();
            return;
        }

        CurrentProgressData = data;
        await InitProgressBarComponent(data);
    }

    public Task PlayClaimAnimation() => Bar?.PlayClaimAnimation() ?? Task.CompletedTask;

    protected override void HolderWasUpdated()
    {
        if (Bar == null)
            return;
        // If the holder comes before the live op is ready, the setup is left to
        // OnLiveOpInitialized.
        if (_isLiveOpInitialized)
            ChangeChapter().Forget("Expedition");
        else
            _initProgressBarOnLiveOpInitialize = true;
    }

    protected override void UpdateLockUiState(bool isLocked)
    {
        // Only locking hides the pointer, and only one that ShowFtueWhenReady has put up.
        if (!isLocked || !_isFtue)
            return;
        UiHolder?.ProgressBarFtue?.Active = false;
        _isFtue = false;
    }

    protected virtual async Task InitProgressBarComponent(ProgressBarData data)
    {
        if (Bar is not { } bar)
            return;
        await bar.InitProgressBar(data);

        // The chapter may have changed again while the bar was busy.
        StopListening();
        _subscribedProgressBarId = dataProvider.CurrentChapterId;
        progressBarService.AddListenerToProgressBarReceived(_subscribedProgressBarId, OnProgressBarDataUpdated);
    }

    /// <summary>Shows the stage that has just ended as full.</summary>
    protected virtual ProgressBarData CloneFromCompletedMission(ProgressBarData data)
    {
        // Takes the first completed mission, so the caller must make sure that the array isn't
        // empty.
        var (clone, completed) = (data.Clone(), data.CompletedMissions![0]);
        clone.MissionIndex = completed.MissionIndex;
        // Points and target get the same value: a finished stage with a target of 50 is drawn as
        // 50 of 50.
        clone.MissionPoints = clone.MissionTargetPoints = completed.MissionTargetPoints;
        clone.DynamicRewards = [];
        return clone;
    }

    private void OnLiveOpInitialized()
    {
        _isLiveOpInitialized = true;
        if (_initProgressBarOnLiveOpInitialize && Bar != null)
            ChangeChapter().Forget("Expedition");
        _initProgressBarOnLiveOpInitialize = false;
    }

    /// <summary>
    /// The right side is read before anything is assigned, so the old current data becomes the
    /// previous. If B and then C arrive after A without a draw, previous is B, current is C, and
    /// one draw shows C.
    /// </summary>
    private void OnProgressBarDataUpdated(ExtendedProgressBarData data) =>
        (PreviousProgressData, CurrentProgressData, _hasPendingProgress) = (CurrentProgressData, data, true);

    private void ClearProgressData()
    {
        (CurrentProgressData, _hasPendingProgress) = (null, false);
        StopListening();
    }

    private void StopListening()
    {
        if (_subscribedProgressBarId != null)
            progressBarService.RemoveProgressBarReceivedListener(_subscribedProgressBarId, OnProgressBarDataUpdated);
        _subscribedProgressBarId = null;
    }

    private async Task ShowFtueWhenReady()
    {
        // The holder may not exist yet when the pointer is asked for, so it is read again after
        // the wait.
        await Wait.Until(() => UiHolder != null);
        if (UiHolder?.ProgressBarFtue is not { } pointer)
            return;
        pointer.Active = true;
        _isFtue = true;
    }
}

public sealed class NonLinearStageProgressBarController(
    IExpeditionExternalModel externalModel, IProgressBarService progressBarService, IExpeditionLogger logger, IExpeditionDataProvider dataProvider,
    IExpeditionInfoModel infoModel) : StageProgressBarController(externalModel, progressBarService, logger, dataProvider)
{
    protected override Task InitProgressBarComponent(ProgressBarData data)
    {
        if (!infoModel.IsChapterProgressCompleted)
            return base.InitProgressBarComponent(data);
        // Fills the bar for a completed chapter whatever points the data carries.
        // CurrentProgressData was set before and still refers to the received data.
        var full = data.Clone();
        (full.AllMissionsCompleted, full.MissionPoints) = (true, full.MissionTargetPoints);
        return base.InitProgressBarComponent(full);
    }

    protected override ProgressBarData CloneFromCompletedMission(ProgressBarData data)
    {
        var clone = base.CloneFromCompletedMission(data);
        clone.AllMissionsCompleted = true;
        return clone;
    }
}
