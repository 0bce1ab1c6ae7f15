/*
 * Turns the opening and closing of the store into one task that a script can wait for. The task
 * ends on the close signal or on the command's refusal, whichever comes first, and one opening at
 * a time is allowed.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Store;

namespace Oravine.Game.Events.MiniGames.Scripted;

/// <summary>Lets a scripted mini-game send a player who lacks coins to the store.</summary>
public interface IDynamicMiniGameStorePresenter
{
    /// <summary>Ends when the store has closed, or at once when none opens.</summary>
    Task OpenOutOfCoins();
}

/// <inheritdoc cref="IDynamicMiniGameStorePresenter"/>
public sealed class DynamicMiniGameStorePresenter(IActionSequencerService sequencer) : IDynamicMiniGameStorePresenter
{
    private bool _opening;

    public async Task OpenOutOfCoins()
    {
        if (_opening)
            throw new InvalidOperationException("The out-of-coins store is already open.");

        // Without layering the player gets a floating message and the task ends at once, with
        // _opening untouched.
        if (!sequencer.IsLayeringEnabled)
        {
            SignalBus.Get<ShowOfflineFloatingMessageSignal>().Invoke(FloatingMessageType.InsufficientCoins);
            return;
        }

        _opening = true;
        try
        {
            var closed = new TaskCompletionSource();
            // Both listeners are in place before Execute, so an answer given during that call is
            // not lost. TrySetResult lets a second answer pass, where SetResult would throw.
            using var subscriptions = new Subscriptions().On<CloseStoreSignal>(() => closed.TrySetResult());
            var command = new OutOfCoinsStoreCommand(OpenStoreReason.DynamicMiniGame);
            command.Refused += () => closed.TrySetResult();
            command.Execute();
            await closed.Task;
        }
        finally
        {
            _opening = false;
        }
    }
}

[RootInstaller]
public sealed class DynamicMiniGameStoreInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<DynamicMiniGameStorePresenter>().As<IDynamicMiniGameStorePresenter>();
}
