/*
 * Puts the tree's screens together from the sheet, the small views and the scenarios. Popup makes
 * a TreeSheet, wraps its parts in the views that write to them and gives all of it to one
 * TreeOfLifePopupView, which the sheet's callbacks call back. Rules and Tooltip add the help and
 * the bubble. Comparison is used by both the bubble and RewardIndication, and each call makes new
 * elements, so the two don't share state.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Progress;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.Expedition.Tooltips;
using Oravine.Game.Events.MiniGames;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Game.Events.Expedition.TreeOfLife.Popup;

/// <summary>What a tree's theme can name: its icon, its sheet and the comparison of two stages.</summary>
internal static class TreeTemplates
{
    [Template("TreeOfLife/Icon")]
    private static SceneObject Icon()
    {
        var icon = IconTile.Make("world/tree-of-life-3-full", new TreeOfLifeIconView());
        (icon.Name, icon.Caption) = ("Tree icon", Text.Of("TREE_TITLE"));
        return icon;
    }

    [Template("TreeOfLife/Popup")]
    private static SceneObject Popup()
    {
        // The sheet needs callbacks to the view, and the view needs parts of the sheet. The
        // lambdas capture the variable and read it only on a tap, so it is enough that the view is
        // assigned before the method returns.
        TreeOfLifePopupView view = null!;
        var sheet = new TreeSheet(Text.Of("TREE_TITLE"), () => view.OnCloseButtonClicked(), () => view.OnProgressBarTapped(), () => view.OnCollectButtonClicked());
        var info = SmallButton.WithIcon("icons/about", () => view.OnInfoButtonClicked(), Tone.Blue);
        (info.Name, info.Anchor, info.Offset) = ("Tree help", Side.TopLeft, new(6, -4));
        var time = Pill.Timer();
        var eventTimer = TimerViewWithEnd.On(time);
        var (rules, openRules) = Rules();
        var (tooltip, tooltipView) = Tooltip();
        // The sheet's constructor has already filled the panel. This assignment and the one below
        // rely on Content adding to what is there; the tooltip comes after the sheet's own parts
        // and so lies over them.
        sheet.Panel.Content = [info, time.At(Side.Top, 0, -64), tooltip];

        var level = new TreeOfLifeLevelHeader(sheet.Stage);
        // Joins the moving fill and the written count, so that one SetProgress from
        // TreeOfLifeWaterCansBar reaches both. The store below is joined in the same way.
        var water = new ProgressBarComponents { BarComponents = [sheet.WaterFill, sheet.WaterCount] };
        var cans = new TreeOfLifeWaterCansBar(water, sheet.NextStage, sheet.Cans) { MaxLevelIdleScenario = sheet.FullyGrown };
        var store = new ProgressBarComponents { BarComponents = [sheet.StoreFill, sheet.StoreCount] };
        // Pairs each state of the button with a look of the sheet. Continue gets the seed's look,
        // as pressing it then plants the tree.
        var collect = new TreeOfLifeCollectButton(store, sheet.Goods)
        {
            DisabledScenario = sheet.Empty, EnabledScenario = sheet.Ready, FullScenario = sheet.Full, ContinueScenario = sheet.Seed,
        };
        // Gets the sheet's Place, so the stages stand in the clearing, under Front with its can
        // and drops.
        var tree = new TreeOfLifeStageView(sheet.Place);
        sheet.Panel.Content = [level, water, cans, store, collect, tree];
        view = new()
        {
            LevelHeader = level, WaterCansBar = cans, StageView = tree, CollectButton = collect, RefillText = Refill(sheet.Refill), Tooltip = tooltipView, EventTimer = eventTimer,
            Level0IdleScenario = sheet.Idle, Level0OutScenario = sheet.LeaveSeed, AccumulationScenario = sheet.Water, LevelUpgradeScenario = sheet.Upgrade,
            MaxLevelUpgradeScenario = sheet.LastUpgrade, InfoScreenOpenScenario = openRules, ProgressiveRewardIndicationTemplate = GrownNote, ProgressiveRewardIndicationContainer = sheet.Front,
        };
        // The order is the order of drawing: the dimmed background, the sheet, then the rules,
        // which have to cover the sheet when open. A tap on the background closes the popup just
        // as the close button does.
        return new Slot("Tree of life") { Inset = default, Content = [new Dim(() => view.OnCloseButtonClicked()), sheet.Panel, rules, view] };
    }

    /// <summary>The same comparison as on the sheet, for whoever asks for it elsewhere.</summary>
    [Template("TreeOfLife/RewardIndication")]
    private static SceneObject RewardIndication()
    {
        // Assigned after the comparison exists but before a tap can call the lambdas, as in Popup.
        TreeOfLifeRewardIndicationPopup view = null!;
        var (comparison, current, next) = Comparison();
        view = new(current, next);
        var sheet = new Panel(Text.Of("TREE_NEXT_STAGE"), () => view.Close()) { Size = new(900, 480), Content = [comparison.At(Side.Center, 0, -20)] };
        sheet.CloseButton!.Name = "Close comparison";
        return new Slot("Tree's comparison") { Inset = default, Content = [new Dim(() => view.Close()), sheet, view] };
    }

    /// <summary>Comes over the tree when it has grown.</summary>
    internal static TreeOfLifeProgressiveRewardIndicationView GrownNote()
    {
        var note = new Headline(Text.Of("TREE_HAS_GROWN"), Tone.Green, 70) { Size = new(560, 130), Offset = new(0, 330) };
        // Show ends with a pause of 0.7 seconds after the note has popped in, so that it can be
        // read before whoever plays the two goes on to hide it.
        Scenario show = new() { _ => note.PopIn(), _ => Tween.Call(0.7f) }, hide = new() { _ => note.PopOut() };
        var view = new TreeOfLifeProgressiveRewardIndicationView { ShowScenario = show, HideScenario = hide };
        // The slot isn't returned, but it is what holds the note, both scenarios and the view. The
        // caller gets the view and reaches the object through it.
        _ = new Slot("Tree has grown") { Content = [note, show, hide, view] };
        return view;
    }

    /// <summary>
    /// Fills the given slot with a row reading plus, amount, icon, clock and countdown, and returns
    /// the view that writes to it. The view is put into the same slot, so it lives as long as the
    /// row.
    /// </summary>
    private static TreeOfLifeRefillText Refill(Slot place)
    {
        var amount = new LocalizedText(name: "Next amount") { Style = Lettering.Heavy(46), Color = Palette.Umber };
        var goods = TooltipTemplates.Currency(62);
        var countdown = new Label(name: "Countdown") { Style = Lettering.Heavy(46), Color = Palette.Umber };
        var timer = new TimerView(countdown);
        var view = new TreeOfLifeRefillText(amount, timer, goods);
        // The timer is a component of the label whose text it keeps up to date.
        countdown.Add(timer);
        place.Content =
        [
            new Row(14)
            {
                Content =
                [
                    new Label("+") { Style = Lettering.Heavy(46), Color = Palette.Umber }, amount, goods.Element,
                    new Picture("icons/clock") { Size = new(56), MinSize = new(56) }, countdown,
                ],
            },
            view,
        ];
        return view;
    }

    /// <summary>
    /// Returns the layer's place and the scenario that opens it. The layer starts switched off, and
    /// the scenario lies beside it, not in it, so that it stays on an active object while the rules
    /// are closed.
    /// </summary>
    private static (Element Layer, Scenario Open) Rules()
    {
        var layer = new Slot("Tree rules") { Inset = default, Active = false };
        var sheet = MiniGameRules.Make(
            Text.Of("TREE_TITLE"), Close, ("icons/seed", "TREE_RULE_SEED"), ("icons/watering-can", "TREE_RULE_CANS"), ("world/tree-of-life-2-full", "TREE_RULE_APPLES"),
            ("icons/acorn", "TREE_RULE_FULL"));
        sheet.CloseButton!.Name = "Close tree rules";
        // The layer has to be switched on before the sheet inside it can pop in.
        var open = new Scenario { _ => { layer.Active = true; }, _ => sheet.PopIn() };
        layer.Content = [new Dim(Close), sheet];
        return (new Slot("Tree rules' place") { Inset = default, Content = [layer, open] }, open);

        void Close() => layer.Active = false;
    }

    /// <summary>
    /// Makes the bubble switched off. The view sits on the bubble itself, so its Show and Hide
    /// switch the bubble as their owner.
    /// </summary>
    private static (Element Bubble, TreeOfLifeTooltipView View) Tooltip()
    {
        var (comparison, current, next) = Comparison();
        // Fills the whole bubble, so a tap anywhere on it closes it. It doesn't know the view but
        // sends the signal, which the view listens to only while it is open. A pressed scale of 1
        // keeps the bubble from shrinking under the finger.
        var close = new Button("Close tree tooltip", SignalBus.Get<TreeOfLifeTooltipCloseRequestedSignal>().Invoke) { Inset = default, Tappable = true, PressedScale = 1 };
        var bubble = new Plate(Moulds.Bubble, "Tree tooltip")
        {
            Size = new(820, 330), Anchor = Side.Top, Pivot = Side.Bottom, Offset = new(0, -870), Active = false,
            Content = [new Picture("tooltips/arrow-down", "Arrow") { Size = new(80, 44), Anchor = Side.Bottom, Offset = new(0, -20) }, comparison],
        };
        var open = new Scenario { _ => bubble.PopIn() };
        var view = new TreeOfLifeTooltipView { OpenScenario = open, CloseButton = close, Current = current, Next = next };
        // Added after the arrow and the comparison, so the close button lies on top of them and
        // gets the taps.
        bubble.Content = [close, open, view];
        return (bubble, view);
    }

    /// <summary>
    /// The labels and holders in the table are the same objects as in the two returned gains, so
    /// showing gains changes the table at once. Gains fills all four members, which is why none of
    /// them can be null here.
    /// </summary>
    private static (Element Table, TreeOfLifeGains Current, TreeOfLifeGains Next) Comparison()
    {
        var (current, next) = (Gains(Palette.Plum), Gains(Tone.Green.Lip));
        var table = new Column(18, "Comparison")
        {
            Content =
            [
                Line("TREE_PER_HOUR", current.PerHourLabel!, current.ProducedRewardsHolder!.Element, next.PerHourLabel!, next.ProducedRewardsHolder!.Element),
                Line("TREE_HOLDS", current.CapLabel!, current.CapRewardsHolder!.Element, next.CapLabel!, next.CapRewardsHolder!.Element),
            ],
        };
        return (table, current, next);
    }

    /// <summary>
    /// Yield and cap stand in different lines, so each gets a number and a currency holder of its
    /// own, even though both show the same currency.
    /// </summary>
    private static TreeOfLifeGains Gains(Color color) => new(Number(color), Number(color), TooltipTemplates.Currency(76), TooltipTemplates.Currency(76));

    private static LocalizedText Number(Color color) => new() { Size = new(96, 100), MinSize = new(96, 100), Style = Lettering.Heavy(60), Color = color };

    /// <summary>
    /// Reads from left to right as caption, present value, arrow, coming value. Fixed widths for
    /// the caption and the numbers keep the columns of both lines under each other.
    /// </summary>
    private static Row Line(string caption, Element now, Element nowGoods, Element then, Element thenGoods) => new(8)
    {
        Content =
        [
            new Label(Text.Of(caption)) { Size = new(270, 100), MinSize = new(270, 100), Style = Lettering.OneLine(44), Color = Palette.Plum },
            now, nowGoods, new Picture("icons/next") { Size = new(56), MinSize = new(56), Color = Palette.Lilac }, then, thenGoods,
        ],
    };
}
