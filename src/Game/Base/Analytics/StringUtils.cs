using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;

namespace Oravine.Game.Base.Analytics;

/// <summary>Names that analytics give to things which have none, and small changes to texts.</summary>
public static partial class StringUtils
{
    /// <summary>The id of one run of an event; the same for every player.</summary>
    public static string GenerateEventId(string eventName, DateTime startTime, DateTime endTime) => GenerateIdGeneric(eventName, startTime, endTime, null);

    /// <summary>The id of that run as one segment of the players has it.</summary>
    public static string GenerateConfigurationId(string eventName, DateTime startTime, DateTime endTime, string? segment) =>
        GenerateIdGeneric(eventName, startTime, endTime, segment);

    public static string GenerateIdGeneric(string eventName, DateTime startTime, DateTime endTime, string? segment)
    {
        var id = $"{eventName}_{startTime:O}_{Hash256(FormattableString.Invariant($"{eventName}_{startTime}_{endTime}"))}";
        return string.IsNullOrEmpty(segment) ? id : $"{id}_{segment}";
    }

    public static string Hash256(string value) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(value)));

    /// <summary>The value with its written line breaks made real, or the original where there is no value.</summary>
    public static string? GetValueOrOriginal(string? value, string? original) =>
        string.IsNullOrEmpty(value) ? original : value.Replace("\\n", "\n").Replace("\\r", "\r");

    public static string GetAdType(int type) => type switch
    {
        0 => "banner",
        1 => "interstitial",
        2 => "rewarded",
        _ => "",
    };

    public static string GetIosScheme(string appId) => $"tarnwellgs-{appId}";

    public static string RemoveWhitespacesUsingRegex(string source) => Whitespace().Replace(source, "");

    [GeneratedRegex(@"\s")]
    private static partial Regex Whitespace();
}
