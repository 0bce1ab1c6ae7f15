/*
 * Adds an admin-only configuration step that passes the "online_mode" section, together with the
 * injected client defaults, to OnlineOnlyConfigData.
 */
using Oravine.Game.Base.Configuration.Steps;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Base.Realtime;

internal sealed class RealtimeConfigurationSteps(IConfigDefaultsService configDefaults) : IConfigurationSteps
{
    public void AddAdminOnly(SectionSteps sections) =>
        sections.Add(3, "online_mode", config => OnlineOnlyConfigData.InitializeConfig(config, configDefaults));
}
