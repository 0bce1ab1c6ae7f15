using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Base.Analytics;

/// <summary>Counts how often a player had to look at the stand-in of a picture, and where.</summary>
public sealed class AsyncSpriteLoaderAnalyticsService(IMetricsReporter metricsReporter, IAppCycleAnalyticsService analytics) : IListener
{
    public void Listen(Subscriptions signals) => signals.On(SignalBus.Get<AsyncSpriteLoaderImpressionSignal>(), OnImpression);

    private void OnImpression(AsyncSpriteLoaderImpressionPayload impression)
    {
        if (!impression.Transform.IsActive)
            return;
        var page = PageOf(impression.Transform);
        analytics.SendLoaderImpression(page, impression.Asset);
        metricsReporter.Send("client_loader_impression", [new("source", impression.Asset), new("action", page)]);
    }

    /// <summary>The name of the screen or pop-up around an object, or of the outermost object.</summary>
    private static string PageOf(SceneObject place)
    {
        while (place.Parent != null && place.Get<Screen>() == null && place.Get<PopupViewBase>() == null)
            place = place.Parent;
        return place.Name;
    }
}

[RootInstaller]
public sealed class AsyncSpriteLoaderInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<AsyncSpriteLoaderAnalyticsService>().AsInterfaces();
}
