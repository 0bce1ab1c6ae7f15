using Oravine.Game.Base.Analytics.InHouse;
using Oravine.Game.Base.Configuration.Steps;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Base.Analytics;

internal sealed class AnalyticsConfigurationSteps(IConfigDefaultsService configDefaults) : IConfigurationSteps
{
    public void AddKeys(KeySteps keys) =>
        keys.Document(71, "VRLogConfigDataModel", VRLogConfigData.GetInitialModel, VRLogConfigData.InitializeConfig);

    public void AddAdminOnly(SectionSteps sections) =>
        sections.Add(6, "blackListAnalytics", _ => VRLogConfigData.InitializeConfig(configDefaults));
}
