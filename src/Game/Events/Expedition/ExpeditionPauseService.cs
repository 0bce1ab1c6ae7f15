/*
 * Switches gestures, map view, UI and pop-ups of a run off and on together. Pause and Unpause both
 * go through SetEnabledState. The view and UI holders are not injected but learned from signals,
 * so InitializeAsync must have run before they are announced.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Events.Expedition.Gestures;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Popups;
using Oravine.Game.Events.Expedition.World;

namespace Oravine.Game.Events.Expedition;

/// <summary>Hides all that a run shows, and stops its input.</summary>
public sealed class ExpeditionPauseService(ActionsHandler actions, IReadOnlyList<IExpeditionPopupController> popups) : IExpeditionScopedService
{
    private readonly Subscriptions _subscriptions = new();
    private ExpeditionViewHolder? _viewHolder;
    private ExpeditionUiHolder? _uiHolder;

    public Task InitializeAsync()
    {
        // A repeated call would otherwise subscribe twice.
        _subscriptions.Clear();
        _subscriptions
            .On(SignalBus.Get<ExpeditionHolderUpdatedSignal<ExpeditionViewHolder>>(), holder => _viewHolder = holder)
            .On(SignalBus.Get<ExpeditionHolderUpdatedSignal<ExpeditionUiHolder>>(), holder => _uiHolder = holder)

            // A run may end while it pauses, and the next one needs the gestures.
            .On<ExpeditionClosedSignal>(() => actions.Enabled = true);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    public void Pause() => SetEnabledState(false);

    public void Unpause() => SetEnabledState(true);

    public void SetEnabledState(bool isEnabled)
    {
        actions.Enabled = isEnabled;
        // A pause can come before the holders are there, while the run still loads; gestures and
        // pop-ups are switched all the same.
        if (_uiHolder.Exists())
            _uiHolder.SetActiveState(isEnabled);
        if (_viewHolder.Exists())
            _viewHolder.SetActiveState(isEnabled);
        foreach (var popup in popups)
            popup.SetActiveState(isEnabled);
        // Only a pause closes the tooltip, and resuming does not bring it back.
        if (!isEnabled)
            SignalBus.Get<CloseExpeditionToolTipSignal>().Invoke();
    }
}
