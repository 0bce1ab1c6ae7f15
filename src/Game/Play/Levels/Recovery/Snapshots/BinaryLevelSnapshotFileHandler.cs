using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Play.Levels.Recovery.Snapshots;

/// <summary>The one file that holds the snapshot.</summary>
public interface ILevelSnapshotFileHandler
{
    bool IsSnapshotExist { get; }

    Task SaveFileAsync(byte[] bytes);

    Task<byte[]?> LoadFileAsync();

    void CleanFile();
}

public sealed class BinaryLevelSnapshotFileHandler(IFileSystem files) : ILevelSnapshotFileHandler
{
    public const string FileName = "LevelSnapshot.bin";

    public bool IsSnapshotExist => files.FileExists(FileName, TargetDirectory.PersistentDataPath);

    public async Task SaveFileAsync(byte[] bytes)
    {
        if (!await files.SaveBinaryFileAsync(FileName, TargetDirectory.PersistentDataPath, bytes))
            throw new IOException($"{FileName} was not written");
    }

    public Task<byte[]?> LoadFileAsync() => files.LoadBinaryFileAsync(FileName, TargetDirectory.PersistentDataPath);

    public void CleanFile() => files.DeleteFile(FileName, TargetDirectory.PersistentDataPath);
}
