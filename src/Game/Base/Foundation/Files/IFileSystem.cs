namespace Oravine.Game.Base.Foundation;

public enum TargetDirectory
{
    PersistentDataPath = 0,
    Cache = 1,
}

/// <summary>
/// Whole files by a path relative to one of the program's folders. Reading and writing happen beside the frames;
/// no two touch one file at once.
/// </summary>
/// <remarks>A rooted path leaves the folder, so a name that came from outside must be checked to be a plain one.</remarks>
public interface IFileSystem
{
    bool FileExists(string relativeFilePath, TargetDirectory targetDirectory);

    /// <summary>True once the file holds the new content; else it holds what it held before.</summary>
    Task<bool> SaveTextFileAsync(string relativeFilePath, TargetDirectory targetDirectory, string content);

    /// <summary>The file's text, or that of its newest good backup; null when there is neither.</summary>
    Task<string?> LoadTextFileAsync(string relativeFilePath, TargetDirectory targetDirectory);

    Task<bool> SaveBinaryFileAsync(string relativeFilePath, TargetDirectory targetDirectory, byte[] content);

    Task<byte[]?> LoadBinaryFileAsync(string relativeFilePath, TargetDirectory targetDirectory);

    /// <summary>Deletes the file itself; its backups stay and answer the next load.</summary>
    void DeleteFile(string relativeFilePath, TargetDirectory targetDirectory);

    string GetFullPath(string relativeFilePath, TargetDirectory targetDirectory);
}

/// <summary>How many earlier versions of each file are kept; none below 1. Asked on any thread.</summary>
public interface IBackupConfiguration
{
    Task<int> GetMaxBackupCountAsync();
}
