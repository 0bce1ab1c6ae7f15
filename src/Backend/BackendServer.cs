using System.Net;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.Extensions.Logging.Abstractions;
using Microsoft.Extensions.Options;
using Oravine.Backend.Content;
using Oravine.Backend.Http;

namespace Oravine.Backend;

/// <summary>
/// The backend for the players of one machine: it answers on the loopback interface only, and shares nothing with the game
/// but JSON. It has the framework's web server without the host around it, which takes a tenth of a second to start.
/// </summary>
public sealed class BackendServer : IAsyncDisposable
{
    private readonly ServiceProvider _services;
    private readonly KestrelServer _server;

    private BackendServer(BackendOptions options)
    {
        _services = new ServiceCollection()
            .AddSingleton(options)
            .AddSingleton(options.Time)
            .AddScanned(options.ExtraServices)
            .BuildServiceProvider();
        var settings = new KestrelServerOptions { ApplicationServices = _services };
        settings.Listen(IPAddress.Loopback, options.Port);
        settings.Limits.MaxRequestBodySize = Json.SizeLimit;
        // A flood of connections would leave the game no files to open. Sockets are counted apart.
        settings.Limits.MaxConcurrentConnections = settings.Limits.MaxConcurrentUpgradedConnections = options.MostConnections;
        var transport = new SocketTransportFactory(Options.Create(new SocketTransportOptions()), NullLoggerFactory.Instance);
        _server = new KestrelServer(Options.Create(settings), transport, NullLoggerFactory.Instance);
    }

    public Uri Address => new(_server.Features.GetRequiredFeature<IServerAddressesFeature>().Addresses.First());

    /// <summary>What tests and tools may see and do without being a player.</summary>
    public BackOffice Office => new(_services);

    /// <exception cref="StartException">A document is faulty, the database is of a newer program, or the port is taken.</exception>
    public static async Task<BackendServer> Start(BackendOptions options)
    {
        // To write the first JSON takes long, and is done while the server is built.
        _ = Task.Run(static () => Json.ToNode(""));
        var backend = new BackendServer(options);
        try
        {
            backend.Get<Ticker>().Start();
            backend.Get<Routes>().MapAll();
            await backend._server.StartAsync(backend.Get<FrontDoor>(), CancellationToken.None);
            return backend;
        }
        catch (Exception e)
        {
            await backend.DisposeAsync();
            if (e is ContentException or IOException or UnauthorizedAccessException)
                throw new StartException(e.Message, e);
            throw;
        }
    }

    /// <summary>Does now what the backend otherwise does once a second: reads edited documents and sends what the time has brought.</summary>
    public void CatchUp() => Get<Ticker>().Tick();

    /// <summary>Reads all documents again, also unchanged ones, for <see cref="BackendOptions.EditContent"/> may have changed its mind.</summary>
    public void ReloadContent() => Get<Ticker>().Tick(rereadsAll: true);

    public async ValueTask DisposeAsync()
    {
        // No grace for open connections: whatever was answered is committed, and the game sends the rest again.
        await _server.StopAsync(new CancellationToken(canceled: true));
        await _services.DisposeAsync();
    }

    internal T Get<T>() where T : notnull => _services.GetRequiredService<T>();
}
