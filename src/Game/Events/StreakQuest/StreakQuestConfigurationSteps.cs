/*
 * Hooks the streak quest into the loading of the configuration. AddKeys and AddResolved register
 * the same two tables under the same key names, which must stay equal in both, while ApplySticky
 * hands over the events of the sticky config.
 */
using Oravine.Game.Base.Configuration.Steps;
using Oravine.Game.Base.Configuration.Sticky;

namespace Oravine.Game.Events.StreakQuest;

internal sealed class StreakQuestConfigurationSteps : IConfigurationSteps
{
    public void AddKeys(KeySteps keys)
    {
        keys.BuiltIn("CalendricGoldenTileConfigData", CalendricGoldenTileConfigData.GetInitialModel);
        keys.BuiltIn("GoldenTileQuestConfigData", GoldenTileQuestConfigData.GetInitialModel);
    }

    public void AddResolved(SectionSteps sections)
    {
        sections.Whole<CalendricGoldenTileConfigDataModel>(1, "CalendricGoldenTileConfigData", CalendricGoldenTileConfigData.InitializeConfig);
        sections.Whole<GoldenTileQuestConfigDataModel>(2, "GoldenTileQuestConfigData", GoldenTileQuestConfigData.InitializeConfig);
    }

    /// <summary>
    /// Without a config, or without events in it, Sanitize receives null.
    /// </summary>
    public void ApplySticky(StickyGameConfig? config) => ImprovedCalendricGoldenTileConfigData.InitializeConfig(
        UpdateResolvedStickyGameConfigDataCommand.Sanitize(config?.GameConfig?.ImprovedGoldenTileQuestEvents));
}
