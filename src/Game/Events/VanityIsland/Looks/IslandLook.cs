using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.VanityIsland.Views;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Interface.Widgets.Effects;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Game.Events.VanityIsland.Looks;

/// <summary>Any island: the look of a theme brings its ground, and lays out the places on it.</summary>
internal sealed class IslandLook : Component, ILookReader
{
    public const string Folder = "VanityIsland/";
    public const string TokenIcon = "icons/token";

    private const float GroundSize = 2000;
    private const float OverviewZoom = 0.6f;

    // The store covers the lower part of the window, so the island stands above the middle of the sea, at which the player looks.
    private static readonly Vector2 Below = new(0, -250);

    private static readonly Color Sea = Color.Hex("#4FAEF3");

    // The sea around the ground fills the display also from far away, however wide it becomes.
    private readonly Vector2 _sea = Vector2.Max(new(7400, 0), Display.Size / OverviewZoom);

    private readonly Slot _ground = new("Places") { Inset = default };
    private readonly Picture _island = new(name: "Ground") { Size = new(GroundSize) };
    private readonly VanityIslandView _view;
    private readonly Slot _land;

    private IslandLook()
    {
        _land = new("Land") { Size = _sea, Anchor = Side.Center, Content = [MakeSea(), OnMap(_island, _sea / 2 + Below), _ground, MakeOffer()] };
        var map = new PinchableScrollRect { Inset = default, MaxZoom = 1.6f, Content = [_land] };

        // The map turns about what the player looks at, which stands in the middle.
        _land.Anchor = Side.Center;
        var mark = new Badge("!") { Anchor = Side.TopRight, Offset = new(6, 6), Active = false };
        var store = SmallButton.WithIcon("icons/shop", tone: Tone.Green);
        (store.Name, store.Size, store.Icon.Size) = ("Store", new(180), new(120));
        var indicator = new GenericBadgeIndicatorView(mark);
        store.Content = [mark, indicator];
        var close = new CloseButton { Name = "Leave" };
        var (tokens, counter) = TokenPill(() => _view!.ClickOnAddMoreVanity());
        _view = new()
        {
            ScrollRect = map, Container = _land, VanityBackground = _island, CurrencyView = counter, StoreButton = store,
            IslandCenterZoomTarget = OverviewZoom, VanityOffset = Below, StorePurchaseAvailableIndicator = indicator,
            CloseButton = close, ShowScenario = new Scenario { _ => { } }, HideScenario = new Scenario { _ => { } },
        };
        store.Clicked += _view.OpenShop;
        close.Clicked += _view.CloseVanitySafely;
        Page = new("Island")
        {
            Inset = default, Tappable = true,
            Content =
            [
                new Plate(new Mould(Sea), "Sea") { Inset = new(-20) }, map,
                new PlayArea { Content = [tokens.At(Side.TopLeft, 64, -76), close.At(Side.TopRight, -36, -68), store.At(Side.BottomRight, -44, 80)] },
                this, _view, _view.ShowScenario, _view.HideScenario,
            ],
        };
    }

    private Slot Page { get; }

    public void Read(JObject values)
    {
        // What stands further down stands in front, and is met first by a tap.
        foreach (var (name, place) in (values["places"]?.ToObject<Dictionary<string, float[]>>() ?? []).OrderBy(place => place.Value[1]))
        {
            var button = new PlainButton { Name = name, Size = new(260, 300), Interactable = false };
            var holder = new VanityIslandItemHolderView { ItemName = name, ItemButton = button, CameraCenterOffset = new Vector2(0, 90) - Below };
            button.Add(holder);
            _ground.Add(OnMap(button, (_sea - new Vector2(GroundSize)) / 2 + Below + new Vector2(place[0], place[1]), new(0.5f, 0.1f)));
            _view.ItemHolders.Add(holder);
        }
    }

    public static (Pill Pill, VanityIslandTokenCurrencyView Counter) TokenPill(Action onAdd)
    {
        var (pill, counting) = (new Pill(TokenIcon, "0", onAdd) { Name = "Tokens" }, new UpdateTextAmountAnimation());
        var counter = new VanityIslandTokenCurrencyView(pill.Label, (Element)pill.Find("Plus")!, counting);
        pill.Content = [counting, counter];
        return (pill, counter);
    }

    [Template(Folder + "Island")]
    private static SceneObject Build() => new IslandLook().Page;

    private static T OnMap<T>(T thing, Vector2 fromCorner, Vector2? pivot = null) where T : Element
    {
        (thing.Anchor, thing.Pivot, thing.Offset) = (Side.TopLeft, pivot ?? new(0.5f), new(fromCorner.X, -fromCorner.Y));
        return thing;
    }

    private Slot MakeSea()
    {
        var tile = _sea.Y * Display.Width / Display.Height;
        return new("Sea")
        {
            Inset = default,
            Content =
            [
                new Seascape(tile, (int)MathF.Ceiling((_sea.X / tile - 1) / 2)),
                new Picture("world/boat") { Offset = new(610, 1130), Size = new(190), KeepShape = true },
                new Picture("world/duck") { Offset = new(560, -1180), Size = new(190), KeepShape = true },
                new Picture("world/duck") { Offset = new(370, -1290), Size = new(120), KeepShape = true },
                new Picture("world/island-palms") { Offset = new(-380, -1560), Size = new(680), KeepShape = true },
                new Picture("world/boat") { Offset = new(330, -1790), Size = new(270), KeepShape = true },
            ],
        };
    }

    /// <summary>The board that offers to build something, with a cross.</summary>
    private static Element MakeOffer()
    {
        var title = new LocalizedText(default, "Title") { Anchor = Side.Top, Offset = new(0, -62), Size = new(420, 70), Style = Lettering.Heavy(42), Color = Palette.Plum };
        var price = new LocalizedText(Text.Of("feature_vanity_place_item_button")) { Inset = new(20, 20, 4, 14), Style = Lettering.On(Tone.Green, 46) };
        var board = new Plate(Moulds.Bubble, "Offer") { Size = new(480, 270), Pivot = new(0.5f, 0), Active = false };
        var show = new Scenario { _ => board.Active = true, { _ => board.PopIn(), true } };
        var hide = new Scenario { { _ => board.PopOut(), true }, _ => board.Active = false };
        var view = new VanityIslandItemPurchaseView(title, price) { ShowTooltipScenario = show, HideTooltipScenario = hide };
        var buy = new SmallButton(default, view.PurchaseClicked, Tone.Green) { Name = "Build", Size = new(360, 116), Content = [price] };
        var close = new CloseButton(view.OnCloseClicked) { Name = "Not now", Scale = new(0.7f), RestScale = new(0.7f) };
        board.Content = [title, buy.At(Side.Bottom, 0, 34), close.At(Side.TopRight, 30, 30)];
        return new Slot("Offer's place") { Anchor = Side.TopLeft, Content = [board, view, show, hide] };
    }

    /// <summary>Only catches taps. What stands on it looks the same when it takes none.</summary>
    private sealed class PlainButton : Button
    {
        public PlainButton() => (PressedScale, Colors) = (1, Colors with { Disabled = Colors.Normal });
    }
}
