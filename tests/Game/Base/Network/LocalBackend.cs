using Oravine.Backend;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Foundation.Commands;
using Oravine.Game.Base.Network.Environments;
using Oravine.Game.Base.Network.Login;

namespace Oravine.Game.Tests.Base.Network;

/// <summary>The game's services and a real backend on this machine, which talk over the loopback interface.</summary>
internal sealed class LocalBackend : IInternet, IDisposable
{
    public static readonly BackendAnalyticsEnrichmentDeviceData Device = new(
        ScreenDpi: 96, IsConnectedToWiFi: true, ScreenHeight: 1080, ScreenWidth: 1920, AdvertisingId: "", AdvertisingState: "True",
        NotificationState: "False", DeviceMemory: 0, Language: "en", InitialProfile: "", SystemDeviceId: "machine");

    private readonly WebClient _client = new();
    private readonly string _folder = Directory.CreateTempSubdirectory("oravine-").FullName;
    private BackendServer? _server;

    public HeadlessHost Host { get; } = new();

    /// <summary>Everything that the game has sent.</summary>
    public List<WebRequest> Requests { get; } = [];

    public Reachability Reachability => Reachability.Lan;

    private string ServerFolder => Path.Combine(_folder, "server");

    /// <summary>Starts the game's services anew on the same data, as a new run does.</summary>
    public Container StartGame()
    {
        Internet.Current = this;
        EndGame();
        Requests.Clear();
        var game = QiroApplication.CreateRootContext();
        Host.Finish(game.Create<InitializeUserInfoCommand>().ExecuteAsync());
        Host.Finish(((IService)game.Resolve<ILoginService>()).InitializeAsync());
        return game;
    }

    public void StartServer()
    {
        _server = Host.Finish(BackendServer.Start(new BackendOptions(ServerFolder, ContentFolder.File("backend")) { IsDurable = false }));
        BackendHost.Address = _server.Address;
    }

    /// <summary>Ends the server and all that it knew.</summary>
    public void LoseServer()
    {
        StopServer();
        Directory.Delete(ServerFolder, recursive: true);
    }

    public void StopServer()
    {
        if (_server != null)
            Host.Finish(_server.DisposeAsync().AsTask());
        _server = null;
    }

    public BackOffice Office => _server!.Office;

    public Task<WebReply> Send(WebRequest request, CancellationToken token = default)
    {
        Requests.Add(request);
        return _client.Send(request, token);
    }

    public ISocket Connect(SocketOptions options) => new Socket(options);

    public void Dispose()
    {
        EndGame();
        StopServer();
        Host.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    // It may have started over by itself, with all its services.
    private void EndGame()
    {
        if (QiroApplication.RootContext != null)
            Host.Finish(QiroApplication.Shutdown());
    }
}
