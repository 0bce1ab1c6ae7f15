/*
 * Copies the saved attribution into the profile's segmentation data, or leaves that object
 * untouched when the provider returns null because the client configuration does not ask for it.
 */
using Oravine.Game.Base.Network.ClientConfiguration;

namespace Oravine.Game.Economy.Ads.Attribution;

/// <summary>Tells the backend which campaign brought the player, if it may know.</summary>
public sealed class AppsFlyerSegmentationDataProvider(IAppsFlyerAttributionProvider provider) : IProfileSegmentationDataProvider
{
    public void UpdateSegmentationObject(ProfileSegmentationData data)
    {
        if (provider.GetAttributionData() is not { } attribution)
            return;

        data.FirstSession = attribution.IsFirstLaunch;
        // CleanData leaves nulls in the model; they go out as empty texts.
        data.AfStatus = attribution.AfStatus ?? "";
        data.MediaSource = attribution.MediaSource ?? "";
        data.CampaignName = attribution.Campaign ?? "";
        data.CampaignId = attribution.CampaignId ?? "";
    }
}
