using Oravine.Game.Play.Boosters.Buttons;
using Oravine.Game.Play.Boosters.FreeTime;
using Oravine.Game.Play.Boosters.Inventory;
using Oravine.Game.Play.Boosters.Logic;
using Oravine.Game.Play.Boosters.PlayOn;
using Oravine.Game.Play.Boosters.PreBoosters.Inventory;
using Oravine.Game.Play.Boosters.PreLevel;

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
