using Oravine.Game.Base.Common;
using Oravine.Game.Events.LiveOps;

namespace Oravine.Game.Events.Expedition.LiveOp;

public sealed partial class ExpeditionLiveOp
{
    private readonly Subscriptions _subscriptions = new();

    /// <summary>Another event of the same id may have taken over while this one was still ending.</summary>
    private bool IsOwner => eventEnd.Owner == this;

    protected override void OnEventFailed(string message)
    {
        if (IsOwner && expeditionToken.Token.CanBeCanceled)
            viewController.OnAbortCalled();
    }

    protected override async Task EndAsync()
    {
        try
        {
            if (IsOwner)
                await LeaveEvent();
        }
        catch (OperationCanceledException)
        {
            // The game has ended first.
        }
        catch (Exception failure)
        {
            Logger.Error($"[ExpeditionLiveOp] End event flow failed: {failure}", LogTag);
        }
        finally
        {
            DeinitializeEvent();
        }
    }

    private async Task LeaveEvent()
    {
        // An event that the backend takes back, or that has failed, comes again or not; nobody is told.
        if (timeProvider.ServerTimeInMilliseconds < Data.EndDate)
        {
            await eventEnd.ExitExpeditionAsync();
            eventEnd.PayPendingRewards().Forget(LogTag);
            return;
        }

        await eventEnd.PayPendingRewards();
        await eventEnd.Tell(_playerDataModel, Data.Priority ?? 0);

        // Whoever was inside has only now come to where they are shown. What is not taken before the game ends comes with the next start.
        await eventEnd.PayParkedRewards();
        activationService.DeactivateLiveOps(Id, null, completed: true);
    }

    /// <summary>Ends what belongs to one visit. Also called when the player leaves.</summary>
    private void DeinitializeSession()
    {
        expeditionToken.Cancel();
        viewController.DeinitializeSession();
        glowController.DeInitController();

        // The icon shows where the player has left off.
        if (State == LiveOpEventState.Started)
            viewController.UpdateStage();
    }

    private void DeinitializeEvent()
    {
        _subscriptions.Clear();
        if (!IsOwner)
            return;

        eventEnd.Owner = null;
        foreach (var service in scopedServices)
            service.DeinitializeAsync().Forget(LogTag);
        DeinitializeSession();
        _playerDataModel.DeInitialize();
        activeEvent.UnRegister(Id);
        levelFlow.UnregisterLevelRewards(Settings.CurrencyName);
        viewController.Deinitialize();
    }
}
