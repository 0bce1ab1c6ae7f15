using Oravine.Game.Play.Boosters.Logic;
using Oravine.Game.Play.Boosters.PlayOn;

namespace Oravine.Game.Play.Boosters;

[RootInstaller]
public sealed class BoostersInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<BoosterManager>().AsInterfacesAndSelf();
        bind.Single<BoosterLogicServices>();
        bind.Single<BoosterRevives>();
        bind.Single<PlayOnStateCalculator>().AsInterfaces();
        bind.Single<BoosterParameters>().AsInterfacesAndSelf();
    }
}
