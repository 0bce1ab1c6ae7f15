using Newtonsoft.Json;

namespace Oravine.Game.Base.Network.ClientConfiguration;

/// <summary>The age rules for countries that require a check. Lists that the backend sends add to the defaults.</summary>
public sealed class AgeVerificationClientConfig
{
    [JsonProperty("check_age_verification_v2")]
    public bool CheckAgeVerification { get; set; }

    /// <summary>In milliseconds.</summary>
    [JsonProperty("age_verification_request_timeout")]
    public int AgeVerificationTimeOut { get; set; }

    /// <summary>Check again each time the game comes back to the front.</summary>
    [JsonProperty("age_verification_from_background")]
    public bool BackgroundVerification { get; set; }

    [JsonProperty("blocked_statuses_config")]
    public AppBlockedConfiguration AppBlockedConfiguration { get; set; } = new()
    {
        StatusCodes =
        {
            VerifiedStatusCodes = { 4L, -1L },
            AgeDependentStatusCodes =
            {
                0L, 1L, 2L, 5L, "confirmed", "selfDeclared", "paymentChecked", "governmentIDChecked", "guardianDeclared",
                "guardianPaymentChecked", "guardianGovernmentIDChecked", "guardianCheckedByOtherMethod",
            },
            UnVerifiedStatusCodes = { 3L },
        },
    };

    [JsonProperty("age_assurance_countries")]
    public List<string> AgeAssuranceCountries { get; set; } = ["US"];

    [JsonProperty("min_age_allowed")]
    public int MinAgeAllowed { get; set; } = 16;

    [JsonProperty("adult_age_threshold")]
    public int AdultAgeThreshold { get; set; } = 18;
}

public sealed class AppBlockedConfiguration
{
    [JsonProperty("status_codes")]
    public AppBlockedStatus StatusCodes { get; set; } = new();
}

/// <summary>What each verification status means. A status is a number (long) or a name, as the backend sends it.</summary>
public sealed class AppBlockedStatus
{
    [JsonProperty("status_codes_to_allow")]
    public List<object> VerifiedStatusCodes { get; set; } = [];

    [JsonProperty("status_codes_to_check_age")]
    public List<object> AgeDependentStatusCodes { get; set; } = [];

    [JsonProperty("status_codes_to_block")]
    public List<object> UnVerifiedStatusCodes { get; set; } = [];
}
