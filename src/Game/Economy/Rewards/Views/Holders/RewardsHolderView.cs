/*
 * Shows a bundle of rewards on a screen. SetRewards clears the former views, merges the rewards
 * and sends each through CreateView, which picks the method of RewardsHolder for its kind;
 * AttachViewToContainer then puts the wrapper in its place. Settings are read while the views are
 * made, so a change reaches the screen with the next SetRewards. SetRewardsAsync does the same and
 * then waits for the looks.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards.Legacy;
using Oravine.Game.Economy.Rewards.Views.Generic;

namespace Oravine.Game.Economy.Rewards.Views.Holders;

/// <summary>The reward with this index stands in a place of its own.</summary>
public sealed record DynamicRewardContainer(int Index, Element? Container);

/// <summary>Shows a bundle with a view for each of its rewards, equal packs merged. <see cref="RewardHolders"/> builds the usual ones.</summary>
public class RewardsHolderView(EntityWrappers entityWrappers) : RewardsHolderViewBase(entityWrappers)
{
    private const string Tag = "rewards";

    public IReadOnlyList<DynamicRewardContainer> DynamicRewardContainers { get; init; } = [];

    public bool HideRewards { get; set; }

    public bool IgnoreRewardSiblingIndexModification { get; init; }

    /// <summary>For the views that are made from now on.</summary>
    public GenericViewSettings Settings { get; set; } = new();

    /// <summary>The bundle that was given last.</summary>
    public GenericRewardsData? RewardsData { get; private set; }

    public override void SetRewards(
        GenericRewardsData? rewardsData, TooltipAnalyticData tooltipAnalyticData = default, TooltipViewPayload? tooltipView = null)
    {
        RewardsHolder.ClearViews();
        RewardsData = rewardsData;
        // The scale is kept in Settings, so it also holds for later bundles that come without a
        // tooltip view.
        if (tooltipView is { ShouldOverrideTooltipScale: true })
            Settings = Settings with { ShouldOverrideTooltipScale = true, NewTooltipScale = tooltipView.NewTooltipScale };
        if (HideRewards || rewardsData == null)
            return;

        // The index counts the merged rewards, not the entries of the bundle. A reward whose view
        // can't be made still uses up its index: if number 0 fails, the next one keeps index 1.
        foreach (var (index, reward) in RewardsUtil.AggregateByType(rewardsData.Rewards).Index())
        {
            // An unknown kind ends the loop: the views made before it stay, and the rewards after
            // it are not reached.
            if (reward is not (GenericRewardData or LegacyChestRewardData or GenericRewardChestData or GenericRewardPackData or GenericRewardCardData))
            {
                Logger.Error($"Unrecognized implementation of IGenericRewardData, Type: {reward.Type}, Name: {reward.Name}, The user does not see the rewards", Tag);
                return;
            }

            if (CreateView(reward, tooltipAnalyticData) is { } wrapper)
                AttachViewToContainer(wrapper, index);
        }
    }

    /// <summary>Ends when every look is loaded.</summary>
    public virtual async Task SetRewardsAsync(GenericRewardsData? rewardsData, CancellationToken token = default)
    {
        // Checked first, so that a call cancelled beforehand leaves the former views alone. A
        // later cancellation ends only the waiting; the new views stay.
        token.ThrowIfCancellationRequested();
        SetRewards(rewardsData);
        await RewardsHolder.WaitForInitializationAsync(token);
    }

    public void HideView() => Owner.Active = false;

    public void EnableTooltipButton(bool isEnabled) => Settings = Settings with { EnableTooltipButton = isEnabled };

    public void ClearChildrenViews() => RewardsHolder.ClearChildrenViews();

    /// <summary>
    /// Unlike ClearViews, this destroys the wrappers too, so none of them is queued for reuse.
    /// </summary>
    public void ClearAndDestroyRewards() => RewardsHolder.ClearViewsWithoutReturningToPool().ForEach(wrapper => wrapper.Owner.Destroy());

    public void OverrideEntityView(Func<EntityWrapperView> template) => EntityWrappers!.OverrideEntity(template);

    /// <summary>
    /// Config rewards are GenericRewardData as well and take the first case. After the check in
    /// SetRewards, the last case is left for packs. Chests never show an amount, whatever Settings
    /// say.
    /// </summary>
    private EntityWrapperView? CreateView(IGenericRewardData reward, TooltipAnalyticData analytics) => reward switch
    {
        GenericRewardData item => CreateItemView(item, analytics),
        LegacyChestRewardData chest => RewardsHolder.CreateChestView(chest, analytics with { RewardChest = chest.ChestType.ToString() }),
        GenericRewardChestData chest =>
            RewardsHolder.CreateGenericRewardChestView(chest, Settings with { ShowAmounts = false }, analytics with { RewardChest = chest.Name }),
        GenericRewardCardData card => RewardsHolder.CreateCardItemView(card),
        _ => RewardsHolder.CreateGenericRewardChestView(reward, Settings, analytics),
    };

    private EntityWrapperView? CreateItemView(GenericRewardData item, TooltipAnalyticData analytics)
    {
        var gift = RewardsUtil.CreateGiftDataFromGenericReward(item);
        // The config case has to stand before the dynamic one, or a config of the dynamic type
        // would lose its handling of Min and Max for rewards without a look.
        var wrapper = item switch
        {
            GenericRewardConfigData config => RewardsHolder.CreateConfigItemView(config, Settings, analytics),
            { Type: RewardTypes.Dynamic } => RewardsHolder.CreateGenericRewardView(item, Settings, analytics),
            _ => RewardsHolder.CreateItemView(gift, Settings.ShowAmounts),
        };
        // The event is raised only once a view exists. Chests, cards and packs don't pass through
        // here and raise none in this class.
        if (wrapper == null)
            Logger.Error($"Failed to create item view for dynamic reward: {item.Name}. The user does not see the rewards", Tag);
        else
            RaiseRewardCreated(gift);
        return wrapper;
    }

    private void AttachViewToContainer(EntityWrapperView wrapper, int index)
    {
        // EntityWrappers puts a reused wrapper last in the container, so the order of the bundle
        // is set here.
        if (!IgnoreRewardSiblingIndexModification)
            wrapper.Owner.SiblingIndex = index;
        // The first place with this index counts. If it has no container, the wrapper stays among
        // the others.
        if (DynamicRewardContainers.FirstOrDefault(place => place.Index == index)?.Container is not { } container)
            return;

        container.Active = true;
        // This takes the wrapper out of the common container; EntityWrappers.GetEntity puts it
        // back there when it is used again.
        container.Add(wrapper.Owner);
    }
}
