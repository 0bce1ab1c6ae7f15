using Newtonsoft.Json;
using Oravine.Game.Base.Common;

namespace Oravine.Game.Base.Foundation;

/// <summary>What the observer of changed documents does with each.</summary>
public interface IWritableDataModel
{
    Task SaveToDisk();

    Task DeleteFromDisk();
}

/// <summary>Raised before a model's file changes.</summary>
public sealed class DataModelSavingSignal : Signal<IDataModel>;

/// <summary>Raised after a model has been written.</summary>
public sealed class DataModelSavedSignal : Signal<IDataModel>;

/// <summary>
/// A feature's document, kept as one JSON file. The feature changes <see cref="Data"/> in place and then calls
/// <see cref="Save"/>. It is written as it is when that frame ends, together with all else that the frame has changed.
/// </summary>
public abstract class DataModel<T>(IDataModelDirtyObserver dirtyObserver, IFileSystem fileSystem, ILogger logger, string clientDomain)
    : IDataModel, IWritableDataModel where T : class, new()
{
    private const string LogTag = "data";
    private const string DamagedSuffix = ".damaged";
    private const int MostBackups = 10;

    private static readonly JsonSerializerSettings Settings = new();

    private Task<bool> _operation = Task.FromResult(true);
    private bool _isTakenSoon;
    private bool _isDirty;
    private bool _isDeleting;
    private bool _keepsFile;

    /// <summary>Stands from the end of the start's loading on.</summary>
    public T Data { get; private set; } = null!;

    public bool IsIncomplete => _keepsFile;

    object IDataModel.DataRaw => Data;

    private string DataPath => $"GamePersistedData/{clientDomain}";

    private string FullPath => fileSystem.GetFullPath(DataPath, TargetDirectory.PersistentDataPath);

    /// <summary>Has the document written at the end of this frame.</summary>
    public void Save() => dirtyObserver.MarkDirty(this);

    public async Task Load()
    {
        await _operation;
        if (Data != null)
            return;

        try
        {
            Data = await Read(DataPath) ?? new T();
        }
        catch (IOException e)
        {
            logger.Error($"{clientDomain} cannot be read just now. It is left as it is, and not saved in this run. {e}", LogTag);
            _keepsFile = true;
            Data = await ReadBackup();
        }
        catch (Exception e)
        {
            logger.Error($"There's been an issue loading data {clientDomain}, it goes on from its last good copy. {e}", LogTag);
            Data = await Recover();
        }
    }

    public async Task SaveToDisk()
    {
        if (_isTakenSoon || _isDeleting)
        {
            _isDirty = true;
            return;
        }

        do
        {
            _isDirty = false;
            _operation = Write();
        }
        while (await _operation && _isDirty);
        _isDirty = false;
    }

    /// <summary>Removes the file with everything that a load could bring back; the data stay in memory.</summary>
    public async Task DeleteFromDisk()
    {
        while (!_operation.IsCompleted)
            await _operation;

        _isDeleting = true;
        _operation = Delete();
        await _operation;
        _isDirty = _isDeleting = false;
    }

    // A file that says "null" is as useless as one that cannot be read.
    private async Task<T?> Read(string path)
    {
        var json = await fileSystem.LoadTextFileAsync(path, TargetDirectory.PersistentDataPath);
        return string.IsNullOrEmpty(json)
            ? null
            : NullEntries.Refuse(JsonConvert.DeserializeObject<T>(json, Settings)) ?? throw new JsonSerializationException("The file holds no object.");
    }

    // The damaged file is copied aside, for whoever wants to mend it, and stays until the next write takes its place.
    private async Task<T> Recover()
    {
        try
        {
            await Wait.OnWorker(() => File.Copy(FullPath, FullPath + DamagedSuffix, overwrite: true));
        }
        catch (Exception e)
        {
            logger.Exception(e, LogTag);
            _keepsFile = true;
        }

        Save();
        return await ReadBackup();
    }

    private async Task<T> ReadBackup()
    {
        foreach (var backup in Backups())
        {
            try
            {
                if (await Read(backup) is { } data)
                    return data;
            }
            catch (Exception e)
            {
                logger.Warning($"{backup} is damaged, too. {e.Message}", LogTag);
            }
        }

        return new T();
    }

    private async Task<bool> Write()
    {
        if (Data == null)
        {
            logger.Warning(
                $"Attempting to save {clientDomain} without having data loaded before hand. Data won't be saved. This is unexpected.", LogTag);
            return false;
        }

        if (_keepsFile)
            return false;

        Announce<DataModelSavingSignal>();
        try
        {
            // Together with the preferences, in which the mark may stand that this was paid.
            _isTakenSoon = true;
            await Wait.FrameClosing();
            _isTakenSoon = false;
            var json = JsonConvert.SerializeObject(Data, Settings);
            if (!await fileSystem.SaveTextFileAsync(DataPath, TargetDirectory.PersistentDataPath, json))
            {
                logger.Error($"There's been an issue saving data {clientDomain}, exception is sent in a different log", LogTag);
                return false;
            }
        }
        catch (Exception e)
        {
            logger.Error($"There's been an issue saving data {clientDomain}, {e}", LogTag);
            return false;
        }

        Announce<DataModelSavedSignal>();
        return true;
    }

    // What a listener does wrong is no failure of the write.
    private void Announce<TSignal>() where TSignal : Signal<IDataModel>, new()
    {
        try
        {
            SignalBus.Get<TSignal>().Invoke(this);
        }
        catch (Exception e)
        {
            logger.Exception(e, LogTag);
        }
    }

    private async Task<bool> Delete()
    {
        try
        {
            await Wait.OnWorker(() =>
            {
                foreach (var file in (string[])[DataPath + ".tmp", DataPath + DamagedSuffix, .. Backups(), DataPath])
                    fileSystem.DeleteFile(file, TargetDirectory.PersistentDataPath);
            });
            return true;
        }
        catch (Exception e)
        {
            logger.Error($"There's been an issue deleting data {clientDomain}. Exception: {e.Message}", LogTag);
            return false;
        }
    }

    // The newest first; no setting made more than ten without a gap.
    private IEnumerable<string> Backups() =>
        Enumerable.Range(1, int.MaxValue)
            .TakeWhile(tier => tier <= MostBackups || File.Exists($"{FullPath}.bak{tier}"))
            .Select(tier => $"{DataPath}.bak{tier}");
}
