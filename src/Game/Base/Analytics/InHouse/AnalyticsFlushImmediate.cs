using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Base.Analytics.InHouse;

/// <summary>Has the events of a new player sent at once: such a player may leave before the next batch is due, and for good.</summary>
public sealed class AnalyticsFlushImmediate(IConfigDefaultsService configDefaults) : IAnalyticsFlushImmediate, IService
{
    private readonly Subscriptions _subscriptions = new();
    private bool _isImmediateFlushEnabled;
    private int _maxLevelForImmediateFlush;

    public bool FlushImmediately => _isImmediateFlushEnabled && PlayerData.PlayerData.Progress <= _maxLevelForImmediateFlush;

    public Task InitializeAsync()
    {
        _subscriptions.On<LoadingFinishedSignal>(OnLoadingFinished);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    private void OnLoadingFinished()
    {
        _isImmediateFlushEnabled = configDefaults.GetToggle("ftue_send_analytics_as_immediate", false);
        _maxLevelForImmediateFlush = configDefaults.GetClientDefault("ftue_send_analytics_as_immediate_max_level", 11);
    }
}
