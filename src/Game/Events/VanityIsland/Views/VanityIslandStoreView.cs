using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Progress;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Economy.Rewards.Views.Tooltips;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Interface.Widgets.Tooltips;

namespace Oravine.Game.Events.VanityIsland.Views;

/// <summary>What can be built, stage by stage. After each building it opens again and shows what came of it.</summary>
public sealed partial class VanityIslandStoreView : PopupViewBase, IPopupDataInitializable<VanityIslandViewData>
{
    private readonly List<VanityIslandStoreSectionView> _storeSectionsView = [];
    private readonly Dictionary<string, VanityIslandStoreItemView> _items = [];
    private readonly object _islandViewLockRef = new();
    private readonly Subscriptions _closing = new();
    private Container _instantiator = null!;
    private VanityIslandViewData _currentData = null!;
    private string? _lastItemClicked;
    private int _indexItemComplete;
    private int _indexSectionComplete;
    private int _itemsAmount;
    private bool _newSectionIsOpen;
    private bool _isLocking;

    public required TimerView TimerView { get; init; }

    public required RewardsHolderViewBase GrandPrizeHolder { get; init; }

    public required GenericFloatProgressBar FloatProgressBar { get; init; }

    public required GenericTextProgressBar TextProgressBar { get; init; }

    /// <summary>Lets the rewards of stages fly.</summary>
    public required CollectablesView CollectablesView { get; init; }

    public required Func<VanityIslandStoreSectionView> SectionTemplate { get; init; }

    public required VanityIslandTokenCurrencyView TokensCurrencyView { get; init; }

    public required Element StoreSectionsParent { get; init; }

    public required VanityIslandItemsHolder ItemsHolder { get; init; }

    public required ScrollArea ScrollRect { get; init; }

    public required Element TooltipAnchor { get; init; }

    public ScenarioBase? CompleteBarScenario { get; init; }

    public ScenarioBase? ClaimGrandprizeScenario { get; init; }

    public int DelayMillisecondsBeforeUpdateUI { get; init; } = 1000;

    public float ScrollTweenDuration { get; init; } = 0.5f;

    private bool AllItemsCompleted => _indexSectionComplete == _storeSectionsView.Count;

    private int IndexOfSectionComplete => Math.Min(_indexSectionComplete, _currentData.Sections.Count - 1);

    private bool ShouldChangeSection => !_currentData.Sections[IndexOfSectionComplete].Items.Exists(item => item.Completed.Value);

    private bool HasJustBuilt => !string.IsNullOrEmpty(_lastItemClicked) && _items.TryGetValue(_lastItemClicked, out var card) && card.IsCompleted;

    [Inject]
    public void Inject(Container instantiator) => _instantiator = instantiator;

    public void Initialize(VanityIslandViewData data)
    {
        _closing.On<VanityIslandCloseStoreSignal>(Close).On<VanityIslandCloseVanitySignal>(Close);
        LockIsland(true);
        _currentData = data;
        TimerView.BindTimer(data.TimeLeft);
        GrandPrizeHolder.SetRewards(data.GrandPrizeRewards, new("", data.Id, 0));
        TokensCurrencyView.Initialize(data);
        _lastItemClicked = (data as VanityIslandPurchasedViewData)?.PurchasedItem;
        BuildSections();
        UpdateProgressBar();
        if (_newSectionIsOpen)
        {
            JumpTo(CalculateScrollPosition(ShouldChangeSection));
            UpdateStoreUI().Forget(VanityIslandLiveOp.LogTag);
        }
        else
        {
            JumpTo(CalculateScrollPosition(isFirstAppearAfterSectionCompleted: false));
            _lastItemClicked = null;
        }

        SignalBus.Get<VanityIslandShopOpenedSignal>().Invoke(new(data, data.StoreOpenReason));
    }

    public override async Task ShowAsync()
    {
        await base.ShowAsync();

        // Not before: a tooltip that opens first would stand behind the store.
        if (!DestroyToken.IsCancellationRequested)
            ShowTooltip();
    }

    public override void Close()
    {
        TimerView.UnBindTimer();
        _closing.Clear();
        SignalBus.Get<CloseTooltipSignal>().Invoke();
        LockIsland(false);
        base.Close();
    }

    public void ClickOnAddMoreVanityTokens()
    {
        if (_currentData.IsComplete)
            return;
        Close();
        SignalBus.Get<AddMoreVanityTokensSignal>().Invoke();
    }

    protected override void OnDestroy()
    {
        _closing.Clear();
        LockIsland(false);
    }

    private void LockIsland(bool isLocked)
    {
        if (_isLocking == isLocked)
            return;
        _isLocking = isLocked;
        SignalBus.Get<VanityIslandLockUIToggleSignal>().Invoke(_islandViewLockRef, !isLocked);
    }

    private void BuildSections()
    {
        foreach (var (index, stage) in _currentData.Sections.Index())
        {
            if (stage.Completed.Value)
                _indexSectionComplete++;
            var isLock = index >= 1 && !_currentData.Sections[index - 1].Completed.Value;
            var section = SectionTemplate();
            _instantiator.InjectTree(section.Owner);
            StoreSectionsParent.Add(section.Owner);
            _storeSectionsView.Add(section);
            section.InitializeData(_currentData, stage, index);
            if (stage.Items.Count == 0)
                continue;

            var cards = stage.Items.ToDictionary(item => item.Name, item => CreateCard(section, item));
            _newSectionIsOpen |= HasJustBuilt;

            // The stage that has just become free is unlocked before the player's eyes.
            if (_newSectionIsOpen && ShouldChangeSection)
                isLock = index >= IndexOfSectionComplete;
            section.InitializeView(cards, isLock, cards.ContainsKey(_lastItemClicked ?? "")).Forget(VanityIslandLiveOp.LogTag);
        }
    }

    private VanityIslandStoreItemView CreateCard(VanityIslandStoreSectionView section, VanityIslandItemViewData item)
    {
        var card = ItemsHolder.Create(item.Name);
        _instantiator.InjectTree(card.Owner);
        section.ItemsParent.Add(card.Owner);
        card.InitializeData(_currentData, item, shouldDisplayComplete: item.Name == _lastItemClicked);
        _indexItemComplete += item.Completed.Value ? 1 : 0;
        _itemsAmount++;
        _items[item.Name] = card;
        return card;
    }

    private void UpdateProgressBar()
    {
        var shown = HasJustBuilt ? _indexItemComplete - 1 : _indexItemComplete;
        FloatProgressBar.SetProgress(shown, 0, _itemsAmount);
        TextProgressBar.SetProgress(shown, 0, _itemsAmount);
        if (HasJustBuilt || !AllItemsCompleted)
            return;
        GrandPrizeHolder.Owner.Active = false;
        CompleteBarScenario.ExecuteSafe();
    }

    /// <summary>Each completed stage is one card's height further down; 1 is the top.</summary>
    private float CalculateScrollPosition(bool isFirstAppearAfterSectionCompleted)
    {
        Layout.Rebuild(StoreSectionsParent);
        var card = (Element)_storeSectionsView[0].Owner;
        var room = StoreSectionsParent.Rect.Height - ScrollRect.Rect.Height;
        var passed = _indexSectionComplete - (isFirstAppearAfterSectionCompleted ? 1 : 0);
        return room <= 0 ? 1 : Math.Clamp(1 - card.Rect.Height / room * passed, 0, 1);
    }

    private void JumpTo(float position) => ScrollRect.NormalizedPosition = new(0, position);

    private void ShowTooltip()
    {
        if (AllItemsCompleted || Preferences.Current.GetInt(VanityIslandView.TooltipShownKey) != 0 || _currentData.GrandPrizeRewards?.Rewards is not [GenericRewardChestData chest, ..])
            return;
        var analytics = new TooltipAnalyticData("", _currentData.Id, 0);
        SignalBus.Get<ShowTooltipSignal>().Invoke(new(
            RewardsTooltip.Asset, new RewardsTooltipData(TooltipAnchor, chest.RewardItems, analytics), default, CancellationToken.None,
            ShouldCloseOthers: true, ShouldCloseByTime: true, ShouldCloseByClick: true));
        Preferences.Current.Set(VanityIslandView.TooltipShownKey, 1);
        Preferences.Current.Flush();
    }
}
