using System.Globalization;
using Oravine.Game.Base.Common;
using Oravine.Game.Teams.Service.Http;

namespace Oravine.Game.Teams.Service;

/// <summary>Something that analytics should know of the teams.</summary>
public sealed record TeamsAnalyticsEvent(string Name, IReadOnlyDictionary<string, object?> Properties);

public sealed class TeamsAnalyticsSignal : Signal<TeamsAnalyticsEvent>;

/// <summary>Hangs on a request's payload as an annotation, so that the request and its reports share one id.</summary>
/// <param name="id">What is no GUID is replaced by a new one.</param>
public sealed class TeamsAnalyticsOperation(string? id = null)
{
    public string Id { get; } = (Guid.TryParse(id, out var given) ? given : Guid.NewGuid()).ToString();
}

/// <summary>Reports what happens in the teams. A report that fails must not fail what it tells of.</summary>
public static class TeamsAnalytics
{
    internal const string Cancelled = "cancelled";
    internal const string RemoveMember = "remove_member";

    private static readonly HashSet<string> ReportedAsTheyAre =
    [
        "reward_id", "error_code", "amount_left", "set_id", "duration", "step_type", "page_name", "coins_amount", "rarity", "type",
        "message_type", "state", "tradable_card_ind", "content", "rank", "popup_name", "unlock_level", "remained_cards_to_send",
        "request_id", "action", "card_id", "card_request_status", "impression_source", "amount", "reason",
    ];

    public static void Track(string name, params ReadOnlySpan<(string Key, object? Value)> fields)
    {
        var properties = new Dictionary<string, object?>(fields.Length + 2)
        {
            ["event_id"] = Guid.NewGuid().ToString(),
            ["event_timestamp"] = new DateTimeOffset(Stage.Clock.UtcNow).ToString("O"),
        };
        foreach (var (key, value) in fields)
            properties[key] = value;
        Raise(name, properties);
    }

    /// <summary>Has no id and no time, and leaves out the fields without a value.</summary>
    public static void TrackLives(string name, params ReadOnlySpan<(string Key, object? Value)> fields)
    {
        var properties = new Dictionary<string, object?>(fields.Length);
        foreach (var (key, value) in fields)
        {
            if (value != null)
                properties[key] = value;
        }

        Raise(name, properties);
    }

    /// <summary>The player has answered whether an action is really wanted.</summary>
    public static void TrackConfirmation(string action, string? teamId, string actorRole, string operationId, string confirmation)
    {
        var isRemoval = action == RemoveMember;
        Track(
            "teams_action_clicked",
            ("team_id", teamId),
            ("action", action),
            ("operation_id", operationId),
            ("confirmation", confirmation),
            ("actor_role", actorRole),
            ("source", isRemoval ? "team_info" : null),
            ("state", isRemoval ? actorRole : null));
        if (confirmation == Cancelled)
            TrackResult(action, teamId, operationId, Cancelled, TeamError.None, TimeSpan.Zero);
    }

    /// <summary>An action that was refused before anything was sent.</summary>
    public static void TrackRejectedAction(string action, string? teamId, string actorRole, TeamError error)
    {
        var operationId = Guid.NewGuid().ToString();
        Track(
            "teams_action_clicked",
            ("team_id", teamId),
            ("action", action),
            ("operation_id", operationId),
            ("confirmation", "not_required"),
            ("actor_role", actorRole));
        TrackResult(action, teamId, operationId, Result(error), error, TimeSpan.Zero);
    }

    public static string ActorRole(ITeamsService teams) => teams.IsLeader ? "leader" : teams.IsInTeam ? "member" : "none";

    public static string Result(TeamError error) => error switch
    {
        TeamError.None => "success",
        TeamError.Offline => "offline",
        TeamError.Timeout => "timeout",
        _ => "rejected",
    };

    /// <summary>The name under which an operation is reported; none for those that only read.</summary>
    public static string? Action(string operation) => operation switch
    {
        TeamActions.Create => "create",
        TeamActions.Join => "join",
        TeamActions.Leave => "leave",
        TeamActions.Kick => RemoveMember,
        TeamActions.JoinRequest => "request_join",
        TeamActions.Approve => "approve_request",
        TeamActions.Deny => "deny_request",
        TeamActions.Switch => "switch",
        TeamActions.Edit => "edit",
        _ => null,
    };

    /// <summary>A surrogate pair counts as one character.</summary>
    public static int CharacterCount(string? text) => text?.EnumerateRunes().Count() ?? 0;

    /// <summary>The same text always gives the same id, so that the backend knows a repetition.</summary>
    public static string OperationId(string identity) => new Guid(TeamsDigest.Of(identity).AsSpan(0, 16)).ToString();

    /// <summary>The fields that leave the game, under the names that the reports have.</summary>
    public static Dictionary<string, object?> ReportingProperties(TeamsAnalyticsEvent analyticsEvent)
    {
        var fields = analyticsEvent.Properties;
        var reported = new Dictionary<string, object?>();
        foreach (var (key, value) in fields)
        {
            if (value != null && Translate(key, value) is var (name, translated))
                reported[name] = translated;
        }

        if (fields.ContainsKey("error_code") && fields.GetValueOrDefault("result") is Cancelled)
            reported.TryAdd("error_code", "Cancelled");
        return reported;
    }

    internal static string? ErrorCode(TeamError error) => error == TeamError.None ? null : error.ToString();

    internal static void TrackResult(string action, string? teamId, string operationId, string result, TeamError error, TimeSpan duration) => Track(
        "teams_action_result",
        ("team_id", teamId),
        ("action", action),
        ("operation_id", operationId),
        ("result", result),
        ("error_code", ErrorCode(error)),
        ("duration_ms", (long)duration.TotalMilliseconds));

    private static (string Name, object Value)? Translate(string key, object value) => (key, value) switch
    {
        ("result", string word) => (key, word == "success" ? 1 : 0),
        ("source", "navigation_bar") => (key, "home_badge"),
        ("source", "teams_leaderboard") => (key, "leaderboard"),
        ("duration_ms", _) => ("duration", Convert.ToDouble(value, CultureInfo.InvariantCulture) / 1000),
        ("step", string) => ("step_type", value),
        ("result" or "source" or "step", _) => (key, value),
        ("phase", _) => ("action", value),
        ("lock_reason", _) => ("reason", value),
        _ => ReportedAsTheyAre.Contains(key) ? (key, value) : null,
    };

    private static void Raise(string name, Dictionary<string, object?> properties)
    {
        try
        {
            SignalBus.Get<TeamsAnalyticsSignal>().Invoke(new TeamsAnalyticsEvent(name, properties));
        }
        catch (Exception e)
        {
            Log.Exception(e, "Analytics");
        }
    }
}
