using Oravine.Game.Base.Analytics.Offline;
using Oravine.Game.Base.Analytics.Sinks;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Analytics;

/// <summary>Hands each event to the sinks that it names, or has it stored while the game is offline.</summary>
/// <remarks>Sinks and store are asked for with the first event, since they need services that send events themselves.</remarks>
public sealed class AnalyticsWrapperSender(Func<IAnalyticsWrapper[]> findWrappers, Func<AnalyticsOfflineInterceptor> findInterceptor) : IAnalyticsWrapperSender
{
    private IAnalyticsWrapper[]? _analyticsWrappers;
    private AnalyticsOfflineInterceptor? _offlineInterceptor;

    /// <summary>The sender of the running game; a game that starts over has a new one.</summary>
    public static AnalyticsWrapperSender Instance => QiroApplication.RootContainer.Resolve<AnalyticsWrapperSender>();

    /// <summary>The player's data can be read; until then events say nothing of it.</summary>
    public bool IsLocalDataLoaded { get; set; }

    public void SendEvent(IAnalyticsEvent analyticsEvent)
    {
        _offlineInterceptor ??= findInterceptor();
        if (_offlineInterceptor.ShouldStoreEvent())
            _offlineInterceptor.InterceptAndRouteEventAsync(analyticsEvent).Forget(ErrorTags.Analytics);
        else
            SendEventImmediate(analyticsEvent);
    }

    /// <summary>Goes past the store. A sink that fails costs the others nothing.</summary>
    public void SendEventImmediate(IAnalyticsEvent analyticsEvent)
    {
        foreach (var sink in _analyticsWrappers ??= findWrappers())
        {
            if ((analyticsEvent.ToSdks & sink.IdFlag) == 0)
                continue;
            try
            {
                sink.SendEvent(analyticsEvent);
            }
            catch (Exception e)
            {
                CoreLogger.LogException(e);
            }
        }
    }

    /// <summary>The next event goes to the sinks and the store that are bound then.</summary>
    public void RefreshWrappers() => (_analyticsWrappers, _offlineInterceptor) = (null, null);
}
