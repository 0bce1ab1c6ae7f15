/*
 * Fills a scroll area with the rows of the store and keeps them up to date while it is open.
 * OpenStore and OnMoreButtonDown decide between preview and full store and go through
 * ShowAndReport to Fill, which clears the old rows, starts a due sale, fetches the shelves, has
 * the rows built into _containerList and lets Place lay them out. Signals and resizing come in
 * through Refresh, which fills again without reporting an impression. Reason has to be set before
 * OpenStore, and Deactivate ends the state that Fill begins.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Economy.Store.Sales;
using Oravine.Game.Economy.Store.Shelves;

namespace Oravine.Game.Economy.Store.Screens;

/// <summary>
/// Fills the newer or the dynamic store with rows of products. It shows a choice first, and everything when the player asks
/// for more. A wide display has room for everything at once: there the bundles stand beside the rest.
/// </summary>
public sealed partial class NewStoreController : Component, ITriggerListener
{
    private const float InitialDelay = 0.03f;
    private const float AnimationDuration = 0.32f;
    private const float NewAnimationDelay = 0.04f;
    private const float FirstAnimationDurationMultiplier = 1.25f;
    private const float BetweenColumns = 60;
    private const float AtSides = 48;
    private const float LargestScale = 1.3f;
    private const float LargeRowHeight = 430;
    private const float WidthOfTwoColumns = 2 * BundleCards.RowWidth + BetweenColumns;

    private static readonly string[] StoreTriggers = ["AppLoad", "LobbyReturn", "store_opened", "OOC", "OOL"];

    private readonly Subscriptions _subscriptions = new();
    private readonly Column _content = new(0, "Rows") { Padding = new(0, 0, 72, 80) };
    /// <summary>
    /// The rows of the present filling, in the order they were added. Fill collects them here,
    /// Place gives them their parents, and the entrance animation runs through them in this order.
    /// </summary>
    private readonly List<StoreHorizontalLayoutController> _containerList = [];
    private Container _services = null!;
    private ITriggersBus _triggers = null!;
    /// <summary>
    /// Cancelled and replaced with each filling, so that a card still loading for old rows does not
    /// end up in the new store.
    /// </summary>
    private CancellationTokenSource _filling = new();
    private string? _impressionSource;
    private bool _isPreview;
    private bool _isOpen;

    public NewStoreController() => View = new(name: "Shelves") { Content = [_content, this] };

    /// <summary>The entrance has begun, and takes so many seconds.</summary>
    public event Action<float>? BlockRaycastEvent;

    public event Action? UpdateSortOrder;

    public ScrollArea View { get; }

    public OpenStoreReason Reason { get; set; }

    /// <summary>What covers the foot of the shelves; their end can be scrolled above it.</summary>
    public float CoveredBelow { set => _content.Padding = _content.Padding with { Bottom = 80 + value }; }

    /// <summary>How wide the shelves are now, with the room at their sides.</summary>
    public float Width => (IsWide ? WidthOfTwoColumns : BundleCards.RowWidth) * _content.Scale.X + 2 * AtSides;

    public bool IsDynamic => _services.Resolve<INewStoreService>().IsDynamicStoreEnable();

    private static float Room => Display.Size.X - 2 * AtSides;

    private static bool IsWide => Room >= WidthOfTwoColumns;

    // The lobby's page is built with the lobby; what fills it waits until it is looked at.
    private IStoreSaleService Sales => _services.Resolve<IStoreSaleService>();

    private NewStoreStatSender Stats => _services.Resolve<NewStoreStatSender>();

    [Inject]
    public void Inject(Container services, ITriggersBus triggers) => (_services, _triggers) = (services, triggers);

    /// <summary>Shows the products of this moment.</summary>
    public void OpenStore()
    {
        Sales.CheckSaleFirstInitialized();
        // The store page in the navigation bar skips the preview, and so counts as a press on the
        // More button; from elsewhere the store opens as a preview.
        _isPreview = Reason != OpenStoreReason.NavigationBar;
        if (!_isPreview)
            Stats.SendClickStoreMoreButtonEvent();
        ShowAndReport();
        View.StopMovement();
        // Opening starts at the top again. OnMoreButtonDown leaves the offset alone, so the player
        // stays near the place where the button was pressed.
        _content.Offset = default;
        if (_isPreview)
            PlayPreviewAnimation();
    }

    public void OnMoreButtonDown()
    {
        Stats.SendClickStoreMoreButtonEvent();
        _isPreview = false;
        ShowAndReport();
    }

    /// <summary>
    /// Also the first step of Fill. Lowering _isOpen lets later signals and resizes pass through
    /// Refresh without effect until the store is filled again.
    /// </summary>
    public void Deactivate()
    {
        _isOpen = false;
        _filling.Cancel();
        _containerList.Clear();
        _content.DestroyChildren();
    }

    public void OnTriggerInvoked(string triggerName) => _impressionSource = triggerName == "store_opened" ? "StoreBadgeClicked" : triggerName;

    protected override void OnCreate()
    {
        _triggers.Listen(this, StoreTriggers);
        _subscriptions.On<StoreProductsUpdatedSignal>(Refresh).On(SignalBus.Get<OfflineModeChangedSignal>(), _ => Refresh());
        Display.Resized += Refresh;
    }

    protected override void OnDestroy()
    {
        _filling.Cancel();
        _triggers.UnListen(this);
        _subscriptions.Clear();
        // Display outlives this controller, and its event would keep the destroyed object alive
        // and go on calling Refresh.
        Display.Resized -= Refresh;
    }

    private static Plate Notice(string icon, Text text) => new(Moulds.Card, "Notice")
    {
        Size = new(BundleCards.RowWidth, 128),
        Content =
        [
            new Picture(icon) { Size = new(84) }.At(Side.Left, 32),
            new Label(text) { Inset = new(136, 32, 8, 8), Style = Lettering.Plain(40), Color = Palette.Umber },
        ],
    };

    private void Refresh()
    {
        if (_isOpen)
            Fill();
    }

    private void ShowAndReport()
    {
        var shown = Fill();
        Stats.SendStoreImpressionStat(_isPreview ? "Preview" : "Full", Reason, shown);
        UpdateSortOrder?.Invoke();
    }

    private List<InAppBundleParam> Fill()
    {
        Deactivate();
        (_isOpen, _filling) = (true, new());
        // The sale is started before the shelves are fetched, so that they are read with the sale
        // already settled. Its statistic has to wait for the list of all products.
        var hasSaleBegun = Sales.TryStartSale();
        var layout = _services.Resolve<StoreShelves>().Fetch();
        var all = layout.GetAllBundleParams();
        var shown = _isPreview && !IsWide ? layout.GetPreviewBundleParams() : all;
        if (hasSaleBegun)
            _services.Create<SendStoreGrrActivatedStatCommand>(all).Execute();

        if (layout.GetStorePackageParam() is { } package)
            CreateLayout(shown, package);
        else
            CreateDynamicLayout(shown);

        // More is offered when products were held back, say 4 shown of 12. The restore button
        // takes its place when everything is shown, but just for a layout that has a package.
        if (shown.Count < all.Count)
            AddElementRow(NewStoreRowElementType.MoreButton, new SmallButton(Text.Of("STORE_MORE"), OnMoreButtonDown) { Name = "More", Size = new(460, 124) });
        else if (layout.GetStorePackageParam() != null)
            AddElementRow(NewStoreRowElementType.RestoreButton, RestoreButtonController.Build());

        Place();
        return shown;
    }

    private void Place()
    {
        // The shelves grow up to 1.3 times to fill the room but do not shrink here: room for 1.2
        // rows gives 1.2, for 1.5 rows 1.3, and for 0.9 rows 1.
        _content.Scale = new(Math.Clamp(Room / (IsWide ? WidthOfTwoColumns : BundleCards.RowWidth), 1, LargestScale));
        if (!_services.Resolve<InAppController>().IsOpen)
            _content.Add(Notice("icons/wifi-off", Text.Of("STORE_OFFLINE")));

        // On a narrow display no row qualifies, and the list keeps its order in one column. The
        // comparison relies on the order of the values in NewStoreRowElementType: a type whose
        // value is above Small stays out of the columns.
        var shelves = _containerList.FindAll(row => IsWide && row.Type <= NewStoreRowElementType.Small);
        _content.Content = [.. _containerList.Except(shelves)];
        if (IsWide)
        {
            // All coin packs stand in one row below both columns.
            var coins = shelves.FindAll(row => IsRevamp && row.Type == NewStoreRowElementType.Small);
            _content.Add(new Row(BetweenColumns) { Align = Alignment.UpperCenter, Content = [.. InTwoColumns([.. shelves.Except(coins)])] });
            _content.Content = [.. coins];
        }

        _content.Add(new Label(Text.Of("STORE_NOTHING_CHARGED")) { Size = new(900, 110), MinSize = new(900, 110), Style = Lettering.On(Palette.Deep, 36) });
    }

    // Each row goes to the column that is shorter so far. The first ones stand on one line.
    private Column[] InTwoColumns(List<StoreHorizontalLayoutController> rows)
    {
        Column[] columns = [new(), new()];
        float[] lengths = [0, 0];
        foreach (var row in rows)
        {
            // A tie goes left. With rows of 430, 300, 300 and 200, the first goes left, the next
            // two go right, making 600, and the fourth goes left again, as 430 is less.
            var shorter = lengths[0] <= lengths[1] ? 0 : 1;
            // Overrides the padding that AddRow chose by type, so that both columns begin at the
            // same height whatever row leads them.
            if (columns[shorter].Children.Count == 0)
                row.SetTopPadding(Paddings.GetRowPaddingValue(isFirst: true, NewStoreRowElementType.Large, StoreData.PlayerActivityTrackRecord.inSale));
            columns[shorter].Add(row);
            // The season pass's card is still on its way.
            lengths[shorter] += row.Children.Count == 0 ? LargeRowHeight : row.Measure(Axis.Vertical).Preferred;
        }

        return columns;
    }

    private void PlayPreviewAnimation()
    {
        var type = IsDynamic ? StoreIntroAnimation.StoreAnimationType.ScaleAndFade : StoreIntroAnimation.StoreAnimationType.ScaleUp;
        var delay = InitialDelay;
        foreach (var (index, row) in _containerList.Index())
        {
            // A lone card in the first row enters more slowly: 0.32 * 1.25 = 0.4 seconds, with a
            // step of 0.04 * 1.25 = 0.05. Each row returns the delay from which the next one
            // starts.
            var slowness = index == 0 && row.IsThereOneElement() ? FirstAnimationDurationMultiplier : 1;
            delay = row.PlayIntroAnimation(AnimationDuration * slowness, delay, NewAnimationDelay * slowness, type, Reason);
        }

        // By now the delay has grown by the steps of all rows, and listeners get it as the time to
        // hold back taps.
        BlockRaycastEvent?.Invoke(delay);
    }
}

/// <summary>The button that asks the store of the machine for what the player owns.</summary>
public static class RestoreButtonController
{
    public static SmallButton Build() => new(Text.Of("RESTORE_PURCHASES"), OnRestoreButtonDown, Tone.Blue) { Name = "Restore", Size = new(560, 124) };

    private static void OnRestoreButtonDown()
    {
        QiroApplication.RootContainer.Resolve<InAppController>().RestorePurchases();
        QiroApplication.RootContainer.Resolve<NewStoreStatSender>().SendClickStoreRestoreButtonEvent();
    }
}
