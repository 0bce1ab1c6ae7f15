/*
 * Builds the one container in a fixed order: installers bind, the container starts, and then the
 * services found under IService are initialized.
 */
using Oravine.Engine;
using Oravine.Engine.Injection;
using Oravine.Engine.Time;

namespace Oravine.Game.Base.Foundation;

/// <summary>Puts the game's services together from all installers of the program.</summary>
public static class GameServices
{
    public static Container Start()
    {
        var container = new Container();
        container.Single<EngineLogger>().AsInterfaces().UnlessBound();
        foreach (var installer in OwnAssemblies.TypesWith<RootInstallerAttribute>())
            container.Install(installer);
        container.Start();
        // Nothing awaits these tasks, so the container may be returned before the services have
        // finished initializing.
        foreach (var service in container.ResolveAll<IService>())
            service.InitializeAsync().Forget();
        return container;
    }
}
