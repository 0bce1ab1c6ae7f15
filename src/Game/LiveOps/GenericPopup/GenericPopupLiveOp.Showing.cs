/*
 * Queues the pop-up as an action of the sequencer when a trigger fires, the icon is tapped or the
 * backend pushes a show, and follows it until it closes. All three ways go through CreateShow and
 * Queue, and the action later runs ShowGenericPopupFromTrigger, which notes the source and shows
 * the asset. _triggerActions holds what was queued, so that a shown pop-up or the event's end can
 * cancel the rest. _view is set only while the pop-up is open.
 */
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.LiveOps.Fetching;

namespace Oravine.Game.LiveOps.GenericPopup;

// From a trigger, a tap or a push to the pop-up, and its end.
public sealed partial class GenericPopupLiveOp
{
    private const SequenceKind LobbyOrLevel = SequenceKind.Lobby | SequenceKind.Level;

    /// <summary>
    /// Shows handed to the sequencer and not yet known to be completed; kept so that they can be
    /// cancelled.
    /// </summary>
    private readonly List<GameAction> _triggerActions = [];
    private GenericPopupView? _view;

    private bool IsPopupDisplayed => _view != null;

    public void OnTriggerInvoked(string triggerName)
    {
        if (Data.DisplayTriggers?.Find(listed => listed.Trigger == triggerName) is not { } trigger)
        {
            Logger.Error($"Can't find trigger {triggerName} on generic popup's {Id} data");
            return;
        }

        // A second trigger while the pop-up is open is dropped, not queued for later.
        if (IsPopupDisplayed)
        {
            Logger.Info($"{triggerName} is triggered for {Id} but it's ignored since the popup is already displayed.");
            return;
        }

        // The trigger's own frequency, first run and capping go along with the show. The action's
        // name joins event id and trigger, so two triggers of one event have different names.
        Queue(LobbyOrLevel, new FrequencyGameAction(
            $"{Id}_{triggerName}", CreateShow(triggerName, priority: 0), trigger.Frequency, trigger.FirstRun, trigger.Capping, Data.Priority ?? 0));
    }

    private void OnIconClick(string id)
    {
        // The signal comes for every icon, so those of other events are filtered out by id.
        if (id != Id || IsPopupDisplayed)
            return;
        SignalBus.Get<GenericPopupIconClickedSignal>().Invoke(Id, Data, _viewData);
        Queue(LobbyOrLevel, CreateShow(LiveOpConst.BadgeClicked, priority: 0));
    }

    /// <summary>
    /// The backend picks the sequences here, while triggers and taps always use lobby and level.
    /// The show takes the event's priority, or 1 without one, where the other two pass 0.
    /// </summary>
    private void OnPushedShowEvent(PushedLiveOpShowPayload payload) => Queue(payload.SequenceKind, CreateShow(payload.Reason, Data.Priority ?? 1));

    private RunTaskGameAction CreateShow(string? source, int priority) => new(() => ShowGenericPopupFromTrigger(source), priority) { RequiresOnlineConnection = true };

    private void Queue(SequenceKind kinds, GameAction action)
    {
        action.RequiresOnlineConnection = true;
        // Drops finished actions at each new one, so the list doesn't grow for as long as the
        // event lives.
        _triggerActions.RemoveAll(earlier => earlier.IsCompleted);
        _triggerActions.Add(action);
        actionSequencerService.AddAction(kinds, action);
    }

    private Task ShowGenericPopupFromTrigger(string? trigger)
    {
        // Must be set before the signal and the show, as both hand on this same object and
        // analytics reads the source from it.
        _viewData.ImpressionSource = trigger;
        SignalBus.Get<GenericPopupTriggeredSignal>().Invoke(_viewData);
        return ShowGenericPopup();
    }

    private async Task ShowGenericPopup()
    {
        _model.MarkAsShown();
        // The event is marked as shown first; this then refreshes the priority and, in a started
        // event, shows or hides the icon.
        UpdateViewData();
        if (_popupAsset == null || await popupService.ShowAsync(_popupAsset, _viewData) is not GenericPopupView view)
        {
            // The clock of a level rests from the trigger until it hears this.
            SignalBus.Get<GenericPopupClosedSignal>().Invoke(GenericPopupClosedSignal.Reason.Other, Id);
            return;
        }

        // One open pop-up settles all pending requests: if a trigger and a tap were both queued,
        // the other won't open it again after it closes.
        CancelAndClearTriggerActions();
        _view = view;
        SignalBus.Get<GenericPopupShownSignal>().Invoke(new(_viewData, Data));

        // The event may have ended while the pop-up came in.
        if (State is LiveOpEventState.Ending or LiveOpEventState.Ended)
            CloseActivePopup();
        // The task ends only when the pop-up closes, so the action lasts as long as the pop-up,
        // and IsPopupDisplayed holds until then.
        await view.WhenClosed();
        _view = null;
    }

    // The action that shows the pop-up is only interrupted by this, and goes on.
    private void CancelAndClearTriggerActions()
    {
        var open = _triggerActions.FindAll(action => !action.IsCompleted && !action.IsCancelled);
        // The field is emptied before the calls to Cancel, which run over a separate list, so
        // whatever they set off can change the field freely.
        _triggerActions.Clear();
        open.ForEach(action => action.Cancel());
    }

    private void CloseActivePopup()
    {
        if (_view.Exists())
            _view.CloseExternal();
    }

    private void OnCtaClicked(string id) => ReportButton(id, GenericPopupButtonClickedSignal.MainButton);

    private void OnCloseClicked(string id) => ReportButton(id, GenericPopupButtonClickedSignal.CloseButton);

    private void ReportButton(string id, string button)
    {
        if (id == Id)
            SignalBus.Get<GenericPopupButtonClickedSignal>().Invoke(new(button, Data, _viewData));
    }

    private void OnGenericPopupClosed(GenericPopupClosedSignal.Reason reason, string id)
    {
        // Other reasons aren't the player's doing, such as the Other that ShowGenericPopup sends
        // when nothing could be shown, and must not be reported as closed by the user.
        if (reason == GenericPopupClosedSignal.Reason.User && id == Id)
            SignalBus.Get<GenericPopupClosedByUserSignal>().Invoke(new(Data, _viewData));
    }
}
