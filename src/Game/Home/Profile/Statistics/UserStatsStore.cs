using Oravine.Game.Base.Common;

namespace Oravine.Game.Home.Profile.Statistics;

/// <summary>The player's own figures, and what was counted of each run of the league's tournament.</summary>
public interface IUserStatsStore
{
    /// <summary>0 for what was never counted.</summary>
    int GetStat(string category, string statName);

    void Report(string category, string statName, int value);

    void EnsureDefaults();

    void EnsureEgtDefaults();

    long GetRunLastScore(string runKey);

    void SetRunLastScore(string runKey, long score);

    /// <summary>True for an unknown run on a device that knew none at the start: another device may have counted some of it.</summary>
    bool IsRunHistoryLost(string runKey);

    /// <summary>True once for each run.</summary>
    bool TryMarkRunFinished(string runKey);
}

/// <inheritdoc cref="IUserStatsStore"/>
public sealed class UserStatsStore(UserStatsDataModel model, UserStatsCountedRoundsDataModel countedRounds) : IUserStatsStore
{
    private bool? _hadRunHistoryAtLaunch;

    private Dictionary<string, Dictionary<string, int>> Stats => model.Data.Stats;

    private Dictionary<string, UserStatsRunData> Runs => countedRounds.Data.Runs;

    public int GetStat(string category, string statName) => Stats.GetValueOrDefault(category)?.GetValueOrDefault(statName) ?? 0;

    public void Report(string category, string statName, int value)
    {
        if (value == GetStat(category, statName))
            return;
        (Stats[category] = Stats.GetValueOrDefault(category) ?? [])[statName] = value;
        model.Save();
        SignalBus.Get<UserStatUpdatedSignal>().Invoke(statName, value);
    }

    public void EnsureDefaults() => Ensure(UserStatsConst.GeneralCategory, UserStatsConst.GeneralStats);

    public void EnsureEgtDefaults() => Ensure(UserStatsConst.EgtCategory, UserStatsConst.EgtStats);

    public long GetRunLastScore(string runKey) => Runs.GetValueOrDefault(runKey)?.LastScore ?? 0;

    public void SetRunLastScore(string runKey, long score)
    {
        GetOrCreateRun(runKey).LastScore = score;
        countedRounds.Save();
    }

    public bool IsRunHistoryLost(string runKey) => !(_hadRunHistoryAtLaunch ??= Runs.Count > 0) && !Runs.ContainsKey(runKey);

    public bool TryMarkRunFinished(string runKey)
    {
        var run = GetOrCreateRun(runKey);
        if (run.IsFinished)
            return false;
        run.IsFinished = true;
        countedRounds.Save();
        return true;
    }

    private void Ensure(string category, IEnumerable<string> statNames)
    {
        if (UserStatsConst.AddDefaults(Stats, category, statNames))
            model.Save();
    }

    private UserStatsRunData GetOrCreateRun(string runKey)
    {
        if (Runs.TryGetValue(runKey, out var known))
            return known;
        var (run, order) = (Runs[runKey] = new(), countedRounds.Data.Order);
        order.Add(runKey);
        while (order.Count > UserStatsConst.MaxCountedRounds)
        {
            Runs.Remove(order[0]);
            order.RemoveAt(0);
        }

        return run;
    }
}
