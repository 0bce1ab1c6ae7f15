/*
 * Registers the notify-reward configuration twice, as a keyed document with an initial model and
 * as a whole resolved section; both routes end in the same InitializeConfig.
 */
using Oravine.Game.Base.Configuration.Steps;

namespace Oravine.Game.Home.Consent;

internal sealed class ConsentConfigurationSteps : IConfigurationSteps
{
    public void AddKeys(KeySteps keys) =>
        keys.Document(65, "NotifyRewardSystemConfigData", NotifyRewardSystemConfigData.GetInitialModel, NotifyRewardSystemConfigData.InitializeConfig);

    public void AddResolved(SectionSteps sections) =>
        sections.Whole<NotifyRewardSystemConfigDataModel>(32, "NotifyRewardSystemConfigData", NotifyRewardSystemConfigData.InitializeConfig);
}
