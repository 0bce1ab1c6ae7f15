using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;

namespace Oravine.Game.Base.Configuration.Changes;

/// <summary>Reports the checks and changes of the configuration while the game runs.</summary>
public sealed class ConfigurationChangesAnalyticsService(IAnalyticsWrapperSender sender, IAnalyticsEventDecorator decorator)
    : AnalyticsServiceBase(sender, decorator), IListener
{
    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<ProfileCheckStartedSignal>(), OnCheckStarted)
        .On(SignalBus.Get<ProfileCheckCompletedSignal>(), message => CreateEvent("profile_check_api_completed").AddParam("msg", message).Send())
        .On(SignalBus.Get<ProfileCheckFailedSignal>(), reason => CreateEvent("profile_check_api_failed").AddParam("reason", reason).Send())
        .On(SignalBus.Get<AttributionAdConfigAppliedSignal>(), OnAdConfigApplied)
        .On(SignalBus.Get<PushedProfileUpdateSignal>(), OnProfilePushed);

    private void OnCheckStarted(string reason, string message) =>
        CreateEvent("profile_check_api_started").AddParam("reason", reason).AddParam("msg", message).Send();

    private void OnAdConfigApplied(AttributionAdConfigAppliedData data) => CreateEvent("attribution_ad_config_applied")
        .AddParam("config_version", data.ConfigVersion)
        .AddParam("rewarded_config_name", data.RewardedConfigName)
        .AddParam("interstitial_config_name", data.InterstitialConfigName)
        .AddParam("secondary_rewarded_config_applied", data.SecondaryRewardedConfigApplied ? 1 : 0)
        .Send();

    private void OnProfilePushed(ProfileUpdateData data) =>
        CreateEvent("pushed_profile_received").AddParam("profile_group", data.ProfileName).AddParam("profile_version", data.ProfileVersion).Send();
}
