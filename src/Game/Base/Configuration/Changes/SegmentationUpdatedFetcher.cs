/*
 * Listens on the web socket channel for word of a new segment and then refreshes the two ad
 * configurations without waiting for a restart. The handler checks the payload and a toggle, then
 * starts a task that nobody awaits. That task asks for the current version, fetches just the ad
 * sections of it, hands them to the ad services and raises a signal.
 */
using Newtonsoft.Json;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Ads.Interstitials;
using Oravine.Game.Economy.Ads.Rewarded;

namespace Oravine.Game.Base.Configuration.Changes;

public sealed record SegmentationUpdatedPayload([property: JsonProperty("updated")] bool Updated);

/// <summary>Gives the ad services their new configuration at once when the backend has moved the player to another segment.</summary>
public sealed class SegmentationUpdatedFetcher(
    IWebSocketChannelService channel,
    ConfigurationService configuration,
    IRewardedAdsService rewardedAds,
    IInterstitialAdsService interstitialAds,
    IConfigDefaultsService toggles,
    ILogger logger) : IListener
{
    private const string Topic = "segmentationUpdated";
    private const string ToggleKey = "appsflyer_first_segmentation_enabled";

    private static readonly string[] AdSections = ["rewardedAdsV2", "interstitialAds"];

    public void Listen(Subscriptions signals) => signals.OnTopic<SegmentationUpdatedPayload?>(channel, Topic, OnSegmentationUpdated);

    private void OnSegmentationUpdated(SegmentationUpdatedPayload? payload)
    {
        // The toggle counts as off when it has no value, so both the message and the toggle must
        // say yes before anything is requested.
        if (payload is { Updated: true } && toggles.GetToggle(ToggleKey, false))
            AssignAndApplyAdConfig().Forget();
    }

    private async Task AssignAndApplyAdConfig()
    {
        // The caller doesn't await this task, so a failure is logged here and goes no further.
        try
        {
            // Each step needs the one before it: the version selects the document, the text must
            // not be empty, and it must hold a game configuration. If any is missing, both ad
            // services keep what they had.
            if (await configuration.GetConfigurationInfo() is not { ConfigVersion: { } version }
                || await configuration.GetConfigSections(version, AdSections) is not { Length: > 0 } text
                || Json.Read<SectionsAnswer>(text, GameConfigSections.Form)?.GameConfig is not { } config)
                return;

            rewardedAds.InitializeConfig(config.RewardedAdsConfigData);
            interstitialAds.InitializeConfig(config.InterstitialAdsConfig);
            // Raised after both services have taken their configuration, so a listener finds them
            // up to date.
            SignalBus.Get<AttributionAdConfigAppliedSignal>().Invoke(new(
                version,
                config.RewardedAdsConfigData?.RewardedAdsDataSettings?.ConfigurationName,
                config.InterstitialAdsConfig?.ConfigurationName,
                SecondaryRewardedConfigApplied: false));
        }
        catch (Exception e)
        {
            logger.Error($"Failed to apply attribution-based ad config: {e.Message}", nameof(SegmentationUpdatedFetcher));
        }
    }

    private sealed record SectionsAnswer(GameConfig? GameConfig);
}
