using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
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

    public async Task Pay(IReadOnlyList<string> listIds)
    {
        // One with nothing to pay may come and go within a frame.
        var arrived = new HashSet<string>();
        using var subscriptions = new Subscriptions().On(SignalBus.Get<PromotionRegisterSignal>(), ListType, promotion => arrived.Add(promotion.Id));
        foreach (var id in listIds)
        {
            activator.ActivateAchievementsForChapter(id);
            try
            {
                await Wait.Until(() => arrived.Contains(id), shutdownTokenProvider.Token);
                await UntilPaid(id);
            }
            finally
            {
                activator.DeactivateAchievementsForChapter(id);
            }
        }
    }
}
