namespace Oravine.Game.Base.Foundation;

/// <summary>Writes the changed documents at the end of each frame.</summary>
public interface IDataModelDirtyObserver
{
    void MarkDirty(IWritableDataModel dataModel);

    /// <summary>Ends when everything marked so far, and meanwhile, has been written.</summary>
    Task WhenWritten();

    /// <summary>Deletes the documents. Marks count no more, so that nothing comes back before the game restarts.</summary>
    Task DeleteAll(IEnumerable<IWritableDataModel> dataModels);
}

public sealed class DataModelDirtyObserver : IDataModelDirtyObserver, ILateTickable
{
    private readonly List<Task> _running = [];
    private List<IWritableDataModel> _dirtyDataModels = [];
    private List<IWritableDataModel> _writing = [];
    private long _lastTick = -1;
    private bool _isClosed;

    public void MarkDirty(IWritableDataModel dataModel)
    {
        if (_isClosed)
            return;
        _dirtyDataModels.Add(dataModel);
        if (_lastTick == Stage.Clock.Frame && _dirtyDataModels.Count == 1)
            TickAgain().Forget();
    }

    public void LateTick()
    {
        _lastTick = Stage.Clock.Frame;
        if (_dirtyDataModels.Count == 0)
            return;

        (_writing, _dirtyDataModels) = (_dirtyDataModels, _writing);
        foreach (var dataModel in _writing)
            Track(dataModel.SaveToDisk());
        _writing.Clear();
    }

    public async Task WhenWritten()
    {
        for (LateTick(); _running.Count > 0; LateTick())
        {
            await Task.WhenAll(_running);
            _running.RemoveAll(static task => task.IsCompleted);
        }
    }

    public Task DeleteAll(IEnumerable<IWritableDataModel> dataModels)
    {
        _isClosed = true;
        _dirtyDataModels.Clear();
        foreach (var dataModel in dataModels)
            Track(dataModel.DeleteFromDisk());
        return WhenWritten();
    }

    // What changes after the frame's tick still belongs to it.
    private async Task TickAgain()
    {
        await Wait.FrameClosing();
        LateTick();
    }

    private void Track(Task operation)
    {
        _running.RemoveAll(static task => task.IsCompleted);
        operation.Forget();
        _running.Add(operation);
    }
}
