using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Flights;
using Oravine.Game.Base.Kits.Pools;
using Oravine.Game.Economy.Milestones;

namespace Oravine.Game.Economy.Promotions.Views.Tabs;

/// <summary>A flight from a mission to the tab that it has unlocked.</summary>
public sealed record AnimatingTabUnlockData(int TabIndex, PromotionOfferView Source);

/// <summary>A pop-up that shows the missions of one tab at a time. When a tab unlocks, a key flies to it from the tab before.</summary>
public sealed class TabsPromotionPopupView : DynamicPromotionPopupView
{
    public const string UnlockAnimationItemPoolIdFormat = "UnlockAnimationItemPool_{0}";
    public const int UnlockAnimationItemPoolSize = 3;

    private readonly Queue<int> _tabsGotUnlocked = [];
    private readonly Queue<AnimatingTabUnlockData> _tabsAnimating = [];
    private IObjectPool _poolService = null!;
    private ObjectPoolContext<AnimatingToTargetItemView>? _unlockAnimationItemPoolController;
    private PromotionTabsView _promotionTabsView = null!;
    private CancellationTokenSource? _openTabTokenSource;
    private int _selectedTabIndex;
    private bool _shouldQueueTabUnlockAnimation;
    private bool _isDuringUnlockAnimation;

    public PoolTemplate<AnimatingToTargetItemView>? AnimatingToTargetItemViewPrefab { get; init; }

    private string PoolId => string.Format(UnlockAnimationItemPoolIdFormat, Data.Id);

    [Inject]
    public void Inject(IObjectPool poolService) => _poolService = poolService;

    protected override void OnPopupOpen()
    {
        base.OnPopupOpen();
        InitializeUnlockAnimationItemsPool();
    }

    protected override void SubscribeToSignals(Subscriptions subscriptions)
    {
        base.SubscribeToSignals(subscriptions);
        subscriptions
            .On(SignalBus.Get<PromotionTabClickedSignal>(), Data.Id, OnTabClicked)
            .On(SignalBus.Get<PromotionTabUnlockedSignal>(), Data.Id, OnTabUnlocked)
            .On(SignalBus.Get<ProgressBarAnimatingAccumulationItem>(), Data.Id, OnProgressBarStartedAnimating);
    }

    protected override PromotionOfferViewData[] GetVisibleOffers() => Data.OffersData;

    // As many of each type as the fullest tab needs.
    protected override Dictionary<int, int> GetDisplayTypes() => Data.OffersData.Where(offer => offer.MissionData != null).GroupBy(offer => offer.DisplayType)
        .ToDictionary(type => type.Key, type => type.CountBy(offer => offer.MissionData!.TabIndex).Max(tab => tab.Value));

    protected override Task DisplayOffersOnPopupOpen()
    {
        _promotionTabsView = new(Data, OfferViewProvider!, OnOfferPurchaseClicked, Logger);
        return StartOpenTab(Data.LastAvailableTab, displayEntranceAnimation: true);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _openTabTokenSource?.Cancel();
        if (_unlockAnimationItemPoolController != null)
            _poolService.Remove(PoolId);
    }

    private void InitializeUnlockAnimationItemsPool()
    {
        if (AnimatingToTargetItemViewPrefab is not { } item)
            return;
        _unlockAnimationItemPoolController = _poolService.Register<AnimatingToTargetItemView>(new()
        {
            Id = PoolId, ActivateOnGet = true, PoolIsWarmOnStart = true, PoolElements = [new() { Template = item, InitialAmount = UnlockAnimationItemPoolSize }],
        });
    }

    private void OnTabClicked(PromotionTabClickedSignalData data) => StartOpenTab(data.TabIndex, data.DisplayEntranceAnimation).Forget(PromotionUtilities.LogTag);

    private Task StartOpenTab(int tabIndex, bool displayEntranceAnimation)
    {
        // The player may have been looking at a locked tab when it unlocked.
        if (tabIndex == _selectedTabIndex)
        {
            _promotionTabsView.TryPurchaseTab(tabIndex);
            return Task.CompletedTask;
        }

        _selectedTabIndex = tabIndex;
        _openTabTokenSource?.Cancel();
        _openTabTokenSource = new();
        return OpenTab(tabIndex, displayEntranceAnimation, _openTabTokenSource.Token);
    }

    private async Task OpenTab(int tabIndex, bool displayEntranceAnimation, CancellationToken token)
    {
        _promotionTabsView.SelectTab(tabIndex);
        await DisplayOffers(GetTabOffers(tabIndex), displayEntranceAnimation, token);
        _promotionTabsView.TryPurchaseTab(tabIndex);
    }

    private List<PromotionOfferViewData> GetTabOffers(int tabIndex) => [.. Data.MissionsOf(tabIndex)];

    private void OnTabUnlocked(PromotionTabUnlockedSignalPayload payload)
    {
        var tab = payload.TabIndex;
        if (_isDuringUnlockAnimation)
        {
            _tabsGotUnlocked.Enqueue(tab);
        }
        else if (AnimatingToTargetItemViewPrefab != null && GetLastMissionThatHasUnlockAnimationItem(Math.Max(tab - 1, 0)) is { } source)
        {
            _tabsGotUnlocked.Enqueue(tab);
            ShowUnlockMovingAnimation(new(tab, source));
        }
        else
        {
            _promotionTabsView.PlayUnlockAnimation(tab, immediate: false, selectTab: false);
        }
    }

    private PromotionMissionView? GetLastMissionThatHasUnlockAnimationItem(int tabIndex) =>
        OffersView.OfType<PromotionMissionView>().LastOrDefault(mission => mission.TabIndex == tabIndex && mission.HasUnlockAnimationItem);

    // One thing flies at a time, and the bar's points go first.
    private void ShowUnlockMovingAnimation(AnimatingTabUnlockData flight)
    {
        if (_shouldQueueTabUnlockAnimation)
            _tabsAnimating.Enqueue(flight);
        else
            AnimateUnlockMovingAnimation(flight);
    }

    private void OnProgressBarStartedAnimating(bool isFinished)
    {
        _shouldQueueTabUnlockAnimation = !isFinished;
        while (isFinished && _tabsAnimating.TryDequeue(out var flight))
            AnimateUnlockMovingAnimation(flight);
    }

    private void AnimateUnlockMovingAnimation(AnimatingTabUnlockData flight)
    {
        if (_unlockAnimationItemPoolController?.Get(AnimatingToTargetItemViewPrefab!.Name) is not { } item)
            return;

        _isDuringUnlockAnimation = true;
        item.Owner.SetParent(Owner);
        item.Owner.Scale = Vector3.One;
        flight.Source.PlayUnblockScenario();
        item.AnimateItemToTarget(
            flight.Source.UnlockAnimationItemHolderPosition, _promotionTabsView.GetTabUnlockAnimationItemHolderPosition(flight.TabIndex),
            withScaleUpAndDown: true, _ => OnUnlockMovingAnimationEnd(item));
    }

    private void OnUnlockMovingAnimationEnd(AnimatingToTargetItemView item)
    {
        while (_tabsGotUnlocked.TryDequeue(out var tab))
            _promotionTabsView.PlayUnlockAnimation(tab, immediate: true, selectTab: _tabsGotUnlocked.Count == 0);
        _unlockAnimationItemPoolController!.Return(item);
        _isDuringUnlockAnimation = false;
    }
}
