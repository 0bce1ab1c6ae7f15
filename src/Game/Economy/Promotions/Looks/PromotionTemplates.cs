using Oravine.Game.Economy.Milestones;
using Oravine.Game.Economy.Promotions.Views;
using Oravine.Game.Economy.Promotions.Views.Tabs;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Home.Banners.Views;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Game.Economy.Promotions.Looks;

/// <summary>
/// What the looks in a promotion's bundle build on. They put their pictures into "Scenery", "Icon" and "Emblem"; the
/// promotion's "uiKeys" choose the texts "title", "hint" and "info1" to "info3". A mission has the display type 0 and a tab 1.
/// </summary>
public static class PromotionTemplates
{
    public const string Folder = "Promotions/";

    private const int MissionType = 0;
    private const int TabType = 1;
    private const float CellHeight = 230;
    private const float CellStep = CellHeight + 30;

    // What fills the bars.
    private const string Apple = "icons/apple";
    private const string Flower = "icons/flower";

    /// <summary>The panel around the content of any promotion, with its timer and its info button.</summary>
    public static SceneObject Frame(PromotionPopupView view, params Element[] content)
    {
        var column = new Column(22, "Content");
        Array.ForEach(content, column.Add);
        var root = MessageLayout.BuildWithScenery(view, "Promotion", Text.Of("PROMOTION_TITLE"), view.Close, "headers/valley", [column]);
        var panel = root.GetBelow<Panel>(inactive: true)!;
        panel.Headline!.Label.Add(new DynamicTextComponent("title"));

        var timeLeft = Pill.Timer();
        view.Timer = TimerViewWithEnd.On(timeLeft);
        var info = SmallButton.WithIcon("icons/about", view.OnInfoClicked, Tone.Blue);
        (timeLeft.Name, info.Name, info.Anchor, info.Offset) = ("Time left", "Info", Side.TopLeft, new(6, -4));
        panel.Content = [timeLeft.At(Side.Top, 14, -410), info];

        var done = new Headline(Text.Of("PROMOTION_COMPLETED"), Tone.Green, 64) { Name = "Completed", Size = new(520, 116), Active = false };
        panel.Add(done.At(Side.Top, 0, -220));
        view.EventCompletedScenario = OfferLook.On(panel, new() { _ => { done.Active = true; }, _ => done.PopIn() });

        (view.CollectablesView, view.InfoHolder) = (RewardHolders.Collectables(), new Slot("Info holder") { Inset = default });
        root.Content = [view.CollectablesView.Element, view.InfoHolder, new DynamicTextComponentController()];
        return root;
    }

    /// <summary>A column that scrolls, with room for the marks on the corners of its cards.</summary>
    public static (ScrollArea Area, Column Items) List(float height)
    {
        var items = new Column(22, "Offers") { Padding = new(24, 24, 22, 16) };
        return (new ScrollArea(name: "Offer list") { Size = new(OfferCards.Width + 60, height), FadeLength = 60, Content = [items] }, items);
    }

    internal static Label Hint(float width = 840) =>
        new(Text.Of("PROMOTION_HINT"), "Hint") { Size = new(width, 0), FitHeight = true, Style = Lettering.Plain(44), Color = Palette.Plum, Content = [new DynamicTextComponent("hint")] };

    [Template(Folder + "Single")]
    private static SceneObject Single()
    {
        var offer = OfferCards.Bundle();
        var cell = Cell(offer);
        return Frame(new() { OffersView = [offer], OffersHolders = [cell] }, Hint(), (Element)cell.Owner);
    }

    [Template(Folder + "PickOne")]
    private static SceneObject PickOne()
    {
        List<PromotionOfferView> offers = [OfferCards.Tall(), OfferCards.Tall(), OfferCards.Tall()];
        var (cells, row) = (offers.ConvertAll(Cell), new Row(22, "Cells"));
        cells.ForEach(cell => row.Add(cell.Owner));
        return Frame(new() { OffersView = offers, OffersHolders = cells }, Hint(), row);
    }

    [Template(Folder + "Chain")]
    private static SceneObject Chain() => Chain(bar: null);

    [Template(Folder + "ChainWithMilestones")]
    private static SceneObject ChainWithMilestones() => Chain(MilestoneBars.Single(Apple));

    [Template(Folder + "Missions")]
    private static SceneObject Missions()
    {
        var (list, items) = List(height: 1290);
        var provider = new OfferViewProvider(new PromotionOffersPoolData(MissionType, OfferCards.Mission, items));
        list.Add(provider);
        return Frame(new DynamicPromotionPopupView { OfferViewProvider = provider, OffersBaseContainer = items, ScrollRect = list }, Hint(), list);
    }

    [Template(Folder + "Tabs")]
    private static SceneObject Tabs()
    {
        var ((list, items), tabs, bar) = (List(height: 866), new Row(36, "Tabs") { Size = new(OfferCards.Width, 132) }, MilestoneBars.Single(Flower));
        var provider = new OfferViewProvider(new(MissionType, OfferCards.Mission, items), new(TabType, OfferCards.Tab, tabs));
        list.Add(provider);
        return Frame(
            new TabsPromotionPopupView
            {
                OfferViewProvider = provider, OffersBaseContainer = items, ScrollRect = list, ProgressBarView = bar, MilestoneIcon = Flower,
                AnimatingToTargetItemViewPrefab = new("Key", () => MilestoneBars.FlyingItem("icons/key")),
            },
            (Element)bar.Owner, tabs, list);
    }

    [Template(Folder + "Groups")]
    private static SceneObject Groups()
    {
        var (list, groups) = List(height: 1290);
        var provider = new OfferViewProvider(new PromotionOffersPoolData(MissionType, OfferCards.Mission, groups));
        list.Add(provider);
        return Frame(
            new GroupPromotionPopupView<GroupViewBase> { OfferViewProvider = provider, OffersBaseContainer = groups, ScrollRect = list, GroupContainer = groups, GroupPrefab = new("Group", Group) },
            Hint(), list);
    }

    [Template(Folder + "Info")]
    private static SceneObject Info()
    {
        var view = new PromotionInfoPopupView();
        var done = new BigButton(Text.Of("PROMOTION_GOT_IT"), view.OnTapToContinueClicked) { Name = "Got it" };
        var root = MessageLayout.Build(
            view, "Promotion info", Text.Of("PROMOTION_INFO_TITLE"), view.Close, Step(1, "Emblem", "icons/mail"), Step(2, "Middle", "icons/star"), Step(3, "Prize", "icons/gift"), done);
        root.GetBelow<Dim>(inactive: true)!.Clicked += view.OnTapToContinueClicked;
        root.Add(new DynamicTextComponentController());
        return root;

        static Plate Step(int number, string name, string art) => new(Moulds.Card, "Step")
        {
            Size = new(OfferCards.Width, 230),
            Content =
            [
                new Picture(art, name) { Size = new(170), KeepShape = true }.At(Side.Left, 30, 6),
                new Label(Text.Of("PROMOTION_HINT"))
                {
                    Inset = new(226, 30, 16, 28), Color = Palette.Plum, Style = Lettering.Plain(46) with { Align = TextAlign.Left, EvenLines = true, AutoSize = true },
                    Content = [new DynamicTextComponent($"info{number}")],
                },
            ],
        };
    }

    [Template(Folder + "Icon")]
    private static SceneObject Icon() => MakeIcon();

    /// <param name="makeIndicator">Shows that something can be claimed; without it the icon says how much.</param>
    public static EventBadge MakeIcon(Func<SceneObject, GenericBadgeIndicatorView>? makeIndicator = null)
    {
        var tile = IconTile.Make("icons/gift", new IconView(), hasTimer: true, hasMark: false, makeIndicator: makeIndicator);
        (tile.Name, tile.Icon.Name) = ("Promotion icon", "Icon");
        return tile;
    }

    [Template(Folder + "Banner")]
    private static SceneObject Banner()
    {
        var title = new Label(Text.Of("PROMOTION_TITLE")) { Size = new(420, 90), Style = Lettering.Edged(64), Content = [new DynamicTextComponent("title")] };
        var offer = OfferCards.Banner(title, new Picture("icons/gift", "Emblem") { Size = new(160), KeepShape = true });
        var (cell, trigger) = (Cell(offer), new BannerClickTrigger());
        return new Slot("Promotion banner")
        {
            Content = [cell.Owner, trigger, new DynamicTextComponentController(), new PromotionBannerView(trigger) { OffersView = [offer], OffersHolders = [cell] }],
        };
    }

    /// <summary>A place of the card's own size.</summary>
    internal static OfferHolderView Cell(PromotionOfferView offer) => new Slot("Cell") { Size = ((Element)offer.Owner).Size, Content = [offer.Owner] }.Add<OfferHolderView>();

    private static SceneObject Chain(MilestoneProgressBarView? bar)
    {
        List<PromotionOfferView> offers = [OfferCards.Wide(CellHeight), OfferCards.Wide(CellHeight), OfferCards.Wide(CellHeight)];
        var (cells, column) = (offers.ConvertAll(Cell), new Column(CellStep - CellHeight, "Cells") { Padding = new(0, 0, 14, 0) });
        cells.ForEach(cell => column.Add(cell.Owner));

        var view = new PromotionPopupView { OffersView = offers, OffersHolders = cells, ProgressBarView = bar, MilestoneIcon = Apple };
        view.ResetOffersScenario = OfferLook.Setting(column, () => offers.ForEach(offer => ((Element)offer.Owner).Offset = Vector2.Zero));
        view.MoveOffersScenario = OfferLook.On(column, new()
        {
            _ => CardAt(0).PopOut(),
            _ => view.OnRootOfferMoved(),
            { _ => CardAt(1).SlideTo(new(0, CellStep), 0.25f).Ease(Ease.InOutSine), false },
            _ => CardAt(2).SlideTo(new(0, CellStep), 0.25f).Ease(Ease.InOutSine),
            _ => view.OnMoveAnimationFinished(),
            _ => CardAt(2).PopIn(),
        });
        return bar == null ? Frame(view, Hint(), column) : Frame(view, Hint(), (Element)bar.Owner, column);

        Element CardAt(int cell) => (Element)view.GetOfferViewAtCell(cell)!.Owner;
    }

    private static GroupViewBase Group()
    {
        var (missions, line) = (new Column(22, "Missions"), new Plate(new(Palette.Umber.WithAlpha(0.25f)) { Radius = 4 }, "Separator") { Size = new(700, 8) });
        var view = new GroupViewBase { Containers = [new(MissionType, missions)], Separator = line };
        _ = new Column(26, "Group") { Content = [missions, line, view] };
        return view;
    }
}
