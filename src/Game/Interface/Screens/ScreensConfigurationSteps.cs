using Oravine.Game.Base.Configuration.Steps;
using Oravine.Game.Interface.Screens.Curtains;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Interface.Screens;

internal sealed class ScreensConfigurationSteps : IConfigurationSteps
{
    public void AddKeys(KeySteps keys)
    {
        keys.Document(24, "RateUsConfigDataModel", RateUsConfigData.GetInitialModel, RateUsConfigData.InitializeConfig);
        keys.Document(43, "CurtainConfigData", CurtainConfigData.GetInitialModel, CurtainConfigData.InitializeConfig);
    }
}
