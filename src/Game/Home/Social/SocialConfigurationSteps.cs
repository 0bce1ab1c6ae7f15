/*
 * Registers the social login configuration with the configuration keys, handing over its initial
 * model and its initialiser together.
 */
using Oravine.Game.Base.Configuration.Steps;

namespace Oravine.Game.Home.Social;

internal sealed class SocialConfigurationSteps : IConfigurationSteps
{
    public void AddKeys(KeySteps keys) =>
        keys.Document(27, "SocialLoginConfigData", SocialLoginConfigData.GetInitialModel, SocialLoginConfigData.InitializeConfig);
}
