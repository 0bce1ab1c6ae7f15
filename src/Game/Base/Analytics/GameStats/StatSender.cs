using Oravine.Game.Base.Analytics.Front;

namespace Oravine.Game.Base.Analytics.GameStats;

/// <summary>Puts one stat together from reporters and extra values, and logs it. An extra value replaces a reporter's.</summary>
public sealed class StatSender(string statName, IEnumerable<IStatReporter?> statReporters, VLMAnalytics analytics)
{
    private readonly List<IStatReporter?> _statReporters = [.. statReporters];
    private readonly Dictionary<string, object?> _extraStats = [];

    public StatSender(string statName, VLMAnalytics analytics) : this(statName, [], analytics)
    {
    }

    public StatSender(string statName, IStatReporter statReporter, VLMAnalytics analytics) : this(statName, [statReporter], analytics)
    {
    }

    public StatSender AddExtraStat(string name, object? value)
    {
        _extraStats[name] = value;
        return this;
    }

    public StatSender AddExtraStat(IStatReporter statReporter)
    {
        _statReporters.Add(statReporter);
        return this;
    }

    public void Send()
    {
        var stats = new Dictionary<string, object?>();
        foreach (var reporter in _statReporters)
            reporter?.AddStat(stats);
        foreach (var (name, value) in _extraStats)
            stats[name] = value;
        analytics.LogGenericEventWithParams(statName, stats);
    }
}
