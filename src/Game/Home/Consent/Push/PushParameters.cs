/*
 * Adds the push user id to analytics events of the PushUser group, and adds nothing while the SDK
 * has no id yet.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Parameters;

namespace Oravine.Game.Home.Consent.Push;

/// <summary>Names the player as the push service does.</summary>
public sealed class PushParameters(IPushSdk sdk) : IParameterSource
{
    public void AddParameters(ParameterGroup group, IAnalyticsEvent analyticsEvent)
    {
        if (group == ParameterGroup.PushUser && !string.IsNullOrEmpty(sdk.UserId))
            analyticsEvent.AddParam("one_signal_player_id", sdk.UserId);
    }
}
