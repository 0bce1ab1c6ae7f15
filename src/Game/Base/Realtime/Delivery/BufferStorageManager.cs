using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Realtime;

/// <summary>
/// Writes the delivery queue to the disk with the frame in which it has changed, so that it outlasts the run: a won level and the
/// message that tells of it are there together, or not at all.
/// </summary>
public sealed class BufferStorageManager(
    IOfflineBufferSaveLoad saveLoad,
    IWebSocketDeliveryGuaranteeService delivery,
    IOfflineBufferProvider offlineBuffer,
    IWebSocketConfiguration configuration) : IService, ITickable
{
    private readonly Subscriptions _subscriptions = new();
    private bool _isBufferChanged;
    private bool _isSavedSoon;

    private bool MaySave => configuration.EnableOfflineBuffer && offlineBuffer.IsBufferLoaded() && offlineBuffer.CanSendMessage();

    public Task InitializeAsync()
    {
        _subscriptions.On<OnProfileFetchedSignal>(OnProfileFetched);
        return Task.CompletedTask;
    }

    public async Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        if (_isBufferChanged && MaySave)
            await saveLoad.SaveBufferAsync([.. delivery.GetBuffer()]);
    }

    // Catches up on what changed while nothing could be saved.
    public void Tick()
    {
        if (_isBufferChanged && !_isSavedSoon && MaySave)
            SaveWithFrame().Forget(WebSocketConst.WebSocket);
    }

    private void OnProfileFetched()
    {
        _subscriptions.Clear();
        if (!configuration.EnableOfflineBuffer)
            return;

        // After a restore the file still has the former queue.
        _subscriptions.On<BufferUpdatedSignal>(MarkChanged).On<OfflineBufferStateMessageReceivedSignal>(MarkChanged);
    }

    private void MarkChanged()
    {
        _isBufferChanged = true;
        Tick();
    }

    private async Task SaveWithFrame()
    {
        _isSavedSoon = true;
        await Wait.FrameClosing();
        (_isBufferChanged, _isSavedSoon) = (false, false);
        await saveLoad.SaveBufferAsync([.. delivery.GetBuffer()]);
    }
}
