/*
 * Builds the store's scene tree in code, with the view objects that drive it. Build makes the
 * sheet, its header and the scrolling list, then gives the store view those widgets and two
 * factories: MakeSection for a stage and MakeCard for a thing to build. Each factory returns only
 * the view, which sits in the tree beside the widgets that it controls. Changes of look are
 * scenarios: the factory says what each one does, and the view that receives it decides when it is
 * played.
 */
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Kits.Progress;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Events.VanityIsland.Tutorials;
using Oravine.Game.Events.VanityIsland.Views;
using Oravine.Game.Interface.Tutorials.Targets;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Events.VanityIsland.Looks;

/// <summary>The store of any island: a sheet below the island, on which one stage is seen.</summary>
internal static class IslandStoreLook
{
    /// <summary>
    /// The list gets 740 - 226 = 514 of the sheet, and a stage takes 442 + 18 = 460. So one stage
    /// fits whole and a second can't; a change to any of these heights has to keep that sum in
    /// mind.
    /// </summary>
    private const float SheetHeight = 740;
    private const float HeaderHeight = 226;
    private const float SectionHeight = 442;
    private const float Gap = 18;
    private const float Width = 1064;

    private static readonly Mould Air = new(Color.Hex("#CBE8FF"), Color.Hex("#E6F5FF")) { Radius = 40, Lip = 12, LipColor = Color.Hex("#A9D2F5") };

    private static readonly Mould Meadow = new(Color.Hex("#D3F5D9"), Color.Hex("#E9FBE9")) { Radius = 40, Lip = 12, LipColor = Color.Hex("#9FE0B1") };

    [Template(IslandLook.Folder + "Store")]
    private static SceneObject Build()
    {
        // Declared ahead of its value because each needs the other: the pill's callback calls the
        // view, and the view takes the counter that comes with the pill. The lambda captures the
        // variable, not its value, so a tap finds the view that is assigned further down.
        VanityIslandStoreView? view = null;
        var (tokens, counter) = IslandLook.TokenPill(() => view!.ClickOnAddMoreVanityTokens());
        var time = Pill.Timer();
        var timer = TimerViewWithEnd.On(time);

        var bar = new ProgressBar { Size = new(700, 60) };
        var count = new LocalizedText("0/0", "Built") { Inset = default, Style = Lettering.Edged(40) };
        // Moves the bar through a getter and a setter, so the tweener needs to know nothing of
        // ProgressBar. It goes into the bar's content together with the text's counterpart, which
        // writes to the count.
        var fill = new GenericFloatProgressBar { ProgressTweener = new() { Accessor = new GenericFloatAccessor(() => bar.Value, value => bar.Value = value) } };
        var text = new GenericTextProgressBar { ProgressTweener = new() { Text = count } };
        bar.Content = [count, fill, text];

        // It stands in the corner: what is in it shows above it, and must hide neither the title nor the cross.
        var prize = RewardHolders.Single(150);
        prize.Element.Add(new TutorialObject(VanityIslandLessons.Prize));
        var full = new Scenario { { _ => bar.Jump(0.08f, 0.35f), true } };
        var claimed = new Scenario { { _ => prize.Element.PopOut(), true } };

        var sections = new Column(0, "Stages") { AnchorMin = Side.TopLeft, AnchorMax = Side.TopRight, Pivot = Side.Top, Padding = new(0, 0, 10, 50) };
        var list = new ScrollArea(name: "Store's list") { Inset = new(0, 0, HeaderHeight, 0), Content = [sections] };
        var collectables = RewardHolders.Collectables();
        var cards = new VanityIslandItemsHolder { VanityIslandItems = [new("", MakeCard)] };
        // The stages don't exist yet: the view gets MakeSection itself, not a section, along with
        // the column in which stages belong. The prize's element doubles as the anchor of the
        // tooltip.
        view = new()
        {
            TimerView = timer, GrandPrizeHolder = prize, FloatProgressBar = fill, TextProgressBar = text, CollectablesView = collectables, SectionTemplate = MakeSection,
            TokensCurrencyView = counter, StoreSectionsParent = sections, ItemsHolder = cards, ScrollRect = list, TooltipAnchor = prize.Element, CompleteBarScenario = full,
            ClaimGrandprizeScenario = claimed,
        };
        var title = new Headline(default);
        title.Add(new LookTitle(title.Label));
        var sheet = new Plate(Moulds.Bar, "Sheet")
        {
            Anchor = Side.Bottom, Pivot = Side.Bottom, Size = new(Display.Width, SheetHeight), Tappable = true,
            Content =
            [
                list, title.At(Side.Top, 0, 70), time.At(Side.TopLeft, 52, -110), bar.At(Side.TopRight, -48, -116),
                prize.Element.At(Side.TopLeft, 24, 64), new CloseButton(view.Close).At(Side.TopRight, -30, 48),
            ],
        };
        // The views, the holder of cards and the two scenarios draw nothing, but they belong to
        // the tree like the widgets. The tokens and collectables are placed beside the sheet, not
        // in it, so they keep their places if the sheet's size changes.
        return new Slot("Island's store")
        {
            Inset = default, Tappable = true,
            Content = [new PlayArea { Content = [sheet, tokens.At(Side.TopLeft, 64, -76), collectables.Element] }, cards, view, full, claimed],
        };
    }

    /// <summary>
    /// Makes one stage with an empty row; the things are put into it later, through ItemsParent.
    /// The title has no text until the view sets it.
    /// </summary>
    private static VanityIslandStoreSectionView MakeSection()
    {
        var title = new LocalizedText(default, "Stage's name")
        {
            Anchor = Side.TopLeft, Pivot = Side.TopLeft, Offset = new(40, -14), Size = new(420, 74),
            Style = Lettering.Heavy(46) with { Align = TextAlign.Left }, Color = Palette.Plum,
        };
        var rewards = RewardHolders.Row(70, 16, isOnPaper: true);
        rewards.Element.At(Side.TopRight, -40, -6);

        // Far enough from the window's edge for the largest prize.
        var rise = new Slot("Prize's way") { Anchor = Side.TopRight, Offset = new(-280, -60) };
        // Cards are 240 wide and 16 apart, so four take 4 × 240 + 3 × 16 = 1008 of the 1064. A
        // fifth would need 1264 and stick out of the plate.
        var items = new Row(16, "Things") { Anchor = Side.Bottom, Pivot = Side.Bottom, Offset = new(0, 26) };
        var done = new Picture("icons/tick", "Done") { Size = new(80), Anchor = Side.TopRight, Pivot = Side.TopRight, Offset = new(-46, -8), Active = false };
        // The tick and the rewards share the top right corner, so each of the three scenarios sets
        // both, and one is hidden whenever the other shows. Completing a stage ends in the same
        // state as opening one completed before; only the tick's pop is added.
        var active = new Scenario { _ => (done.Active, rewards.Element.Active) = (false, true) };
        var complete = new Scenario { _ => (done.Active, rewards.Element.Active) = (true, false), { _ => done.PopIn(), true } };
        var completed = new Scenario { _ => (done.Active, rewards.Element.Active) = (true, false) };
        var view = new VanityIslandStoreSectionView(title, rewards)
        {
            CollectAnimationAnchor = rise, ItemsParent = items, ActiveIdleScenario = active, ActiveToCompleteScenario = complete, CompletedIdleScenario = completed,
        };
        // The plate stops 18 short of its slot, which is 460 high. The space between stages is
        // thus part of each stage, and the column itself has a spacing of 0.
        var card = new Plate(Moulds.Card) { Inset = new(0, 0, 0, Gap), Content = [title, rewards.Element, rise, items, done] };
        _ = new Slot("Stage") { Size = new(Width, SectionHeight + Gap), Content = [card, view, active, complete, completed] };
        return view;
    }

    /// <summary>
    /// Makes a card with three looks: locked, free to build and built. Every scenario begins with
    /// Show, which sets the whole look, so it gives the right result whatever look came before.
    /// </summary>
    private static VanityIslandStoreItemView MakeCard()
    {
        var picture = new Picture(name: "Thing") { Anchor = Side.Top, Pivot = Side.Top, Offset = new(0, -12), Size = new(216, 212), KeepShape = true };
        var (ground, built) = (new Plate(Air, "Air") { Inset = default }, new Plate(Meadow, "Meadow") { Inset = default, Active = false });
        var price = new LocalizedText(default, "Price") { Inset = new(10, 10, 2, 12), Style = Lettering.On(Tone.Green, 42) };
        var buy = new SmallButton(default, tone: Tone.Green) { Name = "Choose", Size = new(208, 92), Content = [price] };
        var (locked, bought) = (Sign("icons/lock"), Sign("icons/tick"));
        var lockedLook = new Scenario { _ => Show(locked) };
        var free = new Scenario { _ => Show(buy) };
        var unlock = new Scenario { _ => Show(buy), { _ => buy.PopIn(0.2f), true } };
        var purchase = new Scenario { _ => Show(bought), { _ => bought.PopIn(), true } };
        var purchased = new Scenario { _ => Show(bought) };
        var view = new VanityIslandStoreItemView(price, picture, buy)
        {
            LockedIdleScenario = lockedLook, EnabledIdleScenario = free, LockedToEnabledScenario = unlock, EnabledToPurchasedScenario = purchase, PurchasedIdleScenario = purchased,
        };
        // Wired only here because the view takes the button in its constructor.
        buy.Clicked += view.ClickOnBuildButton;
        // Each card's button carries the first lesson's target, not just that of the first card.
        buy.Add(new TutorialObject(VanityIslandLessons.FirstItem, buy));
        _ = new Slot("Card")
        {
            Size = new(240, 310), Content = [ground, built, picture, buy.At(Side.Bottom, 0, 10), locked, bought, view, lockedLook, free, unlock, purchase, purchased],
        };
        return view;

        // Leaves exactly one of button, lock and tick active, as they share the bottom of the
        // card. Show(locked) gives the lock on Air with the picture at 0.6; Show(bought) gives the
        // tick on Meadow with the picture at 1.
        void Show(Element shown)
        {
            foreach (var part in (Element[])[buy, locked, bought])
                part.Active = part == shown;
            (ground.Active, built.Active) = (shown != bought, shown == bought);
            picture.Alpha = shown == locked ? 0.6f : 1;
        }
    }

    /// <summary>
    /// Starts hidden, so neither sign shows before a scenario has called Show.
    /// </summary>
    private static Picture Sign(string icon) => new(icon) { Anchor = Side.Bottom, Pivot = Side.Bottom, Offset = new(0, 24), Size = new(86), Active = false };
}
