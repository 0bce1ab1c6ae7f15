/*
 * Starts the program under test as separate processes, as a backend or as a game, and checks the
 * outcome from outside: by a client's socket, a response header, the backend's database or the
 * players it counts as connected. Processes come from Start, which notes them in _programs for
 * Dispose to end. Their data lies below _home, a temporary folder, so a backend started again
 * within a test finds what the one before it had stored. The test that kills a backend amid its
 * work rests on this.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Net.WebSockets;
using Microsoft.Data.Sqlite;
using Oravine.Backend;
using Oravine.Clients;

namespace Oravine.Window.Tests;

/// <summary>The backend and its games as processes of their own.</summary>
public sealed class BackendProgramTests : IDisposable
{
    private const int Rounds = 150;

    private readonly DirectoryInfo _home = Directory.CreateTempSubdirectory("oravine-home-");
    private readonly List<Process> _programs = [];

    public void Dispose()
    {
        _programs.ForEach(Kill);
        _home.Delete(recursive: true);
    }

    [Fact]
    public async Task Killed_amid_frames_it_has_lost_nothing_acknowledged_and_counts_each_once()
    {
        var (backend, address) = await StartBackend();
        var player = await new Caller(address).LogIn("device");
        using var socket = await player.Connect("session");
        // Wins without an attempt's id: nothing but the frame's index tells a repeat.
        var frames = Enumerable.Range(1, Rounds).SelectMany(round => (string[])
        [
            socket.Frame("requestsAggregator", "putStates", $$"""{"states":{"level":{"level":{{round}}},"round {{round}}":{} } }"""),
            socket.Frame("client-actions", "clientAction", PlayerSocket.Attempt("winAttempt", round, "")),
        ]).ToList();

        var acknowledged = await SendAndKill(socket, frames[..Rounds], backend);
        (_, address) = await StartBackend();
        // Some frames may have been stored though their acknowledgements were lost with the
        // connection, so the stored index may lie above the last one received, but not below it.
        Assert.InRange(Count("SELECT last_index FROM sessions"), acknowledged, Rounds);
        // A stored frame leaves one trace, a win or a row for its round. The row 'level' is
        // written anew by each state and so left out. A last index of 11 means 6 rounds and 5
        // wins.
        Assert.Equal(Count("SELECT last_index FROM sessions"), Count("SELECT wins + (SELECT count(*) FROM states WHERE domain != 'level') FROM progress"));

        using var again = await (player with { Address = address }).Connect("session");
        foreach (var frame in frames.Append(frames[0]))
            await again.Deliver(frame);
        // Frames stored before the kill have now come twice, and still there are 150 wins. The
        // states are 150 rounds and the one row 'level', hence 151.
        Assert.Equal((Rounds, Rounds + 1), (Count("SELECT wins FROM progress"), Count("SELECT count(*) FROM states")));
        Assert.Equal(Rounds, (int?)(await new Caller(address).LogIn("device")).Login["userData"]!["newSystemProgress"]);
    }

    [Fact]
    public async Task It_takes_its_date_from_the_start_and_no_address_from_outside_settings()
    {
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        var taken = probe.LocalEndpoint;

        // A backend that heeded either setting would fail to start, for the port is taken.
        var (_, address) = await StartBackend(
            ("Kestrel__Endpoints__X__Url", $"http://{taken}"), ("ASPNETCORE_URLS", $"http://{taken}"), ("ORAVINE_BACKEND_TIME", "2031-05-06"));

        var told = long.Parse((await new Caller(address).Get("client-liveness-probe")).Headers["x-server-time"]);
        Assert.Equal(new DateTime(2031, 5, 6), DateTimeOffset.FromUnixTimeSeconds(told).UtcDateTime.Date);
    }

    [Fact]
    public async Task Two_games_with_two_data_folders_are_two_players_at_once()
    {
        using var desktop = new Desktop();
        await using var server = await BackendServer.Start(new BackendOptions(Path.Combine(_home.FullName, "backend"), ContentFolder.File("backend")));

        foreach (var name in (string[])["ann", "bob"])
        {
            Desktop.AcceptTerms(Path.Combine(_home.FullName, name));
            Start([], ("XDG_DATA_HOME", Path.Combine(_home.FullName, name)), ("ORAVINE_BACKEND", server.Address.ToString())).BeginOutputReadLine();
        }

        var waited = Stopwatch.StartNew();
        // Stops early when a game has ended, as waiting on would be in vain.
        while (server.Office.ConnectedPlayers.Count < 2 && waited.Elapsed.TotalMinutes < 2 && !_programs.Exists(game => game.HasExited))
            await Task.Delay(50);
        Assert.Equal(2, server.Office.ConnectedPlayers.Count);
        _programs.ForEach(Kill);
    }

    /// <summary>
    /// Waits for the end, so that Dispose doesn't delete the folder under a running program.
    /// Killing one that has already ended does nothing, which Dispose relies on.
    /// </summary>
    private static void Kill(Process program)
    {
        program.Kill();
        program.WaitForExit();
    }

    /// <returns>The last index that was acknowledged.</returns>
    private static async Task<int> SendAndKill(PlayerSocket socket, List<string> frames, Process backend)
    {
        foreach (var frame in frames)
            await socket.Write(frame);

        var acknowledged = 0;
        // The broken connection is the way out of the endless loop. Acknowledgements already under
        // way can still be read after the kill, so the result may be above 10.
        await Assert.ThrowsAsync<WebSocketException>(async () =>
        {
            while (true)
            {
                acknowledged = await socket.NextAck();
                if (acknowledged == 10)
                    Kill(backend);
            }
        });
        return acknowledged;
    }

    /// <summary>
    /// Reads the backend's file directly, even while a backend runs. Without pooling, disposing the
    /// connection lets go of the file. A query that yields no number throws.
    /// </summary>
    private int Count(string sql)
    {
        using var database = new SqliteConnection($"Data Source={Path.Combine(_home.FullName, "OravineVale", "Backend", "backend.db")};Pooling=False");
        database.Open();
        using var command = new SqliteCommand(sql, database);
        return (int)(long)command.ExecuteScalar()!;
    }

    /// <summary>
    /// The first line printed is taken as the address, so reading it also waits for the start;
    /// output that ends without a line throws. The caller's variables come last and replace those
    /// set here.
    /// </summary>
    private async Task<(Process Program, Uri Address)> StartBackend(params (string, string)[] variables)
    {
        var program = Start(["--backend", "0"], [("XDG_DATA_HOME", _home.FullName), ("DISPLAY", ""), .. variables]);
        return (program, new Uri(await program.StandardOutput.ReadLineAsync() ?? throw new InvalidOperationException("The backend did not start")));
    }

    /// <summary>
    /// Errors are read as they come, lest a full pipe block the program. Standard output is left to
    /// the caller, who needs its first line or drains it.
    /// </summary>
    private Process Start(string[] arguments, params (string Name, string Value)[] variables)
    {
        var start = new ProcessStartInfo(Desktop.Program, arguments) { RedirectStandardOutput = true, RedirectStandardError = true };
        start.Environment["XDG_CONFIG_HOME"] = _home.FullName;
        foreach (var (name, value) in variables)
            start.Environment[name] = value;
        var program = Process.Start(start)!;
        program.BeginErrorReadLine();
        _programs.Add(program);
        return program;
    }
}
