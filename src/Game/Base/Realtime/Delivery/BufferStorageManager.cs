using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Realtime;

/// <summary>Writes the delivery queue to the disk whenever it has changed, so that it outlasts the run.</summary>
public sealed class BufferStorageManager(
    IOfflineBufferSaveLoad saveLoad,
    IWebSocketDeliveryGuaranteeService delivery,
    IOfflineBufferProvider offlineBuffer,
    IWebSocketConfiguration configuration) : IService, ITickable
{
    private readonly Subscriptions _subscriptions = new();
    private bool _isBufferChanged;
    private Task _writing = Task.CompletedTask;

    public Task InitializeAsync()
    {
        _subscriptions.On<OnProfileFetchedSignal>(OnProfileFetched);
        return Task.CompletedTask;
    }

    public async Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        await _writing;
        TrySaveBuffer();
        await _writing;
    }

    public void Tick() => TrySaveBuffer();

    private void OnProfileFetched()
    {
        _subscriptions.Clear();
        if (!configuration.EnableOfflineBuffer)
            return;

        // A restore deletes the file although its messages are still to be acknowledged.
        _subscriptions.On<BufferUpdatedSignal>(MarkChanged).On<OfflineBufferStateMessageReceivedSignal>(MarkChanged);
    }

    private void MarkChanged() => _isBufferChanged = true;

    private void TrySaveBuffer()
    {
        if (!_isBufferChanged || !_writing.IsCompleted)
            return;
        if (!configuration.EnableOfflineBuffer || !offlineBuffer.IsBufferLoaded() || !offlineBuffer.CanSendMessage())
            return;

        _isBufferChanged = false;
        _writing = saveLoad.SaveBufferAsync([.. delivery.GetBuffer()]);
    }
}
