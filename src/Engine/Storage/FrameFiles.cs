using Oravine.Engine.Time;

namespace Oravine.Engine.Storage;

/// <summary>
/// The files that a frame changes, written as a whole: whoever kills the program at any moment finds all of them as they were
/// before the frame, or all as they were after it.
/// </summary>
/// <remarks>
/// A change belongs to the frame in which it is put here; to know it only when the frame ends, await <see cref="Wait.FrameClosing"/>.
/// All changes of a frame are first written into one journal, and then into their files; a start that finds a journal does the
/// rest. What the disk refuses is tried again with the next frame that writes; until then <see cref="ReadUnwritten"/> knows it.
/// May be called on any thread.
/// </remarks>
public sealed class FrameFiles
{
    private static readonly Lock Opening = new();
    private static FrameFiles? _current;

    private readonly Folders _folders;
    private readonly FrameJournal _journal;
    private readonly Lock _gate = new();
    private Batch _frame = new();
    private Batch _waiting = new();
    private Batch _underway = new();
    private bool _isDue;
    private bool _writerRuns;
    private Task _writing = Task.CompletedTask;

    private FrameFiles(Folders folders)
    {
        _folders = folders;
        _journal = new(folders.Persistent);
        FinishFormerRun();
    }

    /// <summary>The files in the running program's folder. The first call finishes what a kill has interrupted.</summary>
    public static FrameFiles Current
    {
        get
        {
            lock (Opening)
                return _current?._folders == Folders.Current ? _current : _current = new(Folders.Current);
        }
    }

    /// <summary>Gives the file another content. True once it is on the disk, false when the disk refused it for now.</summary>
    /// <param name="content">Is made on another thread.</param>
    /// <param name="write">How the file gets it, if it keeps copies of its own.</param>
    public Task<bool> Replace(string path, Func<byte[]> content, Func<byte[], Task>? write = null) => Put(FileChange.Replacement(path, content, write));

    public Task<bool> Replace(string path, byte[] content) => Replace(path, () => content);

    /// <summary>Adds to the end of a file, or makes it.</summary>
    public Task<bool> Append(string path, byte[] bytes) => Put(FileChange.Addition(path, bytes));

    /// <summary>Ends when all that changes until the end of this frame is on the disk; false when the disk refused some of it.</summary>
    public Task<bool> WhenWritten()
    {
        lock (_gate)
            return _frame.Ask();
    }

    /// <summary>Ends when no change of this file is on its way.</summary>
    public Task WhenWritten(string path)
    {
        lock (_gate)
        {
            foreach (var batch in (ReadOnlySpan<Batch>)[_frame, _waiting, _underway])
            {
                if (batch.Changes.TryGetValue(path, out var change) && change.IsAskedFor)
                    return change.Ask();
            }
        }

        return Task.CompletedTask;
    }

    /// <summary>The file with all that the disk has not taken yet; null when it has everything.</summary>
    public byte[]? ReadUnwritten(string path)
    {
        var changes = Unwritten(path);
        if (changes.Count == 0)
            return null;

        // What is replaced as a whole needn't be readable.
        var content = changes[0].Start != null && File.Exists(path) ? File.ReadAllBytes(path) : [];
        foreach (var change in changes)
            content = change.ApplyTo(content);
        return content;
    }

    public bool IsUnwritten(string path) => Unwritten(path).Count > 0;

    /// <summary>Takes a change back that has not begun. For those who wait for it that is no failure.</summary>
    public void Forget(string path)
    {
        lock (_gate)
        {
            _frame.Forget(path);
            _waiting.Forget(path);
        }
    }

    /// <summary>Writes what this frame and those before it have changed, and blocks until it is on the disk.</summary>
    public static void SaveBeforeEnd()
    {
        Preferences.Save(onlyFlushed: false);
        _current?.Close(isLast: true);
        _current?._writing.Wait();
    }

    internal static void EndFrame()
    {
        Wait.ResumeFrameClosing();
        Preferences.Save(onlyFlushed: true);
        _current?.Close();
    }

    // The oldest first.
    private List<FileChange> Unwritten(string path)
    {
        lock (_gate)
            return [.. new[] { _underway, _waiting, _frame }.Select(batch => batch.Changes.GetValueOrDefault(path)).OfType<FileChange>()];
    }

    // What the disk still refuses must stand in the next journal, too.
    private void FinishFormerRun()
    {
        var left = _journal.Read();
        if (left.Count == 0)
            return;

        foreach (var change in Apply(left, AtomicFile.IsDurable).Result)
            _waiting.Put(change);
        if (_waiting.Changes.Count > 0)
            return;
        _journal.Drop();
        Log.Info("Files that belong together were finished from their journal", "Storage");
    }

    private Task<bool> Put(FileChange change)
    {
        lock (_gate)
        {
            var written = change.Ask();
            _frame.Put(change);
            return written;
        }
    }

    private void Close(bool isLast = false)
    {
        lock (_gate)
        {
            // After the last frame comes no other with which the refused changes could go.
            if (_frame.IsEmpty && (!isLast || _waiting.Changes.Count == 0))
                return;
            if (_frame.Changes.Count == 0 && _waiting.Changes.Count == 0 && !_writerRuns)
            {
                _frame.End([], isSafe: true);
                _frame = new();
                return;
            }

            // Frames that end during a write are written together: as a whole they are what the last of them has left.
            _waiting.Add(_frame);
            _frame = new();
            _isDue = true;
            if (_writerRuns)
                return;
            _writerRuns = true;
            _writing = Task.Run(WriteWaiting);
        }
    }

    private async Task WriteWaiting()
    {
        while (true)
        {
            lock (_gate)
            {
                if (!_isDue)
                {
                    _writerRuns = false;
                    return;
                }

                (_underway, _waiting, _isDue) = (_waiting, new(), false);
            }

            var (refused, isSafe) = await Write([.. _underway.Changes.Values]);
            lock (_gate)
            {
                var written = _underway;
                _underway = new();
                written.End(refused, isSafe);

                // What has come meanwhile goes over it.
                var next = new Batch();
                foreach (var change in refused)
                    next.Put(change);
                next.Add(_waiting);
                _waiting = next;
            }
        }
    }

    private async Task<(List<FileChange> Refused, bool IsSafe)> Write(List<FileChange> changes)
    {
        // One file alone is whole by itself, unless the next start would lay an older journal over it.
        var isTogether = changes.Count > 1 || (_journal.Stands && changes.Count > 0);
        try
        {
            if (isTogether)
                _journal.Write(changes);
        }
        catch (Exception e)
        {
            NoteRefusal(e);
            return (changes, false);
        }

        var refused = await Apply(changes, isDurable: isTogether && AtomicFile.IsDurable);
        if (refused.Count == 0)
            _journal.Drop();
        return (refused, isTogether || refused.Count == 0);
    }

    /// <returns>What the disk has refused.</returns>
    private static async Task<List<FileChange>> Apply(List<FileChange> changes, bool isDurable)
    {
        var refused = new List<FileChange>();
        foreach (var change in changes)
        {
            try
            {
                await change.Apply(isDurable);
            }
            catch (Exception e)
            {
                NoteRefusal(e);
                refused.Add(change);
            }
        }

        return refused;
    }

    private static void NoteRefusal(Exception e)
    {
        Writes.NoteFailure();
        if (Writes.IsRefusalNews())
            Log.Exception(e, "Storage");
    }

    /// <summary>The newest change of each file, and who waits for all of them.</summary>
    private sealed class Batch
    {
        private readonly List<TaskCompletionSource<bool>> _asked = [];

        public Dictionary<string, FileChange> Changes { get; } = [];

        public bool IsEmpty => Changes.Count == 0 && _asked.Count == 0;

        public void Put(FileChange change) => Changes[change.Path] = Changes.TryGetValue(change.Path, out var former) ? former.Then(change) : change;

        public void Add(Batch later)
        {
            foreach (var change in later.Changes.Values)
                Put(change);
            _asked.AddRange(later._asked);
        }

        public Task<bool> Ask()
        {
            _asked.Add(new(TaskCreationOptions.RunContinuationsAsynchronously));
            return _asked[^1].Task;
        }

        public void Forget(string path)
        {
            if (Changes.Remove(path, out var change))
                change.End(isWritten: true);
        }

        public void End(List<FileChange> refused, bool isSafe)
        {
            foreach (var change in Changes.Values)
                change.End(!refused.Contains(change));
            foreach (var asked in _asked)
                asked.SetResult(isSafe);
        }
    }
}
