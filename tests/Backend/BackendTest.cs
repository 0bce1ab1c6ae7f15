using System.Collections.Concurrent;
using Microsoft.Data.Sqlite;

namespace Oravine.Backend.Tests;

/// <summary>A real backend on a small content folder and a clock of the test's own. An error line that the test doesn't take fails it.</summary>
public abstract class BackendTest : IAsyncDisposable
{
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("oravine-backend-");
    private readonly ConcurrentQueue<string> _errors = new();
    private readonly HandClock _clock = new();
    private readonly List<PlayerSocket> _sockets = [];
    private BackendServer? _server;

    protected BackendTest()
    {
        Options = new BackendOptions(Path.Combine(_folder.FullName, "data"), Path.Combine(_folder.FullName, "content"))
        {
            Time = _clock,
            IsDurable = false,
            Country = "US",
            OnError = _errors.Enqueue,
        };
        CopyShipped(ShippedContent);
    }

    protected static string ShippedContent { get; } = FindShippedContent();

    protected BackendOptions Options { get; set; }

    protected BackendServer Server => _server!;

    /// <summary>It begins on day 1 of a cycle.</summary>
    protected DateTimeOffset Now
    {
        get => _clock.Now;
        set => _clock.Now = value;
    }

    protected string DatabasePath => Path.Combine(Options.DataFolder, "backend.db");

    private protected Caller Stranger => new(Server.Address);

    public async ValueTask DisposeAsync()
    {
        GC.SuppressFinalize(this);
        await Stop();
        _folder.Delete(recursive: true);
        Assert.Empty(_errors);
    }

    protected static void AssertJson(string expected, JsonNode? actual) =>
        Assert.True(JsonNode.DeepEquals(JsonNode.Parse(expected), actual), $"Expected {expected}\nbut got {actual?.ToJsonString()}");

    /// <summary>Starts the backend, or starts it again on the same data.</summary>
    protected async Task Start()
    {
        await Stop();
        _server = await BackendServer.Start(Options);
    }

    protected async Task Stop()
    {
        if (_server != null)
            await _server.DisposeAsync();
        _server = null;
        _sockets.ForEach(socket => socket.Dispose());
    }

    protected void Pass(double days)
    {
        Now += TimeSpan.FromDays(days);
        Server.CatchUp();
    }

    protected void WriteContent(string name, string text)
    {
        var file = new FileInfo(Path.Combine(Options.ContentFolder, name));
        // File dates are too coarse to tell two quick edits apart.
        var date = file.Exists ? file.LastWriteTimeUtc.AddSeconds(1) : DateTime.UtcNow;
        file.Directory!.Create();
        File.WriteAllText(file.FullName, text);
        File.SetLastWriteTimeUtc(file.FullName, date);
    }

    protected List<string> TakeErrors()
    {
        var errors = _errors.ToList();
        _errors.Clear();
        return errors;
    }

    /// <summary>Runs SQL on the database from outside.</summary>
    protected object? Sql(string sql)
    {
        using var connection = new SqliteConnection($"Data Source={DatabasePath};Pooling=False");
        connection.Open();
        using var command = new SqliteCommand(sql, connection);
        return command.ExecuteScalar();
    }

    /// <summary>Starts the backend if need be.</summary>
    private protected async Task<Player> LogIn(string name = "ann")
    {
        if (_server == null)
            await Start();
        return await Stranger.LogIn($"device of {name}", name);
    }

    private protected async Task<PlayerSocket> Connect(string name = "ann", string? sessionId = null)
    {
        var socket = await (await LogIn(name)).Connect(sessionId);
        _sockets.Add(socket);
        return socket;
    }

    private static string FindShippedContent()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!Directory.Exists(Path.Combine(folder.FullName, "content", "backend")))
            folder = folder.Parent!;
        return Path.Combine(folder.FullName, "content", "backend");
    }

    // The folders to which every feature adds begin empty, so that no test depends on what is in them.
    private void CopyShipped(string shipped)
    {
        foreach (var file in Directory.GetFiles(shipped, "*.json", SearchOption.AllDirectories))
        {
            var name = Path.GetRelativePath(shipped, file);
            var folder = name.Split(Path.DirectorySeparatorChar)[0];
            if (folder is "game-config" or "sticky-config" or "calendar" or "static" or "expedition")
                Directory.CreateDirectory(Path.Combine(Options.ContentFolder, folder));
            else
                WriteContent(name, File.ReadAllText(file));
        }
    }

    /// <summary>Stands still, and its timers never fire.</summary>
    private sealed class HandClock : TimeProvider
    {
        public DateTimeOffset Now { get; set; } = new(2027, 2, 1, 12, 0, 0, TimeSpan.Zero);

        public override DateTimeOffset GetUtcNow() => Now;

        public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period) =>
            base.CreateTimer(callback, state, Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);
    }
}
