namespace Oravine.Game.Play.Levels.Requests;

[RootInstaller]
public sealed class LevelStateMigrationInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<LevelStateRequestService>().AsInterfaces();
        bind.Single<EnsureLevelExistsHandler>();
    }
}
