using Oravine.Game.Base.Configuration.Sections;
using Oravine.Game.Base.Configuration.Steps;
using Oravine.Game.LiveOps.Inbox;
using Oravine.Game.Play.WinStreak;

namespace Oravine.Game.LiveOps;

internal sealed class LiveOpsConfigurationSteps : IConfigurationSteps
{
    public void AddKeys(KeySteps keys) =>
        keys.Document(62, "InboxConfigDataModel", InboxConfigData.GetInitialModel, InboxConfigData.InitializeConfig);

    public void AddAdminOnly(SectionSteps sections)
    {
        sections.WhenPresent<RootFieldsFeatureTogglesImprovedCalendricGae>(
            7, "gaeToggle", section => LiveOpsFeatureFlagConfigData.InitializeGaeFeatureToggle(section.GaeKind));
        sections.Optional<WinStreakKind>(8, "fortunePathKind", LiveOpsFeatureFlagConfigData.InitializeWinStreakFeatureToggle);
    }

    public void AddResolved(SectionSteps sections)
    {
        sections.Required<RootFieldsFeatureTogglesCalendaricGae>(3, "gameplayConfig_featureToggles_calendarikGae",
            section => LiveOpsFeatureFlagConfigData.InitializeCalendricGoldenTileEnabled(section.CalendricGoldenTileEnabled));
        sections.Required<RootFieldsFeatureTogglesNewStoreSale>(30, "gameplayConfig_featureToggles_newStoreSale",
            section => LiveOpsFeatureFlagConfigData.InitializeStoreSaleConfigEnabled(section.StoresaleConfigEnabled));
    }
}
