/*
 * Plays the life of one prize. Initialize keeps the bundle, shows its views and runs the arrival
 * and then the idle scenario; PlayClaimAnimation, which needs that bundle, runs a claim scenario
 * while the collectables view flies out the same rewards. ShowCompleted ends it, alone or as the
 * last step of a claim.
 */
using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Economy.Rewards.Views.Holders;

/// <summary>A prize that arrives, waits, and flies out when it is claimed.</summary>
public sealed class FlyoutCollectableView(EntityWrappers entityWrappers, CollectablesView collectablesView) : RewardsHolderView(entityWrappers)
{
    private GenericRewardsData? _rewards;

    public ScenarioBase? RewardInScenario { get; init; }

    public ScenarioBase? RewardIdleScenario { get; init; }

    public ScenarioBase? ClaimBasicRewardScenario { get; init; }

    public ScenarioBase? ClaimChestScenario { get; init; }

    public ScenarioBase? CompleteScenario { get; init; }

    public async Task Initialize(GenericRewardsData? rewards)
    {
        _rewards = rewards;
        if (rewards == null)
        {
            Logger.Error("FlyoutCollectableView: _rewards is null during InitRewardsView.");
            return;
        }

        SetRewards(rewards);
        await RewardInScenario.ExecuteCommandsSafe();
        await RewardIdleScenario.ExecuteCommandsSafe();
    }

    public async Task PlayClaimAnimation(bool shouldComplete)
    {
        // Without a bundle the claim scenario still plays, with nothing to fly out.
        var rewards = _rewards ?? new([]);
        // The first reward alone decides: a chest before a token plays the chest's scenario, a
        // token before a chest the basic one.
        var claim = rewards.Rewards is [GenericRewardChestData, ..] ? ClaimChestScenario : ClaimBasicRewardScenario;
        await Task.WhenAll(claim.ExecuteCommandsSafe(), collectablesView.PlayCollectAnimation(Owner.WorldPosition, rewards));
        if (shouldComplete)
            await ShowCompleted();
    }

    public Task ShowCompleted() => CompleteScenario.ExecuteCommandsSafe();
}
