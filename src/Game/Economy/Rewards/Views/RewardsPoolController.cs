using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Rewards.Views.Generic;
using ChestType = Oravine.Game.Economy.Rewards.Legacy.ChestType;

namespace Oravine.Game.Economy.Rewards.Views;

/// <summary>Hands out a view for each kind of reward; one without a template is logged, and null.</summary>
public sealed class RewardsPoolController(
    RewardViewsRegistry registry,
    RewardsFactory<RewardItemView> items,
    RewardsFactory<RewardChestView> chests,
    RewardsFactory<ContainerGenericRewardView> genericViews,
    RewardsFactory<BaseContainerView> containers,
    ILogger logger)
{
    public const string RewardsTag = "Rewards";

    public BaseContainerView? GetRewardsContainer(string containerName) =>
        Create(containers, registry.GetContainerViewData(containerName), nameof(GetRewardsContainer), containerName);

    public RewardItemView? GetRewardItem(GiftDataKey key) => Create(items, registry.GetItemView(key), nameof(GetRewardItem), key);

    public RewardItemView? GetRewardCollectableItem(GiftDataKey key) =>
        Create(items, registry.GetCollectableItemView(key), nameof(GetRewardCollectableItem), key);

    public RewardChestView? GetRewardChest(ChestType type) => Create(chests, registry.GetChestView(type), nameof(GetRewardChest), type);

    public ContainerGenericRewardView? GetGenericRewardView() =>
        Create(genericViews, registry.GetGenericRewardView(), nameof(GetGenericRewardView), key: null);

    private T? Create<T>(RewardsFactory<T> factory, Func<T>? prefab, string lookup, object? key) where T : RewardView
    {
        if (prefab != null)
            return factory.Create(prefab);

        logger.Error($"{lookup} didn't find any prefab{(key == null ? "" : $" with the key: {key}")}", RewardsTag);
        return null;
    }
}
