using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Events.Expedition.Utilities;

public static class TaskUtils
{
    private static int? _delayTime;

    /// <summary>The longest wait, in seconds. Asked for once.</summary>
    public static int DelayTime => _delayTime ??= QiroApplication.RootContainer.TryResolve<IConfigDefaultsService>()?.GetClientDefault("ExpeditionWaitTime", 100) ?? 100;

    /// <summary>Asks once a frame, and is cancelled when <see cref="DelayTime"/> is over.</summary>
    public static async Task WaitForTrue(Func<bool> condition)
    {
        if (!await Wait.UntilAtMost(DelayTime, condition))
            throw new OperationCanceledException($"It has not come within {DelayTime} s");
    }
}

public static class GameUtils
{
    /// <summary>In seconds; 0 for an animation that isn't there.</summary>
    public static float GetAnimationLength(Animator? animator, string animationName) => animator?.ClipLength(animationName) ?? 0;

    public static void DisposeCancellationToken(ref CancellationTokenSource? cancellationTokenSource) =>
        cancellationTokenSource = cancellationTokenSource.CancelAndDispose();

    /// <summary>A task that the action ends. After the game has restarted, the action cancels it.</summary>
    public static (Task Task, Action Complete) GetCancellableTaskToAction()
    {
        var shutdown = QiroApplication.RootContainer.Resolve<IGameShutdownCancellationTokenProvider>().Token;
        var source = new TaskCompletionSource();
        return (source.Task, () => _ = shutdown.IsCancellationRequested ? source.TrySetCanceled(shutdown) : source.TrySetResult());
    }

    /// <summary>A task that becomes true with the first call of the action.</summary>
    public static (Task<bool> Task, Action Complete) GetSubscribedTaskToAction()
    {
        var source = new TaskCompletionSource<bool>();
        return (source.Task, () => source.TrySetResult(true));
    }
}
