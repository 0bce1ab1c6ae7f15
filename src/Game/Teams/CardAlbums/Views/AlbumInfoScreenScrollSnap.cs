using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Teams.CardAlbums.Views;

/// <summary>The pages that explain the album. The last, on trading, is there only while cards can be traded.</summary>
internal sealed class AlbumInfoScreenScrollSnap : Component
{
    private const string SwipeAnalyticParam = "swipe";
    private const string ClickedButtonAnalyticParam = "album_page_info_button";

    private const int PageWidth = 965;

    private static readonly Mould Dot = new(Palette.Haze) { Radius = 20 };
    private static readonly Mould ChosenDot = new(Palette.Violet) { Radius = 20 };

    private readonly Slot _content = new("Pages") { AnchorMin = Side.BottomLeft, AnchorMax = Side.TopLeft, Pivot = Side.Left };
    private readonly Row _dots = new(12, "Dots");
    private readonly List<(Element Page, Plate Dot)> _infoPages = [];
    private readonly BigButton _next;
    private readonly ScrollSnap _snapper;
    private IConfigDefaultsService _configDefaultsService = null!;
    private int _currentPage;

    private AlbumInfoScreenScrollSnap()
    {
        _snapper = new(_content, PageWidth);
        _next = new(default, OnNextClicked) { Name = "Next page" };
    }

    private bool IsOnLastPage => _infoPages.ElementAtOrDefault(_currentPage + 1).Page is not { Active: true };

    /// <summary>The pop-up, switched off.</summary>
    public static Element Build(Action onTradingGroup)
    {
        var view = new AlbumInfoScreenScrollSnap();
        view.AddPage("CARDS_INFO_PACKS", new Row(20) { Content = [Icon("icons/card-pack-green"), Icon("icons/card-pack-blue"), Icon("icons/card-pack")] }, AlbumParts.Fan());
        view.AddPage("CARDS_INFO_SETS", AlbumParts.Fan(), new Row(20) { Content = [Icon("icons/coins-medium"), Icon("icons/chest-violet-open"), Icon("icons/magnet")] });
        view.AddPage(
            "CARDS_INFO_TRADING", new Row(20) { Content = [Icon("icons/team"), Icon("icons/gift"), Icon("icons/friends")] },
            new SmallButton(Text.Of("CARDS_GROUP"), onTradingGroup, Tone.Blue, "icons/globe") { Name = "Trading group", Size = new(640, 128) });
        var panel = new Panel(Text.Of("CARDS_INFO_TITLE"), view.OnCloseButtonClicked)
        {
            Size = new(PageWidth, 1640),
            Content =
            [
                new ScrollArea(Axis.Horizontal) { Inset = new(0, 0, 80, 380), Content = [view._content, view._snapper] },
                view._dots.At(Side.Bottom, 0, 296), view._next.At(Side.Bottom, 0, 72),
            ],
        };
        var canvas = new Canvas { OverrideSorting = true, Layer = SortingLayers.Popups };
        return new Slot("Album info pages") { Inset = default, Active = false, Content = [canvas, view, new Dim(), panel] };
    }

    [Inject]
    public void Inject(IConfigDefaultsService configDefaultsService) => _configDefaultsService = configDefaultsService;

    public void OnCloseButtonClicked()
    {
        SignalBus.Get<AlbumInfoPopupClosedSignal>().Invoke(_currentPage);
        Owner.Active = false;
    }

    protected override void OnEnable()
    {
        var last = _infoPages[^1];
        last.Page.Active = last.Dot.Parent!.Active = _configDefaultsService.HasCardTrading();
        _content.Size = new(_infoPages.Count(each => each.Page.Active) * PageWidth, 0);
        _snapper.OnContentSizeUpdate();
        NameNextButton();
    }

    protected override void OnStart() => _snapper.OnSnap += OnSnap;

    private static Picture Icon(string art) => new(art) { Size = new(250), KeepShape = true, Shadow = 10 };

    private void AddPage(string text, Element above, Element below)
    {
        var index = _infoPages.Count;
        var words = new Label(Text.Of(text)) { Size = new(820, 240), Style = Lettering.Plain(56), Color = Palette.Plum };
        var (page, dot) = (new Column(60, $"Info page {index + 1}") { Anchor = Side.Left, Offset = new((index + 0.5f) * PageWidth, 0), Content = [above, words, below] },
            new Plate(Dot) { Size = new(36) });
        _content.Add(page);
        _dots.Add(new Button($"Info dot {index + 1}", () => _snapper.SnapToPage(index, SnapSource.Swipe)) { Size = new(76), Content = [dot] });
        _infoPages.Add((page, dot));
    }

    private void OnNextClicked()
    {
        if (IsOnLastPage)
            OnCloseButtonClicked();
        else
            _snapper.SnapToPage(_currentPage + 1, SnapSource.Swipe);
    }

    private void NameNextButton() => _next.Text = Text.Of(IsOnLastPage ? "CARDS_GOT_IT" : "CARDS_NEXT");

    private void OnSnap(int index, SnapSource source)
    {
        if (source == SnapSource.Swipe && index == _currentPage)
            return;

        if (source == SnapSource.OpeningButton)
            SignalBus.Get<AlbumInfoButtonClickedSignal>().Invoke(ClickedButtonAnalyticParam, null);
        else
            SignalBus.Get<AlbumInfoButtonClickedSignal>().Invoke(SwipeAnalyticParam, _currentPage + 1);
        _infoPages[_currentPage].Dot.Mould = Dot;
        _infoPages[_currentPage = index].Dot.Mould = ChosenDot;
        NameNextButton();
        SignalBus.Get<AlbumInfoPopupImpressionSignal>().Invoke(index);
    }
}
