namespace Oravine.Game.Events.MergeGames.LiveOp;

[RootInstaller]
public sealed class MergeGameInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<MergeChainLiveOpRegistry>().AsInterfacesAndSelf();
        bind.Single<MergeChainGameTickService>().AsInterfacesAndSelf();
        bind.Single<MergeGameMetricsService>().AsInterfaces();
        bind.Single<OutOfEnergyWarning>().AsInterfaces();
        bind.Single<MergeChainKind>().AsInterfaces();
        bind.Single<BoardRevealKind>().AsInterfaces();
    }
}
