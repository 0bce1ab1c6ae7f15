using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Events.SeasonPass.Popups;

namespace Oravine.Game.Events.SeasonPass.Ending;

/// <summary>What all steps of a pass's end work with.</summary>
public sealed record QiroPassEnding(
    QiroPassLiveOpData Data, ILogger Logger, IGameStateManager GameStateManager, IOfflineService OfflineService, CancellationToken CancellationToken);

/// <summary>
/// One step of a pass's end. A pop-up that vanishes without the player having closed it comes again as soon as the player
/// is in the lobby and online. A step that fails is logged, and the next one follows; only a cancellation ends them all.
/// </summary>
public abstract class QiroPassBaseChainCommand(QiroPassEnding ending)
{
    protected QiroPassLiveOpData Data => ending.Data;

    private bool CanRetryInLobby => ending.GameStateManager.GameState == GameState.LOBBY && !ending.OfflineService.IsOffline;

    public async Task ExecuteAsync()
    {
        try
        {
            await ExecuteInternal();
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            ending.Logger.Error($"Error executing Qiro Pass V2 command: {e}", QiroPassLiveOpConst.Tag);
        }
    }

    protected abstract Task ExecuteInternal();

    /// <summary>Shows a pop-up until its own signal tells that the player is done with it.</summary>
    protected async Task ShowUntilClosedAsync<TClosedSignal>(IQiroPassViewController popup) where TClosedSignal : IdentitySignal<string>, new()
    {
        var isClosedByUser = false;
        using var subscriptions = new Subscriptions().On(SignalBus.Get<TClosedSignal>(), Data.EventId, () => isClosedByUser = true);
        do
        {
            popup.Show(QiroPassAnalyticsConst.EventEnd);
            await Wait.Until(() => isClosedByUser || !popup.IsDisplayed, ending.CancellationToken);
        }
        while (!isClosedByUser && await TryWaitForLobbyToRetryAsync(() => isClosedByUser));
    }

    /// <summary>Whether the step is to be tried again. One that was given up in the lobby is not.</summary>
    protected async Task<bool> TryWaitForLobbyToRetryAsync(Func<bool> isDone)
    {
        if (CanRetryInLobby)
        {
            ending.Logger.Error(
                $"{GetType().Name} was dismissed in lobby without being completed, continuing the end flow. EventId: {Data.EventId}", QiroPassLiveOpConst.Tag);
            return false;
        }

        await Wait.Until(() => isDone() || CanRetryInLobby, ending.CancellationToken);
        return !isDone();
    }

    protected Task WaitUntil(Func<bool> condition) => Wait.Until(condition, ending.CancellationToken);
}
