using Oravine.Backend.Http;

namespace Oravine.Backend.Configuration;

/// <summary>Hands out the configuration. All players get the same.</summary>
internal sealed class ConfigurationCalls(
    ClientConfigDocument client, GameConfigDocument game, StickyConfigDocument sticky, ConfigurationProfile profile, TimeProvider time)
    : ICalls
{
    public void Map(Routes routes)
    {
        routes.Get("api/v1/client/config", _ => client.Value, Access.Anybody);
        routes.PostRepeatable("api/v1/users/{userId}/client-config/assign-config-version", _ =>
            new { configVersion = game.Value.Version, sendSimulateDiff = false, profileTimestamp = profile.Refresh() });
        routes.Get("api/v1/users/client-config/get-config", call => Asked(call).ToDocument(_ => true));
        routes.Get("api/v1/users/client-config/get-config-sections", GetSections);
        routes.PostRepeatable("api/v1/users/{userId}/client-config/get-sticky-config", GetSticky);
    }

    private object GetSections(Call call)
    {
        var names = call.Query("sections")?.Split(',') ?? throw Refusal.BadRequest("No sections are named");
        return Asked(call).ToDocument(names.Contains);
    }

    private object GetSticky(Call call) =>
        new { gameConfig = new WeeklyQuests(time).Expand(sticky.Value, call.Read<StickyRequest>().ActivatedSections?.ImprovedGae?.Id) };

    private GameConfig Asked(Call call) =>
        call.Query("configVersion") == game.Value.Version ? game.Value : throw Refusal.NotFound("There is no configuration of this version");

    private sealed record StickyRequest(int Level = 0, ActivatedSections? ActivatedSections = null);

    private sealed record ActivatedSections(ActivatedEvent? ImprovedGae = null);

    private sealed record ActivatedEvent(string? Id = null);
}
