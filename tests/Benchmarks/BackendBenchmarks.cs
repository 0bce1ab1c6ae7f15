/*
 * Times a real server in a temporary folder: storing states, a whole start and end, and
 * leaderboard requests. Each benchmark hands MiddleOf an asynchronous measurement that returns its
 * times in milliseconds, and MiddleOf supplies the options, picks the middle time and deletes the
 * folder. The measurements dispose of their servers before they return, so the folder is no longer
 * in use by then.
 */
using System.Diagnostics;
using Oravine.Backend;
using Oravine.Clients;

namespace Oravine.Benchmarks;

/// <summary>The backend over its real socket, with commits that wait for the disk.</summary>
internal static class BackendBenchmarks
{
    private const int Players = 20;
    private const int Rounds = 25;

    [Benchmark("putStates with its reply, 20 players connected", 10)]
    private static Func<double> PutStates() => () => MiddleOf(async options =>
    {
        await using var server = await BackendServer.Start(options);
        var sockets = await Task.WhenAll(Enumerable.Range(0, Players)
            .Select(async number => await (await new Caller(server.Address).LogIn($"{number}")).Connect()));
        var times = new List<double>();
        // 500 requests go round the 20 sockets, 25 to each. The payload of ten domains, with 1,000
        // characters of text in each, is built before the clock starts.
        for (var turn = 0; turn < Rounds * Players; turn++)
        {
            var domains = Enumerable.Range(0, 10).Select(number => $$""" "domain{{number}}":{"version":{{turn}},"text":"{{new string('x', 1000)}}"} """);
            var payload = $$"""{"states":{ {{string.Join(',', domains)}} } }""";
            var started = Stopwatch.GetTimestamp();
            _ = await sockets[turn % Players].Ask("requestsAggregator", "putStates", payload) ?? throw new InvalidOperationException("It was refused");
            times.Add(Stopwatch.GetElapsedTime(started).TotalMilliseconds);
        }

        Array.ForEach(sockets, socket => socket.Dispose());
        return times;
    });

    [Benchmark("A test's backend: start, login and end", 30)]
    private static Func<double> WarmStart() => () => MiddleOf(async options =>
    {
        var times = new List<double>();
        for (var round = 0; round < Rounds; round++)
        {
            var started = Stopwatch.GetTimestamp();
            // A folder for each round keeps it from finding the data of the last one. The inner
            // block ends the server before the time is read, so its shutdown counts too.
            await using (var server = await BackendServer.Start(options with { DataFolder = Path.Combine(options.DataFolder, $"{round}"), IsDurable = false }))
                await new Caller(server.Address).LogIn("device");
            times.Add(Stopwatch.GetElapsedTime(started).TotalMilliseconds);
        }

        return times;
    });

    [Benchmark("The leaderboards of the world and a country", 30)]
    private static Func<double> Leaderboards() => () => MiddleOf(async options =>
    {
        await using var server = await BackendServer.Start(options);
        var player = await new Caller(server.Address).LogIn("device");
        var times = new List<double>();
        for (var round = 0; round < Rounds; round++)
        {
            var started = Stopwatch.GetTimestamp();
            await player.Get("api/v1/leaderboard/US");
            times.Add(Stopwatch.GetElapsedTime(started).TotalMilliseconds);
        }

        return times;
    });

    private static double MiddleOf(Func<BackendOptions, Task<List<double>>> measure)
    {
        var folder = Directory.CreateTempSubdirectory("oravine-backend-");
        try
        {
            var options = new BackendOptions(folder.FullName, ContentFolder.File("backend"));
            var times = Task.Run(() => measure(options)).Result;
            // The middle resists a few slow outliers: of 25 times it is the 13th smallest, of 500
            // the 251st.
            return times.Order().ElementAt(times.Count / 2);
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }
}
