using Oravine.Game.Base.Configuration.Steps;
using Oravine.Game.Base.Localization;

namespace Oravine.Game.Home.Startup;

internal sealed class StartupConfigurationSteps : IConfigurationSteps
{
    public void AddKeys(KeySteps keys) =>
        keys.Document(73, "RemoteLocalizationConfigDataModel", RemoteLocalizationConfigData.GetInitialModel, RemoteLocalizationConfigData.InitializeConfig);

    public void AddResolved(SectionSteps sections) =>
        sections.Whole<RemoteLocalizationConfigDataModel>(11, "RemoteLocalizationConfigDataModel", RemoteLocalizationConfigData.InitializeConfig);
}
