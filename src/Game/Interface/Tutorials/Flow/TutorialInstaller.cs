using Oravine.Game.Interface.Tutorials.Canvases;
using Oravine.Game.Interface.Tutorials.Targets;

namespace Oravine.Game.Interface.Tutorials.Flow;

/// <summary>What all lobby tutorials share. Each feature binds its own flow in its own folder.</summary>
[RootInstaller]
public sealed class TutorialInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<TutorialInjector>();
        bind.From(_ => TutorialAssetMap.OfTemplates()).OnlyFor<TutorialAssetMapService>();
        bind.Single<TutorialAssetMapService>().AsInterfacesAndSelf();
    }
}
