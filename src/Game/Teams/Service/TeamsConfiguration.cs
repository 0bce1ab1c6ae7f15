namespace Oravine.Game.Teams.Service;

/// <summary>The one place from which the tunables of teams are read.</summary>
public sealed class TeamsConfiguration
{
    public TeamConfigData? TeamConfig { get; private set; }

    public void Initialize(TeamConfigData? teamConfig) => TeamConfig = teamConfig;
}

[RootInstaller]
public sealed class TeamsConfigurationInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<TeamsConfiguration>();
}
