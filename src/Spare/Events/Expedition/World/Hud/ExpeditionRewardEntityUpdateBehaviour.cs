/*
 * Fills reward places beside a progress bar with what a mission pays. Init collects the places and
 * has to come first, since RunBehaviour does nothing without any. RunBehaviour keeps its own count
 * of missions, which may lag behind the data when several are completed at once, and so presents
 * them one by one. It plays the outro, picks the rewards of the counted mission and leaves the
 * places and the intro to ShowRewards.
 */
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Views.Generic;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.Utilities;

namespace Oravine.Game.Events.Expedition.World.Hud;

/// <summary>Shows what the current mission of a bar pays, in places of its own beside the bar.</summary>
public sealed class ExpeditionRewardEntityUpdateBehaviour(ProgressSequenceState behaviourRunType)
    : GenericAdditionalBehaviourComponent<ProgressBarData, ProgressSequenceState, ProgressConfiguration>(behaviourRunType)
{
    private readonly List<RewardItem> _rewardItems = [];
    private int _currentMissionIndex;

    /// <summary>The only place, where there is no list of them.</summary>
    public SceneObject? RewardEntityHolder { get; init; }

    public IReadOnlyList<SceneObject> RewardEntityHolderList { get; init; } = [];

    public ScenarioBase? SingleRewardPresenting { get; init; }

    public ScenarioBase? MultiRewardsPresenting { get; init; }

    public ScenarioBase? IntroScenario { get; init; }

    public ScenarioBase? OutroScenario { get; init; }

    public bool EnableTooltip { get; init; }

    public override void Init(ProgressConfiguration config, IErrorReporter errorReporter, ProgressBarData data)
    {
        // Cleared so that a second Init doesn't list the same places twice.
        _rewardItems.Clear();
        // A filled list wins over the single holder; with neither, there are no places.
        IEnumerable<SceneObject> holders = RewardEntityHolderList.Count > 0 ? RewardEntityHolderList : RewardEntityHolder is { } single ? [single] : [];
        foreach (var holder in holders)
        {
            if (holder.Get<GenericRewardView>() is { } view)
            {
                _rewardItems.Add(new(view, holder));
                view.ShowTooltip();
                continue;
            }

            // A holder without a view is reported and left out, and the others still serve.
            errorReporter.ReportError(
                ReportLogTag.ProgressBarKit, nameof(ExpeditionRewardEntityUpdateBehaviour), nameof(Init),
                $"Reward entity holder is missing IRewardEntityView component in {holder.Name} game object", "", ELogType.Error, ErrorSource.CUSTOM, "",
                nameof(Init));
        }
    }

    public override async Task RunBehaviour(ProgressBarData data, ProgressSequenceState runType)
    {
        if (_rewardItems.Count == 0)
            return;

        var isInit = runType == ProgressSequenceState.Init;
        // The Init run takes the number from the data; each later run moves on by one. It is read
        // again after the outro, so runs must not overlap.
        _currentMissionIndex = isInit ? data.MissionIndex : _currentMissionIndex + 1;
        if (!isInit)
            await OutroScenario.ExecuteCommandsSafe();
        if (data.DynamicRewards is not { } rewards)
            return;

        // If the data is at mission 5 and the count at 4, the rewards come from completed mission
        // 4. The next run reaches 5 and uses the data's own.
        if (data.MissionIndex != _currentMissionIndex)
        {
            // The counted mission has to be among the completed ones, or First throws.
            var completed = (data.CompletedMissions ?? []).First(mission => mission.MissionIndex == _currentMissionIndex);
            rewards = completed.DynamicRewards ?? completed.Rewards ?? [];
        }

        // Passes a new list, so that the sorting doesn't touch the mission's own.
        ShowRewards([.. rewards], isInit);
    }

    private void ShowRewards(List<IGenericRewardData> rewards, bool isInit)
    {
        if (rewards.Count > 0)
            (rewards.Count == 1 ? SingleRewardPresenting : MultiRewardsPresenting).ExecuteSafe();
        // Sorted before the loop, because the position in the list decides which place a reward
        // gets.
        ExpeditionRewardsHelper.SortRewardsInsideExpedition(rewards);
        foreach (var (index, item) in _rewardItems.Index())
        {
            // With one reward and three places, the last two are turned off.
            if (index >= rewards.Count)
            {
                item.Holder.Active = false;
                continue;
            }

            item.RewardEntityView.Initialize(rewards[index], default, new() { HideInfoIcon = true, ShowAmounts = false, EnableTooltipButton = true });
        }

        // With four rewards for three places, the first three are shown, but without tooltips or
        // intro.
        if (rewards.Count == 0 || rewards.Count > _rewardItems.Count)
            return;
        if (EnableTooltip)
            _rewardItems.ForEach(item => item.RewardEntityView.ShowTooltip());
        // The intro answers the outro, which the Init run has not played either.
        if (!isInit)
            IntroScenario.ExecuteSafe();
    }

    private sealed record RewardItem(GenericRewardView RewardEntityView, SceneObject Holder);
}
