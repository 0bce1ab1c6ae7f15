namespace Oravine.Game.Play.Levels.Tutorials;

[RootInstaller]
public sealed class InLevelTutorialFlowInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<InLevelTutorialSettings>();
        bind.Single<InLevelTutorialDataProvider>().AsInterfaces();
        bind.Single<InLevelTutorialFlowService>().AsInterfaces();
        bind.Single<InLevelTutorialFlowController>().AsInterfaces();
        bind.Single<InLevelTutorialFlowLevelRecoveryHandler>().AsInterfaces();
    }
}
