using System.Net;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.AspNetCore.Http.Features;
using Oravine.Backend.Content;
using Oravine.Backend.Http;

namespace Oravine.Backend;

/// <summary>The backend for the players of one machine: it answers on the loopback interface only, and shares nothing with the game but JSON.</summary>
public sealed class BackendServer : IAsyncDisposable
{
    private readonly WebApplication _application;

    private BackendServer(WebApplication application)
    {
        _application = application;
        Address = new Uri(Get<IServer>().Features.GetRequiredFeature<IServerAddressesFeature>().Addresses.First());
    }

    public Uri Address { get; }

    /// <summary>What tests and tools may see and do without being a player.</summary>
    public BackOffice Office => new(_application.Services);

    /// <exception cref="StartException">A document is faulty, the database is of a newer program, or the port is taken.</exception>
    public static async Task<BackendServer> Start(BackendOptions options)
    {
        // To write the first JSON takes long, and is done while the host is built.
        _ = Task.Run(static () => Json.ToNode(""));
        var application = Build(options);
        try
        {
            application.Services.GetRequiredService<Ticker>().Start();
            application.Use(application.Services.GetRequiredService<ServerTime>().Tell);
            application.Use(application.Services.GetRequiredService<FrontDoor>().Admit);
            application.UseWebSockets();
            application.Services.GetRequiredService<Routes>().MapAll(application);
            await application.StartAsync();
            return new BackendServer(application);
        }
        catch (Exception e)
        {
            await application.DisposeAsync();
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
        await _application.StopAsync(new CancellationToken(canceled: true));
        await _application.DisposeAsync();
    }

    internal T Get<T>() where T : notnull => _application.Services.GetRequiredService<T>();

    // The empty builder reads no variables and no settings files, and watches no folder.
    private static WebApplication Build(BackendOptions options)
    {
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions { ContentRootPath = AppContext.BaseDirectory });
        builder.WebHost.UseKestrelCore().ConfigureKestrel(server =>
        {
            server.Listen(IPAddress.Loopback, options.Port);
            server.Limits.MaxRequestBodySize = Json.SizeLimit;
        });
        builder.Services
            .AddRoutingCore()
            .AddSingleton<IHostLifetime, HeldLifetime>()
            .AddSingleton(options)
            .AddSingleton(options.Time)
            .AddScanned(options.ExtraServices);
        return builder.Build();
    }

    /// <summary>Leaves the system's signals to the program around the server.</summary>
    private sealed class HeldLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken token) => Task.CompletedTask;

        public Task StopAsync(CancellationToken token) => Task.CompletedTask;
    }
}
