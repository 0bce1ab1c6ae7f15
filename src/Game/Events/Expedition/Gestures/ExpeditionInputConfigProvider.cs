using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Utilities;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.World;

namespace Oravine.Game.Events.Expedition.Gestures;

/// <summary>How far and how fast the gestures on the map have to be.</summary>
public sealed record ExpeditionInputConfig(TapSettings TapSettings, DragSettings DragSettings, PinchSettings PinchSettings);

public interface IInputConfigProvider
{
    /// <summary>Ends when the run's scene has brought the settings; none when the run closes before.</summary>
    Task<ExpeditionInputConfig?> AwaitConfigAvailable();
}

public sealed class ExpeditionInputConfigProvider : IInputConfigProvider, IDisposable
{
    private readonly ISerializedFieldAccessService _sceneFields;
    private readonly Subscriptions _subscriptions = new();
    private TaskCompletionSource<ExpeditionInputConfig?> _request = new();

    public ExpeditionInputConfigProvider(ISerializedFieldAccessService sceneFields)
    {
        _sceneFields = sceneFields;
        _subscriptions
            .On(SignalBus.Get<ExpeditionHolderUpdatedSignal<ExpeditionSettingsHolder>>(), holder => _request.TrySetResult(holder.InputConfig))
            .On<ExpeditionBeginCloseSignal>(Renew);
    }

    public void Dispose() => _subscriptions.Dispose();

    public ExpeditionInputConfig? GetConfig() => _sceneFields.GetField<ExpeditionViewHolder, ExpeditionInputConfig>();

    public Task<ExpeditionInputConfig?> AwaitConfigAvailable()
    {
        var request = _request;
        if (GetConfig() is { } config)
            request.TrySetResult(config);
        else
            _sceneFields.SubscribeToProviderRegistration<ExpeditionViewHolder>(() => request.TrySetResult(GetConfig()));
        return request.Task;
    }

    // Each run waits for settings of its own.
    private void Renew()
    {
        var ended = _request;
        _request = new();
        ended.TrySetResult(null);
    }
}
