using System.Text.Json.Nodes;
using Oravine.Backend.Accounts;
using Oravine.Backend.Reports;
using Oravine.Backend.Sockets;
using Oravine.Backend.States;
using Oravine.Backend.Storage;

namespace Oravine.Backend;

/// <summary>The way into a running backend for tests and tools in the same process; no request leads here.</summary>
public sealed partial class BackOffice(IServiceProvider services)
{
    /// <summary>The ids of all players, the oldest first.</summary>
    public IReadOnlyList<string> Players => With((AccountStore accounts) => accounts.Players());

    /// <summary>The ids of the players who have a socket open.</summary>
    public IReadOnlyList<string> ConnectedPlayers => With((Pushes pushes) => pushes.ConnectedPlayers);

    /// <summary>What was kept of one kind, the oldest first.</summary>
    public IReadOnlyList<string> Reports(ReportKind kind) => With((ReportStore reports) => reports.All(kind));

    /// <summary>The JSON of a state domain; null when it was never put.</summary>
    public string? GetState(string playerId, string domain) => With((StateStore states) => states.Get(playerId, domain));

    public void PutState(string playerId, string domain, string json) => Do((StateStore states) => states.Put(playerId, domain, json));

    /// <summary>Stores a domain as another machine of the player would that has just read the state.</summary>
    public void PlayElsewhere(string playerId, string domain, string json)
    {
        PutState(playerId, domain, json);
        Do((StateEditions editions) => editions.Enter(playerId, editions.Next(playerId).Number, sessionId: "elsewhere"));
    }

    public void Push(string playerId, string topic, string json) => Do((Pushes pushes) => pushes.Send(playerId, topic, JsonNode.Parse(json)));

    /// <summary>Asks a service within one transaction.</summary>
    internal TResult With<TService, TResult>(Func<TService, TResult> work) where TService : notnull =>
        services.GetRequiredService<Database>().Transact(() => work(services.GetRequiredService<TService>()));

    /// <summary>Uses a service within one transaction.</summary>
    internal void Do<TService>(Action<TService> work) where TService : notnull =>
        services.GetRequiredService<Database>().Transact(() => work(services.GetRequiredService<TService>()));
}
