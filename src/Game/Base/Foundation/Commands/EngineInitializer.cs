using Oravine.Game.Home.Startup;

namespace Oravine.Game.Base.Foundation.Commands;

/// <summary>Hands over to the scene loader of the first scene.</summary>
public sealed class EngineInitializer : IEngineInitializer
{
    public Task Initialize() => Stage.Find<SceneLoader>() is { } loader
        ? loader.Initialize()
        : throw new InvalidOperationException($"No {nameof(SceneLoader)} in the loaded scenes");
}
