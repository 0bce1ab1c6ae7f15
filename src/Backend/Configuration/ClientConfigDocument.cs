using System.Text.Json.Nodes;
using Oravine.Backend.Content;

namespace Oravine.Backend.Configuration;

/// <summary>What the game must know before a player logs in.</summary>
internal sealed class ClientConfigDocument(BackendOptions options) : Document<JsonObject>(options, "client-config")
{
    private readonly string _country = options.Country;

    protected override JsonObject Read(Member root)
    {
        // The game's start reads this without asking whether it is there.
        root["age_verification_configuration"]["check_age_verification_v2"].Flag();
        root["pp_version"].IfPresent?.Whole();
        root["toc_version"].IfPresent?.Whole();
        if (root["country"].IfPresent is { } country)
            throw country.Fault("is filled in by the backend, for login must tell the same");

        var config = root.Object();
        config["country"] = _country;
        return config;
    }
}
