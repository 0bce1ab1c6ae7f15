using Oravine.Game.Base.Configuration.Steps;

namespace Oravine.Game.Events.WeeklyPass;

internal sealed class WeeklyPassConfigurationSteps : IConfigurationSteps
{
    public void AddKeys(KeySteps keys)
    {
        keys.Document(49, "QiroPassConfigData", QiroPassConfigData.GetInitialModel, QiroPassConfigData.InitializeConfig);
        keys.Document(58, "PremiumPassConfigDataModel", PremiumPassConfigData.GetInitialModel, PremiumPassConfigData.InitializeConfig);
    }

    public void AddResolved(SectionSteps sections)
    {
        sections.Whole<QiroPassConfigDataModel>(19, "QiroPassConfigData", QiroPassConfigData.InitializeConfig);
        sections.Whole<PremiumPassConfigDataModel>(20, "PremiumPassConfigDataModel", PremiumPassConfigData.InitializeConfig);
    }
}
