using System.Text;

namespace Oravine.Game.Home.Profile.Statistics;

/// <summary>A player's figures, two in a row.</summary>
public sealed class StatsSectionView : Component
{
    // Those without a row follow, with a name made of their own.
    private static readonly (string Name, string Label, string Icon)[] Known =
    [
        (UserStatsConst.MaxWinStreak, "STAT_MAX_WIN_STREAK", "icons/flame"), (UserStatsConst.FirstTryWins, "STAT_FIRST_TRY_WINS", "icons/star"),
        (UserStatsConst.ExpertLevelWins, "STAT_EXPERT_LEVEL_WINS", "icons/crown"),
    ];

    public StatsSectionView() => Grid.Add(this);

    public Grid Grid { get; } = new(new(400, 190), new(20), "Statistics") { Columns = 2 };

    public void Show(IReadOnlyDictionary<string, int> stats)
    {
        foreach (var cell in Grid.Children.ToList())
            cell.Destroy();
        foreach (var (name, label, icon) in Known.Where(known => stats.ContainsKey(known.Name)))
            Grid.Add(Cell(name, Text.Of(label), icon, stats[name]));
        foreach (var (name, value) in stats.Where(stat => !Known.Any(known => known.Name == stat.Key)))
            Grid.Add(Cell(name, FromKey(name), "icons/medal-1", value));
    }

    /// <summary>"maxWinStreak" reads "Max Win Streak".</summary>
    private static string FromKey(string key)
    {
        var text = new StringBuilder();
        for (var i = 0; i < key.Length; i++)
        {
            if (i > 0 && char.IsUpper(key[i]) && !char.IsUpper(key[i - 1]))
                text.Append(' ');
            text.Append(i == 0 ? char.ToUpperInvariant(key[i]) : key[i]);
        }

        return text.ToString();
    }

    private static Plate Cell(string name, Text label, string icon, int value) => new(Moulds.Card, name)
    {
        Content =
        [
            new Picture(icon) { Dock = Side.Left, Offset = new(28, 6), Size = new(92), Shadow = 6 },
            new Label(value == 0 ? "-" : Localisation.Number(value), "Value")
            {
                Dock = Side.Left, Offset = new(142, 34), Size = new(240, 76), Color = Palette.Plum,
                Style = Lettering.OneLine(68, FontWeight.Black) with { Align = TextAlign.Left },
            },
            new Label(label)
            {
                Dock = Side.Left, Offset = new(142, -32), Size = new(230, 48), Color = Palette.Lilac,
                Style = Lettering.OneLine(36) with { Align = TextAlign.Left },
            },
        ],
    };
}
