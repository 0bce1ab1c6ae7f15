using Oravine.Game.Events.Expedition.Ftue;
using Oravine.Game.Events.Expedition.Popups;
using Oravine.Game.Events.Expedition.World;

namespace Oravine.Game.Events.Expedition;

/// <summary>All of the expedition. A host that has brought its core along has brought the rest, too.</summary>
[RootInstaller]
public sealed class ExpeditionInstaller : Installer
{
    protected override void Install(Container bind)
    {
        if (bind.Answers<IExpeditionService>())
            return;
        bind.Install<ExpeditionMigrationInstaller>();
        bind.Install<NonLinearExpeditionInstaller>();
        bind.Install<ExpeditionWorldInstaller>();
        bind.Install<ExpeditionPopupsInstaller>();
        bind.Install<ExpeditionFtueInstaller>();
    }
}
