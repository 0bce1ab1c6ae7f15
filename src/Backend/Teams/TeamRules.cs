using System.Globalization;
using System.Text.Json;
using Oravine.Backend.Configuration;
using Oravine.Backend.Content;

namespace Oravine.Backend.Teams;

/// <summary>The limits of teams, from the section "teamconfig" that the game reads too. Durations are milliseconds.</summary>
internal sealed class TeamRules(GameConfigDocument configuration) : IService
{
    public const string Section = "teamconfig";

    public int TeamSize => Whole("teams_team_size", 50);

    public int LongestName => Math.Clamp(Whole("teams_name_max_chars", 50), 3, 255);

    public int LongestDescription => Math.Clamp(Whole("teams_create_description_max_chars", 255), 1, 255);

    public int MostJoinRequests => Whole("teams_pending_requests_limit", 20);

    public long JoinRequestLifetime => Hours("teams_pending_requests_ttl_hours", 72);

    public long RejoinCooldown => Hours("teams_re_join_request_cooldown_hours", 24);

    public int LongestMessage => Math.Clamp(Whole("teams_chat_message_max_chars", 500), 1, 500);

    public int MessagesPerMinute => Whole("teams_user_max_messages_per_minute", 10);

    public int MessagesKept => Math.Max(1, Whole("teams_max_messages_per_chat", 1000));

    /// <summary>So many players' reports remove a message for all.</summary>
    public int ReportsToRemove => Whole("teams_chat_remove_message_threshold", 3);

    /// <summary>A request stays open for as long as its sender must wait.</summary>
    public long LivesCooldown => Hours("teams_lives_request_cooldown_hours", 4);

    public int HelpCoins => Whole("teams_grant_lives_coins_reward", 5);

    public int LivesBankSize => Whole("teams_help_received_max_items", 50);

    /// <inheritdoc cref="LivesCooldown"/>
    public long CardsCooldown => Hours("teams_cards_request_cooldown_hours", 24);

    public int CardsMinimumLevel => Whole("teams_min_level_cards_request", 10);

    public int CardsPerDay => Whole("teams_cards_daily_donation_limit", 5);

    public string Topic => Text("teams_topic") ?? "teams";

    public string ChatTopic => Text("teams_chat_topic") ?? "chat";

    public bool AllowsType(string type) =>
        Text("teams_create_available_types")?.Split(',', StringSplitOptions.TrimEntries) is not { } listed
        || listed.Contains(type) || !listed.Any(name => name is "Open" or "Closed");

    private string? Text(string key) => (string?)configuration.Value.Sections[Section]?[key];

    private double? Number(string key) =>
        configuration.Value.Sections[Section]?[key] is { } number ? double.Parse(number.ToJsonString(), CultureInfo.InvariantCulture) : null;

    private int Whole(string key, int builtIn) => (int)(Number(key) ?? builtIn);

    private long Hours(string key, double builtIn) => (long)TimeSpan.FromHours(Number(key) ?? builtIn).TotalMilliseconds;
}

/// <summary>Refuses a "teamconfig" with a text for a number, or a number for a text.</summary>
internal sealed class TeamRulesCheck : IGameConfigCheck
{
    private static readonly string[] TextEndings = ["_topic", "_path", "_prefix", "_types", "_default_items", "_random_items"];

    public void Check(Member sections)
    {
        foreach (var setting in sections[TeamRules.Section].Members().Where(setting => setting.Node != null))
        {
            if (TextEndings.Any(ending => setting.Name.EndsWith(ending, StringComparison.Ordinal)))
                setting.Text();
            else if (!setting.Name.EndsWith("_hours", StringComparison.Ordinal) && !setting.Name.EndsWith("_seconds", StringComparison.Ordinal))
                setting.Whole();
            else if (setting.Node!.GetValueKind() != JsonValueKind.Number || setting.Node.ToJsonString().StartsWith('-'))
                throw setting.Fault("must be a number of at least 0");
        }
    }
}
