using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Events.MergeGames.Views;

/// <summary>Plays what completed orders bring one after the other: the flight to the order, then the area that it opens.</summary>
/// <param name="lifetimeToken">Cancelled when the pop-up is gone. What still waits is dropped then.</param>
public sealed class MergeChainAnimationQueue(ILogger logger, CancellationToken lifetimeToken)
{
    private readonly Queue<Func<CancellationToken, Task>> _animations = new();

    /// <summary>The first of a run is about to begin.</summary>
    public event Action? Started;

    /// <summary>Nothing waits any more.</summary>
    public event Action? Drained;

    public bool IsPlaying { get; private set; }

    public void Enqueue(Func<CancellationToken, Task> animation)
    {
        if (lifetimeToken.IsCancellationRequested)
            return;
        _animations.Enqueue(animation);
        if (!IsPlaying)
            PlayAllAsync().Forget(MergeChainLiveOpConst.Tag);
    }

    private async Task PlayAllAsync()
    {
        IsPlaying = true;
        try
        {
            Started?.Invoke();
            while (!lifetimeToken.IsCancellationRequested && _animations.TryDequeue(out var animation))
                await Play(animation);
        }
        finally
        {
            _animations.Clear();
            IsPlaying = false;
            Drained?.Invoke();
        }
    }

    private async Task Play(Func<CancellationToken, Task> animation)
    {
        try
        {
            await animation(lifetimeToken);
        }
        catch (OperationCanceledException)
        {
            // It ended early; the next one may still be shown.
        }
        catch (Exception e)
        {
            logger.Error($"Queued animation failed: {e.Message}", MergeChainLiveOpConst.Tag);
        }
    }
}
