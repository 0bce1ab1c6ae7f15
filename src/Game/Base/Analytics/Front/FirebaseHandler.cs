using Oravine.Game.Base.Analytics.Sinks.Outside;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Analytics.Front;

/// <summary>Hands stats to the mobile analytics service. What comes before the service is ready, or is on its blacklist, is dropped.</summary>
public sealed class FirebaseHandler(IMobileAnalyticsSdk sdk, FirebaseAnalyticsWrapper sink, IFirebaseBlacklistService blacklist)
{
    public void LogEvent(string key, IEnumerable<KeyValuePair<string, object?>> parameters)
    {
        if (!sink.Initialized || blacklist.IsIncludedInBlacklist(key))
            return;

        try
        {
            sdk.LogEvent(key, [.. parameters.Select(FirebaseAnalyticsWrapper.ConvertToFirebaseParameter)]);
        }
        catch (Exception error)
        {
            CoreLogger.LogException(error);
        }
    }
}
