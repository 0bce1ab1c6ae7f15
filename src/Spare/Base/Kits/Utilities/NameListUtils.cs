namespace Oravine.Game.Base.Kits.Utilities;

/// <summary>Names people, and makes up players for leaderboards.</summary>
public static class NameListUtils
{
    private const int LongestName = 10;

    private static readonly Lazy<ShortNames> Known = new(() => SettingsFile.Load<ShortNames>("short-names"));

    public static string GetRandomName() => Dice.Pick(Known.Value.Names);

    /// <summary>Names that all differ.</summary>
    public static IReadOnlyList<string> GetRandomNames(int count)
    {
        var names = Known.Value.Names.ToArray();
        if (names.Length < count)
            throw new ArgumentException("Asking for more random names than there actually are!");

        Dice.Shuffle<string>(names);
        return names[..count];
    }

    /// <summary>Names such as "mira", "LEOADA" or "Tom1987". Each takes two of the list, which none of the others takes.</summary>
    public static IReadOnlyList<string> GetRandomUserNames(int count) =>
        [.. GetRandomNames(count * 2).Chunk(2).Select(pair => MakeName(pair[0], pair[1]))];

    private static string MakeName(string first, string second)
    {
        var letters = Dice.Int(0, 3);
        (first, second) = (InCase(first, letters), InCase(second, letters));
        var name = Dice.Int(0, 4) switch
        {
            0 => first + second,
            1 => $"{first}{Dice.Int(1970, 2021)}",
            2 => $"{first}{Dice.Int(10, 100)}",
            _ => first,
        };
        return name.Length > LongestName ? name[..LongestName] : name;
    }

    private static string InCase(string name, int letters) => letters switch
    {
        0 => name.ToLowerInvariant(),
        1 => name.ToUpperInvariant(),
        _ => name,
    };

    private sealed record ShortNames
    {
        public required IReadOnlyList<string> Names { get; init; }
    }
}
