using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Unicode;
using Oravine.Backend.Http;

namespace Oravine.Backend.Hosting;

/// <summary>JSON as the game speaks it: written in camel case, read in any case, and strict about all else.</summary>
internal static class Json
{
    /// <summary>The most bytes of a body.</summary>
    public const int SizeLimit = 1 << 20;

    // Well below what the game can read, for whatever comes in may go out again inside an envelope.
    private const int DepthLimit = 48;

    private static readonly JsonDocumentOptions Input = new() { MaxDepth = DepthLimit, AllowDuplicateProperties = false };

    private static readonly JsonSerializerOptions Options = new()
    {
        PropertyNamingPolicy = JsonNamingPolicy.CamelCase,
        PropertyNameCaseInsensitive = true,
        RespectNullableAnnotations = true,
        RespectRequiredConstructorParameters = true,
        AllowDuplicateProperties = false,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };

    public static string Write(object? value) => JsonSerializer.Serialize(value, Options);

    public static JsonNode? ToNode(object? value) => JsonSerializer.SerializeToNode(value, Options);

    /// <summary>Reads back what the backend itself has written.</summary>
    public static T ReadStored<T>(string json) => JsonSerializer.Deserialize<T>(json, Options)!;

    /// <summary>Parses what came from outside.</summary>
    /// <exception cref="Refusal">It isn't sound JSON.</exception>
    public static JsonElement Parse(ReadOnlySpan<byte> utf8)
    {
        try
        {
            CheckTexts(utf8);
            return JsonElement.Parse(utf8, Input);
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException)
        {
            throw Refusal.BadRequest($"This isn't sound JSON: {e.Message}");
        }
    }

    /// <summary>Reads outside input into a record. A parameter without a default is required, and only a nullable one may be null.</summary>
    /// <exception cref="Refusal">It has another form.</exception>
    public static T Read<T>(JsonElement input)
    {
        try
        {
            return input.Deserialize<T>(Options) ?? throw Refusal.BadRequest("The content is null");
        }
        catch (JsonException e)
        {
            throw Refusal.BadRequest($"The content has the wrong form at {e.Path}");
        }
    }

    /// <summary>Follows names into a document of unknown form; null where the way ends.</summary>
    public static JsonNode? Find(this JsonNode? node, params ReadOnlySpan<string> path)
    {
        foreach (var name in path)
            node = (node as JsonObject)?[name];
        return node;
    }

    /// <summary>The value, if it is one of this type.</summary>
    public static T? As<T>(this JsonNode? node) => node is JsonValue value && value.TryGetValue(out T? found) ? found : default;

    // The parser lets broken characters through; they would throw only when somebody reads or writes that text.
    private static void CheckTexts(ReadOnlySpan<byte> utf8)
    {
        if (!Utf8.IsValid(utf8))
            throw new JsonException("The text isn't UTF-8.");

        var reader = new Utf8JsonReader(utf8);
        while (reader.Read())
        {
            if (reader.ValueIsEscaped)
                reader.GetString();
        }
    }
}
