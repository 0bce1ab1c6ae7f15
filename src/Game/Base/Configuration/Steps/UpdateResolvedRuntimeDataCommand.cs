using Oravine.Game.Base.Network.ClientConfiguration;

namespace Oravine.Game.Base.Configuration.Steps;

/// <summary>Stores the sections of the resolved document in the data areas that features read.</summary>
public sealed class UpdateResolvedRuntimeDataCommand(ConfigurationSteps steps)
{
    public void Execute(GameConfig targetConfig) => steps.Resolved.Run(targetConfig);

    /// <summary>The league's level orders by their numbers; an absent one leaves no gap.</summary>
    public static List<UniqTileCountLevelModel[]> GetQiroMasterLevelOrderGroups(GameConfig targetConfig) =>
    [
        .. GameConfigSections.ByName.Values
            .Where(member => member.Name.StartsWith("QiroMasterLevelOrderGroup", StringComparison.Ordinal))
            .OrderBy(member => LevelIdParser.Parse(member.Name))
            .Select(member => member.GetValue(targetConfig))
            .OfType<UniqTileCountLevelModel[]>(),
    ];
}
