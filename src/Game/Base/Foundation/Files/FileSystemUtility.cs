using System.Collections.Concurrent;
using System.Text;

namespace Oravine.Game.Base.Foundation;

/// <summary>
/// Writes beside the file, keeps earlier versions as ".bak1" (the newest) and up, and then takes the new one's place,
/// so that a crash at any moment leaves a usable file. Persistent files change together with all others of their frame.
/// </summary>
public sealed class FileSystemUtility(ILogger logger, IBackupConfiguration backups) : IFileSystem
{
    private const string LogTag = "FileSystem";
    private const string TemporarySuffix = ".tmp";
    private const int MostBackupsCleaned = 10;

    private readonly ConcurrentDictionary<string, SemaphoreSlim> _fileLocks = new();

    /// <summary>Whether its files can all be fetched again, so that no frame need wait for them.</summary>
    public bool IsCache { get; set; }

    public bool FileExists(string relativeFilePath, TargetDirectory targetDirectory)
    {
        var file = GetFullPath(relativeFilePath, targetDirectory);
        return File.Exists(file) || (IsOfFrame(targetDirectory) && FrameFiles.Current.IsUnwritten(file));
    }

    public Task<bool> SaveTextFileAsync(string relativeFilePath, TargetDirectory targetDirectory, string content) =>
        SaveBinaryFileAsync(relativeFilePath, targetDirectory, Encoding.UTF8.GetBytes(content));

    public async Task<string?> LoadTextFileAsync(string relativeFilePath, TargetDirectory targetDirectory)
    {
        var content = await LoadAsync(relativeFilePath, targetDirectory, isText: true);
        return content == null ? null : ToText(content);
    }

    public Task<bool> SaveBinaryFileAsync(string relativeFilePath, TargetDirectory targetDirectory, byte[] content)
    {
        string file;
        try
        {
            file = GetFullPath(relativeFilePath, targetDirectory);
        }
        catch (ArgumentOutOfRangeException e)
        {
            logger.Exception(e);
            return Task.FromResult(false);
        }

        if (IsOfFrame(targetDirectory))
        {
            var written = FrameFiles.Current.Replace(file, () => content, WriteAlone);
            return Writes.Run(() => written);
        }

        var turn = TakeTurn(file);
        return Writes.Run(async () =>
        {
            try
            {
                return await Alone(turn, () => Save(file, content));
            }
            catch (Exception e)
            {
                logger.Exception(e, LogTag);
                if (targetDirectory == TargetDirectory.PersistentDataPath)
                    Writes.NoteFailure();
                return false;
            }
        });

        Task WriteAlone(byte[] bytes) => Alone(TakeTurn(file), () => Save(file, bytes));
    }

    public Task<byte[]?> LoadBinaryFileAsync(string relativeFilePath, TargetDirectory targetDirectory) =>
        LoadAsync(relativeFilePath, targetDirectory, isText: false);

    public void DeleteFile(string relativeFilePath, TargetDirectory targetDirectory)
    {
        try
        {
            var file = GetFullPath(relativeFilePath, targetDirectory);
            if (IsOfFrame(targetDirectory))
                FrameFiles.Current.Forget(file);
            File.Delete(file);
        }
        catch (DirectoryNotFoundException)
        {
        }
        catch (Exception e)
        {
            logger.Exception(e);
            throw;
        }
    }

    public string GetFullPath(string relativeFilePath, TargetDirectory targetDirectory) => targetDirectory switch
    {
        TargetDirectory.PersistentDataPath => Path.Combine(Folders.Current.Persistent, relativeFilePath),
        TargetDirectory.Cache => Path.Combine(Folders.Current.Cache, relativeFilePath),
        _ => throw new ArgumentOutOfRangeException(nameof(targetDirectory), targetDirectory, null),
    };

    private static string BackupOf(string file, int tier) => $"{file}.bak{tier}";

    private static string ToText(byte[] content)
    {
        using var reader = new StreamReader(new MemoryStream(content), Encoding.UTF8);
        return reader.ReadToEnd();
    }

    private static bool IsDamaged(byte[] content, bool isText) => isText
        ? content.AsSpan().Contains((byte)0) || string.IsNullOrWhiteSpace(ToText(content))
        : !content.AsSpan().ContainsAnyExcept((byte)0);

    private Task<byte[]?> LoadAsync(string relativeFilePath, TargetDirectory targetDirectory, bool isText)
    {
        var file = GetFullPath(relativeFilePath, targetDirectory);
        var frameFiles = IsOfFrame(targetDirectory) ? FrameFiles.Current : null;
        var written = frameFiles?.WhenWritten(file) ?? Task.CompletedTask;
        return Wait.OnWorker(async () =>
        {
            await written;
            return frameFiles?.ReadUnwritten(file) ?? await Alone(TakeTurn(file), () => Load(file, isText));
        });
    }

    private bool IsOfFrame(TargetDirectory targetDirectory) => targetDirectory == TargetDirectory.PersistentDataPath && !IsCache;

    // Taken before the work goes to another thread, so that the last save asked for is the last one written.
    private async Task<SemaphoreSlim> TakeTurn(string file)
    {
        var gate = _fileLocks.GetOrAdd(file, static _ => new SemaphoreSlim(1, 1));
        await gate.WaitAsync().ConfigureAwait(false);
        return gate;
    }

    private static async Task<T> Alone<T>(Task<SemaphoreSlim> turn, Func<Task<T>> work)
    {
        var gate = await turn;
        try
        {
            return await work();
        }
        finally
        {
            gate.Release();
        }
    }

    private async Task<bool> Save(string file, byte[] content)
    {
        var fresh = file + TemporarySuffix;
        try
        {
            logger.Info($"Saving text file {file}", LogTag);
            CreateParentDirectoryIfDoesNotExist(file);
            await using (var stream = new FileStream(fresh, FileMode.Create, FileAccess.Write, FileShare.None))
            {
                await stream.WriteAsync(content);
                stream.Flush(flushToDisk: true);
            }

            var backupCount = await backups.GetMaxBackupCountAsync();
            if (backupCount < 1 || !Rotate(file, fresh, backupCount))
                File.Move(fresh, file, overwrite: true);
            return true;
        }
        catch
        {
            // While the file itself is missing, this may be the only copy left.
            if (File.Exists(file))
                TryDelete(fresh);
            throw;
        }
    }

    private void CreateParentDirectoryIfDoesNotExist(string file)
    {
        var folder = Path.GetDirectoryName(file)!;
        if (Directory.Exists(folder))
            return;

        logger.Info($"Creating parent directory {folder}");
        Directory.CreateDirectory(folder);
    }

    // The file itself is never missing meanwhile: its old content gets a second name before the new one replaces it.
    private bool Rotate(string file, string fresh, int count)
    {
        try
        {
            logger.Info($"Rotating backups for {file}, maxBackups={count}", LogTag);
            for (var tier = count + 1; tier <= MostBackupsCleaned; tier++)
            {
                if (!File.Exists(BackupOf(file, tier)))
                    continue;
                File.Delete(BackupOf(file, tier));
                logger.Info($"Deleted orphaned backup: {BackupOf(file, tier)}", LogTag);
            }

            for (var tier = count - 1; tier >= 1; tier--)
            {
                if (File.Exists(BackupOf(file, tier)))
                    File.Move(BackupOf(file, tier), BackupOf(file, tier + 1), overwrite: true);
            }

            if (!File.Exists(file))
                return false;
            File.Replace(fresh, file, BackupOf(file, 1), ignoreMetadataErrors: true);
            return true;
        }
        catch (Exception e)
        {
            logger.Warning($"Backup rotation failed: {e.Message}", LogTag);
            return false;
        }
    }

    private async Task<byte[]?> Load(string file, bool isText)
    {
        var foundDamaged = false;
        if (!isText && File.Exists(file))
            logger.Info($"Loading binary file {file}", LogTag);
        if (await Read(file) is { } content)
        {
            if (!IsDamaged(content, isText))
                return content;
            foundDamaged = true;
            logger.Warning($"File {file} corrupted ({(isText ? "zero-byte/null" : "empty/zero-byte")} content), trying backup tier 1", LogTag);
        }

        var count = await backups.GetMaxBackupCountAsync();
        for (var tier = 1; tier <= count; tier++)
        {
            if (await Read(BackupOf(file, tier)) is not { } backup)
                continue;

            if (IsDamaged(backup, isText))
            {
                foundDamaged = true;
                logger.Warning($"Backup tier {tier} corrupted for {file}, trying next tier", LogTag);
                continue;
            }

            logger.Info($"Loaded content from backup tier {tier} for {file}", LogTag);
            Restore(file, tier);
            return backup;
        }

        if (foundDamaged)
            logger.Error($"Failed to recover '{file}' from any backup tier. returning null to file data", LogTag);
        return null;
    }

    private void Restore(string file, int tier)
    {
        try
        {
            File.Copy(BackupOf(file, tier), file + TemporarySuffix, overwrite: true);
            File.Move(file + TemporarySuffix, file, overwrite: true);
            logger.Info($"Restored backup tier {tier} to main file {file}", LogTag);
        }
        catch (Exception e)
        {
            logger.Warning($"Failed to restore backup to main file: {e.Message}", LogTag);
        }
    }

    // A file that may not be read is still there, and no backup may take its place: such errors are the caller's.
    private static async Task<byte[]?> Read(string file)
    {
        try
        {
            return await File.ReadAllBytesAsync(file);
        }
        catch (Exception e) when (e is FileNotFoundException or DirectoryNotFoundException)
        {
            return null;
        }
        catch (UnauthorizedAccessException e)
        {
            throw new IOException(e.Message, e);
        }
    }

    private static void TryDelete(string file)
    {
        try
        {
            File.Delete(file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
        }
    }
}
