/*
 * Works out a tunable at the moment it is read, so a record set by Initialize takes effect at the
 * next read and nothing here is cached. Most values go through the same chain: the backend's
 * record, the client default under the same key, the built-in number, and then the bounds. Toggles
 * skip the record and come from the client defaults alone, with the feature toggle gating the
 * others. The unlock rules take the player's progress as arguments and add only the toggle and
 * UnlockLevel.
 */
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.ClientConfiguration;

namespace Oravine.Game.Teams.Service;

/// <summary>The one place from which the tunables of teams are read: the backend's record, else the client defaults, always within bounds.</summary>
public sealed class TeamsConfiguration(IConfigDefaultsService configDefaults, ConfigurationService configuration)
{
    public const string FeatureToggle = "teams_feature_enable";
    public const string LivesBankToggle = "teams_lives_bank_enable";
    public const string OutOfLivesTwoButtonsToggle = "teams_out_of_lives_two_buttons_enable";
    public const string Phase2NotificationsToggle = "teams_phase_2_notifications_enable";
    public const string CardsToggle = "teams_cards_enable";

    /// <summary>
    /// Starts as an empty record and is not null at any time, so the properties can be read before
    /// Initialize and then give the defaults.
    /// </summary>
    private TeamConfigData _teamConfig = new();

    public bool IsEnabled => configDefaults.GetToggle(FeatureToggle, false);

    public bool IsLivesBankEnabled => IsOn(LivesBankToggle);

    public bool IsPhase2NotificationsEnabled => IsOn(Phase2NotificationsToggle);

    public bool IsCardsEnabled => IsOn(CardsToggle);

    public bool IsFriendsEnabled => IsEnabled;

    public int CardsRequestMinLevel => Math.Max(1, _teamConfig.CardsRequestMinLevel ?? Default("teams_min_level_cards_request", 10));

    /// <summary>
    /// Comes from the general client configuration and not from the teams' record; while that is
    /// not loaded, 100 applies.
    /// </summary>
    public int ChatInitialHistoryCount => Math.Clamp(configuration.ClientConfigData?.TeamsChatInitialHistoryCount ?? 100, 1, 1000);

    public int CreationCostCoins => Math.Max(0, _teamConfig.CreationCostCoins ?? Default("teams_creation_cost_coins", 100));

    public IReadOnlyList<TeamType> AvailableTeamTypes
    {
        get
        {
            // Intersecting with the enum's names first drops unknown words, numbers and
            // repetitions, so the parse cannot throw. The list's own order stays: "Closed, Foo,
            // Open, Closed" gives Closed, then Open.
            var names = Split(_teamConfig.AvailableTeamTypes ?? Default("teams_create_available_types", "Open,Closed"));
            List<TeamType> types = [.. names.Intersect(Enum.GetNames<TeamType>()).Select(Enum.Parse<TeamType>)];
            // A list without one valid name offers both types, so that callers do not get an empty
            // choice.
            return types.Count > 0 ? types : [TeamType.Open, TeamType.Closed];
        }
    }

    public int HelpReceivedMaxItems => Math.Clamp(_teamConfig.HelpReceivedMaxItems ?? Default("teams_help_received_max_items", 50), 1, 1000);

    public int ActivityHighScore => Math.Max(1, _teamConfig.ActivityHighScore ?? Default("teams_activity_high_score", 6));

    public int TutorialPriority => _teamConfig.TutorialPriority ?? Default("teams_tutorial_priority", 10000);

    public int UnlockLevel => Math.Max(1, _teamConfig.UnlockLevel ?? Default("teams_unlock_level", 10));

    public string Topic => _teamConfig.Topic ?? Default("teams_topic", "teams");

    public string ErrorTopic => _teamConfig.ErrorTopic ?? Default("teams_error_topic", "teams-errors");

    public int NameMaxCharacters => Math.Clamp(_teamConfig.NameMaxCharacters ?? Default("teams_name_max_chars", 50), 3, 255);

    public int DescriptionMaxCharacters => Math.Clamp(_teamConfig.DescriptionMaxCharacters ?? Default("teams_create_description_max_chars", 255), 1, 255);

    public string ChatTopic => _teamConfig.ChatTopic ?? Default("teams_chat_topic", "chat");

    public string ChatApiPath => _teamConfig.ChatApiPath ?? Default("teams_chat_api_path", "/api/v1/chat");

    /// <summary>
    /// The inner default is looked up under a second key, so the order is record,
    /// teams_chat_message_max_chars, teams_chat_max_characters, 500.
    /// </summary>
    public int ChatMaxCharacters =>
        Math.Clamp(_teamConfig.ChatMaxCharacters ?? Default("teams_chat_message_max_chars", Default("teams_chat_max_characters", 500)), 1, 500);

    public string ApiPathPrefix => _teamConfig.ApiPathPrefix ?? Default("teams_api_path_prefix", "");

    public float RequestTimeoutSeconds => Math.Max(1, _teamConfig.RequestTimeoutSeconds ?? Default("teams_request_timeout_seconds", 15f));

    public int MaxResults =>
        Math.Clamp(_teamConfig.MaxResults ?? Default("teams_browse_max_teams_displayed", Default("teams_discovery_max_results", 50)), 1, 50);

    public int SearchMaxResults => Math.Clamp(_teamConfig.SearchMaxResults ?? Default("teams_search_max_search_results", 50), 1, 50);

    /// <summary>
    /// Replaces the whole record without merging: a value that the new record leaves out returns to
    /// its default, and null resets them all.
    /// </summary>
    public void Initialize(TeamConfigData? teamConfig) => _teamConfig = teamConfig ?? new();

    /// <summary>For each badge, whether it may be offered. A list that names none of them offers all.</summary>
    /// <param name="random">For the badge that a new team is given, and not for the player's choice.</param>
    public bool[] AvailableBadges(IReadOnlyList<string> supportedIds, bool random)
    {
        // Serves as the built-in list, so that without any tuning each supported badge is offered.
        var all = string.Join(',', supportedIds);
        var listed = Split(random
            ? _teamConfig.RandomBadgeItems ?? Default("teams_badge_default_random_items", all)
            : _teamConfig.BadgeItems ?? Default("teams_badge_default_items", all));
        // The result lines up with supportedIds by index. With a, b, c supported, "b, x" gives
        // false, true, false, while "x" alone gives three times true.
        var namesAny = supportedIds.Any(listed.Contains);
        return [.. supportedIds.Select(id => !namesAny || listed.Contains(id))];
    }

    public bool IsTeamTypeAvailable(TeamType type) => AvailableTeamTypes.Contains(type);

    /// <summary>
    /// Reaching level 10 means 9 completed levels, hence the minus one. Membership overrides the
    /// level but not the feature toggle.
    /// </summary>
    public bool IsUnlocked(int completedLevels, bool alreadyInTeam) => IsEnabled && (alreadyInTeam || completedLevels >= UnlockLevel - 1);

    /// <summary>
    /// Beyond the unlock level, a player without a team needs the tutorial or the eligible win; a
    /// member needs neither.
    /// </summary>
    public bool CanAccess(int completedLevels, bool alreadyInTeam, bool tutorialCompleted, bool eligibleWinCompleted) =>
        IsUnlocked(completedLevels, alreadyInTeam) && (alreadyInTeam || tutorialCompleted || eligibleWinCompleted);

    /// <summary>The progress at which the win screen announces teams; none when it need not.</summary>
    public int? GetWinScreenUnlockProgress(bool available, bool member, bool tutorialSeen, bool eligibleWinSeen, int? unlockWinProgress, int completedLevels) =>
        !IsEnabled || !available || member || tutorialSeen || (eligibleWinSeen && unlockWinProgress != completedLevels)
            ? null
            : Math.Max(UnlockLevel - 1, completedLevels);

    /// <summary>
    /// Keeps empty entries: an empty list gives one empty word, which matches no team type.
    /// </summary>
    private static string[] Split(string list) => list.Split(',', StringSplitOptions.TrimEntries);

    /// <summary>
    /// Switching off the feature toggle switches off each toggle asked through here, whatever its
    /// own value.
    /// </summary>
    private bool IsOn(string toggle) => IsEnabled && configDefaults.GetToggle(toggle, false);

    private T Default<T>(string key, T builtIn) => configDefaults.GetClientDefault(key, builtIn);
}
