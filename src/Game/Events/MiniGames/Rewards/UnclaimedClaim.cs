using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Economy.Rewards.Unclaimed;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Events.MiniGames.Rewards;

/// <summary>Hands rewards to the pop-up of unclaimed rewards, one claim at a time, and waits until the player has taken them.</summary>
public sealed class UnclaimedClaim(IGameStateManager gameStateManager, ILevelRecoveryModeStateProvider levelRecovery)
{
    private TaskCompletionSource? _running;
    private TaskCompletionSource? _claimed;

    /// <summary>False when it was cancelled, or when another claim was running; that one is over then, and nothing of this one was claimed.</summary>
    /// <param name="createRequest">Makes the request, which must call the given action in the end.</param>
    public async Task<bool> Run(Func<Action, UnclaimedRewardsPayloadData> createRequest)
    {
        if (_running is { } other)
        {
            await other.Task;
            return false;
        }

        var ended = _running = new();
        try
        {
            var claimed = _claimed = new();
            var request = createRequest(() => claimed.TrySetResult());

            // A restored level comes before the lobby, where the pop-up belongs.
            if (gameStateManager.GameState != GameState.LOBBY && levelRecovery.IsSnapshotLoaded)
                await NextReturnToLobby();
            SignalBus.Get<ShowUnclaimedRewardsSignal>().Invoke(request);
            await claimed.Task;
            return true;
        }
        catch (OperationCanceledException) when (_claimed?.Task.IsCanceled == true)
        {
            return false;
        }
        finally
        {
            // After a failure too, or all later claims would wait for ever.
            _running = null;
            ended.SetResult();
        }
    }

    /// <summary>Waits no longer for the player.</summary>
    public void Cancel() => _claimed?.TrySetCanceled();

    private static async Task NextReturnToLobby()
    {
        var returned = new TaskCompletionSource();
        using var subscriptions = new Subscriptions().On<ReturnToLobbySignal>(() => returned.TrySetResult());
        await returned.Task;
    }
}
