using System.Text.Json.Nodes;

namespace Oravine.Backend;

/// <summary>All that a backend is told at its start; it reads no other settings.</summary>
/// <param name="DataFolder">Where it keeps what it must remember.</param>
/// <param name="ContentFolder">Where the documents are that designers write for it.</param>
public sealed record BackendOptions(string DataFolder, string ContentFolder)
{
    /// <summary>The header in which a caller gives <see cref="Pass"/>.</summary>
    public const string PassHeader = "X-Pass";

    /// <summary>A word without which nobody may call, for any user of the machine can connect. Only pages for a browser are open. Null for a backend that all may use.</summary>
    public string? Pass { get; init; }

    /// <summary>0 takes any free one.</summary>
    public int Port { get; init; }

    /// <summary>The only source of time. After moving it, call <see cref="BackendServer.CatchUp"/>.</summary>
    public TimeProvider Time { get; init; } = TimeProvider.System;

    /// <summary>The ids of new players and teams. What made-up players do, and when, depends on them.</summary>
    public Func<Guid> NewId { get; init; } = Guid.NewGuid;

    /// <summary>Whether a commit waits for the disk. Without that it survives a killed process, but not a power cut.</summary>
    public bool IsDurable { get; init; } = true;

    /// <summary>Where all players live, as two letters.</summary>
    public string Country { get; init; } = Accounts.Country.OfMachine;

    /// <summary>Gets each error line, on any thread.</summary>
    public Action<string> OnError { get; init; } = Console.Error.WriteLine;

    /// <summary>May change each document ("game-config", "calendar", ...) after it is read and before it is checked.</summary>
    public Action<string, JsonObject>? EditContent { get; init; }

    /// <summary>A game has one socket and a few other connections at once.</summary>
    internal int MostConnections { get; init; } = 1000;

    /// <summary>Services beside those that the scan of the backend finds.</summary>
    internal IReadOnlyList<Type> ExtraServices { get; init; } = [];
}
