/*
 * Binds the expert level classes as single instances, so that their users share the same state;
 * the tutorial flow service is bound under its own type, which the controller's constructor asks
 * for.
 */
namespace Oravine.Game.Play.Levels.Expert;

[RootInstaller]
public sealed class ExpertLevelsServiceInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<ExpertLevelsBalanceData>().AsInterfacesAndSelf().With(ExpertLevelConst.BalanceDataName);
        bind.Single<ExpertLevelsStateService>().AsInterfaces();
        bind.Single<ExpertLevelsService>().AsInterfacesAndSelf();
        bind.Single<ExpertLevelsAnalyticsService>().AsInterfacesAndSelf();
        bind.Single<ExpertLevelsTutorialFlowService>();
        bind.Single<ExpertLevelsTutorialFlowController>().AsInterfaces();
    }
}
