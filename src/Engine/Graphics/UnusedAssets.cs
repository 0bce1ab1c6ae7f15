using Oravine.Engine.Time;

namespace Oravine.Engine.Graphics;

/// <summary>Pictures and meshes go when the collector finds that nothing holds them. This has it look now, while a pause is not seen.</summary>
public static class UnusedAssets
{
    /// <summary>Ends when all that nothing held any more has been let go.</summary>
    public static Task Release() => Wait.OnWorker(static () =>
    {
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: true, compacting: false);
        GC.WaitForPendingFinalizers();
    });
}
