namespace Oravine.Game.Home.Startup;

/// <summary>Carries the load of the start's scene across the time in which no game runs.</summary>
public sealed class ShutDownOperation : Component
{
    private const float Loaded = 0.9f;

    /// <summary>Ends when that scene has stood for a frame.</summary>
    public static async Task LoadStartScene()
    {
        var operation = new ShutDownOperation();
        Stage.Scenes.Persistent.Add(new SceneObject(nameof(ShutDownOperation)) { operation });
        var load = await operation.Shutdown();
        load.AllowActivation = true;
        await operation.WaitForDone(load);
        operation.Owner.Destroy();
    }

    /// <summary>The load, once the scene is built and waits to be let in.</summary>
    public async Task<SceneLoading> Shutdown()
    {
        var load = Stage.Scenes.Load((int)SceneMap.LoadingScene);
        load.AllowActivation = false;
        await Wait.Until(() => load.Done.IsCompleted || load.Progress >= Loaded, DestroyToken);
        return load;
    }

    public async Task WaitForDone(SceneLoading operation)
    {
        await operation.Done;
        await Wait.NextFrame(DestroyToken);
    }
}
