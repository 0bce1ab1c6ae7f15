using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Events.Progress.Flow;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Progress;
using Oravine.Game.LiveOps.Progress.Steps;

namespace Oravine.Game.Events.Progress;

// What the event queues for the player to see.
public sealed partial class GenericProgressLiveOp
{
    private ShowGenericProgressPopupGameAction? _pendingPopup;
    private Task _popupOver = Task.CompletedTask;

    private bool ShouldShowFtue => Data.Ftue && FirstAppearance;

    private bool ShouldOpenPopupAutomatically => State == LiveOpEventState.Started && HasEventEnded && _model is { HasShownEndPopup: false };

    private GenericProgressViewData? GetPopupViewData() => _popupController?.GetViewData(FirstAppearance, ShouldShowFtue, HasEventEnded);

    private GenericProgressViewData? GetBadgeViewData() => _badgeController?.GetViewData(FirstAppearance, ShouldShowFtue, HasEventEnded);

    private void ShowGenericProgressFtuePopup() => AddPopupActionSequencer(LiveOpConst.Ftue);

    private void OnIconClick(string id)
    {
        if (id != Id || offlineService.IsOffline)
            return;
        SignalBus.Get<GenericProgressIconClickedSignal>().Invoke(Id);
        AddPopupActionSequencer(LiveOpConst.BadgeClicked);
    }

    private void OnInfoClick(string id)
    {
        if (id == Id)
            _viewController.ShowGenericProgressInfoPopup(LiveOpConst.InfoClicked, _viewData!).Forget(GenericProgressConst.GPE);
    }

    private void OnPopupShown(GenericProgressPopupShownPayload payload)
    {
        if (payload.Id != Id)
            return;
        _model!.MarkFirstAppearance();
        _model.MarkBadgeIndicatorShown();
        _viewData!.BadgeIndicatorEnabled.Value = false;
    }

    private void OnUpdateIconViewSignal(string id)
    {
        if (id == Id)
            _viewController.ShowIconIdleProgress(GetBadgeViewData());
    }

    private void UpdateTimeLeft()
    {
        if (State is not (LiveOpEventState.Starting or LiveOpEventState.Started))
            return;
        // A lost level costs nothing here any more, also while the end waits for the lobby.
        if (HasEventEnded)
            StopWarning();
        // Not while it still starts: who comes back after the end would not see how it went.
        if (!IsEndQueued && HasCollectionTimeOver && State == LiveOpEventState.Started)
        {
            IsEndQueued = true;
            if (_pendingPopup is { IsRunning: true })
                LiveOpsUtility.TellTimeIsUp();
            HandleGameActions(LiveOpConst.TimeIsUp);
        }

        _viewData?.TimeLeft.ShowSeconds(TimeSpan.FromMilliseconds(TimeLeft));
    }

    private void HandleGameActions(string source)
    {
        actionSequencer.AddAction(Settings.SequenceKind, new ShowGenericProgressBadgeGameAction(Data.EventId ?? Id, _viewController, GetBadgeViewData, Priority));
        if (ShouldOpenPopupAutomatically)
            AddPopupActionSequencer(source);
        if (!HasEventEnded)
            return;

        _viewData?.LiveOpEnded = true;

        // With layers the pop-up runs beside this action, and must have closed before its event is gone.
        var popupOver = actionSequencer.IsLayeringEnabled ? _popupOver : Task.CompletedTask;
        actionSequencer.AddAction(Settings.SequenceKind, new RunTaskGameAction(() => EndAfter(popupOver), Priority) { OutlastsLevel = true });
    }

    /// <summary>Queues the pop-up, unless it waits or is open already.</summary>
    private void AddPopupActionSequencer(string source)
    {
        if (_pendingPopup != null)
            return;
        var over = new TaskCompletionSource();
        var action = _pendingPopup = new(
            source, Data.EventId ?? Id, _viewController, _viewData!, GetPopupViewData, GetBadgeViewData, HasEventEnded ? HandleEventEnded : null, ForgetPopup,
            source == LiveOpConst.Ftue ? Priority + LiveOpConst.FTUE_PRIORITY : Priority);
        action.OutlastsLevel = HasEventEnded || source == LiveOpConst.Ftue;
        action.Completed += OnOver;
        action.Cancelled += OnOver;
        _popupOver = over.Task;
        actionSequencer.AddAction(Settings.SequenceKind, action);

        void OnOver(IAction _)
        {
            if (_pendingPopup == action)
                ForgetPopup();
            over.TrySetResult();
        }
    }

    // An interrupted pop-up stays open until the player closes it, and another may be queued behind it.
    private void ForgetPopup() => _pendingPopup = null;

    /// <summary>A pop-up that still waits would open when the event is gone.</summary>
    private void CancelWaitingPopup()
    {
        if (_pendingPopup is { IsRunning: false } waiting)
            waiting.Cancel();
    }

    private async Task EndAfter(Task popup)
    {
        await popup;
        if (!IsOver)
            await HandleEventEnded();
    }

    private async Task HandleEventEnded()
    {
        if (!HasEventEnded)
            return;
        await liveOpsRewards.ClaimAllRewardsOfEvent(Id);
        if (IsOver)
            return;
        _model!.MarkEndPopupAsShown();
        End();
    }
}
