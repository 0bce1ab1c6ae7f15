using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Promotions;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Events.Expedition.Chapters;

/// <summary>
/// Pays at the event's end what was finished in any chapter and not taken there. During the event only the list of the chapter
/// that is played runs, so the others are called back for it: each list that is over pays and ends by itself.
/// </summary>
public sealed class ExpeditionFinishedTasks(
    IExpeditionChapterAchievementsActivator activator, ILiveOpsService liveOps, IGameShutdownCancellationTokenProvider shutdownTokenProvider)
{
    private const string ListType = "achievements";

    /// <summary>The player has taken what this one pays. One that doesn't run has nothing more to pay for now.</summary>
    public Task UntilPaid(string? listId) =>
        string.IsNullOrEmpty(listId) ? Task.CompletedTask : Wait.Until(() => !liveOps.IsEventActive(listId), shutdownTokenProvider.Token);

    /// <summary>All at once, so that the player takes everything in one window.</summary>
    public Task Pay(IEnumerable<string> listIds) => Task.WhenAll(listIds.Select(Pay));

    private async Task Pay(string listId)
    {
        // One with nothing to pay may come and go within a frame.
        var hasArrived = false;
        using var subscriptions = new Subscriptions().On(SignalBus.Get<PromotionRegisterSignal>(), ListType, promotion => hasArrived |= promotion.Id == listId);
        activator.ActivateAchievementsForChapter(listId);
        try
        {
            await Wait.Until(() => hasArrived, shutdownTokenProvider.Token);
            await UntilPaid(listId);
        }
        finally
        {
            activator.DeactivateAchievementsForChapter(listId);
        }
    }
}
