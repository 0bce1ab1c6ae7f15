namespace Oravine.Game.Economy.Ads;

/// <summary>Which campaign brought the player, as far as it is known.</summary>
public sealed record AppsFlyerAttributionData(string? AfStatus, string? MediaSource, string? Campaign, string? CampaignId, bool IsFirstLaunch);

public interface IAppsFlyerAttributionProvider
{
    /// <summary>Null unless the client configuration allows the backend to know.</summary>
    AppsFlyerAttributionData? GetAttributionData();
}
