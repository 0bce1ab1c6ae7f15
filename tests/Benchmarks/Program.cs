using System.Diagnostics;
using System.Globalization;
using System.Reflection;
using Oravine.Benchmarks;

// Prints each budget beside what was measured. An argument picks the benchmarks whose names contain it.
CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
var wanted = args.FirstOrDefault() ?? "";
var isAlone = args is [_, "--alone"];
var benchmarks = Assembly.GetExecutingAssembly().GetTypes()
    .SelectMany(type => type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic))
    .Select(method => (Method: method, Benchmark: method.GetCustomAttribute<BenchmarkAttribute>()!))
    .Where(found => found.Benchmark != null)
    .Where(found => $"{found.Method.Name} {found.Benchmark.What}".Contains(wanted, StringComparison.OrdinalIgnoreCase))
    .ToList();
if (benchmarks.Count == 0)
{
    Console.Error.WriteLine($"No benchmark is called '{wanted}'");
    return 2;
}

if (!isAlone)
{
#if DEBUG
    Console.WriteLine("This is a debug build: run with -c Release for figures that count.");
#endif
    Console.WriteLine($"{"",-52}{"budget",16}{"measured",14}{"garbage",12}");
}

var missed = 0;
foreach (var (method, benchmark) in benchmarks)
{
    if (benchmark.Alone && !isAlone)
    {
        using var process = Process.Start(Environment.ProcessPath!, [benchmark.What, "--alone"]);
        process.WaitForExit();
        missed += process.ExitCode == 0 ? 0 : 1;
        continue;
    }

    Measurement measured;
    try
    {
        // A benchmark that takes a game gets a running one, with no screen open.
        var game = benchmark.OnBusyDay ? BusyDay.Start() : method.GetParameters().Length == 1 ? new TestGame { Level = 2 }.Start() : null;
        using var host = game ?? new HeadlessHost();
        if (!benchmark.OnBusyDay)
            game?.Screens.CloseAllScreensNow();
        measured = Measurement.Of((Delegate)method.Invoke(null, game == null ? [] : [game])!);
    }
    catch (Exception e)
    {
        missed++;
        Console.WriteLine($"{benchmark.What,-52}  FAILED: {e}");
        continue;
    }

    var isWithin = benchmark.AtLeast ? measured.Value >= benchmark.Budget : measured.Value <= benchmark.Budget;
    isWithin &= !benchmark.NoGarbage || measured.Garbage == 0;
    missed += isWithin ? 0 : 1;

    var budget = $"{(benchmark.AtLeast ? "≥" : "≤")} {benchmark.Budget:#,0.###} {benchmark.Unit}";
    var value = $"{measured.Value:#,0.###} {benchmark.Unit}";
    Console.WriteLine($"{benchmark.What,-52}{budget,16}{value,14}{$"{measured.Garbage:#,0} B",12}{(isWithin ? "" : "  MISSED")}");
}

return missed == 0 ? 0 : 1;
