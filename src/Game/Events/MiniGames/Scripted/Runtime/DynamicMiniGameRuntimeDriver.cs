using Oravine.Game.Base.Common;
using Oravine.Game.Events.MiniGames.Scripted.Host;

namespace Oravine.Game.Events.MiniGames.Scripted.Runtime;

/// <summary>Drives a script from frame to frame, and puts an end to it when it fails or its event's time has run out.</summary>
public sealed class DynamicMiniGameRuntimeDriver : Component, IUpdate
{
    private IDynamicMiniGameRuntime? _runtime;
    private DynamicMiniGameHostBridge? _host;
    private bool _failureHandled;

    public void Initialize(IDynamicMiniGameRuntime runtime, DynamicMiniGameHostBridge host) => (_runtime, _host) = (runtime, host);

    public void Update()
    {
        if (_host is not { IsDisposed: false } host)
            return;
        try
        {
            _runtime!.Tick();
            if (!host.IsExpired)
                host.UpdateScripts(Stage.Clock.Delta);
        }
        catch (Exception e)
        {
            host.ReportError(ScriptRuntime.Describe(e));
        }

        if (_failureHandled || !host.HasFailed && !host.IsExpired)
            return;
        _failureHandled = true;
        host.CloseViews();
        if (host.IsExpired)
        {
            SignalBus.Get<EndMiniGameLiveOpSignal>().Invoke(host.EventId);
            return;
        }

        // The event stays; only its game has come to an end.
        Enabled = false;
        (_runtime as IDisposable)?.Dispose();
    }

    protected override void OnCreate() => Subscriptions.Of(this).On<bool>(
        add => Platform.Paused += add, remove => Platform.Paused -= remove, isPaused => _host?.Dispatch("", isPaused ? "pause" : "resume", null));

    protected override void OnDestroy()
    {
        // The bridge goes first, so that its last event still reaches the script.
        _host?.Dispose();
        (_runtime as IDisposable)?.Dispose();
        (_host, _runtime) = (null, null);
    }
}
