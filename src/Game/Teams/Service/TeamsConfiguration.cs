using Oravine.Game.Base.Network;

namespace Oravine.Game.Teams.Service;

/// <summary>The one place from which the tunables of teams are read.</summary>
public sealed class TeamsConfiguration(IConfigDefaultsService configDefaults)
{
    public bool IsEnabled => configDefaults.GetToggle("teams_feature_enable", false);

    public int UnlockLevel => Math.Max(1, TeamConfig?.UnlockLevel ?? 10);

    public TeamConfigData? TeamConfig { get; private set; }

    public void Initialize(TeamConfigData? teamConfig) => TeamConfig = teamConfig;
}

[RootInstaller]
public sealed class TeamsConfigurationInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<TeamsConfiguration>();
}
