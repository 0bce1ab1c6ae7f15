using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Oravine.Game.Base.Network;

/// <summary>Reads what the backend says when it refuses a request.</summary>
public static class HttpMigrationUtilities
{
    /// <summary>Takes the details of a failure; what is no refusal of the backend is its own message.</summary>
    public static void GetErrorTypeAndMessage(string details, out ErrorType errorType, out string errorMessage)
    {
        (errorType, errorMessage) = Read(details) ?? (ErrorType.Unspecified, details);
    }

    private static (ErrorType Type, string Message)? Read(string details)
    {
        try
        {
            var body = Json.Read<JObject>(details);
            return body != null
                && Text(body, "type", "0") is { } type && Enum.TryParse<ErrorType>(type, out var errorType)
                && Text(body, "message", "") is { } message
                    ? (errorType, message)
                    : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private static string? Text(JObject body, string name, string whenAbsent) =>
        body.TryGetValue(name, out var value) ? (value as JValue)?.Value?.ToString() : whenAbsent;
}
