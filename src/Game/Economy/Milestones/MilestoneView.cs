using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Views.Holders;

namespace Oravine.Game.Economy.Milestones;

/// <summary>One milestone on a bar: its target, its rewards, and how it is reached and claimed.</summary>
public sealed class MilestoneView : Component
{
    private ProgressBarEventData _progressBarEventData = null!;
    private MilestoneData _data = null!;
    private CollectablesView? _collectablesView;

    public RewardsHolderView? RewardsHolder { get; init; }

    public Label? TargetText { get; init; }

    /// <summary>Where the claimed rewards rise from; the view's own place unless it is set.</summary>
    public SceneObject? RewardsCollectionAnchor { get; init; }

    /// <summary>How a claimed chest is shown.</summary>
    public Func<EntityWrapperView>? OpenedChestWrapperView { get; init; }

    /// <summary>The fill has just come to it.</summary>
    public ScenarioBase? ReachTargetScenario { get; init; }

    /// <summary>It was reached before the bar was shown.</summary>
    public ScenarioBase? ReachedTargetScenario { get; init; }

    public ScenarioBase? ClaimScenario { get; init; }

    public ScenarioBase? ClaimChestScenario { get; init; }

    public ScenarioBase? AutoClaimScenario { get; init; }

    public ScenarioBase? AutoClaimChestScenario { get; init; }

    /// <summary>It was claimed before the bar was shown.</summary>
    public ScenarioBase? ClaimedScenario { get; init; }

    public ScenarioBase? ClaimedChestScenario { get; init; }

    private bool IsChest => _data.Rewards?.Rewards is [GenericRewardChestData, ..];

    public void Initialize(ProgressBarEventData progressBarEventData, MilestoneData data, CollectablesView? collectablesView)
    {
        (_progressBarEventData, _data, _collectablesView) = (progressBarEventData, data, collectablesView);
        TargetText?.Text = $"{data.Target}";
        if (data.Rewards is { Rewards.Count: > 0 })
            RewardsHolder?.SetRewards(data.Rewards, new("", progressBarEventData.EventId, data.Index));
    }

    public void ExecuteReachTargetScenario() => ReachTargetScenario.ExecuteSafe();

    public void ExecuteReachedTargetScenario() => ReachedTargetScenario.ExecuteSafe();

    public void ExecuteAlreadyClaimedScenario()
    {
        ShowOpenedChest();
        (IsChest ? ClaimedChestScenario : ClaimedScenario).ExecuteSafe();
    }

    /// <summary>Ends early, and without a fault, when the view goes.</summary>
    public async Task ExecuteClaimScenario(bool isAutoClaim, bool isLastMilestone)
    {
        var collecting = PlayCollectAnimation(isLastMilestone, isAutoClaim);
        ShowOpenedChest();
        var scenario = isAutoClaim ? IsChest ? AutoClaimChestScenario : AutoClaimScenario : IsChest ? ClaimChestScenario : ClaimScenario;
        var playing = scenario.ExecuteScenarioWithToken(DestroyToken);
        if (isAutoClaim)
            ClaimMilestoneRewards();
        SignalBus.Get<ProgressBarMilestoneClaimedMetricSignal>().Invoke(new(_progressBarEventData, _data.Index, isAutoClaim));
        await Task.WhenAll(collecting, playing);
    }

    /// <summary>What its button calls.</summary>
    public void ClaimMilestoneRewards() => SignalBus.Get<MilestoneClaimedClickedSignal>().Invoke(_progressBarEventData.EventId, _data.Index);

    private async Task PlayCollectAnimation(bool isLastMilestone, bool isAutoClaim)
    {
        var rewards = _data.Rewards ?? new([]);
        if (_collectablesView != null)
        {
            await _collectablesView.PlayCollectAnimation((RewardsCollectionAnchor ?? Owner).WorldPosition, rewards)
                .WaitAsync(DestroyToken).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ContinueOnCapturedContext);
        }

        SignalBus.Get<MilestoneCollectableAnimationFinishSignal>().Invoke(_progressBarEventData.EventId, new(rewards, isLastMilestone, isAutoClaim));
    }

    private void ShowOpenedChest()
    {
        if (RewardsHolder == null || OpenedChestWrapperView == null || !IsChest)
            return;
        RewardsHolder.OverrideEntityView(OpenedChestWrapperView);
        RewardsHolder.SetRewards(_data.Rewards);
    }
}
