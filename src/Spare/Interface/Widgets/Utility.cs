namespace Oravine.Game.Interface.Widgets;

/// <summary>Small things that many screens do to vectors, lists and colours.</summary>
public static class Utility
{
    public static Vector3 SetX(this Vector3 vector, float x) => vector with { X = x };

    public static Vector3 SetY(this Vector3 vector, float y) => vector with { Y = y };

    public static Vector3 SetZ(this Vector3 vector, float z) => vector with { Z = z };

    /// <summary>One element, or the default of an empty list.</summary>
    public static T? GetRandom<T>(this IReadOnlyList<T> list) => list.Count == 0 ? default : Dice.Pick(list);

    public static void ShuffleWithSeed<T>(this IList<T> list) => Shuffle(list, static below => Dice.Int(0, below));

    /// <summary>A generator with the same seed gives the same order again.</summary>
    public static void ShuffleWithSeed<T>(this IList<T> list, Random random) => Shuffle(list, random.Next);

    public static void SwapItems<T>(this IList<T> list, int idxX, int idxY) => (list[idxX], list[idxY]) = (list[idxY], list[idxX]);

    /// <summary>Darkens down to black at -1 and lightens up to white at 1. The result is solid.</summary>
    public static Color ChangeColorBrightness(Color color, float correctionFactor)
    {
        return new(Change(color.R), Change(color.G), Change(color.B));

        float Change(float part) => correctionFactor < 0 ? part * (1 + correctionFactor) : part + (1 - part) * correctionFactor;
    }

    private static void Shuffle<T>(IList<T> list, Func<int, int> pickBelow)
    {
        for (var left = list.Count; left > 1; left--)
            list.SwapItems(pickBelow(left), left - 1);
    }
}
