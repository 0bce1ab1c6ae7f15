namespace Oravine.Game.Play.LevelEnd;

/// <summary>Knows what the player is warned of losing before giving up a level.</summary>
public interface IAreYouSureService
{
    void InitializeConfig(AreYouSureConfigData? config);
}

public sealed class AreYouSureService : IAreYouSureService
{
    public AreYouSureConfigData? Config { get; private set; }

    public void InitializeConfig(AreYouSureConfigData? config) => Config = config;
}

[RootInstaller]
public sealed class AreYouSureServiceInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<AreYouSureService>().AsInterfaces();
}
