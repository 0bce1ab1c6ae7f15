namespace Oravine.Game.Home.Profile.Statistics;

/// <summary>The names under which a player's figures are kept, shown and fetched.</summary>
public static class UserStatsConst
{
    public const string GeneralCategory = "general";

    /// <summary>The figures of the rounds beyond the last level.</summary>
    public const string EgtCategory = "egt";

    public const string MaxWinStreak = "maxWinStreak";
    public const string FirstTryWins = "firstTryWins";
    public const string ExpertLevelWins = "expertLevelWins";
    public const string CollectionsCompleted = "collectionsCompleted";
    public const string ExpeditionsCompleted = "expeditionsCompleted";
    public const string HelpsMade = "helpsMade";
    public const string BrisenMasterWins = "brisenMasterWins";
    public const string MaxRoundTrophies = "maxRoundTrophies";
    public const string TotalTrophies = "totalTrophies";
    public const string CurrentRunTrophies = "currentRunTrophies";

    public const int MaxCountedRounds = 50;
    public const string EnabledToggle = "vi_profile_popup";
    public const string StateDomain = "userStats";
    public const string FetchTopic = "user-stats";
    public const string FetchAction = "getUsersStats";
    public const int MaxFetchUsers = 20;
    public const string LogTag = "UserStats";

    public static readonly IReadOnlyList<string> Categories = [GeneralCategory, EgtCategory];

    public static readonly IReadOnlyList<string> GeneralStats =
        [MaxWinStreak, FirstTryWins, ExpertLevelWins, CollectionsCompleted, ExpeditionsCompleted, HelpsMade];

    public static readonly IReadOnlyList<string> EgtStats = [BrisenMasterWins, MaxRoundTrophies, TotalTrophies];
    public static readonly IReadOnlyList<string> AllStats = [.. GeneralStats, .. EgtStats];

    /// <summary>Stored and replicated, but never shown among the figures.</summary>
    public static readonly IReadOnlyList<string> HiddenStats = [CurrentRunTrophies];

    public static bool IsHidden(string statName) => HiddenStats.Contains(statName);

    /// <summary>Adds the missing figures as 0; true when one was missing.</summary>
    public static bool AddDefaults(Dictionary<string, Dictionary<string, int>> stats, string category, IEnumerable<string> statNames)
    {
        var figures = stats[category] = stats.GetValueOrDefault(category) ?? [];
        var before = figures.Count;
        foreach (var name in statNames)
            figures.TryAdd(name, 0);
        return figures.Count > before;
    }
}
