using Newtonsoft.Json;

namespace Oravine.Game.Base.Network.ClientConfiguration;

/// <summary>What the backend says before anybody has logged in.</summary>
public sealed class ClientConfigData
{
    /// <summary>How many messages the team chat loads first.</summary>
    [JsonProperty("teams_chat_initial_history_count")]
    public int TeamsChatInitialHistoryCount { get; set; } = 100;

    /// <summary>Social logins send the network's token instead of the stored id.</summary>
    [JsonProperty("token_based_social_login")]
    public bool TokenBasedSocialLogin { get; set; }

    [JsonProperty("google_play_login")]
    public bool GooglePlayLogin { get; set; }

    /// <summary>What the game asks of the social network, separated by commas.</summary>
    [JsonProperty("facebook_permissions_required")]
    public string? FacebookPermissionList { get; set; }

    /// <summary>A player who accepted a lower version is asked again.</summary>
    [JsonProperty("pp_version")]
    public long PrivacyPolicyVersion { get; set; }

    [JsonProperty("toc_version")]
    public long TermsAndConditionVersion { get; set; }

    [JsonProperty("terms_br_enabled")]
    public bool IgnoreCountryCodeInTerms { get; set; }

    /// <summary>The backend may know which campaign brought the player.</summary>
    [JsonProperty("send_appsflyer_parameter_to_be")]
    public bool SendAppsFlyerParametersToBe { get; set; }

    [JsonProperty("firebase_app_instance_id_enabled")]
    public bool FirebaseAppInstanceIdEnabled { get; set; }

    public string? Country { get; set; }

    [JsonProperty("age_verification_configuration")]
    public AgeVerificationClientConfig? AgeVerificationClientConfig { get; set; }

    [JsonProperty("anr_watchdog_enabled")]
    public bool AnrWatchdogEnabled { get; set; }

    /// <summary>In seconds.</summary>
    [JsonProperty("anr_watchdog_timeout")]
    public float AnrWatchdogTimeout { get; set; }

    /// <summary>How long the game services may take to sign the player in.</summary>
    [JsonProperty("gpgs_auth_timeout_seconds")]
    public float GpgsAuthTimeoutSeconds { get; set; } = 3;
}
