using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Network;
using Oravine.Game.Events.MiniGames.Scripted.Analytics;

namespace Oravine.Game.Events.MiniGames.Scripted.Rewards;

public sealed partial class DynamicMiniGameServices
{
    public const string FailureEventName = "dynamic_minigame_error";

    private const int MaxMessageLength = 512;

    /// <summary>Sends an event of the script's own.</summary>
    public void Track(string? name, JObject? properties, JObject? options)
    {
        if (Analytics != null)
        {
            _analytics.SendEvent(name!, Analytics.Build(name!, properties ?? [], options));
            return;
        }

        if (string.IsNullOrWhiteSpace(name) || name.Length > DynamicMiniGameAnalytics.MaxFields)
            throw new ArgumentException("Invalid analytics event name.");
        var fields = properties?.ToObject<Dictionary<string, object?>>() ?? [];
        foreach (var (key, value) in MiniGameUtils.GetLiveOpsAnalytics(_event, _time.ServerTimeInMilliseconds))
            fields[key] = value;
        _analytics.SendEvent(name, fields);
    }

    public void ReportFailure(string reason, string stage, string? message)
    {
        var fields = FailurePayload(_event, _time, _config.Type, (string?)_config.VerifiedManifest?["releaseId"], reason, stage, message);
        try
        {
            Analytics?.Enrich(fields, FailureEventName);
        }
        catch (Exception e) when (e is ArgumentException or InvalidOperationException or JsonException)
        {
            // The report matters more than what the script would add to it.
        }

        fields.Remove("dynamic_minigame_code_hash");
        fields.Remove("dynamic_minigame_analytics_schema");
        _analytics.SendEvent(FailureEventName, fields);
    }

    public static Dictionary<string, object?> FailurePayload(
        MiniGameLiveOpData? data, ITimeProvider? time, string? type, string? releaseId, string reason, string stage, string? message)
    {
        var fields = MiniGameUtils.GetLiveOpsAnalytics(data, time?.ServerTimeInMilliseconds ?? 0);
        if (!string.IsNullOrEmpty(type) && fields.GetValueOrDefault("dynamic_minigame_type") is not string { Length: > 0 })
            fields["dynamic_minigame_type"] = type;
        if (!string.IsNullOrEmpty(releaseId))
            fields["release_id"] = releaseId;
        message ??= "";
        fields["error_message"] = new JObject
        {
            ["reason"] = reason, ["error_stage"] = stage, ["is_fatal"] = true, ["message"] = message[..Math.Min(message.Length, MaxMessageLength)],
        }.ToString(Formatting.None);
        return fields;
    }
}
