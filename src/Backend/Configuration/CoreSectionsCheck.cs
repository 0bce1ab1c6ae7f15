using Oravine.Backend.Content;

namespace Oravine.Backend.Configuration;

/// <summary>Refuses what would send the game's start into a loop or cost a player's data.</summary>
internal sealed class CoreSectionsCheck : IGameConfigCheck
{
    private static readonly string[] MigrationModes = ["off", "phase1Simulate", "phase1On", "phase2Simulate", "phase2On"];

    public void Check(Member sections)
    {
        foreach (var toggle in sections["featureToggles"].Members())
            toggle.Flag();
        foreach (var value in sections["gameplayDefaults"].Members())
            value.Text();
        foreach (var control in sections[GameConfig.ControlName].Members())
        {
            if (control["source"].IfPresent is { } source && source.Text() is not ("admin" or "firebase"))
                throw source.Fault("must be \"admin\" or \"firebase\"");
        }

        if (sections["gameplayDefaults"]["state_migration_mode"].IfPresent is { } mode && !MigrationModes.Contains(mode.Text()))
            throw mode.Fault($"must be one of {string.Join(", ", MigrationModes)}");
        if (sections["cardsTrading"].IfPresent?["limit"] is { } limit && !int.TryParse(limit.Node?.ToString(), out _))
            throw limit.Fault("must be a whole number");
        sections["hardCurrencyProducts"].IfPresent?["realCurrencyProducts"].Object();

        if (sections.Object().ContainsKey("gameConfig"))
            throw sections["gameConfig"].Fault("is put around the sections by the backend; a file holds the sections themselves");
        if (sections["FullRandomLevelsV2"].IfPresent is { } levels)
            throw levels.Fault("is not served: the levels stand in the level list");
    }
}
