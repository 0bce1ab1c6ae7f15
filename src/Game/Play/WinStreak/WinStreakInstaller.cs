/*
 * Registers the win streak's service, manager and two analytics sources with the container; the
 * manager and the stats can also be asked for by their own class.
 */
namespace Oravine.Game.Play.WinStreak;

[RootInstaller]
public sealed class WinStreakInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<WinStreakService>().AsInterfaces();
        bind.Single<WinStreakManager>().AsInterfacesAndSelf();
        bind.Single<WinStreakParameters>().AsInterfaces();
        bind.Single<WinStreakStats>().AsInterfacesAndSelf();
    }
}
