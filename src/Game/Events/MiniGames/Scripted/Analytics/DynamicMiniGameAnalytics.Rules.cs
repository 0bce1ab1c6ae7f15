/*
 * Decides which names and values a script may put into reports. The tables list the host's own
 * fields, and the predicates built on them serve both the validation here and the filtering in
 * Compose. ValidateOptions checks a whole options object and hands each selected context to
 * ValidateSelection. Broken rules end in Check, which throws ArgumentException, so callers
 * validate before they change anything.
 */
using System.Diagnostics.CodeAnalysis;
using Newtonsoft.Json.Linq;

namespace Oravine.Game.Events.MiniGames.Scripted.Analytics;

// What a script may say, and what is the host's alone.
public sealed partial class DynamicMiniGameAnalytics
{
    /// <summary>
    /// Used when neither the call, an open scope nor the event's declaration names its contexts.
    /// </summary>
    private static readonly string[] DefaultContexts = ["currency", "progress"];

    /// <summary>
    /// The keys are the contexts that ReadNative knows, and the lists are the fields that a
    /// selection may name. A field added there must be added here too, or scripts cannot select it
    /// by name and may be able to declare it as their own. The entry reward_* is plain text to
    /// these lookups; the open set of reward names is allowed by prefix in ValidateSelection.
    /// </summary>
    private static readonly Dictionary<string, string[]> NativeFields = new()
    {
        ["liveOp"] =
        [
            "event_id", "group_type", "type", "sub_type", "start_date", "end_date", "theme_id", "parent_event_id", "reward_expiration_date", "state", "time_left",
            "duration", "iteration", "liveops_event_name",
        ],
        ["runtime"] = ["release_id", "dynamic_minigame_code_hash", "dynamic_minigame_sdk_api", "dynamic_minigame_runtime_abi", "dynamic_minigame_analytics_schema"],
        ["currency"] = ["mini_game_inventory", "mini_game_inventory_type", "mini_game_currency_queue", "currency_event_id"],
        ["progress"] =
        [
            "total_missions_count", "current_mission_index", "current_points_in_mission", "current_mission_goal", "unclaimed_mission_count", "unclaimed_mission_items",
            "all_missions_completed",
        ],
        ["rewards"] =
        [
            "reward_items", "reward_mission", "reward_catalog_key", "reward_value", "reward_pack_type", "reward_coins", "reward_unlimited_life", "reward_lotus",
            "reward_multiplier_2", "reward_life", "reward_vanity_token", "reward_hammer", "reward_chest", "reward_*",
        ],
        ["rewardMap"] = ["stage_reward_items", "grand_prize"],
        ["rewardSummary"] = ["registered_reward_count", "uncollected_reward_count", "pending_reward_count"],
        ["tutorial"] = ["tutorial_enabled", "tutorial_requested", "tutorial_step", "tutorial_completed_this_runtime"],
        ["badge"] = ["badge_attention", "badge_reward_count"],
        ["visit"] = ["energy_spent", "visit_duration_seconds", "visit_active", "visit_page_name", "visit_impression_source"],
    };

    /// <summary>
    /// Holds all native fields, plus account, device and purchase fields that come from elsewhere.
    /// </summary>
    private static readonly HashSet<string> ProtectedFields =
    [
        .. NativeFields.Values.SelectMany(fields => fields),
        "user_id", "qiro_id", "session_id", "session_number", "system_device_id", "client_device_id", "advertising_id", "fb_id", "build_number", "config_version",
        "game_state", "level", "coins", "lotus", "transaction_id", "title_id", "request_type", "SKU", "product_id",
    ];

    private static readonly HashSet<string> EconomyFields = ["type", "group_type", "amount", "coins_amount", "duration", "reward_id"];
    private static readonly HashSet<string> TransactionFields = ["transaction_id", "title_id", "request_type", "SKU", "product_id", "product_name"];
    /// <summary>
    /// Native, yet open to scripts: a game that counts its own points may declare these two itself.
    /// </summary>
    private static readonly HashSet<string> GameProgressFields = ["current_points_in_mission", "current_mission_goal"];

    private static bool IsEconomy(string name) => name is MiniGameConst.SpentEventName or MiniGameConst.EarnedEventName;

    /// <summary>
    /// The two progress fields are let off first, although the table lists them. After that the
    /// prefixes also guard names that no table holds: reward_gems is protected, while
    /// reward_milestone is free.
    /// </summary>
    private static bool IsProtected(string name) => !GameProgressFields.Contains(name) &&
        (ProtectedFields.Contains(name) || name.StartsWith("dynamic_minigame_", StringComparison.Ordinal) ||
         name.StartsWith("reward_", StringComparison.Ordinal) && name is not ("reward_items_on_board" or "reward_milestone"));

    /// <summary>
    /// Keeps what says where a reward came from. Free names pass, as do four protected ones, but
    /// economy and transaction fields never do: reward_mission stays, amount goes.
    /// </summary>
    private static bool IsRewardContextField(string name) => !EconomyFields.Contains(name) && !TransactionFields.Contains(name) &&
        (!IsProtected(name) || name is "reward_mission" or "sub_type" or "liveops_event_name" or "event_id");

    /// <summary>
    /// Letters of any alphabet count, but other signs do not: stage_2 passes and stage-2 fails. The
    /// three refused words have a special meaning on JavaScript objects.
    /// </summary>
    private static void ValidateName(string? name) => Check(
        !string.IsNullOrWhiteSpace(name) && name.Length <= 128 && name.All(letter => char.IsLetterOrDigit(letter) || letter == '_') &&
        name is not ("__proto__" or "constructor" or "prototype"),
        "Invalid analytics name.");

    /// <summary>
    /// Names are checked at the top level only, whereas the size and number checks cover nested
    /// values as well.
    /// </summary>
    private static void ValidateProperties(JToken? token)
    {
        Check(token is JObject { Count: <= MaxFields }, "Invalid analytics properties.");
        foreach (var property in ((JObject)token!).Properties())
            ValidateName(property.Name);
        CheckSize(token!);
        // NaN and the infinities have no form in standard JSON, so they are refused at any depth.
        Check(
            ((JObject)token).Descendants().All(value => value.Type != JTokenType.Float || double.IsFinite((double)value)),
            "Non-finite analytics number.");
    }

    /// <summary>
    /// The declarations are passed in because Configure validates events against contexts that are
    /// not in force yet.
    /// </summary>
    private void ValidateOptions(JObject options, JObject declarations)
    {
        CheckKeys(options, "include", "properties", "rewardStage");
        if (options["properties"] is { } properties)
        {
            Check(properties is JObject, "Expected an analytics object.");
            ValidateProperties(properties);
            // Refuses such fields with an error, so a script learns of the conflict here instead
            // of finding them filtered out later.
            Check(
                ((JObject)properties).Properties().All(property =>
                    !IsProtected(property.Name) && !EconomyFields.Contains(property.Name) && !TransactionFields.Contains(property.Name)),
                "Analytics properties cannot replace native facts or transaction identifiers.");
        }

        // With three stages 0 to 2 are valid; with none, every index fails.
        if (options["rewardStage"] is { } stage)
            IntegerIn(stage, 0, StageCount - 1, "Invalid reward stage index.");
        if (options["include"] is not { } include)
            return;
        Check(include is JArray { Count: <= 32 }, "Invalid analytics context selection.");
        var selected = new HashSet<string>();
        // A bare name such as "progress" is wrapped as an object with that context, so both forms
        // meet the same checks. Other kinds of value are wrapped too and fail the check of the
        // name's type.
        foreach (var entry in include)
            ValidateSelection(entry as JObject ?? new JObject { ["context"] = entry }, declarations, selected);
    }

    private void ValidateSelection(JObject selection, JObject declarations, HashSet<string> selected)
    {
        CheckKeys(selection, "context", "fields", "rewardKey", "stageIndex");
        Check(selection["context"] is { Type: JTokenType.String }, "Invalid analytics context name.");
        var context = (string)selection["context"]!;
        Check(selected.Add(context), "Duplicate analytics context selection.");
        // A context that is neither native nor declared comes to FieldNames as null and is refused
        // there.
        var known = NativeFields.TryGetValue(context, out var native) ? native : FieldNames(declarations[context]);
        var isRewards = context == "rewards";
        if (selection["fields"] is { } fields)
        {
            // Which reward fields exist depends on the rewards themselves, so for that context the
            // prefix is enough.
            foreach (var field in FieldNames(fields))
                Check(known.Contains(field) || isRewards && field.StartsWith("reward_", StringComparison.Ordinal), $"Unknown analytics field: {context}.{field}");
        }

        var (key, stage) = (selection["rewardKey"], selection["stageIndex"]);
        // Giving neither is fine for any context. One of them is allowed for rewards only, and
        // both together fail, as they would name two sources.
        Check((key == null && stage == null) || isRewards && (key == null || stage == null), "Reward selection requires one catalog key or stage index.");
        if (key != null)
        {
            Check(key.Type == JTokenType.String, "Invalid reward key.");
            services.RewardData((string)key!);
        }

        if (stage != null)
            IntegerIn(stage, 0, StageCount - 1, "Invalid reward stage index.");
    }

    /// <summary>
    /// Throws on null, on non-text entries and on duplicates, so callers may treat the result as a
    /// set.
    /// </summary>
    private static IReadOnlyList<string> FieldNames(JToken? token)
    {
        Check(
            token is JArray { Count: <= MaxFields } fields && fields.All(field => field.Type == JTokenType.String) &&
            fields.Select(field => (string?)field).Distinct().Count() == fields.Count,
            "Expected unique analytics field names or a declared context.");
        return [.. token!.Select(field => (string)field!)];
    }

    /// <summary>
    /// Only a missing token gives an empty object; an explicit JSON null is a token of its own and
    /// is refused.
    /// </summary>
    private static JObject ObjectOrEmpty(JToken? token) => token switch
    {
        null => [],
        JObject given => given,
        _ => throw new ArgumentException("Expected an analytics object."),
    };

    private static int IntegerIn(JToken token, int least, int most, string error)
    {
        // The type is tested first, so the text "5" is not converted. The range is compared as
        // long, so a number beyond int fails with this error before the narrowing cast.
        Check(token.Type == JTokenType.Integer && (long)token >= least && (long)token <= most, error);
        return (int)token;
    }

    private static void CheckKeys(JObject given, params ReadOnlySpan<string> allowed)
    {
        foreach (var property in given.Properties())
            Check(allowed.Contains(property.Name), "Unknown analytics option.");
    }

    /// <summary>
    /// Counts the characters of the JSON without whitespace, not its bytes.
    /// </summary>
    private static void CheckSize(JToken payload) => Check(Compact(payload).Length <= MaxPayloadLength, "Analytics payload is too large.");

    /// <summary>
    /// The attribute tells the compiler that a false condition does not return, so the code after a
    /// check may use values that the check proved not null.
    /// </summary>
    private static void Check([DoesNotReturnIf(false)] bool holds, string error)
    {
        if (!holds)
            throw new ArgumentException(error);
    }
}
