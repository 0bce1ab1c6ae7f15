using System.Globalization;

namespace Oravine.Tools.Boards.Making;

/// <summary>What the maker of a board asks for, a line each: how the queue is to be, and which special things there are.</summary>
internal sealed class Wishes
{
    /// <summary>Columns of the queue.</summary>
    public int Columns { get; private set; } = 3;

    /// <summary>About as many bullets does a shooter have.</summary>
    public int Bullets { get; private set; } = 10;

    /// <summary>So many shooters have to wait in the holder at some time, even if all is done right.</summary>
    public int Waiting { get; private set; }

    /// <summary>Of a hundred games, so many are won by somebody who does not think ahead.</summary>
    public int Wins { get; private set; } = 90;

    /// <summary>Of a hundred games, so many at most are won by somebody who taps anything.</summary>
    public int Careless { get; private set; } = 100;

    /// <summary>The time that the player has; 0 for as long as it takes.</summary>
    public int Seconds { get; private set; }

    /// <summary>The special things of the board and the queue.</summary>
    public List<Wish> Specials { get; } = [];

    public static Wishes Read(string text, string file)
    {
        var wishes = new Wishes();
        foreach (var line in text.Split('\n', StringSplitOptions.RemoveEmptyEntries))
            try
            {
                wishes.Add(Wish.Parse(line));
            }
            catch (Exception e) when (e is FormatException or IndexOutOfRangeException)
            {
                throw new InvalidDataException($"{file}: '{line}' is no wish; write for example \"ice 2\", \"chain 4x3\" or \"chain 4x3 at 5,2\"");
            }
        return wishes;
    }

    private void Add(Wish wish)
    {
        switch (wish.Name)
        {
            case "columns": Columns = wish.Count; break;
            case "bullets": Bullets = wish.Count; break;
            case "waiting": Waiting = wish.Count; break;
            case "wins": Wins = wish.Count; break;
            case "careless": Careless = wish.Count; break;
            case "seconds": Seconds = wish.Count; break;
            case "ice" or "crate" or "weight" or "lock" or "hidden" or "glued" or "nesting" or "jelly" or "pair": Specials.Add(wish); break;
            case var name when BoardPainter.IsOnBoard(name): Specials.Add(wish); break;
            default: throw new FormatException($"There is no wish called {wish.Name}");
        }
    }
}

/// <summary>
/// One wish: "ice 2" is two of them, "chain 4x3" one of that size, "chain 4x3 at 5,2" one whose lower left block is there,
/// "glued 2 of 3" two groups of three.
/// </summary>
internal sealed record Wish(string Name, int Count, int Width, int Height, int Units, GridPoint? At)
{
    public static Wish Parse(string line)
    {
        var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var wish = new Wish(words[0], 1, 1, 1, 0, null);
        for (var i = 1; i < words.Length; i++)
            if (words[i] == "at")
                wish = wish with { At = new GridPoint(Numbers(words[i + 1], ',')[0], Numbers(words[++i], ',')[1]) };
            else if (words[i] == "of")
                wish = wish with { Units = Numbers(words[++i], ' ')[0] };
            else if (words[i].Contains('x'))
                wish = wish with { Width = Numbers(words[i], 'x')[0], Height = Numbers(words[i], 'x')[1] };
            else
                wish = wish with { Count = Numbers(words[i], ' ')[0] };
        return wish;
    }

    private static int[] Numbers(string text, char between)
        => [.. text.Split(between).Select(number => int.Parse(number, NumberStyles.None, CultureInfo.InvariantCulture))];
}
