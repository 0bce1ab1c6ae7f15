using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Progress;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Events.VanityIsland.Tutorials;
using Oravine.Game.Events.VanityIsland.Views;
using Oravine.Game.Interface.Tutorials.Targets;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Events.VanityIsland.Looks;

/// <summary>The store of any island.</summary>
internal static class IslandStoreLook
{
    private const float HeaderHeight = 650;
    private const float SectionHeight = 520;
    private const float Width = 1040;

    private static readonly Mould Air = new(Color.Hex("#CBE8FF"), Color.Hex("#E6F5FF")) { Radius = 40, Lip = 12, LipColor = Color.Hex("#A9D2F5") };

    private static readonly Mould Meadow = new(Color.Hex("#D3F5D9"), Color.Hex("#E9FBE9")) { Radius = 40, Lip = 12, LipColor = Color.Hex("#9FE0B1") };

    [Template(IslandLook.Folder + "Store")]
    private static SceneObject Build()
    {
        VanityIslandStoreView? view = null;
        var (tokens, counter) = IslandLook.TokenPill(() => view!.ClickOnAddMoreVanityTokens());
        var time = Pill.Timer();
        var timer = TimerViewWithEnd.On(time);

        var bar = new ProgressBar { Size = new(640, 60) };
        var count = new LocalizedText("0/0", "Built") { Inset = default, Style = Lettering.Edged(40) };
        var fill = new GenericFloatProgressBar { ProgressTweener = new() { Accessor = new GenericFloatAccessor(() => bar.Value, value => bar.Value = value) } };
        var text = new GenericTextProgressBar { ProgressTweener = new() { Text = count } };
        bar.Content = [count, fill, text, new TutorialObject(VanityIslandLessons.Prize)];
        var prize = RewardHolders.Single(190);
        var full = new Scenario { { _ => bar.Jump(0.08f, 0.35f), true } };
        var claimed = new Scenario { { _ => prize.Element.PopOut(), true } };

        var sections = new Column(24, "Stages") { AnchorMin = Side.TopLeft, AnchorMax = Side.TopRight, Pivot = Side.Top, Padding = new(0, 0, 20, 60) };
        var list = new ScrollArea(name: "Store's list") { Inset = new(0, 0, HeaderHeight, 0), Content = [sections] };
        var collectables = RewardHolders.Collectables();
        var cards = new VanityIslandItemsHolder { VanityIslandItems = [new("", MakeCard)] };
        view = new()
        {
            TimerView = timer, GrandPrizeHolder = prize, FloatProgressBar = fill, TextProgressBar = text, CollectablesView = collectables, SectionTemplate = MakeSection,
            TokensCurrencyView = counter, StoreSectionsParent = sections, ItemsHolder = cards, ScrollRect = list, TooltipAnchor = prize.Element, CompleteBarScenario = full,
            ClaimGrandprizeScenario = claimed,
        };
        var sheet = new Plate(Moulds.Bar, "Sheet") { Inset = new(0, 0, 230, -80), Tappable = true };
        return new Slot("Island's store")
        {
            Inset = default,
            Content =
            [
                new Dim(),
                new PlayArea
                {
                    Content =
                    [
                        sheet, list, new Headline(Text.Of("ISLAND_STORE_TITLE")).At(Side.Top, 0, -170), time.At(Side.Top, 0, -336), tokens.At(Side.TopLeft, 64, -76),
                        bar.At(Side.Top, -110, -486), prize.Element.At(Side.Top, 340, -426), new CloseButton(view.Close).At(Side.TopRight, -36, -180), collectables.Element,
                    ],
                },
                cards, view, full, claimed,
            ],
        };
    }

    private static VanityIslandStoreSectionView MakeSection()
    {
        var title = new LocalizedText(default, "Stage's name") { Anchor = Side.TopLeft, Pivot = Side.TopLeft, Offset = new(44, -28), Size = new(420, 80), Style = Lettering.Heavy(50) with { Align = TextAlign.Left }, Color = Palette.Plum };
        var rewards = RewardHolders.Row(112, 10);
        rewards.Element.At(Side.TopRight, -40, -14);
        var items = new Row(16, "Things") { Anchor = Side.Bottom, Pivot = Side.Bottom, Offset = new(0, 30) };
        var done = new Picture("icons/tick", "Done") { Size = new(96), Anchor = Side.TopRight, Pivot = Side.TopRight, Offset = new(-50, -22), Active = false };
        var active = new Scenario { _ => (done.Active, rewards.Element.Active) = (false, true) };
        var complete = new Scenario { _ => (done.Active, rewards.Element.Active) = (true, false), { _ => done.PopIn(), true } };
        var completed = new Scenario { _ => (done.Active, rewards.Element.Active) = (true, false) };
        var view = new VanityIslandStoreSectionView(title, rewards)
        {
            CollectAnimationAnchor = rewards.Element, ItemsParent = items, ActiveIdleScenario = active, ActiveToCompleteScenario = complete, CompletedIdleScenario = completed,
        };
        _ = new Plate(Moulds.Card, "Stage") { Size = new(Width, SectionHeight), Content = [title, rewards.Element, items, done, view, active, complete, completed] };
        return view;
    }

    private static VanityIslandStoreItemView MakeCard()
    {
        var picture = new Picture(name: "Thing") { Anchor = Side.Top, Pivot = Side.Top, Offset = new(0, -22), Size = new(190, 180), KeepShape = true };
        var (ground, built) = (new Plate(Air, "Air") { Inset = default }, new Plate(Meadow, "Meadow") { Inset = default, Active = false });
        var price = new LocalizedText(default, "Price") { Inset = new(10, 10, 2, 12), Style = Lettering.On(Tone.Green, 42) };
        var buy = new SmallButton(default, tone: Tone.Green) { Name = "Choose", Size = new(190, 96), Content = [price] };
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
        buy.Clicked += view.ClickOnBuildButton;
        buy.Add(new TutorialObject(VanityIslandLessons.FirstItem, buy));
        _ = new Slot("Card")
        {
            Size = new(228, 330), Content = [ground, built, picture, buy.At(Side.Bottom, 0, 20), locked, bought, view, lockedLook, free, unlock, purchase, purchased],
        };
        return view;

        void Show(Element shown)
        {
            foreach (var part in (Element[])[buy, locked, bought])
                part.Active = part == shown;
            (ground.Active, built.Active) = (shown != bought, shown == bought);
            picture.Alpha = shown == locked ? 0.6f : 1;
        }
    }

    private static Picture Sign(string icon) => new(icon) { Anchor = Side.Bottom, Pivot = Side.Bottom, Offset = new(0, 24), Size = new(86), Active = false };
}
