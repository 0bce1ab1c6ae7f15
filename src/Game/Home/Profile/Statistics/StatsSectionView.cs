using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;

namespace Oravine.Game.Home.Profile.Statistics;

/// <summary>How one figure is shown. Without a label it gets one made of its name.</summary>
public sealed record UserStatsCellConfig(string StatName, string? LabelKey = null, string? DefaultLabel = null, string? Icon = null);

/// <summary>How one category is shown, with its figures in their order.</summary>
public sealed record StatsSectionConfig(string Category, string? TitleKey, IReadOnlyList<UserStatsCellConfig> Stats, string? DefaultIcon = "icons/sparkle");

/// <summary>The figures of one category, three in a row, below its title.</summary>
public sealed class StatsSectionView : Column
{
    private readonly StatsSectionConfig _config;
    private readonly Grid _grid = new(StatCellView.CellSize, new(16), "Figures") { Columns = 3 };

    public StatsSectionView(StatsSectionConfig config) : base(10, config.Category)
    {
        _config = config;
        var title = new LocalizedText(name: "Title") { Size = new(800, 56), Style = Lettering.OneLine(44), Color = Palette.Umber };
        UserStatsDisplayText.Apply(title, config.TitleKey, null, config.Category);
        Content = [title, _grid];
    }

    public string Category => _config.Category;

    public void Show(IReadOnlyDictionary<string, int>? stats)
    {
        _grid.DestroyChildren();
        if (stats == null)
            return;
        foreach (var name in _config.Stats.Select(row => row.StatName).Concat(stats.Keys).Distinct())
        {
            if (!stats.TryGetValue(name, out var value) || UserStatsConst.IsHidden(name))
                continue;
            var (row, cell) = (FindRow(name), new StatCellView { Name = name });
            if (row == null)
                WarnOfMissingRow(name);
            _grid.Add(cell);
            cell.Show(name, row, GetIcon(name), value);
        }
    }

    public string? GetIcon(string statName) => FindRow(statName)?.Icon ?? _config.DefaultIcon;

    private UserStatsCellConfig? FindRow(string statName) => _config.Stats.FirstOrDefault(row => row.StatName == statName);

    private void WarnOfMissingRow(string statName) => CoreLogger.LogWarning(
        $"Stat '{statName}' has no entry in section '{Name}' (category '{Category}'); add it to the {nameof(StatsSectionConfig)}'s stats list",
        UserStatsConst.LogTag);
}
