/*
 * Fills the reward map with one entry for each pictured item of the rewarded orders, and gives the
 * grand prize to a card of its own. Initialize must come before ShowAsync, which reports the
 * pop-up and starts OpenRewardMapPopup beside the base class's own showing. That method plays the
 * entrance and progress scenarios, rebuilds _items from the orders controller, hands the list to
 * the adapter and scrolls. Closing goes the other way, through signals and a closing scenario.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Tutorials;
using Oravine.Game.Events.MergeGames.Assets;
using Oravine.Game.Events.MergeGames.Data;
using Oravine.Game.Events.MergeGames.Orders;
using Oravine.Game.Events.MiniGames;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Events.MergeGames.Views.RewardMap;

/// <summary>The rewards of all orders, the last one on top. The player takes here what was earned.</summary>
public sealed class MergeChainRewardMapView(RewardMapOrdersAdapter ordersAdapter, TimerView? timer) : PopupViewBase
{
    private const string Page = MergeChainLiveOpConst.PageName.RewardsMap;
    private const string Source = MergeChainLiveOpConst.Source.RewardMapButtonClicked;
    /// <summary>
    /// Up to this many entries the list isn't scrolled: 4 stay where they are, 5 are scrolled.
    /// </summary>
    private const int MinItemsToScroll = 4;

    /// <summary>
    /// The adapter keeps this very list and reads its rows from it by index, so the entries and
    /// their order here are what the player sees.
    /// </summary>
    private readonly List<RewardMapItemData> _items = [];
    private IMergeChainOrdersController _orders = null!;
    private MergeChainPreloadedAssetsProvider _assets = null!;
    private IItemDataProvider _itemDataProvider = null!;
    private ILogger _logger = null!;
    private string _eventId = "";
    private string? _impressionSource;

    public event Action? VisibilityChanged;

    /// <summary>The entrance for one reward, for two, and so on; the last one is for all other numbers.</summary>
    public IReadOnlyList<ScenarioBase> PopupOpenScenarios { get; init; } = [];

    public ScenarioBase? CloseScenarios { get; init; }

    public ScenarioBase? ProgressBarScenariosEmpty { get; init; }

    public ScenarioBase? ProgressBarScenariosHalf { get; init; }

    public ScenarioBase? ProgressBarScenariosFull { get; init; }

    /// <summary>How many of the orders before the grand prize are done, from 0 to 1.</summary>
    public float PartOfWay => _orders.OrdersWithRewards.SkipLast(1).ToList() is { Count: > 0 } way ? way.Count(IsCompleted) / (float)way.Count : 1;

    public void Initialize(MergeChainGameViewData game, MiniGamePopupViewData data, ILogger logger)
    {
        (_eventId, _impressionSource, _logger) = (game.EventId, data.ImpressionSource, logger);
        (_orders, _assets, _itemDataProvider) = (game.OrdersController, game.PreloadedAssetsProvider, game.ItemDataProvider);
        timer?.BindTimer(data.TimeLeft);
    }

    public override Task ShowAsync()
    {
        SignalBus.Get<MiniGamePopupShownSignal>().Invoke(_eventId, new(Page, Source));
        // Not awaited, so the base class shows the pop-up while the entrance scenario plays.
        // Failures are caught and logged inside.
        OpenRewardMapPopup().Forget(MergeChainLiveOpConst.Tag);
        return base.ShowAsync();
    }

    public void OnRewardMapCloseClicked()
    {
        SignalBus.Get<MiniGamePopupClickedSignal>().Invoke(_eventId, new(Page, Source, MergeChainLiveOpConst.Buttons.X));
        SignalBus.Get<MiniGamePopupClosedSignal>().Invoke(_eventId, new(Page, Source, MergeChainLiveOpConst.Buttons.X));
        SignalBus.Get<MergeChainCloseRewardMapSignal>().Invoke();
        CloseScenarios.ExecuteSafe();
    }

    /// <summary>
    /// Raised without a value both here and on disable, so a listener has to look up whether the
    /// map is visible.
    /// </summary>
    protected override void OnEnable() => VisibilityChanged?.Invoke();

    protected override void OnDisable() => VisibilityChanged?.Invoke();

    protected override void OnDestroy() => timer?.UnBindTimer();

    private async Task OpenRewardMapPopup()
    {
        try
        {
            var count = _orders.OrdersWithRewards.Count;
            // With three scenarios, one reward takes index 0, two take index 1, and three or more
            // take the last. No reward at all takes the last one too.
            if (PopupOpenScenarios.Count > 0)
                await PopupOpenScenarios[count >= 1 && count < PopupOpenScenarios.Count ? count - 1 : ^1].ExecuteCommandsSafe();
            await SelectProgressScenario().ExecuteCommandsSafe();
            // Built after the scenarios have ended, so the entries show what is completed and
            // claimed at that moment.
            _items.Clear();
            PopulateRewardMapItems();
            ordersAdapter.Initialize(_items);
            SetRewardMapGrandPrize();
            // The target is the first active entry, which is the latest completed order since the
            // list runs backwards. With none active it is the last entry, the earliest order.
            if (_items.Count > MinItemsToScroll)
                ordersAdapter.ScrollTo(GetLastCompletedOrderIndex());
        }
        catch (Exception e)
        {
            // A failure in any step skips the steps after it, and nothing reaches the caller but
            // this log entry.
            _logger.Error($"Error while opening Reward Map Popup: {e.Message}", MergeChainLiveOpConst.Tag);
        }
    }

    private ScenarioBase? SelectProgressScenario()
    {
        var rewarded = _orders.OrdersWithRewards;
        if (!rewarded.Exists(IsCompleted))
            return ProgressBarScenariosEmpty;
        // The last rewarded order is left out of the measure. Of five, a completed fourth gives
        // the full bar, and only the first completed gives half. A single completed order gives
        // half, as there is none before it.
        return rewarded.Count > 1 && IsCompleted(rewarded[^2]) ? ProgressBarScenariosFull : ProgressBarScenariosHalf;
    }

    private bool IsCompleted(OrderData order) => _orders.CompletedOrders.Contains(order.OrderId!);

    private void PopulateRewardMapItems()
    {
        var rewarded = _orders.OrdersWithRewards;
        // Goes from the last order to the first, which puts the last on top. The mission number
        // keeps the forward order: of five orders, index 4 is added first, as mission 5.
        for (var index = rewarded.Count - 1; index >= 0; index--)
        {
            var order = rewarded[index];
            // The grand prize has its own card, and an order without rewards gets none. Both still
            // count in the numbering, so the missions shown can have gaps.
            if (order.OrderId != _orders.GrandPrizeOrder?.OrderId && order.Rewards is { Rewards.Count: > 0 })
                _items.AddRange(CreateItems(order, index + 1, _orders.GetClaimedRewards(order.OrderId), MergeChainRewardMapScrollElement.Regular));
        }
    }

    private void SetRewardMapGrandPrize()
    {
        // Without orders there is no grand prize to show; past this point the code relies on one
        // being there.
        if (_orders.Orders.Count == 0)
            return;
        var order = _orders.GrandPrizeOrder!;
        // FindIndex gives -1 for an order that isn't among the rewarded ones, so its mission
        // number becomes 0.
        var mission = _orders.OrdersWithRewards.FindIndex(other => other.OrderId == order.OrderId) + 1;
        // With no claimed rewards passed, the card falls back to the rewards of the order itself.
        foreach (var item in CreateItems(order, mission, claimedRewards: null, MergeChainRewardMapScrollElement.GrandPrize))
            ordersAdapter.SetRewardMapGrandPrize(item);
    }

    /// <summary>One for each item of the order that has a picture.</summary>
    private IEnumerable<RewardMapItemData> CreateItems(OrderData order, int mission, GenericRewardsData? claimedRewards, MergeChainRewardMapScrollElement type)
    {
        foreach (var itemId in order.Items)
        {
            // An item without a loaded sprite is left out: an order with three items and one
            // missing picture gives two entries.
            if (!_assets.TryGetSprite(_itemDataProvider.GetBoardItemData(itemId).AssetCapability!.AssetKey, out var sprite))
                continue;
            var item = new RewardMapItemData(
                _eventId, _impressionSource, order, sprite, IsCompleted(order), _orders.ClaimedOrders?.Contains(order.OrderId!) == true, mission, claimedRewards,
                new() { ["source"] = _impressionSource });
            item.ElementType = type;
            yield return item;
        }
    }

    // The newest one: the list begins with the last order.
    private int GetLastCompletedOrderIndex() => _items.FindIndex(item => item.IsActive) is >= 0 and var index ? index : _items.Count - 1;
}
