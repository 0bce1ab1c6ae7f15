using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Tests.Interface.Screens;

namespace Oravine.Game.Tests.Base.Analytics;

public sealed class LoaderImpressionTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly Metrics _metrics = new();

    public void Dispose() => _host.Dispose();

    [Fact]
    public void Stand_ins_that_are_seen_are_counted_for_the_screen_around_them()
    {
        var (seen, hidden) = (new Slot("Seen"), new Slot("Hidden") { Active = false });
        Stage.Add(new Slot("Album") { Content = [new PlainScreen("Album"), new Slot("List") { Content = [seen, hidden] }] });
        using var signals = new Subscriptions();
        new AsyncSpriteLoaderAnalyticsService(_metrics, Silent.Of<IAppCycleAnalyticsService>()).Listen(signals);
        foreach (var place in new[] { seen, hidden })
            SignalBus.Get<AsyncSpriteLoaderImpressionSignal>().Invoke(new(place, "card"));

        Assert.Equal(["client_loader_impression source=card action=Album"], _metrics.Sent);
    }

    private sealed class Metrics : IMetricsReporter
    {
        public List<string> Sent { get; } = [];

        public void Send(string metricName, float value, IReadOnlyList<MetricDimension> dimensions) =>
            Sent.Add($"{metricName} {string.Join(' ', dimensions.Select(dimension => $"{dimension.Name}={dimension.Value}"))}");
    }
}
