/*
 * Ties gesture input to the life of a run. The enter signal forces multi-touch on under the
 * event's id. Initialize waits for the settings, registers the tap, drag and pinch actions and
 * then lets the ticker run. The begin-close signal undoes all of this, whether or not Initialize
 * got that far.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Models;

namespace Oravine.Game.Events.Expedition.Gestures;

public interface IExpeditionInputInitializer
{
    /// <summary>Lets the player move the map; false when nobody says how.</summary>
    Task<bool> Initialize();
}

/// <summary>Brings the gestures into a run and takes them away after it.</summary>
public sealed class ExpeditionInputInitializer : IExpeditionInputInitializer, IListener
{
    private readonly IExpeditionEventModel _eventModel;
    private readonly IInputConfigProvider _configProvider;
    private readonly ActionsHandler _actions;
    private readonly IUpdateTicker _ticker;
    private readonly IMultiTouchService _multiTouch;
    private readonly IErrorReporter _errorReporter;
    /// <summary>
    /// The key under which multi-touch was forced, or null while no request is held. It is kept so
    /// that End takes back the very request that was made, whatever id the model gives by then.
    /// </summary>
    private string? _multiTouchKey;

    public ExpeditionInputInitializer(
        IExpeditionEventModel eventModel, IInputConfigProvider configProvider, ActionsHandler actions, IUpdateTicker ticker, IMultiTouchService multiTouch,
        IErrorReporter errorReporter)
    {
        (_eventModel, _configProvider, _actions) = (eventModel, configProvider, actions);
        (_ticker, _multiTouch, _errorReporter) = (ticker, multiTouch, errorReporter);
        _ticker.Enabled = false;
    }

    public void Listen(Subscriptions signals) => signals.On<ExpeditionEnterSignal>(AllowMultiTouch).On<ExpeditionBeginCloseSignal>(End);

    public async Task<bool> Initialize()
    {
        // A run that closes during the wait also comes through here, because the provider then
        // completes the pending request with null.
        if (await _configProvider.AwaitConfigAvailable() is not { } config)
        {
            _errorReporter.ReportError(
                ReportLogTag.Expedition, nameof(ExpeditionInputInitializer), nameof(Initialize),
                "Input initialization failed. Reason: loaded input config was null.", "", ELogType.Error, ErrorSource.CUSTOM, "", nameof(Initialize));
            return false;
        }

        _actions.AddAction(new TapAction(config.TapSettings));
        _actions.AddAction(new DragAction(config.DragSettings));
        _actions.AddAction(new PinchAction(config.PinchSettings));
        // Turned on last, so that no frame is passed on before all three actions are registered.
        _ticker.Enabled = true;
        return true;
    }

    private void AllowMultiTouch()
    {
        _multiTouchKey = _eventModel.EventId;
        if (_multiTouchKey != null)
            _multiTouch.SetForcedMultiTouchState(_multiTouchKey, isMultiTouchEnabled: true);
    }

    private void End()
    {
        // Without a held key the reset is skipped, since the service reports an error for a key it
        // does not know.
        if (_multiTouchKey != null)
            _multiTouch.ResetForcedMultiTouchState(_multiTouchKey);
        _multiTouchKey = null;
        _ticker.Enabled = false;
        _actions.RemoveAllActions();
    }
}
