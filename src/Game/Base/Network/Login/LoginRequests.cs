using System.Text;
using Oravine.Game.Economy.Ads.Attribution;

namespace Oravine.Game.Base.Network.Login;

/// <summary>Logs in by the device alone.</summary>
public sealed class LoginRequest
{
    /// <summary>Left out when the backend knows the device already.</summary>
    public string? QiroId { get; init; }

    public int Progress { get; init; }

    public string? SessionId { get; init; }

    public int SessionNumber { get; init; }

    public InstallationPayload? InstallationPayload { get; init; }
}

/// <summary>Where the player came from.</summary>
public sealed class InstallationPayload(AppsFlyerAttributionData attribution)
{
    public bool FirstSession => attribution.IsFirstLaunch;

    public string AfStatus => attribution.AfStatus ?? "";

    public string MediaSource => attribution.MediaSource ?? "";

    public string CampaignName => attribution.Campaign ?? "";

    public string CampaignId => attribution.CampaignId ?? "";
}

/// <summary>Logs in by a token that a social network has just given out, or by the player's id there.</summary>
public sealed class SocialLoginRequest
{
    public string? Token { get; init; }

    public string? SocialId { get; init; }

    public string? QiroId { get; init; }

    public int Progress { get; init; }

    public string? SessionId { get; init; }

    public int SessionNumber { get; init; }

    public string? Source { get; init; }
}

/// <summary>What a social login needs from its caller.</summary>
/// <param name="ProviderName">"facebook", "apple" or "google".</param>
/// <param name="ProviderId">The player's id there, or the token that the provider gave.</param>
/// <param name="Source">Where the login began, such as "app load".</param>
public sealed record BackendSocialLoginDetailsData(string ProviderName, string ProviderId, string SessionId, int SessionNumber, string? Source)
{
    // The id may be a token, which must not get into a log.
    private bool PrintMembers(StringBuilder text)
    {
        text.Append($"ProviderName = {ProviderName}, ProviderId = ***, SessionId = {SessionId}, SessionNumber = {SessionNumber}, Source = {Source}");
        return true;
    }
}
