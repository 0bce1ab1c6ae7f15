using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Economy.Ads.Reports;

/// <summary>Turns signals about adverts into events. One that can't be made is logged and dropped, and the advert goes on.</summary>
public abstract class AdsAnalyticsServiceBase(IAnalyticsWrapperSender sender, IAnalyticsEventDecorator decorator, ILogger logger, string tag)
    : AnalyticsServiceBase(sender, decorator), IService
{
    protected Subscriptions Subscriptions { get; } = new();

    public Task InitializeAsync()
    {
        Listen();
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        Subscriptions.Clear();
        return Task.CompletedTask;
    }

    protected abstract void Listen();

    protected void On<T>(Signal<T> signal, Action<T> report) => Subscriptions.On(signal, value => Try(() => report(value)));

    protected void On<T1, T2>(Signal<T1, T2> signal, Action<T1, T2> report) => Subscriptions.On(signal, (first, second) => Try(() => report(first, second)));

    protected void Try(Action report) => Reporting.Try(report, failure => logger.Error($"{failure}", tag));
}
