/*
 * Hands the optional "teamconfig" section to TeamsConfiguration.Initialize, which accepts null as
 * "use the defaults".
 */
using Oravine.Game.Base.Configuration.Steps;

namespace Oravine.Game.Teams.Service;

internal sealed class TeamsConfigurationSteps(TeamsConfiguration teams) : IConfigurationSteps
{
    public void AddAdminOnly(SectionSteps sections) =>
        sections.Optional<TeamConfigData>(2, "teamconfig", teams.Initialize);
}
