/*
 * Stops and clears the particle systems below an object, inactive ones included, waits a frame if
 * there were any, and then hands the object to the teardown its caller chose.
 */
namespace Oravine.Game.Events.Expedition.World;

/// <summary>Takes down objects with particles, which need a frame to vanish.</summary>
public static class ExpeditionParticleTeardownHelper
{
    public static async Task ClearAndRunAsync(SceneObject? sceneObject, Action<SceneObject> teardown)
    {
        if (!sceneObject.Exists())
            return;

        var particles = sceneObject.GetAllBelow<ParticleSystem>(inactive: true);
        if (particles.Count > 0)
        {
            foreach (var system in particles)
                system.Stop(clear: true);
            await Wait.NextFrame();
        }

        // Checked again because the object may have been destroyed during the awaited frame.
        if (sceneObject.Exists())
            teardown(sceneObject);
    }

    public static void ClearAndDestroy(SceneObject? sceneObject) => ClearAndRunAsync(sceneObject, static gone => gone.Destroy()).Forget();
}
