using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.MiniGames.Icons;
using Oravine.Game.Events.MiniGames.Picking.Views;
using Oravine.Game.Events.MiniGames.Stages;
using Oravine.Game.Interface.Tutorials.Targets;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Events.MiniGames.Picking.Looks;

/// <summary>The screen of "Garden Dig": the prizes of the stages, the toy box, and the ground in which the toys lie.</summary>
internal static class DigPage
{
    private const int BoardSide = 950;
    private const int FrameSide = 1096;
    private const float BoardBottom = 146;

    [Template("Picking/Dig")]
    private static SceneObject Page()
    {
        PickingGamePopupViewController view = null!;
        var stages = MiniGameStageList.Make();
        (stages.Owner as Element)!.At(Side.Top, 0, -270);
        stages.Owner.Add(new TutorialObject(DigLessons.Stages));
        var hammers = new Pill("icons/mallet", "0") { Name = "Hammers", Size = new(300, 92), Dock = Side.Bottom, Offset = new(0, 34), Content = [new TutorialObject(DigLessons.Hammers)] };
        var clock = Pill.Timer();
        (clock.Dock, clock.Offset) = (Side.Top, new(0, -178));
        var timer = TimerViewWithEnd.On(clock);
        var counter = new PickingGameCurrencyViewController(hammers.Label);
        var boxPlace = new Slot("Box place") { Size = new(960, 310), Anchor = Side.Bottom, Offset = new(0, BoardBottom + FrameSide + 160), Content = [new TutorialObject(DigLessons.Box)] };
        var flights = new Slot("Flights") { Inset = default };
        var hammerHolder = new Slot("Hammers at work") { Inset = default };
        var shade = new Picture(name: "Shade") { Inset = new(-3000), Color = Palette.Night.WithAlpha(0.45f), Alpha = 0, Active = false };
        var (board, boardView) = Board(boxPlace, flights, hammerHolder, shade);
        var (first, second, toy, lesson) = Lesson();
        var (rules, open, shut) = Rules(() => view.OnInfoCloseClicked());
        var (show, hide) = (new Scenario { page => ((Element)page).FadeTo(1, 0.2f) }, new Scenario { page => ((Element)page).FadeTo(0, 0.15f) });
        view = new()
        {
            StageViewController = stages, BoardViewController = boardView, TutorialViewHandler = lesson, CurrencyViewController = counter, Timer = timer,
            OpenInfoPopupScenario = open, CloseInfoPopupScenario = shut, ShowScenario = show, HideScenario = hide,
        };
        var info = SmallButton.WithIcon("icons/about", () => view.OnInfoOpenClicked(), Tone.Blue).At(Side.TopLeft, 34, -34);
        info.Name = "Info";
        var play = new PlayArea
        {
            Content =
            [
                new Plate(new(Palette.Violet) { Radius = 30 }, "Frame") { Inset = new(-16) }, new Picture("dig/ground", "Ground") { Inset = default },
                new Headline(Text.Of("DIG_TITLE"), textSize: 76).At(Side.Top, 0, -30), info,
                new CloseButton(() => view.OnCloseClicked()).At(Side.TopRight, -34, -34), clock, stages.Owner, board, hammers, shade, boxPlace,
                toy, first, second, hammerHolder, flights, counter, lesson,
            ],
        };
        return new Slot("Garden Dig") { Inset = default, Alpha = 0, Tappable = true, Content = [show, hide, open, shut, new Valley(), new Dim(), play, rules, view] };
    }

    [Template("Picking/DigIcon")]
    private static SceneObject Icon()
    {
        var tile = MiniGameIcon.Make("dig/badge", parts => new PickingGameIconViewController
        {
            StageText = parts.Stage, AccumulationText = parts.Accumulated, AccumulationItemClaimScenario = parts.Arrival, UnclaimedRewardsText = parts.Claims.Label,
            IndicatorOnScenario = MiniGameIconParts.Showing(parts.Finish), IndicatorOffScenario = MiniGameIconParts.Hiding(parts.Finish),
            IndicatorIdleScenario = MiniGameIconParts.Shown(parts.Finish), ClaimIndicatorOnScenario = MiniGameIconParts.Showing(parts.Claims),
            ClaimIndicatorOffScenario = MiniGameIconParts.Hiding(parts.Claims), ClaimIndicatorIdleScenario = MiniGameIconParts.Shown(parts.Claims),
        });
        tile.Name = "Garden Dig icon";
        return TutorialObject.On(tile, DigLessons.Badge);
    }

    private static (Element Board, PickingGameBoardViewController View) Board(Slot boxPlace, Slot flights, Slot hammerHolder, Picture shade)
    {
        var items = new Grid(new(PickingGameBoardItemComponent.TileSide), name: "Toys") { Inset = default };
        var slabs = new Grid(new(PickingGameBoardItemComponent.TileSide), name: "Slabs") { Inset = default };
        var area = new PickingGameItemsAreaViewController([DigParts.Box], boxPlace, flights);
        var hammers = new PickingGameHammerViewController(DigParts.Hammer, hammerHolder);
        var arrive = new Scenario { _ => { slabs.CatchesTaps = false; }, { _ => slabs.PopIn(), false }, _ => items.PopIn(), _ => { slabs.CatchesTaps = true; } };
        var leave = new Scenario { { _ => slabs.FadeTo(0, 0.2f), false }, _ => items.FadeTo(0, 0.2f) };
        var darken = new Scenario { _ => { shade.Active = true; }, _ => shade.FadeTo(1, 0.25f) };
        var lighten = new Scenario { _ => shade.FadeTo(0, 0.25f), _ => { shade.Active = false; } };
        var done = new Label(Text.Of("DIG_DONE")) { Name = "All found", Size = new(800, 300), Style = Lettering.Edged(72) with { Wrap = true }, Active = false };
        var finish = new Scenario { _ => shade.FadeTo(0, 0.25f), _ => { (shade.Active, done.Active) = (false, true); }, _ => done.PopIn() };
        var view = new PickingGameBoardViewController(DigParts.Slab, DigParts.Cell)
        {
            ItemsAreaViewController = area, HammerViewController = hammers, TilesContainer = slabs, ItemsContainer = items, ShowBoardScenario = arrive, CompleteBoard = leave,
            CompleteStageDarkenBgOn = darken, CompleteStageDarkenBgOff = lighten, CompleteAllStages = finish, MaxBoardSize = BoardSide,
        };
        var frame = new Slot("Board")
        {
            Size = new(FrameSide), Anchor = Side.Bottom, Pivot = Side.Bottom, Offset = new(0, BoardBottom),
            Content = [new Plate(Soil, "Soil") { Inset = new(50) }, new Picture("backgrounds/wooden-frame", "Frame") { Inset = default },
                items, slabs, done, arrive, leave, darken, lighten, finish, area, hammers, view],
        };
        return (frame, view);
    }

    private static readonly Mould Soil = new(Color.Hex("#8A5138"), Color.Hex("#70402F")) { Radius = 12 };

    private static (Element First, Element Second, Picture Toy, PickingGameTutorialViewHandler View) Lesson()
    {
        var toy = new Picture(name: "Lesson toy") { Active = false, Content = [new TutorialObject(DigLessons.Toy)] };
        var (first, second) = (Slab(DigLessons.FirstSlab), Slab(DigLessons.SecondSlab));
        return (first, second, toy, new(first.Get<PickingGameBoardTileComponent>()!, second.Get<PickingGameBoardTileComponent>()!, toy));

        static Button Slab(string target)
        {
            var slab = TutorialObject.On(DigParts.Slab(), target);
            (slab.Name, slab.Size, slab.Active) = (target, new(PickingGameBoardItemComponent.TileSide), false);
            return slab;
        }
    }

    private static (Element Rules, Scenario Open, Scenario Shut) Rules(Action onClose)
    {
        var sheet = MiniGameRules.Make(
            Text.Of("DIG_TITLE"), onClose, ("icons/mallet", "DIG_RULE_HAMMERS"), ("dig/slab-1", "DIG_RULE_SLABS"), ("dig/badge", "DIG_RULE_TOYS"), ("icons/gift", "DIG_RULE_PRIZES"));
        sheet.CloseButton!.Name = "Close rules";
        var layer = new Slot("Rules layer") { Inset = default, Active = false, Content = [new Dim(onClose), sheet] };
        var open = new Scenario { _ => { (layer.Active, layer.Alpha) = (true, 1); }, _ => sheet.PopIn() };
        var shut = new Scenario { _ => layer.FadeTo(0, 0.15f), _ => { layer.Active = false; } };
        return (layer, open, shut);
    }
}
