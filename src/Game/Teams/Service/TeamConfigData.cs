/*
 * Maps the backend's team settings to typed properties by their JSON keys. Json.NET leaves a
 * property null when its key is absent, so null means "not tuned" and stays apart from a real 0 or
 * an empty text. TeamsConfiguration takes the record whole and, for the values it reads, falls
 * back to the client default under the same key and then applies its bounds. A number held here is
 * therefore raw and may lie outside the range that the game uses.
 */
using Newtonsoft.Json;

namespace Oravine.Game.Teams.Service;

/// <summary>What the backend tunes of teams; a value that it leaves out comes from the client defaults.</summary>
public sealed class TeamConfigData
{
    [JsonProperty("teams_creation_cost_coins")]
    public int? CreationCostCoins { get; set; }

    /// <summary>
    /// A level, not a count of finished levels: with 10, teams open once 9 levels are completed.
    /// </summary>
    [JsonProperty("teams_unlock_level")]
    public int? UnlockLevel { get; set; }

    [JsonProperty("teams_name_max_chars")]
    public int? NameMaxCharacters { get; set; }

    [JsonProperty("teams_activity_high_score")]
    public int? ActivityHighScore { get; set; }

    [JsonProperty("teams_tutorial_priority")]
    public int? TutorialPriority { get; set; }

    [JsonProperty("teams_create_description_max_chars")]
    public int? DescriptionMaxCharacters { get; set; }

    /// <summary>
    /// TeamsConfiguration brings it into 1 to 50, so 200 sent here yields 50.
    /// </summary>
    [JsonProperty("teams_browse_max_teams_displayed")]
    public int? MaxResults { get; set; }

    [JsonProperty("teams_search_max_search_results")]
    public int? SearchMaxResults { get; set; }

    [JsonProperty("teams_pending_requests_limit")]
    public int? PendingRequestsLimit { get; set; }

    [JsonProperty("teams_re_join_request_cooldown_hours")]
    public float? RejoinRequestCooldownHours { get; set; }

    [JsonProperty("teams_pending_requests_ttl_hours")]
    public float? PendingRequestsTtlHours { get; set; }

    [JsonProperty("teams_help_received_max_items")]
    public int? HelpReceivedMaxItems { get; set; }

    [JsonProperty("teams_team_size")]
    public int? TeamSize { get; set; }

    [JsonProperty("teams_chat_message_max_chars")]
    public int? ChatMaxCharacters { get; set; }

    [JsonProperty("teams_user_max_messages_per_minute")]
    public int? MaxMessagesPerMinute { get; set; }

    [JsonProperty("teams_max_messages_per_chat")]
    public int? MaxMessagesPerChat { get; set; }

    [JsonProperty("teams_chat_remove_message_threshold")]
    public int? RemoveMessageThreshold { get; set; }

    [JsonProperty("teams_lives_request_cooldown_hours")]
    public float? LivesRequestCooldownHours { get; set; }

    [JsonProperty("teams_grant_lives_coins_reward")]
    public int? HelpCoinsReward { get; set; }

    [JsonProperty("teams_cards_request_cooldown_hours")]
    public float? CardsRequestCooldownHours { get; set; }

    [JsonProperty("teams_min_level_cards_request")]
    public int? CardsRequestMinLevel { get; set; }

    [JsonProperty("teams_cards_daily_donation_limit")]
    public int? CardsDailyDonationLimit { get; set; }

    [JsonProperty("teams_request_timeout_seconds")]
    public float? RequestTimeoutSeconds { get; set; }

    /// <summary>
    /// Badge ids parted by commas; blanks around an id are trimmed, and ids that the game lacks are
    /// ignored.
    /// </summary>
    [JsonProperty("teams_badge_default_items")]
    public string? BadgeItems { get; set; }

    [JsonProperty("teams_badge_default_random_items")]
    public string? RandomBadgeItems { get; set; }

    /// <summary>
    /// Names of TeamType parted by commas and matched with their case: "Open" counts, "open" is
    /// dropped.
    /// </summary>
    [JsonProperty("teams_create_available_types")]
    public string? AvailableTeamTypes { get; set; }

    [JsonProperty("teams_topic")]
    public string? Topic { get; set; }

    [JsonProperty("teams_error_topic")]
    public string? ErrorTopic { get; set; }

    [JsonProperty("teams_chat_topic")]
    public string? ChatTopic { get; set; }

    [JsonProperty("teams_chat_api_path")]
    public string? ChatApiPath { get; set; }

    /// <summary>
    /// An empty text counts as a value and hides the client default, since only null falls through.
    /// </summary>
    [JsonProperty("teams_api_path_prefix")]
    public string? ApiPathPrefix { get; set; }
}
