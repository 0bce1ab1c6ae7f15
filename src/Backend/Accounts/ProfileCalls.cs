using System.Net;
using System.Text.Json.Nodes;
using Oravine.Backend.Storage;

namespace Oravine.Backend.Accounts;

/// <summary>Keeps the profile of each player as the game writes it.</summary>
internal sealed class ProfileCalls(Document<Dictionary<string, JsonObject>> profiles, Tokens tokens)
{
    public void Map(IEndpointRouteBuilder routes)
    {
        routes.MapGet("api/v1/users/{userId}/profile", Get);
        routes.MapPut("api/v1/users/{userId}/profile", Put);
    }

    private JsonNode Get(HttpContext context, string userId)
    {
        tokens.RequireOwner(context, userId);
        return profiles.Read(all => all.GetValueOrDefault(userId)?.DeepClone())
            ?? throw new Refusal(HttpStatusCode.NotFound, RefusalType.DataNotFound, "The player has no profile yet");
    }

    private IResult Put(HttpContext context, string userId, JsonObject profile)
    {
        tokens.RequireOwner(context, userId);
        profiles.Change(all => all[userId] = profile);
        return Results.NoContent();
    }
}
