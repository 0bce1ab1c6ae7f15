/*
 * Passes events to the ad mediation SDK once that is initialized; until then the base class queues
 * them. InitializeAsync either opens the sink at once or leaves that to the SDK's event.
 */
using System.Globalization;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Analytics.Sinks.Outside;

/// <summary>The sink of the ad mediation, which takes only texts.</summary>
public sealed class AppLovinAnalyticsWrapper(IAdMediationSdk sdk) : AnalyticsWrapperBase, IService
{
    private readonly Subscriptions _subscriptions = new();

    public override AnalyticsSdkIdFlags IdFlag => AnalyticsSdkIdFlags.AppLovin;

    public Task InitializeAsync()
    {
        // An SDK that is already initialized may not raise its event again, so waiting for it
        // could leave the queue closed.
        if (sdk.IsInitialized)
            Initialize();
        else
            _subscriptions.On(add => sdk.Initialized += add, remove => sdk.Initialized -= remove, Initialize);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    protected override void DoSendEvent(IAnalyticsEvent evt) => sdk.TrackEvent(evt.Name, ToStringParams(evt.AsDictionary()));

    /// <summary>
    /// An event without parameters gives null, not an empty set. Null values become "", and 1.5
    /// becomes "1.5" whatever the device's language.
    /// </summary>
    private static Dictionary<string, string>? ToStringParams(IDictionary<string, object?> parameters) => parameters.Count == 0
        ? null
        : parameters.ToDictionary(pair => pair.Key, pair => Convert.ToString(pair.Value, CultureInfo.InvariantCulture) ?? "");
}
