/*
 * Waits for a quiet spell on the board and then offers one hint. Refresh drops the present hint
 * and starts the wait; once it has run out, SelectHint asks the conditions for a move, which goes
 * out through ActiveHint and HintChanged. _idleDelay marks the current wait, so that an older one
 * can't disturb its successor.
 */
using Oravine.Game.Events.Merge.Model;

namespace Oravine.Game.Events.MergeGames.Guidance;

/// <summary>Offers the most useful move when the player has done nothing for a while.</summary>
/// <param name="isInputActive">Whether the player touches the screen. Then the wait begins anew.</param>
public sealed class BoardRevealHintController(MergeChainConditionsChecker conditions, Func<bool> canShowHints, Func<bool> isInputActive)
{
    public const float IdleDelaySeconds = 1.5f;

    private CancellationTokenSource? _idleDelay;

    /// <summary>With null when the hint is over.</summary>
    public event Action<MergeChainHint?>? HintChanged;

    public MergeChainHint? ActiveHint { get; private set; }

    /// <summary>
    /// Cancelling the lifetime token ends a pending wait, but a hint already shown stays until the
    /// next Reset or Refresh.
    /// </summary>
    public void Refresh(CancellationToken lifetimeToken)
    {
        Reset();
        if (lifetimeToken.IsCancellationRequested || !canShowHints())
            return;
        _idleDelay = CancellationTokenSource.CreateLinkedTokenSource(lifetimeToken);
        ShowAfterDelay(_idleDelay, lifetimeToken).Forget(MergeChainLiveOpConst.Tag);
    }

    public void Reset()
    {
        var delay = _idleDelay;
        // Cleared before the cancel, which may run the waiting method's finally at once.
        _idleDelay = null;
        delay?.Cancel();
        if (ActiveHint == null)
            return;
        ActiveHint = null;
        HintChanged?.Invoke(null);
    }

    /// <summary>
    /// The first match wins, so the order is the ranking: a merge pair goes before a usable main
    /// producer. Null means that no move was found.
    /// </summary>
    public MergeChainHint? SelectHint()
    {
        if (conditions.TryGetProducerUpgradeItem(out var upgrade))
            return new(MergeChainHintKind.ProducerUpgrade, IdOf(upgrade));
        if (conditions.TryGetSecondaryProducerActivator(out var activator))
            return new(MergeChainHintKind.SecondaryProducerActivator, IdOf(activator));
        if (conditions.CanUseSecondaryProducer())
            return new(MergeChainHintKind.SecondaryProducer);
        if (conditions.TryGetMergePair(out var first, out var second))
            return new(MergeChainHintKind.Merge, IdOf(first), IdOf(second));
        return conditions.CanUseMainProducer() ? new(MergeChainHintKind.MainProducer) : null;
    }

    private static int IdOf(object item) => ((MergeGameEntity)item).id.Id;

    private async Task ShowAfterDelay(CancellationTokenSource delay, CancellationToken lifetimeToken)
    {
        try
        {
            await Wait.Seconds(IdleDelaySeconds, delay.Token);
            if (!canShowHints())
                return;
            if (isInputActive())
            {
                // With a touch at 1.5 seconds the hint comes after 3 at the earliest. This cancels
                // the present delay too, but nothing awaits it any more.
                Refresh(lifetimeToken);
            }
            else if (SelectHint() is { } hint)
            {
                ActiveHint = hint;
                HintChanged?.Invoke(hint);
            }
        }
        catch (OperationCanceledException) when (delay.IsCancellationRequested)
        {
            // The player has moved on.
        }
        finally
        {
            // After a Refresh the field already holds the newer wait, which must stay.
            if (_idleDelay == delay)
                _idleDelay = null;
            delay.Dispose();
        }
    }
}
