using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Economy.Store.Shelves;

namespace Oravine.Game.Economy.Store.Screens;

/// <summary>
/// Fills a store with rows of products. It shows a choice first, and everything when the player asks for more. A wide
/// display has room for everything at once: there the bundles stand beside the rest.
/// </summary>
public sealed class NewStoreController : Component
{
    private const float SecondsBetweenCards = 0.045f;
    private const float BetweenRows = 36;
    private const float BetweenColumns = 60;
    private const float AtSides = 60;
    private const float LargestScale = 1.3f;
    private const float WidthOfTwoColumns = 2 * BundleCards.RowWidth + BetweenColumns;

    private readonly Subscriptions _subscriptions = new();
    private readonly Column _rows = new(BetweenRows, "Rows") { Padding = new(0, 0, 92, 80) };
    private bool _showsAll;
    private bool _isOpen;

    public NewStoreController() => View = new(name: "Shelves") { Content = [_rows, this] };

    public ScrollArea View { get; }

    /// <summary>How wide the shelves are now, with the room at their sides.</summary>
    public float Width => (IsWide ? WidthOfTwoColumns : BundleCards.RowWidth) * _rows.Scale.X + 2 * AtSides;

    private static float Room => Display.Size.X - 2 * AtSides;

    private static bool IsWide => Room >= WidthOfTwoColumns;

    /// <summary>Shows the products of this moment.</summary>
    public void OpenStore(OpenStoreReason reason)
    {
        GameStatsManager.Instance.OnMarketOpen(specialOfferId: "", reason);
        _showsAll = reason == OpenStoreReason.NavigationBar;
        Fill();
        View.StopMovement();
        _rows.Offset = default;
        PlayEntrance();
    }

    public void Deactivate()
    {
        _isOpen = false;
        foreach (var row in _rows.Children.ToList())
            row.Destroy();
    }

    protected override void OnCreate()
    {
        _subscriptions.On(SignalBus.Get<StoreProductsUpdatedSignal>(), Refresh);
        _subscriptions.On(SignalBus.Get<OfflineModeChangedSignal>(), OnModeChanged);
        Display.Resized += Refresh;
    }

    protected override void OnDestroy()
    {
        _subscriptions.Clear();
        Display.Resized -= Refresh;
    }

    private void OnModeChanged(GameplayMode mode) => Refresh();

    private void Refresh()
    {
        if (_isOpen)
            Fill();
    }

    private void OnMoreButtonDown()
    {
        _showsAll = true;
        Fill();
    }

    private void Fill()
    {
        Deactivate();
        _isOpen = true;
        var game = QiroApplication.RootContainer;
        var sales = game.Resolve<IStoreSaleService>();
        sales.TryStartSale();
        var all = game.Resolve<StoreLayoutService>().GetAll();
        var shown = _showsAll || IsWide ? all : StoreLayoutService.GetPreview(all);

        if (!game.Resolve<InAppController>().IsOpen)
            _rows.Add(Notice("icons/wifi-off", Text.Of("STORE_OFFLINE")));
        AddShelves(
            Arrange(shown.Large, 1, BundleCards.Large), Arrange(shown.Medium, 2, BundleCards.Medium), Arrange(shown.Small, 3, BundleCards.Small),
            sales.GetActiveSaleEndTimeUtc() is { } end ? [new StoreSaleTimer(end, Refresh).Ribbon] : []);
        if (shown.Count < all.Count)
            _rows.Add(new SmallButton(Text.Of("STORE_MORE"), OnMoreButtonDown) { Name = "More", Size = new(460, 124) });
        _rows.Add(new Label(Text.Of("STORE_NOTHING_CHARGED")) { Size = new(900, 50), Style = Lettering.On(Palette.Deep, 36) });
    }

    private void AddShelves(SceneItem[] large, SceneItem[] medium, SceneItem[] small, SceneItem[] timer)
    {
        _rows.Scale = new(Math.Clamp(Room / (IsWide ? WidthOfTwoColumns : BundleCards.RowWidth), 1, LargestScale));
        _rows.Content = !IsWide ? [.. large, .. timer, .. medium, .. small] :
        [
            .. timer,
            new Row(BetweenColumns)
            {
                Align = Alignment.UpperCenter,
                Content = [new Column(BetweenRows) { Content = [.. large, .. small] }, new Column(BetweenRows) { Content = medium }],
            },
        ];
    }

    private static SceneItem[] Arrange(IReadOnlyList<InAppBundleParam> offers, int inRow, Func<InAppBundleParam, Action, Element> makeCard) =>
    [
        .. offers.Chunk(inRow).Select(together => new Row(BundleCards.Gap, "Products")
        {
            Content = [.. together.Select(offer => makeCard(offer, new BundleController(offer).OnPurchaseButtonDown))],
        }),
    ];

    private static Plate Notice(string icon, Text text) => new(Moulds.Card, "Notice")
    {
        Size = new(BundleCards.RowWidth, 128),
        Content =
        [
            new Picture(icon) { Size = new(84) }.At(Side.Left, 32),
            new Label(text) { Inset = new(136, 32, 8, 8), Style = Lettering.Plain(40), Color = Palette.Umber },
        ],
    };

    // Taps count from the first moment on.
    private void PlayEntrance()
    {
        var place = 0;
        foreach (var element in CardsOf(_rows))
        {
            var delay = SecondsBetweenCards * place++;
            (element.Alpha, element.Scale) = (0, new(0.8f));
            element.FadeTo(1, 0.15f).Delay(delay).Unscaled();
            element.ScaleTo(1, 0.35f).Ease(Ease.OutBack).Delay(delay).Unscaled();
        }

        static IEnumerable<Element> CardsOf(Element line) =>
            line.Children.OfType<Element>().SelectMany(static child => child is Line ? CardsOf(child) : [child]);
    }
}
