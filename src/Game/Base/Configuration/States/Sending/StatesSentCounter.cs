/*
 * Keeps running totals in memory and writes them as one JSON text under a single preferences key.
 * The report of the last session must come before the first save of this one, which would
 * overwrite the stored totals.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Configuration.States.Sending;

/// <summary>Counts how often each domain is sent in a session. The next session reports it, since no session knows when it ends.</summary>
internal sealed class StatesSentCounter(string replicationKind, IMetricsReporter metricsReporter, ILogger logger)
{
    private const string TotalStatesSentCounterKey = "state_replication_counter";

    private readonly Dictionary<string, int> _totalStatesSentCounter = [];

    public void IncreaseStateSentCounter(string stateName) => _totalStatesSentCounter[stateName] = _totalStatesSentCounter.GetValueOrDefault(stateName) + 1;

    public void SaveStateSentCounter()
    {
        Preferences.Current.Set(TotalStatesSentCounterKey, Json.Write(_totalStatesSentCounter));
        Preferences.Current.Flush();
    }

    public void ReportTotalStatesSentLastSession()
    {
        var stored = Preferences.Current.GetText(TotalStatesSentCounterKey);
        if (stored.Length == 0)
            return;

        try
        {
            // The type is the kind this session runs with, even if the counts were made under
            // another.
            foreach (var (domain, count) in Json.Read<Dictionary<string, int>>(stored) ?? [])
                metricsReporter.Send("client_states_replicated_in_session", count, [new("type", replicationKind), new("reason", domain)]);
        }
        catch (Exception e)
        {
            logger.Error($"Can't report total states sent last session. {e}", StateConst.LogTag);
        }

        // Reached after a failure too, so a text that can't be read is logged once and not again
        // at each start.
        Preferences.Current.Delete(TotalStatesSentCounterKey);
        Preferences.Current.Flush();
    }
}
