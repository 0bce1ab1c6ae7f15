namespace Oravine.Game.LiveOps.MassComp;

[RootInstaller]
public sealed class MassCompInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<MassCompAnalyticsService>().AsInterfaces();
        bind.Single<MassCompRewardsViewOnAppLoaded>().AsInterfaces();
    }
}
