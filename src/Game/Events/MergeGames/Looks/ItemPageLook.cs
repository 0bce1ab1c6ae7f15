using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.Merge.View.Looks;
using Oravine.Game.Events.MergeGames.Views.ItemInfo;

namespace Oravine.Game.Events.MergeGames.Looks;

/// <summary>The page of one item, with its chain.</summary>
internal static class ItemPageLook
{
    private const float Cell = 156;

    private static readonly Material Shade = Silhouette();

    /// <param name="Chain">With the items of the chain in its <paramref name="ChainItems"/>.</param>
    /// <param name="Held">For what the item holds or makes.</param>
    internal sealed record Parts(
        Element Chain, Element ChainItems, Element Held, Element Origin, MergeChainItemInfoView Source, LocalizedText Name, MergeChainItemInfoView Main, LocalizedText Level,
        ScenarioBase Open, ScenarioBase Close)
    {
        public const string LevelText = "MERGE_ITEM_LEVEL";
        public const string TopLevelText = "MERGE_ITEM_TOP_LEVEL";

        public Func<MergeChainItemInfoView> ChainItem => () => Item(Cell);
    }

    public static MergeChainItemInfoPopupView Create(string mainProducer, string secondaryProducer) => Create(parts => new MergeChainItemInfoPopupView
    {
        BasePrefab = parts.ChainItem, InfoElementsHolder = parts.ChainItems, ExtensionElementsHolder = parts.Held, ProducerSection = parts.Origin, SourceProducer = parts.Source,
        HeaderText = parts.Name, MainItem = parts.Main, MainItemSubText = parts.Level, LowLevelLocalizationText = Parts.LevelText, MaxLevelLocalizationText = Parts.TopLevelText,
        MainProducerSprite = Pictures.Get(mainProducer, 200), SecondaryProducerSprite = Pictures.Get(secondaryProducer, 200),
        ShowInfoPopupScenario = parts.Open, HideInfoPopupScenario = parts.Close,
    });

    /// <param name="create">Makes the game's own view of the parts.</param>
    internal static T Create<T>(Func<Parts, T> create) where T : MergeChainItemInfoPopupView
    {
        T? view = null;
        var panel = new Panel("Item", () => view!.OnCloseButtonClicked()) { Size = new(965, 1130) };
        panel.Headline!.Label.Destroy();
        var name = new LocalizedText(name: "Item name") { Inset = new(36, 36, 0, 14), Style = Lettering.On(Tone.Red, 70) };
        panel.Headline.Add(name);
        var main = Item(300);
        (((Element)main.Owner).Anchor, ((Element)main.Owner).Offset) = (Side.Top, new(0, -254));
        var rays = new PrizeShowcase(height: 360) { Anchor = Side.Top, Offset = new(0, -262) };
        var level = new LocalizedText(name: "Level") { Size = new(800, 60), Anchor = Side.Top, Offset = new(0, -484), Style = Lettering.Heavy(46), Color = Palette.Plum };
        var chain = new Grid(new(Cell), new(8, 8), "Chain") { Columns = 5, FitWidth = true, FitHeight = true };
        var chainCard = new Plate(Moulds.Card, "Chain card") { Size = new(890, 400), Anchor = Side.Top, Offset = new(0, -722), Content = [chain] };
        chain.Add(new ArrowsDown(chain));
        var held = new Row(10, "Holds");
        var source = Item(140);
        var origin = new Row(20, "Made by")
        {
            Content = [new Label(Text.Of("MERGE_ITEM_SOURCE")) { Style = Lettering.Plain(42), Color = Palette.Plum }, source.Owner],
        };
        panel.Content = [rays, main.Owner, level, chainCard, new Row(40, "More") { Anchor = Side.Bottom, Offset = new(0, 112), Content = [held, origin] },
            new EndsWithContent(chainCard, chain, held, origin)];
        var (page, open, close) = MergePageParts.Overlay("Item page", panel, () => view!.OnCloseButtonClicked());
        return view = page.With(create(new(chainCard, chain, held, origin, source, name, main, level, open, close)));
    }

    private static MergeChainItemInfoView Item(float size)
    {
        var picture = new Picture(name: "Picture") { Inset = new(size * 0.1f), KeepShape = true, IsCropped = true };
        var amount = new LocalizedText(name: "Amount") { Size = new(size, 44), Anchor = Side.Bottom, Offset = new(0, 18), Style = Lettering.Edged(36), Active = false };
        var arrow = new Picture("icons/next", "Next") { Size = new(34), Anchor = Side.Right, Offset = new(4, 0), Color = Palette.Lilac };
        var frame = new Picture("merge/selection", "Chosen") { Inset = default };
        var item = new Slot("Item") { Size = new(size), MinSize = new(size), Content = [frame, picture, amount, arrow] };
        CellStateOptions Look(DisplayType type, bool hasArrow, bool isChosen) => new(type, item.Plays(_ => (arrow.Active, frame.Active) = (hasArrow, isChosen)));
        return item.With(new MergeChainItemInfoView(picture, amount)
        {
            CellStatesOptions =
            [
                Look(DisplayType.ArrowRegular, hasArrow: true, isChosen: false), Look(DisplayType.ArrowGreen, hasArrow: true, isChosen: true),
                Look(DisplayType.NoArrowRegular, hasArrow: false, isChosen: false), Look(DisplayType.NoArrowGreen, hasArrow: false, isChosen: true),
            ],
            ElementVisibleScenario = item.Plays(_ => picture.Material = null), ElementNotVisibleScenario = item.Plays(_ => picture.Material = Shade),
        });
    }

    /// <summary>The chain's card is as high as its rows, and the panel ends where nothing more stands below.</summary>
    private sealed class EndsWithContent(Element chainCard, Grid chain, Element held, Element origin) : Component, ILateUpdate
    {
        public void LateUpdate()
        {
            var panel = (Panel)Owner;
            var rows = (chain.Children.Count + chain.Columns - 1) / chain.Columns;
            var height = 72 + rows * (Cell + 8);
            (chainCard.Size, chainCard.Offset) = (new(890, height), new(0, -522 - height / 2));
            panel.Size = panel.Size with { Y = !chainCard.Active ? 900 : 576 + height + (origin.Active || held.Active && held.Children.Count > 0 ? 154 : 0) };
        }
    }

    /// <summary>The last arrow of a row leads down to the next row, and not out of the card.</summary>
    private sealed class ArrowsDown(Grid chain) : Component, ILateUpdate
    {
        public void LateUpdate()
        {
            for (var i = chain.Columns - 1; i < chain.Children.Count; i += chain.Columns)
            {
                if (chain.Children[i].Find("Next") is Element arrow)
                    (arrow.Anchor, arrow.Offset, arrow.EulerAngles) = (Side.Bottom, new(0, -4), new(0, 0, -90));
            }
        }
    }

    private static Material Silhouette()
    {
        var material = new Material("Silhouette");
        material.Properties.Set("_Color1", Palette.Lilac);
        return material;
    }
}
