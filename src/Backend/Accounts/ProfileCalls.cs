using System.Text.Json.Nodes;
using Oravine.Backend.Http;
using Oravine.Backend.States;

namespace Oravine.Backend.Accounts;

/// <summary>Keeps the profile of each player as the game writes it.</summary>
internal sealed class ProfileCalls(StateStore states) : ICalls
{
    private const string Domain = "profile";

    public void Map(Routes routes)
    {
        routes.Get("api/v1/users/{userId}/profile", call =>
            JsonNode.Parse(states.Get(call.CallerId, Domain) ?? throw Refusal.NotFound("The player has no profile yet"))!);
        routes.Put("api/v1/users/{userId}/profile", call =>
        {
            states.Put(call.CallerId, Domain, Json.Write(call.Read<JsonObject>()));
            return new { };
        });
    }
}
