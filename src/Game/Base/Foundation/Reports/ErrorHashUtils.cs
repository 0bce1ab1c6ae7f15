using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;

namespace Oravine.Game.Base.Foundation.Reports;

/// <summary>Gives equal errors equal names, wherever and whenever they happen.</summary>
public static partial class ErrorHashUtils
{
    /// <summary>Null when nothing is known of the error.</summary>
    public static string? GetErrorHash(string? stackTrace, string? callerPath = null, string? callerName = null)
    {
        if (!string.IsNullOrWhiteSpace(stackTrace))
            return GenerateHashFromString(FormatStackTrace(stackTrace));

        return string.IsNullOrWhiteSpace(callerPath + callerName)
            ? null
            : GenerateHashFromString($"{callerPath?.Split('/')[^1]}:{callerName}");
    }

    public static string? GetErrorHashFromMessage(string? message, string? callerPath = null, string? callerName = null) =>
        string.IsNullOrWhiteSpace(message + callerPath + callerName)
            ? null
            : GenerateHashFromString($"{message}\n{callerPath}\n{callerName}");

    /// <summary>
    /// The calls of a stack trace as "class:method|class:method", without what changes from build to build: line
    /// numbers, arguments, the names that the compiler makes up.
    /// </summary>
    public static string FormatStackTrace(string stackTrace) => string.Join('|', Frame().Matches(stackTrace)
        .Select(frame => $"{FormatClass(frame.Groups["class"].Value)}:{FormatMethod(frame.Groups["method"].Value)}"));

    private static string GenerateHashFromString(string source) =>
        Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(source)));

    private static string FormatClass(string name)
    {
        if (NestedPart().Match(name) is { Success: true } nested)
        {
            var made = MadeName().Match(nested.Groups["data"].Value);
            name = NestedPart().Replace(name, made.Success ? $"_anonymousInvoke_{made.Groups["name"].Value}" : "_generic");
        }

        name = MadeName().Replace(name, static made => $"_anonymousInvoke_{made.Groups["name"].Value}");
        return JoinWords(Closure().Replace(name, "anonymousClass"));
    }

    private static string FormatMethod(string name)
    {
        var made = MadeName().Match(name);
        return JoinWords(made.Success ? $"lambda_{made.Groups["name"].Value}" : name);
    }

    private static string JoinWords(string name) => string.Join('.', Word().Matches(name).Select(word => word.Value));

    [GeneratedRegex(@"(?<class>[^\(\)\: ]+)(\:|\.)(?<method>[^\(\)\:\. ]+)(\(| \()")]
    private static partial Regex Frame();

    [GeneratedRegex("[a-zA-Z][a-zA-Z0-9]+")]
    private static partial Regex Word();

    [GeneratedRegex(@"(?<data>`[^\.]+|\/[^\:]+)")]
    private static partial Regex NestedPart();

    [GeneratedRegex(@"\<(?<name>.*)\>[A-Za-z0_9]+_[0-9]+")]
    private static partial Regex MadeName();

    [GeneratedRegex(@"\<.*_[0-9]+")]
    private static partial Regex Closure();
}
