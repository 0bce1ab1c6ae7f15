using System.Net;
using System.Text.Json.Nodes;
using Oravine.Backend.Accounts;

namespace Oravine.Backend.Configuration;

/// <summary>Hands out the configuration. All players get the same.</summary>
internal sealed class ConfigurationCalls(ConfigurationDocuments documents, Tokens tokens)
{
    private const string JsonType = "application/json";

    public void Map(IEndpointRouteBuilder routes)
    {
        routes.MapGet("api/v1/client/config", () => Results.Text(documents.Client, JsonType));
        routes.MapGet("client-files/profanity.json", () => Results.Text(documents.Profanity, JsonType));
        routes.MapPost("api/v1/users/{userId}/client-config/assign-config-version", Assign);
        routes.MapGet("api/v1/users/client-config/get-config", Get);
        routes.MapGet("api/v1/users/client-config/get-config-sections", GetSections);
    }

    private object Assign(HttpContext context)
    {
        tokens.Require(context, TokenKind.User);
        return new { configVersion = documents.Version, sendSimulateDiff = false, profileTimestamp = documents.Timestamp };
    }

    private IResult Get(HttpContext context, string configVersion) => Results.Text(Document(context, configVersion), JsonType);

    // The same document without the other sections.
    private JsonObject GetSections(HttpContext context, string configVersion, string sections)
    {
        var document = JsonNode.Parse(Document(context, configVersion))!.AsObject();
        var all = document["gameConfig"]!.AsObject();
        foreach (var name in all.Select(section => section.Key).Except(sections.Split(',')).ToArray())
            all.Remove(name);
        return document;
    }

    private string Document(HttpContext context, string version)
    {
        tokens.Require(context, TokenKind.User);
        return version == documents.Version
            ? documents.Game
            : throw new Refusal(HttpStatusCode.NotFound, RefusalType.DataNotFound, $"There is no configuration {version}");
    }
}
