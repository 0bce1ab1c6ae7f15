/*
 * Starts the real program as a process of its own and judges its progress by the colors on its
 * screen. RunningGame owns the process, the desktop and, if none is given, a home folder, and its
 * clock runs from the program's start. The benchmarks wait with SecondsUntil, mostly for IsReady,
 * and return seconds or megabytes. MiddleOf repeats a whole start three times and takes the
 * middle.
 */
using System.Diagnostics;
using Newtonsoft.Json.Linq;

namespace Oravine.Benchmarks;

/// <summary>The real program with its own backend, seen from outside on a screen in memory.</summary>
internal static class ProgramBenchmarks
{
    private const int Runs = 3;
    private const int FirstPlayerInLobby = 20;

    // The screen is looked at in a grid.
    private const int PointsAcross = 100;
    private const int FootOfWindow = 131;

    [Benchmark("From the program's start to its first frame", 1, Unit = "s")]
    private static Func<double> FirstFrame() => () => MiddleOf(() =>
    {
        using var game = new RunningGame();
        return game.SecondsUntil(colors => colors.Any(color => color != 0));
    });

    [Benchmark("From the program's start to the lobby", 3, Unit = "s")]
    private static Func<double> Lobby() => () =>
    {
        using var home = new TemporaryFolder();
        LeadToLobby(home.Path);
        // An unmeasured start goes first, so the measured ones find a home that has been used. It
        // is closed by its window and given time to end, rather than just killed.
        using (var first = new RunningGame(home.Path))
        {
            first.SecondsUntil(IsReady);
            first.Close();
        }

        return MiddleOf(() =>
        {
            using var game = new RunningGame(home.Path);
            return game.SecondsUntil(IsReady);
        });
    };

    [Benchmark("Memory in a level", 260, Unit = "MB")]
    private static Func<double> Memory() => () =>
    {
        using var game = new RunningGame();
        game.SecondsUntil(IsReady);
        Thread.Sleep(2000);
        return game.Megabytes;
    };

    [Benchmark("From the program's start to a busy day's lobby", 3, Unit = "s", OnBusyDay = true)]
    private static Func<double> BusyLobby(TestGame game) => () =>
    {
        using var home = new TemporaryFolder();
        BusyDay.MoveTo(home.Path, game);
        // Set before the first program starts, as a process gets its environment at its start.
        Environment.SetEnvironmentVariable("ORAVINE_BACKEND_TIME", BusyDay.Clock);
        return MiddleOf(() =>
        {
            using var program = new RunningGame(home.Path);
            return program.SecondsUntil(IsReady);
        });
    };

    /// <summary>The title's meadow is gone from the foot of the window: a tab bar or a board stands there.</summary>
    private static bool IsReady(IReadOnlyList<int> colors) => colors.Skip(FootOfWindow * PointsAcross).Take(PointsAcross).Count(IsNoMeadow) > PointsAcross * 2 / 5;

    /// <summary>
    /// Meadow is where green outweighs both red and blue: 0x40A030 is meadow, as 160 exceeds 64 and
    /// 48, but the grey 0x808080 is not. Black counts as nothing drawn yet. Red is not masked, so
    /// the top byte has to be empty.
    /// </summary>
    private static bool IsNoMeadow(int color) => color != 0 && (color >> 8 & 0xFF) <= Math.Max(color >> 16, color & 0xFF);

    // The first levels follow each other without a lobby between them. Before the first start, for later the backend's copy wins.
    private static void LeadToLobby(string home)
    {
        var file = Path.Combine(home, "OravineVale", "Data", "preferences.json");
        var preferences = JObject.Parse(File.ReadAllText(file));
        // The model is stored as text inside the JSON, hence ToString. The other preferences stay
        // as they were read.
        preferences["PlayerModel"] = new JObject { ["Progress"] = FirstPlayerInLobby }.ToString();
        File.WriteAllText(file, preferences.ToString());
    }

    private static double MiddleOf(Func<double> run) => Enumerable.Range(0, Runs).Select(_ => run()).Order().ElementAt(Runs / 2);

    private sealed class TemporaryFolder : IDisposable
    {
        /// <summary>
        /// Path already has its value here, since property initializers run before the
        /// constructor's body.
        /// </summary>
        public TemporaryFolder() => Desktop.AcceptTerms(Path);

        public string Path { get; } = Directory.CreateTempSubdirectory("oravine-home-").FullName;

        public void Dispose() => Directory.Delete(Path, recursive: true);
    }

    private sealed class RunningGame : IDisposable
    {
        private readonly Desktop _desktop = new();
        private readonly TemporaryFolder? _ownHome;
        private readonly Stopwatch _watch = Stopwatch.StartNew();
        private readonly Process _program;

        public RunningGame(string? home = null)
        {
            // Only a folder made here is deleted in Dispose; one passed in stays with the caller
            // and can serve several starts.
            _ownHome = home == null ? new() : null;
            // Leaves the making of the desktop and the folder out of the time.
            _watch.Restart();
            _program = Desktop.StartGame(home ?? _ownHome!.Path);
            // The output is read and dropped, because a program whose pipe is full would stand
            // still while writing.
            _program.ErrorDataReceived += static (_, _) => { };
            _program.BeginErrorReadLine();
            _program.OutputDataReceived += static (_, _) => { };
            _program.BeginOutputReadLine();
        }

        public double Megabytes => OwnMemory.MegabytesOf(_program);

        /// <summary>
        /// Looks about every 5 ms and returns the time since the program's start, not since this
        /// call. It throws if the program ends, or if a minute has passed since the start.
        /// </summary>
        public double SecondsUntil(Func<IReadOnlyList<int>, bool> isSeen)
        {
            while (!isSeen(_desktop.Look()))
            {
                if (_program.HasExited || _watch.Elapsed.TotalMinutes > 1)
                    throw new TimeoutException(_program.HasExited ? $"The program has ended ({_program.ExitCode})" : "The program does not show what is waited for");
                Thread.Sleep(5);
            }

            return _watch.Elapsed.TotalSeconds;
        }

        public void Close()
        {
            _desktop.Close(_desktop.FindWindow("Oravine Vale").Id);
            _program.WaitForExit(TimeSpan.FromSeconds(20));
        }

        public void Dispose()
        {
            // The process must be gone before its desktop and folder are taken away.
            _program.Kill();
            _program.WaitForExit();
            _program.Dispose();
            _desktop.Dispose();
            _ownHome?.Dispose();
        }
    }
}
