using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network.ClientConfiguration;

namespace Oravine.Game.Economy.Ads.Attribution;

/// <summary>Which campaign brought the player, as far as it is known.</summary>
public sealed class AppsFlyerAttributionData
{
    public string? AfStatus;
    public string? MediaSource;
    public string? Campaign;
    public string? CampaignId;
    public bool IsFirstLaunch;
}

/// <summary>Keeps what the attribution service has told.</summary>
public interface IAppsFlyerAttributionProvider
{
    void SaveAttributionData(string? afStatus, string? mediaSource, string? campaign, string? campaignId, bool isFirstLaunch);

    void CleanData();

    /// <summary>Null unless the client configuration allows the backend to know.</summary>
    AppsFlyerAttributionData? GetAttributionData();
}

/// <summary>Keeps it in a file.</summary>
public sealed class AppsFlyerAttributionModel(
    IDataModelDirtyObserver dirtyObserver, IFileSystem fileSystem, ILogger logger, Lazy<ConfigurationService> configuration)
    : DataModel<AppsFlyerAttributionData>(dirtyObserver, fileSystem, logger, nameof(AppsFlyerAttributionData)), IAppsFlyerAttributionProvider
{
    public void SaveAttributionData(string? afStatus, string? mediaSource, string? campaign, string? campaignId, bool isFirstLaunch)
    {
        (Data.AfStatus, Data.MediaSource, Data.Campaign, Data.CampaignId, Data.IsFirstLaunch) = (afStatus, mediaSource, campaign, campaignId, isFirstLaunch);
        Save();
    }

    public void CleanData() => SaveAttributionData(null, null, null, null, isFirstLaunch: false);

    public AppsFlyerAttributionData? GetAttributionData() => configuration.Value.ClientConfigData is { SendAppsFlyerParametersToBe: true } ? Data : null;
}
