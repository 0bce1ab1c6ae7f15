using System.Text;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Play.Levels.Recovery.Snapshots;

/// <summary>Writes snapshots one at a time. Of those that come during a write only the newest follows.</summary>
public interface ILevelSnapshotService
{
    /// <summary>Cancelled before its write has begun, it deletes the file instead.</summary>
    Task SaveSnapshot(byte[] bytes, CancellationToken cancellationToken = default);

    Task SaveSnapshot(string text, CancellationToken cancellationToken = default) => SaveSnapshot(Encoding.UTF8.GetBytes(text), cancellationToken);

    Task<byte[]?> LoadSnapshot();

    /// <summary>Also takes back what is being written or waits for it.</summary>
    void CleanSnapshot();
}

public sealed class LevelSnapshotService(ILevelSnapshotFileHandler file, ILogger logger) : ILevelSnapshotService
{
    public const int MinSupportedVersion = 1;

    private (byte[] Bytes, CancellationToken Token)? _queuedDataForSaving;
    private bool _isSaving;
    private bool _isWriteObsolete;

    public async Task SaveSnapshot(byte[] bytes, CancellationToken cancellationToken = default)
    {
        _queuedDataForSaving = (bytes, cancellationToken);
        if (_isSaving)
            return;

        _isSaving = true;
        try
        {
            while (_queuedDataForSaving is var (next, token))
            {
                (_queuedDataForSaving, _isWriteObsolete) = (null, token.IsCancellationRequested);
                if (!_isWriteObsolete)
                    await StartSavingSnapshot(next);
                if (_isWriteObsolete)
                    file.CleanFile();
            }
        }
        catch (Exception e)
        {
            logger.Error($"Saving Snapshot failed {e}", LevelRecoveryLog.Tag);
        }
        finally
        {
            _isSaving = false;
        }
    }

    public Task<byte[]?> LoadSnapshot() => file.LoadFileAsync();

    public void CleanSnapshot()
    {
        (_queuedDataForSaving, _isWriteObsolete) = (null, true);
        file.CleanFile();
    }

    private async Task StartSavingSnapshot(byte[] bytes)
    {
        var saved = SignalBus.Get<LevelRecoverySnapShotSavedSignal>();
        try
        {
            await file.SaveFileAsync(bytes);
            saved.Invoke("ok", "null");
        }
        catch (Exception e)
        {
            saved.Invoke("error", e is IOException ? "io_exception" : "null");
            logger.Error($"Saving file async failed!{e}", LevelRecoveryLog.Tag);
        }
    }
}
