using Oravine.Game.Base.Common;
using Oravine.Game.LiveOps;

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
            if (!IsOwner || !await LeaveEvent())
                return;
            await PayFinishedTasks();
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

    /// <returns>Whether its time is up.</returns>
    private async Task<bool> LeaveEvent()
    {
        // An event that the backend takes back, or that has failed, comes again or not; nobody is told.
        if (timeProvider.ServerTimeInMilliseconds < Data.EndDate)
        {
            await eventEnd.ExitExpeditionAsync();
            eventEnd.PayPendingRewards().Forget(LogTag);
            return false;
        }

        await eventEnd.PayPendingRewards();
        await eventEnd.Tell(_playerDataModel, Data.Priority ?? 0);

        // Rewards are shown in the lobby, and a player who was inside has only now come there. What is left when the game ends comes with the next start.
        await eventEnd.PayParkedRewards();
        return true;
    }

    // The backend knows the tasks for as long as the event is listed. If the game ends before all is paid, the next start goes on.
    private async Task PayFinishedTasks()
    {
        var lists = Data.Config.Chapters.FindAll(chapter => _playerDataModel.IsChapterVisited(chapter.ChapterId!)).ConvertAll(chapter => chapter.AchievementId);
        await finishedTasks.UntilPaid(dataProvider.GetChapterAchievementsInstanceId(dataProvider.CurrentChapterId));
        DeinitializeEvent();
        await finishedTasks.Pay(lists.OfType<string>().Where(id => id != ""));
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
