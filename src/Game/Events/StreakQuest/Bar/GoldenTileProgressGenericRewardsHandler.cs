using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Economy.Rewards.Views.Holders;

namespace Oravine.Game.Events.StreakQuest.Bar;

/// <summary>Shows and pays the steps whose rewards are more than plain gifts. Packs that it has paid unseen wait until all points have been moved.</summary>
public sealed class GoldenTileProgressGenericRewardsHandler : Component
{
    private readonly RewardsHolderView _rewardsHolderView = RewardHolders.Row(112, 4);
    private readonly Scenario _rewardInScenario;
    private readonly Scenario _claimBasicRewardScenario;
    private readonly Scenario _claimChestScenario;
    private IGenericRewardsDataFlowHandler _genericRewardsDataHandler = null!;
    private ILogger _logger = null!;
    private List<IGenericRewardData> _pendingPlayableRewards = [];

    public GoldenTileProgressGenericRewardsHandler()
    {
        var rewards = _rewardsHolderView.Element;
        _rewardInScenario = new() { _ => rewards.PopIn() };
        _claimBasicRewardScenario = new() { _ => rewards.Jump(0.2f, 0.3f), _ => rewards.PopOut() };
        _claimChestScenario = new() { _ => rewards.Jump(0.35f, 0.5f), _ => rewards.PopOut() };
        Element = new("Quest rewards") { Content = [rewards, _rewardInScenario, _claimBasicRewardScenario, _claimChestScenario, this] };
    }

    public Slot Element { get; }

    [Inject]
    public void Inject(IGenericRewardsDataFlowHandler genericRewardsDataHandler, ILogger logger) =>
        (_genericRewardsDataHandler, _logger) = (genericRewardsDataHandler, logger);

    public Task InitRewardsView(GenericRewardsData rewards)
    {
        _rewardsHolderView.SetRewards(rewards);
        return _rewardInScenario.ExecuteCommandsSafe();
    }

    /// <summary>Without any rewards it logs that and goes on.</summary>
    /// <param name="claimSilently">Whether packs wait for <see cref="PlayPendingPlayableRewardAnimations"/>.</param>
    public Task ClaimTileReward(GenericRewardsData? rewards, bool claimSilently)
    {
        var reason = rewards == null ? "GenericRewardsData is null" : rewards.Rewards == null ? "List<IGenericRewardData> is null" : rewards.Rewards.Count == 0 ? "rewards count is 0" : null;
        if (reason == null)
            return ClaimReward(rewards!.Rewards!, claimSilently);
        _logger.Error(
            $"Attempted to grant golden tile rewards, but an error occured: {reason}. No user flow affected but user is not granted with any rewards.", "Rewards");
        return Task.CompletedTask;
    }

    public void PlayPendingPlayableRewardAnimations()
    {
        if (_pendingPlayableRewards.Count == 0)
            return;
        var rewards = _pendingPlayableRewards;
        _pendingPlayableRewards = [];
        _genericRewardsDataHandler.PlayRewardsClaim(rewards, CreatePayload()).Forget();
    }

    private static InventoryUpdatePayload CreatePayload() => InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.GoldenCollection);

    private async Task ClaimReward(List<IGenericRewardData> rewards, bool claimSilently)
    {
        var payload = CreatePayload();
        if (!claimSilently)
            _genericRewardsDataHandler.QueueRewards(rewards, payload);
        await (rewards[0] is GenericRewardChestData ? _claimChestScenario : _claimBasicRewardScenario).ExecuteCommandsSafe();
        if (!claimSilently)
        {
            await _genericRewardsDataHandler.PlayRewardsClaim(rewards, payload);
            return;
        }

        _genericRewardsDataHandler.ProcessClaimImmediateRewards(rewards, payload);
        _pendingPlayableRewards.AddRange(RewardsUtil.GetImmediatePlayableRewards(rewards, aggregate: true));
    }
}
