namespace Oravine.Benchmarks;

/// <summary>
/// Marks a static method without parameters that prepares something and returns the work to be measured: an
/// <see cref="Action"/> is timed in milliseconds, a <see cref="Func{Double}"/> gives its own figure.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class BenchmarkAttribute(string what, double budget) : Attribute
{
    public string What => what;

    /// <summary>The most that it may come to.</summary>
    public double Budget => budget;

    public string Unit { get; init; } = "ms";

    /// <summary>Set where more is better, so that the budget is the least that will do.</summary>
    public bool AtLeast { get; init; }

    /// <summary>Set where the work may leave nothing for the garbage collector.</summary>
    public bool NoGarbage { get; init; }

    /// <summary>Set to run in a process of its own, where what ran before is missing, for what the process holds is measured.</summary>
    public bool Alone { get; init; }

    /// <summary>Set to get the game of a player at level 50, with everything that the calendar's busiest day brings.</summary>
    public bool OnBusyDay { get; init; }
}
