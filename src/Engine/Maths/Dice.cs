namespace Oravine.Engine.Maths;

/// <summary>The game's source of chance; main thread only. A seed makes a run repeatable.</summary>
public static class Dice
{
    private static Random _random = new();

    /// <summary>Another source, which no seed of a level reaches: for what would else come out alike after each. Only a run without a window repeats it.</summary>
    public static Random Apart { get; internal set; } = Random.Shared;

    public static void Seed(int seed) => _random = new(seed);

    /// <summary>From 0 to 1, both included.</summary>
    public static float Float() => (float)_random.NextDouble();

    public static float Float(float from, float to) => from + (to - from) * Float();

    /// <summary>From <paramref name="from"/> up to, not including, <paramref name="below"/>.</summary>
    public static int Int(int from, int below) => _random.Next(from, below);

    public static T Pick<T>(IReadOnlyList<T> items) => items[Int(0, items.Count)];

    public static void Shuffle<T>(Span<T> items) => _random.Shuffle(items);
}
