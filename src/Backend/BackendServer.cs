using System.Net;
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.AspNetCore.Hosting.Server;
using Oravine.Backend.Accounts;
using Oravine.Backend.Configuration;
using Oravine.Backend.Purchases;
using Oravine.Backend.Reports;
using Oravine.Backend.Storage;

namespace Oravine.Backend;

/// <summary>
/// The backend of one player on one machine. It answers on the loopback interface only, keeps its data in files of its
/// own, and shares nothing with the game but JSON.
/// </summary>
public sealed class BackendServer : IAsyncDisposable
{
    private readonly WebApplication _application;

    private BackendServer(WebApplication application) => _application = application;

    public Uri Address => new(_application.Services.GetRequiredService<IServer>().Features.Get<IServerAddressesFeature>()!.Addresses.First());

    /// <param name="dataFolder">Where the server keeps what it must remember.</param>
    /// <param name="contentFolder">Where the documents are that designers write for it.</param>
    /// <param name="port">0 takes any free one.</param>
    public static async Task<BackendServer> Start(string dataFolder, string contentFolder, int port = 0)
    {
        var builder = WebApplication.CreateSlimBuilder();
        builder.Logging.ClearProviders();
        builder.Services.AddSingleton<IHostLifetime, HeldLifetime>();
        builder.WebHost.ConfigureKestrel(server => server.Listen(IPAddress.Loopback, port));

        var application = builder.Build();
        application.Use(ServerTime.Tell);
        application.Use(Refusal.Answer);

        var tokens = new Tokens(dataFolder);
        var documents = new ConfigurationDocuments(contentFolder);
        new AccountCalls(new Document<AccountData>(dataFolder, "accounts"), tokens, documents).Map(application);
        new ProfileCalls(new Document<Dictionary<string, JsonObject>>(dataFolder, "profiles"), tokens).Map(application);
        new ConfigurationCalls(documents, tokens).Map(application);
        new PurchaseCalls(new Document<PurchaseData>(dataFolder, "purchases"), tokens).Map(application);
        new LogCalls(dataFolder).Map(application);
        application.MapFallback(Task (HttpContext _) => throw new Refusal(HttpStatusCode.NotFound, RefusalType.DataNotFound, "There is nothing here"));

        await application.StartAsync();
        return new BackendServer(application);
    }

    public ValueTask DisposeAsync() => _application.DisposeAsync();

    /// <summary>The program around the server ends it. Left to itself, a server keeps the system's signals from that program.</summary>
    private sealed class HeldLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken token) => Task.CompletedTask;

        public Task StopAsync(CancellationToken token) => Task.CompletedTask;
    }
}
