using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Base.Configuration.Steps;

/// <summary>Sets the toggles and defaults from the backend's document, hands its sections to their services, and announces it.</summary>
public sealed class UpdateAdminOnlyRuntimeDataCommand(IConfigDefaultsService configDefaults, ConfigurationSteps steps)
{
    public void Execute(GameConfig? adminConfig)
    {
        if (adminConfig == null)
            return;

        configDefaults.Init(adminConfig.FeatureToggles, adminConfig.GameplayDefaults);
        steps.AdminOnly.Run(adminConfig);
        SignalBus.Get<UpdateAdminOnlyRuntimeDataSignal>().Invoke(adminConfig);
    }
}
