/*
 * Builds a column with a section for each category that has something to show. Each call of Show
 * clears the column and starts again, taking the configured sections first and then the categories
 * found only in the data.
 */
using Oravine.Game.Base.Common;
using static Oravine.Game.Home.Profile.Statistics.UserStatsConst;

namespace Oravine.Game.Home.Profile.Statistics;

/// <summary>All figures of one player, in a section for each category.</summary>
/// <param name="sections">In their order. Other categories follow in sections of the default look.</param>
public sealed class StatsHolderView(IReadOnlyList<StatsSectionConfig> sections) : Column(24, "Statistics")
{
    /// <summary>
    /// Used by the constructor without parameters. Show adds the sections in the order given here.
    /// </summary>
    private static readonly StatsSectionConfig[] ProfileSections =
    [
        new(GeneralCategory, "STATS_GENERAL",
        [
            new(MaxWinStreak, "STAT_MAX_WIN_STREAK", Icon: "icons/flame"),
            new(FirstTryWins, "STAT_FIRST_TRY_WINS", Icon: "icons/star"),
            new(ExpertLevelWins, "STAT_EXPERT_LEVEL_WINS", Icon: "icons/crown"),
            new(CollectionsCompleted, "STAT_COLLECTIONS_COMPLETED", Icon: "icons/album"),
            new(ExpeditionsCompleted, "STAT_EXPEDITIONS_COMPLETED", Icon: "icons/key"),
            new(HelpsMade, "STAT_HELPS_MADE", Icon: "icons/heart"),
        ]),
        new(EgtCategory, "STATS_EGT",
        [
            new(BrisenMasterWins, "STAT_LEAGUE_WINS", Icon: "icons/medal-1"),
            new(MaxRoundTrophies, "STAT_MAX_ROUND_TROPHIES", Icon: "icons/cup"),
            new(TotalTrophies, "STAT_TOTAL_TROPHIES", Icon: "icons/cup-grand"),
        ]),
    ];

    public StatsHolderView() : this(ProfileSections) { }

    public void Show(IReadOnlyDictionary<string, Dictionary<string, int>>? stats)
    {
        // Clearing comes before the null check, so that missing data leaves an empty column and
        // not the figures of an earlier call.
        this.DestroyChildren();
        if (stats == null)
            return;
        // Distinct keeps the first occurrence, so configured categories hold their place: sections
        // A, B and data C, B give A, B, C.
        foreach (var category in sections.Select(section => section.Category).Concat(stats.Keys).Distinct())
        {
            // All is true for an empty set, so a category without figures is skipped like one
            // whose figures are all hidden.
            if (stats.GetValueOrDefault(category) is not { } figures || figures.Keys.All(IsHidden))
                continue;
            var section = new StatsSectionView(sections.FirstOrDefault(known => known.Category == category) ?? new(category, TitleKey: null, Stats: []));
            Add(section);
            section.Show(figures);
        }
    }
}
