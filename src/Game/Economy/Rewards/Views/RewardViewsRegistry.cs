using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards.Views.Generic;
using ChestType = Oravine.Game.Economy.Rewards.Legacy.ChestType;

namespace Oravine.Game.Economy.Rewards.Views;

/// <summary>The template for one key.</summary>
public record RewardRegistryData<TType, TView>(TType Type, Func<TView> View);

public sealed record RewardRegistryItemData(GiftDataKey Type, Func<RewardItemView> View) : RewardRegistryData<GiftDataKey, RewardItemView>(Type, View);

public sealed record RewardRegistryChestData(ChestType Type, Func<RewardChestView> View) : RewardRegistryData<ChestType, RewardChestView>(Type, View);

public sealed record ContainerView(string Name, Func<BaseContainerView> View);

/// <summary>Names the template of each kind of reward; a lookup gives the first entry, or null.</summary>
public sealed class RewardViewsRegistry
{
    public List<RewardRegistryItemData> Items { get; init; } = [];

    /// <summary>For rewards that fly out when they are claimed.</summary>
    public List<RewardRegistryItemData> CollectableItems { get; init; } = [];

    public List<ContainerView> ContainerViews { get; init; } = [];

    public List<RewardRegistryChestData> Chests { get; init; } = [];

    public Func<ContainerGenericRewardView>? ContainerGenericRewardView { private get; init; }

    public Func<RewardItemView>? GetItemView(GiftDataKey key) => Items.Find(entry => entry.Type == key)?.View;

    public Func<RewardItemView>? GetCollectableItemView(GiftDataKey key) => CollectableItems.Find(entry => entry.Type == key)?.View;

    public Func<BaseContainerView>? GetContainerViewData(string containerName) => ContainerViews.Find(entry => entry.Name == containerName)?.View;

    public Func<RewardChestView>? GetChestView(ChestType type) => Chests.Find(entry => entry.Type == type)?.View;

    public Func<ContainerGenericRewardView>? GetGenericRewardView() => ContainerGenericRewardView;
}
