using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Game.Events.VanityIsland.Views;

/// <summary>The island as a map. It leads the player to what is built next, and back to the store.</summary>
public sealed partial class VanityIslandView : PopupViewBase, IPopupDataInitializable<VanityIslandViewData>
{
    /// <summary>Under this key the preferences tell whether the store has shown the prize on this visit.</summary>
    public const string TooltipShownKey = "tooltip_already_display";

    private readonly HashSet<object> _islandViewUILocks = [];
    private readonly Subscriptions _completion = new();
    private VanityIslandViewData _viewData = null!;
    private Dictionary<string, VanityIslandItemHolderView> _itemHoldersMap = [];
    private TaskCompletionSource<bool>? _completionPopupClosedTask;
    private bool _onFocusOnItem;

    public required PinchableScrollRect ScrollRect { get; init; }

    /// <summary>What is moved and zoomed.</summary>
    public required Element Container { get; init; }

    /// <summary>The whole island, for the look from far away.</summary>
    public required Element VanityBackground { get; init; }

    public required VanityIslandTokenCurrencyView CurrencyView { get; init; }

    public required Button StoreButton { get; init; }

    /// <summary>Something can be paid.</summary>
    public required GenericBadgeIndicatorView StorePurchaseAvailableIndicator { get; init; }

    public required Button CloseButton { get; init; }

    public Vector2 VanityOffset { get; init; }

    public float IslandCenterZoomTarget { get; init; } = 0.6f;

    public List<VanityIslandItemHolderView> ItemHolders { get; } = [];

    private bool IsGone => DestroyToken.IsCancellationRequested;

    public void Initialize(VanityIslandViewData data)
    {
        _viewData = data;
        foreach (var holder in ItemHolders)
        {
            holder.UpdateData(data, GetItemViewData(holder.ItemName)
                ?? throw new InvalidDataException($"Vanity {data.Id} can't find the data for item {holder.ItemName}"));
        }

        CurrencyView.Initialize(data);
        StorePurchaseAvailableIndicator.Initialize(data);
        Subscriptions.Of(this)
            .On(SignalBus.Get<VanityIslandPreviewItemSignal>(), (item, isFromStore) => PreviewItemFocus(item, isFromStore).Forget(VanityIslandLiveOp.LogTag))
            .On(SignalBus.Get<VanityIslandVisualStageStartedSignal>(), section => ShowPreviewsItems(section).Forget(VanityIslandLiveOp.LogTag));
        SignalBus.Get<VanityIslandVanityShownSignal>().Invoke(data);
        Preferences.Current.Set(TooltipShownKey, 0);
        Preferences.Current.Flush();
    }

    public override Task ShowAsync()
    {
        var current = Math.Max(0, Math.Min(_viewData.Sections.FindLastIndex(section => section.Completed.Value) + 1, _viewData.Sections.Count - 1));
        return Task.WhenAll([base.ShowAsync(), .. ItemHolders.Select(holder => holder.InitState()), ShowPreviewsItems(_viewData.Sections[current])]);
    }

    public override void Close()
    {
        foreach (var holder in ItemHolders)
            holder.Clear();
        base.Close();
    }

    public void OpenShop()
    {
        SignalBus.Get<VanityIslandBadgeClickedSignal>().Invoke(new(_viewData, "vanity_island_shop"));
        SignalBus.Get<VanityIslandOpenShopSignal>().Invoke(new("vanity_shop_badge_clicked"));
    }

    public void CloseVanitySafely() => SignalBus.Get<VanityIslandExitVanitySignal>().Invoke();

    public void ClickOnAddMoreVanity()
    {
        if (!_viewData.IsComplete)
            SignalBus.Get<AddMoreVanityTokensSignal>().Invoke();
    }

    /// <summary>The controls come back when everybody who has locked them has let go.</summary>
    public void ToggleUIInteractAbility(object lockRef, bool isEnabled)
    {
        if (isEnabled)
            _islandViewUILocks.Remove(lockRef);
        else
            _islandViewUILocks.Add(lockRef);
        var isFree = _islandViewUILocks.Count == 0;
        (CloseButton.Active, StoreButton.Active, ScrollRect.Enabled) = (isFree, isFree, isFree);
    }

    protected override void OnCreate()
    {
        _itemHoldersMap = ItemHolders.ToDictionary(holder => holder.ItemName);
        Subscriptions.Of(this)
            .On(SignalBus.Get<VanityIslandLockUIToggleSignal>(), ToggleUIInteractAbility)
            .On(SignalBus.Get<VanityIslandCloseVanitySignal>(), Close)
            .On(SignalBus.Get<NoListenersForTriggerSignal>(), SignalBus.Get<OutOfVanityTokensTriggerSignal>(), SayWhereTokensComeFrom)
            .On(SignalBus.Get<NoListenersForTriggerSignal>(), SignalBus.Get<AddMoreVanityTokensSignal>(), SayWhereTokensComeFrom);
        ToggleUIInteractAbility(this, false);
        LookAt(VanityBackground, Vector2.Zero, IslandCenterZoomTarget);
        ToggleUIInteractAbility(this, true);
    }

    // Nobody sells any, or no more of them.
    private static void SayWhereTokensComeFrom() => SignalBus.Get<WarningSignal>().Invoke(new("ISLAND_NO_TOKENS"));

    protected override void OnDestroy()
    {
        _completion.Clear();
        _completionPopupClosedTask?.TrySetResult(false);
    }

    private VanityIslandItemViewData? GetItemViewData(string item) =>
        _viewData.Sections.SelectMany(section => section.Items).FirstOrDefault(known => known.Name == item);

    private Task ShowPreviewsItems(VanityIslandSectionViewData section) =>
        Task.WhenAll(section.Items.Where(item => !item.Completed.Value).Select(item => _itemHoldersMap[item.Name].ShowPreview()));

    private async Task PreviewItemFocus(string item, bool isFocusFromStore)
    {
        if (_onFocusOnItem)
            return;
        _onFocusOnItem = true;
        try
        {
            var holder = _itemHoldersMap[item];
            ToggleUIInteractAbility(this, false);
            await FlyTo(holder.Place, holder.CameraCenterOffset, holder.CameraZoom);
            if (IsGone)
                return;
            await holder.ShowPurchasePopup();
            if (IsGone)
                return;
            await FlyTo(VanityBackground, Vector2.Zero, IslandCenterZoomTarget);
            if (IsGone)
                return;
            if (AreAllBuildingsCompleted())
                await WaitForCompletionPopup();
            else
                ToggleUIInteractAbility(this, true);
            if (!IsGone && (holder.IsCompleted || isFocusFromStore))
                SignalBus.Get<VanityIslandOpenShopSignal>().Invoke(new("item_placed", item));
        }
        finally
        {
            _onFocusOnItem = false;
        }
    }

    private bool AreAllBuildingsCompleted() => _viewData.Sections.TrueForAll(section => section.Items.TrueForAll(item => item.Completed.Value));

    private async Task WaitForCompletionPopup()
    {
        _completionPopupClosedTask = new();
        _completion.On(SignalBus.Get<VanityIslandCompletionPopupClosedSignal>(), OnCompletionPopupClosed);
        SignalBus.Get<VanityIslandShowCompletionPopupSignal>().Invoke();
        SignalBus.Get<VanityIslandCurrencyVisibleToggleSignal>().Invoke(false);
        await _completionPopupClosedTask.Task;
    }

    private void OnCompletionPopupClosed()
    {
        _completion.Clear();
        SignalBus.Get<VanityIslandCurrencyVisibleToggleSignal>().Invoke(true);
        _completionPopupClosedTask!.TrySetResult(true);
    }
}
