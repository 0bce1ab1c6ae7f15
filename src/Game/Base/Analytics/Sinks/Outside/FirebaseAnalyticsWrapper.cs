/*
 * Passes events to the mobile analytics SDK after asking the blacklist service about the name.
 * What remains of an event goes through Choose, which drops and ranks parameters, and then through
 * ConvertToFirebaseParameter, which narrows each value to a type the SDK takes. The class holds no
 * changing state of its own; the two name lists steer the choice.
 */
namespace Oravine.Game.Base.Analytics.Sinks.Outside;

/// <summary>The sink of the mobile analytics service, which takes only few parameters with an event.</summary>
public sealed class FirebaseAnalyticsWrapper(IFirebaseBlacklistService blacklistService, IMobileAnalyticsSdk sdk) : AnalyticsWrapperBase
{
    private const int MostParameters = 25;

    private static readonly HashSet<string> NotRequiredForFirebase =
    [
        "user_id", "os", "os_version", "app_version", "client_device_id", "advertising_id", "brand", "language", "player_profile", "server_time",
        "client_time", "country_code", "client_index", "ip", "insertion_date", "city_name", "country_state", "c", "timezone",
        "active_event_id_starts_at_1", "special_event_id_1", "active_event_id_ends_at_2", "is_lat", "push_notifications_status", "session_id",
        "session_number", "attempt_number", "is_in_ov", "ever_in_ov", "journey_complete_count", "collectable_id", "collectable_count",
        "extra_holder", "rocket", "butterfly", "tournament_rank", "koi_fish_race_rank", "gae_mission",
    ];

    /// <summary>
    /// The order counts: when places are short, names further to the front win.
    /// </summary>
    private static readonly string[] LastPriorityForFirebase =
        ["paying_user", "block_id", "is_in_leaderboard", "is_in_limitless_life", "win_streak", "last_qiro_block_id"];

    public override AnalyticsSdkIdFlags IdFlag => AnalyticsSdkIdFlags.Firebase;

    protected override void DoSendEvent(IAnalyticsEvent evt)
    {
        if (!blacklistService.IsIncludedInBlacklist(evt.Name))
            sdk.LogEvent(evt.Name, [.. Choose(evt.AsDictionary()).Select(ConvertToFirebaseParameter)]);
    }

    // Only those of last priority give way; the others are never cut.
    private static IEnumerable<KeyValuePair<string, object?>> Choose(IDictionary<string, object?> all)
    {
        var wanted = all.Where(pair => !NotRequiredForFirebase.Contains(pair.Key));
        // The count is taken before the unneeded names are dropped, but they are dropped on both
        // paths.
        if (all.Count <= MostParameters)
            return wanted;
        var normal = wanted.Where(pair => !LastPriorityForFirebase.Contains(pair.Key)).ToList();
        var last = LastPriorityForFirebase.Where(all.ContainsKey).Select(key => KeyValuePair.Create(key, all[key]));
        // With 30 parameters, 4 of them not required and 3 of last priority, 23 are normal, so the
        // first 2 of the last ones still fit. Take yields nothing for zero or less.
        return normal.Concat(last.Take(MostParameters - normal.Count));
    }

    /// <summary>
    /// An int 3 becomes the long 3 and a float becomes a double; a bool turns into the text "True",
    /// and null into an empty text.
    /// </summary>
    internal static KeyValuePair<string, object> ConvertToFirebaseParameter(KeyValuePair<string, object?> pair) => new(pair.Key, pair.Value switch
    {
        int or long => Convert.ToInt64(pair.Value),
        float or double => Convert.ToDouble(pair.Value),
        _ => (object)$"{pair.Value}",
    });
}
