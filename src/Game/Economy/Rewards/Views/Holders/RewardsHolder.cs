/*
 * Pairs a view from the pool with a wrapper from EntityWrappers and remembers both until they are
 * cleared. The create methods pick the view by the kind of reward and end in Wrap, which attaches
 * and records the pair; only then is the view initialized. Looks load in tasks that are collected
 * here, so that a caller can wait for them. ClearViews closes the round: it destroys the views and
 * hands the wrappers back for the next one.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Rewards.Legacy;
using Oravine.Game.Economy.Rewards.Views.Generic;

namespace Oravine.Game.Economy.Rewards.Views.Holders;

/// <summary>Makes the wrapped views of one holder view, and clears them away. A reward that can't be shown is logged, and null.</summary>
public sealed class RewardsHolder(RewardsPoolController rewardsPool, EntityWrappers entityWrappers, ILogger logger, IGenericRewardAssetsService rewardAssets)
{
    public const string RewardsTag = "Rewards";

    private static readonly GenericViewSettings Flying = new() { HideInfoIcon = true, EnableTooltipButton = false };

    /// <summary>
    /// Views and wrappers are listed apart because they end differently: a view is destroyed, a
    /// wrapper can be used again. RegisterView adds a view without a wrapper.
    /// </summary>
    private readonly List<RewardView> _rewardViews = [];
    private readonly List<EntityWrapperView> _entityViews = [];
    private readonly List<Task> _initializationTasks = [];

    public EntityWrapperView? CreateItemView(GiftData gift, bool showAmounts) =>
        CreateView(rewardsPool.GetRewardItem(gift.GetGiftDataKey()), view => view.Initialize(gift.amount, showAmounts));

    public EntityWrapperView? CreateConfigItemView(GenericRewardConfigData config, GenericViewSettings settings, TooltipAnalyticData analytics)
    {
        // A reward with an asset of its own gets the generic view; the others are turned into a
        // gift, whose key finds the item view.
        if (HasLook(config))
            return CreateGenericRewardView(config, settings, analytics);

        var item = rewardsPool.GetRewardItem(RewardsUtil.CreateGiftDataFromGenericReward(config).GetGiftDataKey());
        // Min is not looked at here: with Amount 0 and Max 0 there is nothing to show, whatever
        // Min is.
        if (item == null || config is { Amount: < 1, Max: 0 })
        {
            logger.Error(item == null ? $"Can't find item view {config}" : "Generic reward config amount, min and max can't equal to 0", RewardsTag);
            return null;
        }

        // Min 5 and Max 10 are shown as a range. Min 5, Max 5 and Amount 0 give the single amount
        // 5, and Amount 3 with Max 0 gives 3.
        return config.Max > 0 && config.Min < config.Max
            ? CreateView(item, view => view.Initialize(config.Min, config.Max, settings.ShowAmounts))
            : CreateView(item, view => view.Initialize(config.Amount < 1 ? config.Max : config.Amount, settings.ShowAmounts));
    }

    public EntityWrapperView? CreateGenericRewardView(IGenericRewardData reward, GenericViewSettings settings, TooltipAnalyticData analytics)
    {
        var wrapper = CreateGenericRewardChestView(reward, settings, analytics);
        if (wrapper == null)
            logger.Error($"Can't find container view of generic rewards for {reward.Name}", RewardsTag);
        return wrapper;
    }

    /// <summary>For packs, too.</summary>
    public EntityWrapperView? CreateGenericRewardChestView(IGenericRewardData reward, GenericViewSettings settings, TooltipAnalyticData analytics)
    {
        if (rewardsPool.GetGenericRewardView() is not { } view)
            return null;

        var wrapper = Wrap(view);
        // The view is wrapped before it is initialized because the scenario key comes from the
        // wrapper. It replaces the key in the caller's settings, even when the wrapper's is empty.
        var loading = view.Initialize(reward, analytics, settings with { ScenarioKey = wrapper.SpecialScenarioKey });
        _initializationTasks.Add(loading);
        // A collectable awaits the loading itself before it flies. For other wrappers it may be
        // that nobody awaits it, as SetRewards returns at once.
        if (wrapper is CollectableEntityWrapperView collectable)
            collectable.SetInitializationTask(loading);
        else
            loading.Forget();
        return wrapper;
    }

    public EntityWrapperView? CreateChestView(LegacyChestRewardData chest, TooltipAnalyticData analytics) => CreateView(
        rewardsPool.GetRewardChest(chest.ChestType), view => view.Initialize(RewardsUtil.CreateGiftDataListFromGenericRewardsList(chest.Items), analytics));

    public EntityWrapperView? CreateCardItemView(GenericRewardCardData card) =>
        CreateView(rewardsPool.GetRewardsContainer("card"), view => view.Initialize(card.Name));

    /// <summary>
    /// Rewards without a view and wrappers of another kind drop out, so the list can be shorter
    /// than the bundle. A wrapper that drops out for its kind is still recorded, and goes with the
    /// next ClearViews.
    /// </summary>
    public IReadOnlyList<CollectableEntityWrapperView> CreateCollectableEntities(GenericRewardsData rewards) =>
        [.. RewardsUtil.GetCollectablesAggregatedRewards(rewards.Rewards).Select(CreateEntityWrapperView).OfType<CollectableEntityWrapperView>()];

    public void RegisterView(RewardView view) => _rewardViews.Add(view);

    /// <summary>Until the looks that are being loaded now are there.</summary>
    public async Task WaitForInitializationAsync(CancellationToken token)
    {
        // The loop runs over a copy, since views may be made or cleared during an await, and a
        // changed list would break the enumeration. Loads that start meanwhile are not waited for.
        foreach (var task in _initializationTasks.ToArray())
            await task.WaitAsync(token);
    }

    public void ClearViews() => ClearViewsWithoutReturningToPool().ForEach(entityWrappers.Return);

    /// <returns>The wrappers, which are the caller's now.</returns>
    public List<EntityWrapperView> ClearViewsWithoutReturningToPool()
    {
        foreach (var view in _rewardViews.Where(view => view.Exists()))
        {
            view.OnDespawned();
            view.Owner.Destroy();
        }

        // Copied before the field is cleared, or the caller would get an empty list.
        List<EntityWrapperView> wrappers = [.. _entityViews];
        _initializationTasks.Clear();
        _rewardViews.Clear();
        _entityViews.Clear();
        return wrappers;
    }

    /// <summary>Hides whatever stands in the container, whoever put it there.</summary>
    public void ClearChildrenViews()
    {
        // The lists stay as they are, so the holder's own views are still destroyed by a later
        // ClearViews. The wrappers are only switched off here, not queued for reuse.
        foreach (var wrapper in entityWrappers.RewardsContainer.GetAllBelow<EntityWrapperView>(inactive: true))
        {
            foreach (var view in wrapper.GetAllBelow<RewardView>(inactive: true))
                view.OnDespawned();
            wrapper.Owner.Active = false;
        }
    }

    private bool HasLook(IGenericRewardData reward) => rewardAssets.GetAsset(reward.Name, IGenericRewardAssetsService.RewardKey) != null;

    private EntityWrapperView? CreateEntityWrapperView(IGenericRewardData reward)
    {
        if (HasLook(reward))
            return CreateGenericRewardView(reward, Flying, default);

        // Only the first gift gets a view. A reward that yields no gift gives null, which
        // CreateCollectableEntities filters out.
        return RewardsUtil.GetAggregatedGiftsFromGenericRewards(new([reward])) is [var gift, ..]
            ? CreateView(rewardsPool.GetRewardCollectableItem(gift.GetGiftDataKey()), view => view.Initialize(gift.amount, showText: true))
            : null;
    }

    private EntityWrapperView? CreateView<T>(T? view, Action<T> initialize) where T : RewardView
    {
        if (view == null)
            return null;

        var wrapper = Wrap(view);
        initialize(view);
        return wrapper;
    }

    private EntityWrapperView Wrap(RewardView view)
    {
        // A reused collectable may still hold the loading task of its former reward and would wait
        // for it. A generic view sets its own task after this, so the reset has to stay in front.
        var wrapper = entityWrappers.GetEntity();
        (wrapper as CollectableEntityWrapperView)?.SetInitializationTask(null);
        // With an overridden entity the same wrapper is recorded once for each reward;
        // EntityWrappers.Return ignores it.
        _entityViews.Add(wrapper);
        wrapper.Attach(view.Owner);
        RegisterView(view);
        return wrapper;
    }
}
