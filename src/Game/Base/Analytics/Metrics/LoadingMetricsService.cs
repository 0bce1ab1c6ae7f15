/*
 * Connects the signals for the start and the end of loading to their metrics, from InitializeAsync
 * until DeinitializeAsync.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Base.Analytics.Metrics;

/// <summary>Measures the way from the start to the lobby.</summary>
public sealed class LoadingMetricsService(GameMetricsTrackService metrics, ITimeProvider time) : IService
{
    private readonly Subscriptions _subscriptions = new();

    public Task InitializeAsync()
    {
        // The finish needs a lambda so that the run time is read when the signal comes, not when
        // subscribing.
        _subscriptions
            .On<LoadingStartedSignal>(metrics.TrackClientLoadingStartedMetric)
            .On<LoadingFinishedSignal>(() => metrics.TrackClientLoadingFinishedMetric(time.AppRunTime));
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        // Without this, a later InitializeAsync would subscribe a second time and count each
        // loading twice.
        _subscriptions.Clear();
        return Task.CompletedTask;
    }
}
