using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Text.Json;
using System.Text.Json.Nodes;
using Oravine.Backend;
using Socket = System.Net.Sockets.Socket;

namespace Oravine.Harness;

/// <summary>The real backend with the shipped content, on data and a clock of one test's own.</summary>
public sealed class TestBackend : IDisposable
{
    private const string GameConfig = "game-config";

    private readonly List<(string Document, Action<JsonObject> Edit)> _edits = [];
    private readonly Random _ids = new(1);
    private BackendServer? _server;
    private Socket? _keptPort;
    private bool _isStopped;

    internal TestBackend(string dataFolder, DateTime date) => (DataFolder, Clock) = (dataFolder, new(date));

    /// <summary>The running server, to ask what it has kept or to put something there.</summary>
    public BackendServer Server => _server ?? throw new InvalidOperationException("The backend does not run");

    public bool IsRunning => _server != null;

    public string DataFolder { get; }

    /// <summary>Stays the same when the backend stops and starts again. Nobody listens at it before the first start.</summary>
    public Uri Address { get; private set; } = new("http://127.0.0.1:0");

    internal TestClock Clock { get; }

    internal Dictionary<string, bool> Toggles { get; } = [];

    internal Dictionary<string, string> Defaults { get; } = [];

    /// <summary>Merges members into the game's configuration. A null takes a member out.</summary>
    public void Configure(string json) => Edit(GameConfig, document => Merge(document, JsonNode.Parse(json)!.AsObject()));

    /// <summary>Changes a document of the backend's content, such as "client-config". A running backend reads it at once.</summary>
    public void Edit(string document, Action<JsonObject> edit)
    {
        _edits.Add((document, edit));
        _server?.ReloadContent();
    }

    /// <summary>Changes a document before all other edits do.</summary>
    internal void EditFirst(string document, Action<JsonObject> edit) => _edits.Insert(0, (document, edit));

    /// <summary>Starts it on the data that it has kept. The game's first start does this by itself.</summary>
    public void Start()
    {
        if (IsRunning)
            return;
        var options = new BackendOptions(DataFolder, ContentFolder.File("backend"))
        {
            Port = Address.Port,
            Time = Clock,
            NewId = NewId,
            IsDurable = false,
            Country = "US",
            EditContent = ApplyEdits,
            OnError = line => Log.Error(line, "Backend"),
        };
        _keptPort?.Dispose();
        _server = Background.Run(() => BackendServer.Start(options));
        Address = _server.Address;
    }

    /// <summary>It stays away, also when the game starts, until <see cref="Start"/>.</summary>
    public void Stop()
    {
        if (IsRunning)
        {
            End();
            KeepPort();
        }

        _isStopped = true;
    }

    public void Dispose()
    {
        End();
        _keptPort?.Dispose();
    }

    public void Restart()
    {
        Stop();
        Start();
    }

    internal void StartOnce()
    {
        if (!_isStopped)
            Start();
    }

    internal void Pass(TimeSpan time) => Clock.Set(Clock.GetUtcNow().UtcDateTime + time);

    private Guid NewId()
    {
        var bytes = new byte[16];
        _ids.NextBytes(bytes);
        return new(bytes);
    }

    private void End()
    {
        if (_server is not { } server)
            return;
        _server = null;
        Background.Run(() => server.DisposeAsync().AsTask());
    }

    /// <summary>Nobody answers at it, but no other program gets the port meanwhile. One that was faster has it for a moment.</summary>
    private void KeepPort()
    {
        var started = Stopwatch.GetTimestamp();
        while (true)
        {
            _keptPort = new(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
            try
            {
                _keptPort.Bind(new IPEndPoint(IPAddress.Loopback, Address.Port));
                return;
            }
            catch (SocketException e) when (e.SocketErrorCode == SocketError.AddressAlreadyInUse && Stopwatch.GetElapsedTime(started) < Background.Patience)
            {
                _keptPort.Dispose();
                Thread.Sleep(20);
            }
        }
    }

    private void ApplyEdits(string name, JsonObject document)
    {
        if (name == GameConfig)
        {
            var tables = JsonSerializer.SerializeToNode(new { featureToggles = Toggles, gameplayDefaults = Defaults })!;
            Merge(document, tables.AsObject());
        }

        foreach (var (_, edit) in _edits.Where(edit => edit.Document == name))
            edit(document);
    }

    private static void Merge(JsonObject target, JsonObject changes)
    {
        foreach (var (name, value) in changes)
        {
            if (value == null)
                target.Remove(name);
            else if (value is JsonObject inner && target[name] is JsonObject present)
                Merge(present, inner);
            else
                target[name] = value.DeepClone();
        }
    }
}
