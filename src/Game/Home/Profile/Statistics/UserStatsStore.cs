using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Home.Profile.Statistics;

/// <summary>The names under which a player's figures are kept.</summary>
public static class UserStatsConst
{
    public const string GeneralCategory = "general";

    public const string MaxWinStreak = "maxWinStreak";
    public const string FirstTryWins = "firstTryWins";
    public const string ExpertLevelWins = "expertLevelWins";

    /// <summary>Those that a profile shows before there is anything to count.</summary>
    public static readonly string[] GeneralStats = [MaxWinStreak, FirstTryWins];
}

public sealed class UserStatsData
{
    /// <summary>Category, name, value.</summary>
    public Dictionary<string, Dictionary<string, int>> Stats = [];
}

public sealed class UserStatsDataModel(IDataModelDirtyObserver dirtyObserver, IFileSystem fileSystem, ILogger logger, string clientDomain)
    : DataModel<UserStatsData>(dirtyObserver, fileSystem, logger, clientDomain);

/// <summary>A figure of the player has changed: its name and new value.</summary>
public sealed class UserStatUpdatedSignal : Signal<string, int>;

public interface IUserStatsStore
{
    /// <summary>0 for what was never counted.</summary>
    int GetStat(string category, string statName);

    void Report(string category, string statName, int value);

    /// <summary>The figures of a category, with those that are always shown.</summary>
    IReadOnlyDictionary<string, int> GetStats(string category);
}

public sealed class UserStatsStore(UserStatsDataModel model) : IUserStatsStore
{
    // Nothing is loaded where tools and tests play levels, and nothing is counted there.
    private Dictionary<string, Dictionary<string, int>>? Stats => model.Data?.Stats;

    public int GetStat(string category, string statName) => Stats?.GetValueOrDefault(category)?.GetValueOrDefault(statName) ?? 0;

    public void Report(string category, string statName, int value)
    {
        if (Stats is not { } stats || value == GetStat(category, statName))
            return;
        stats.TryAdd(category, []);
        stats[category][statName] = value;
        model.Save();
        SignalBus.Get<UserStatUpdatedSignal>().Invoke(statName, value);
    }

    public IReadOnlyDictionary<string, int> GetStats(string category)
    {
        string[] always = category == UserStatsConst.GeneralCategory ? UserStatsConst.GeneralStats : [];
        return always.Concat((Stats?.GetValueOrDefault(category) ?? []).Keys).Distinct().ToDictionary(name => name, name => GetStat(category, name));
    }
}
