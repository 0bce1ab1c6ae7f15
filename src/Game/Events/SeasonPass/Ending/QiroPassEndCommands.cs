using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Events.SeasonPass.Popups;
using Oravine.Game.Events.SeasonPass.Rewards;
using Oravine.Game.LiveOps.Activation;

namespace Oravine.Game.Events.SeasonPass.Ending;

/// <summary>Tells the player that the pass is over.</summary>
public sealed class QiroPassShowEndPopupCommand(QiroPassEnding ending, IQiroPassViewController popup) : QiroPassBaseChainCommand(ending)
{
    protected override Task ExecuteInternal() => ShowUntilClosedAsync<QiroPassEndPopupClosedSignal>(popup);
}

/// <summary>Lets a buyer take what the vault has gathered; the pop-up grants it.</summary>
public sealed class QiroPassCollectBonusVaultCommand(QiroPassEnding ending, IQiroPassViewController popup, IQiroPassRewardsController rewards, bool isPurchased)
    : QiroPassBaseChainCommand(ending)
{
    private bool MustBeCollected => isPurchased && !rewards.IsRewardAlreadyClaimed(rewards.GetBonusVaultReward().Id) && Data.IsBonusVaultOpen();

    protected override Task ExecuteInternal() => MustBeCollected ? ShowUntilClosedAsync<QiroPassBonusVaultPopupClosedSignal>(popup) : Task.CompletedTask;
}

/// <summary>Hands over what was left on the path: the pop-up grants the plain rewards, and chests and packs are opened after it.</summary>
public sealed class QiroPassEndEventRewardsCommand(
    QiroPassEnding ending, IQiroPassViewController popup, IQiroPassRewardsController rewards, IGenericRewardsDataFlowHandler rewardsFlow, IActionSequencerService sequencer)
    : QiroPassBaseChainCommand(ending)
{
    private const int DefaultPriority = 1001;

    protected override async Task ExecuteInternal()
    {
        if (rewards.GetUnclaimedRewards().Count == 0)
            return;
        await ShowUntilClosedAsync<QiroPassClaimRewardsPopupClosedSignal>(popup);
        await ClaimChestsAsync();
    }

    private async Task ClaimChestsAsync()
    {
        while (PrepareChestClaimingActions() is { } last)
        {
            await WaitUntil(() => last.IsCompleted || last.IsCancelled);
            if (last.IsCompleted || !await TryWaitForLobbyToRetryAsync(static () => false))
                return;
        }
    }

    /// <summary>The last action, or none when nothing is left.</summary>
    private QiroPassEndEventChestAction? PrepareChestClaimingActions()
    {
        var unclaimed = rewards.GetUnclaimedRewards().FindAll(reward => reward.RewardsData is { Rewards.Count: > 0 });
        var packs = unclaimed.FindAll(reward => reward.RewardsData!.Rewards.Exists(item => item is GenericRewardPackData));
        var chests = unclaimed.FindAll(reward => reward.RewardsData!.Rewards.Exists(item => item is GenericRewardChestData));
        QiroPassEndEventChestAction? last = null;
        foreach (var reward in packs.Union(chests))
            sequencer.AddAction(SequenceKind.Lobby, last = new(Data.EventId, Data.Priority ?? DefaultPriority, rewards, rewardsFlow, reward));
        return last;
    }
}

/// <summary>Ends the pass at the backend, which lists it no longer then.</summary>
public sealed class QiroPassEndCommand(QiroPassEnding ending, ILiveOpsActivationService activation, ITimeProvider time, Action onEndCompleted)
    : QiroPassBaseChainCommand(ending)
{
    protected override Task ExecuteInternal()
    {
        activation.DeactivateLiveOps(Data.EventId, Data.ParentEventId, completed: true);
        SignalBus.Get<QiroPassCompletedMetricSignal>().Invoke(time.ServerTimeInMilliseconds > Data.EndDate);
        onEndCompleted();
        return Task.CompletedTask;
    }
}
