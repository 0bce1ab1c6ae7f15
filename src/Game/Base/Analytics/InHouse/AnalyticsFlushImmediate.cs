using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Base.Analytics.InHouse;

/// <summary>Has the events of a new player sent at once: such a player may leave before the next batch is due, and for good.</summary>
public sealed class AnalyticsFlushImmediate(IConfigDefaultsService configDefaults) : IAnalyticsFlushImmediate, IListener
{
    private bool _isImmediateFlushEnabled;
    private int _maxLevelForImmediateFlush;

    public bool FlushImmediately => _isImmediateFlushEnabled && PlayerData.PlayerData.Progress <= _maxLevelForImmediateFlush;

    public void Listen(Subscriptions signals) => signals.On<LoadingFinishedSignal>(OnLoadingFinished);

    private void OnLoadingFinished()
    {
        _isImmediateFlushEnabled = configDefaults.GetToggle("ftue_send_analytics_as_immediate", false);
        _maxLevelForImmediateFlush = configDefaults.GetClientDefault("ftue_send_analytics_as_immediate_max_level", 11);
    }
}
