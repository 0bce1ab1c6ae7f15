namespace Oravine.Game.Play.Lives;

[RootInstaller]
public sealed class LivesInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<LifeSystemManager>().AsInterfacesAndSelf();
        bind.Single<BlueHeartsSystemManager>().AsInterfacesAndSelf();
    }
}
