using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards.Views.Holders;

namespace Oravine.Game.Events.VanityIsland.Views;

/// <summary>A stage in the store, with its cards and its reward.</summary>
public sealed class VanityIslandStoreSectionView(LocalizedText titleText, RewardsHolderViewBase rewardsHolder) : Component
{
    private IReadOnlyDictionary<string, VanityIslandStoreItemView> _itemsView = new Dictionary<string, VanityIslandStoreItemView>();
    private VanityIslandViewData _islandViewData = null!;
    private VanityIslandSectionViewData _currentData = null!;
    private int _index;

    /// <summary>Where the reward flies from.</summary>
    public required Element CollectAnimationAnchor { get; init; }

    public required SceneObject ItemsParent { get; init; }

    public ScenarioBase? ActiveIdleScenario { get; init; }

    public ScenarioBase? ActiveToCompleteScenario { get; init; }

    public ScenarioBase? CompletedIdleScenario { get; init; }

    public void InitializeData(VanityIslandViewData islandViewData, VanityIslandSectionViewData section, int index) =>
        (_islandViewData, _currentData, _index) = (islandViewData, section, index);

    /// <param name="shouldShowComplete">Something here was just built.</param>
    public async Task InitializeView(IReadOnlyDictionary<string, VanityIslandStoreItemView> items, bool isLock, bool shouldShowComplete)
    {
        _itemsView = items;
        titleText.SetLocalization("feature_vanity_shop_stage", "Stage {0}", _index + 1);
        foreach (var item in items.Values)
            item.InitializeView(isLock).Forget(VanityIslandLiveOp.LogTag);
        rewardsHolder.SetRewards(_currentData.Reward, new("", _islandViewData.Id, _index, ExtraAnalytics: _islandViewData.AnalyticParams));
        await (_currentData.Completed.Value && !shouldShowComplete ? CompletedIdleScenario : ActiveIdleScenario).ExecuteCommandsSafe();
    }

    public Task CompleteSection() => ActiveToCompleteScenario.ExecuteCommandsSafe();

    public async Task UnlockItems(CancellationToken cancellationToken)
    {
        foreach (var item in _currentData.Items.Where(item => !item.Completed.Value))
        {
            if (cancellationToken.IsCancellationRequested)
                return;
            await _itemsView[item.Name].UnlockItem(cancellationToken);
        }
    }
}
