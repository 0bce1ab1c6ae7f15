namespace Oravine.Engine.Storage;

/// <summary>What happens to one file: another content, or an addition at its end.</summary>
internal sealed class FileChange
{
    private readonly Func<byte[]> _makeContent;
    private readonly Func<byte[], Task>? _write;
    private readonly List<TaskCompletionSource<bool>> _asked = [];
    private byte[]? _content;

    private FileChange(string path, Func<byte[]> content, Func<byte[], Task>? write, long? start) =>
        (Path, _makeContent, _write, Start) = (path, content, write, start);

    public string Path { get; }

    public byte[] Content => _content ??= _makeContent();

    /// <summary>Where an addition begins; null for another content. It is found out once, so that a second try doesn't follow half a first one.</summary>
    public long? Start { get; private set; }

    public bool IsAskedFor => _asked.Count > 0;

    private bool IsUnplaced => Start < 0;

    public static FileChange Replacement(string path, Func<byte[]> content, Func<byte[], Task>? write = null) => new(path, content, write, start: null);

    /// <param name="start">Below zero for the file's end.</param>
    public static FileChange Addition(string path, byte[] bytes, long start = -1) => new(path, () => bytes, write: null, start);

    public Task<bool> Ask()
    {
        _asked.Add(new(TaskCreationOptions.RunContinuationsAsynchronously));
        return _asked[^1].Task;
    }

    public void End(bool isWritten)
    {
        foreach (var asked in _asked)
            asked.SetResult(isWritten);
        _asked.Clear();
    }

    /// <summary>One change for this and the next one.</summary>
    public FileChange Then(FileChange next)
    {
        var both = next.Start == null ? next : new(Path, () => [.. Content, .. next.Content], _write, Start);
        both._asked.InsertRange(0, _asked);
        if (both != next)
            both._asked.AddRange(next._asked);
        return both;
    }

    /// <summary>Settles what is still open before the first try.</summary>
    public void Place()
    {
        if (IsUnplaced)
            Start = File.Exists(Path) ? new FileInfo(Path).Length : 0;
    }

    /// <summary>Changes the file; a second time does no harm.</summary>
    /// <param name="isDurable">Whether an addition, too, waits for the disk. Alone it is worth no such wait: there is one for every tap.</param>
    public Task Apply(bool isDurable)
    {
        Place();
        if (Start is { } start)
            Add(Content, start, isDurable);
        else if (_write != null)
            return _write(Content);
        else
            AtomicFile.Write(Path, Content, keepsLast: false);
        return Task.CompletedTask;
    }

    /// <summary>What the file's content becomes by it.</summary>
    public byte[] ApplyTo(byte[] content) => Start switch
    {
        null => Content,
        < 0 => [.. content, .. Content],
        { } start when start <= content.Length => [.. content.AsSpan(0, (int)start), .. Content],
        _ => content,
    };

    private void Add(byte[] bytes, long start, bool isDurable)
    {
        using var file = new FileStream(Path, FileMode.OpenOrCreate, FileAccess.Write, FileShare.Read);

        // Without what came before, it means nothing.
        if (file.Length < start)
            return;
        file.SetLength(start);
        file.Position = start;
        file.Write(bytes);
        file.Flush(isDurable);
    }
}
