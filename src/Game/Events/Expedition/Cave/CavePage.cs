using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards.Views.Generic;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Events.Expedition.Tooltips;
using Oravine.Game.Events.Expedition.World.Hud;
using Oravine.Game.Events.MiniGames;
using Oravine.Game.Events.MiniGames.Icons;
using Oravine.Game.Interface.Widgets.Tooltips;

namespace Oravine.Game.Events.Expedition.Cave;

/// <summary>The screens of "Mole Hill": the cave with its board, the badge over the map and the page that explains it.</summary>
internal static class CavePage
{
    private const float BoardSide = 940;
    private const float FrameSide = 1096;
    private const float BoardBottom = 376;
    private const float SideWidth = 1500;

    private static readonly Mould Pit = new(Color.Hex("#4E2A48"), Color.Hex("#3D2140")) { Radius = 24 };

    [Template("Cave/Page")]
    private static SceneObject Page()
    {
        CaveMainPopupView view = null!;
        var level = new LocalizedText(Text.Of("CAVE_STAGE"), "Level") { Inset = new(36, 36, 0, 14), Style = Lettering.On(Tone.Red, 80) };
        var title = new Headline(default) { Content = [level] }.At(Side.Top, 0, -64);
        var info = SmallButton.WithIcon("icons/about", () => view.OnInfoClicked(), Tone.Blue).At(Side.TopLeft, 40, -84);
        info.Name = "Info";
        var grandPrize = RewardHolders.Pile(270, new(430, 270));
        var grandPrizeView = new CaveGrandPrizeView(grandPrize);
        grandPrize.Element.Add(grandPrizeView);
        (grandPrize.Element.Anchor, grandPrize.Element.Offset) = (Side.Top, new(0, -700));
        var flights = new Slot("Flights") { Inset = default };
        var (board, boardView) = Board(flights);
        var (bombs, currency) = Bombs();
        var (stageEnd, stageDialog) = Dialog("Stage end", "CAVE_STAGE_DONE", "CAVE_GO_ON");
        var (eventEnd, eventDialog) = Dialog("Event end", "CAVE_DONE", "CAVE_LEAVE");
        var done = new Panel(Text.Of("CAVE_TITLE"))
        {
            Name = "Completed cave", Size = new(960, 880), Active = false,
            Content =
            [
                new PrizeShowcase(height: 480) { Offset = new(0, 90), Content = [new Picture("cave/mole", "Mole") { Size = new(380), Offset = new(0, 8) }] },
                new Label(Text.Of("CAVE_ALL_FOUND")) { Size = new(800, 160), Offset = new(0, -280), Style = Lettering.Body, Color = Palette.Ink },
            ],
        };
        var completed = new Scenario { _ => { (title.Active, info.Active, board.Active, bombs.Active, done.Active) = (false, false, false, false, true); }, _ => done.PopIn() };
        var (show, hide) = (new Scenario { page => ((Element)page).FadeTo(1, 0.2f) }, new Scenario { page => ((Element)page).FadeTo(0, 0.15f) });
        view = new()
        {
            CurrencyView = currency, GrandPrizeView = grandPrizeView, LevelText = level, BoardViewController = boardView, StageEndDialog = stageDialog, EventEndDialog = eventDialog,
            EventCompletedScenario = completed, ShowScenario = show, HideScenario = hide,
        };
        var play = new PlayArea
        {
            Content =
            [
                new Picture("cave/ground", "Ground") { Inset = default }, title, info, grandPrize.Element, board, bombs, flights, done, stageEnd, eventEnd,
                new CloseButton(() => view.Close()).At(Side.TopRight, -40, -84),
            ],
        };
        return new Slot("Mole Hill") { Inset = default, Alpha = 0, Tappable = true, Content = [show, hide, completed, .. Rock(), play, view] };
    }

    [Template("Cave/Icon")]
    private static SceneObject Icon()
    {
        var amount = new LocalizedText(name: "Bombs") { Size = new(150, 44), Anchor = Side.Bottom, Offset = new(18, 49), Style = Lettering.Edged(38) };
        var bomb = RewardHolders.Single(56);
        bomb.Settings = new() { ShowAmounts = false };
        (bomb.Element.Anchor, bomb.Element.Offset) = (Side.Bottom, new(-42, 52));
        var inventory = new Slot("Inventory") { Inset = default, Active = false, Content = [bomb.Element, amount] };
        var mark = new Badge("!") { Active = false, Anchor = Side.TopRight, Offset = new(-18, -18) };
        var (show, hide) = (MiniGameIconParts.Showing(inventory), MiniGameIconParts.Hiding(inventory));
        var tile = MiniGameIcon.Make("cave/badge", parts =>
        {
            parts.Stage.Active = false;
            return new CaveIconViewController
            {
                CurrencyText = amount, CurrencyIconView = bomb, RedMarkIndicator = mark, ShowInventoryScenario = show, HideInventoryScenario = hide,
                AccumulationText = parts.Accumulated, AccumulationItemClaimScenario = parts.Arrival,
            };
        });
        tile.Name = "Mole Hill icon";
        tile.Content = [inventory, mark, show, hide];
        return tile;
    }

    [Template("Cave/Info")]
    private static SceneObject Info()
    {
        CaveInfoPopupView view = null!;
        var sheet = MiniGameRules.Make(
            Text.Of("CAVE_TITLE"), () => view.Close(), ("cave/bomb", "CAVE_RULE_BOMBS"), ("cave/tile-sand", "CAVE_RULE_TILES"), ("cave/mole-cross", "CAVE_RULE_MOLE"),
            ("icons/chest-violet-open", "CAVE_RULE_PRIZE"));
        sheet.CloseButton!.Name = "Close rules";
        view = new();
        return new Slot("Mole Hill rules") { Inset = default, Content = [new Dim(() => view.Close()), sheet, view] };
    }

    [Template("Cave/BombTooltip")]
    private static SceneObject BombTooltip()
    {
        var bomb = TooltipTemplates.Currency(120);
        var cost = new Slot("Cost") { Size = new(90), MinSize = new(90) };
        var costView = new ContainerGenericRewardView(new Slot("Loading"));
        var currency = new ExpeditionCurrencyHolderView(costView);
        cost.Content = [costView, currency];
        var words = new Label(Text.Of("CAVE_BOMB_HINT")) { Size = new(420, 70), MinSize = new(420, 70), Style = Lettering.OneLine(44), Color = Palette.Plum };
        var body = TooltipLayout.Body(words, new Row(14) { Content = [cost, new Picture("icons/next") { Size = new(56), MinSize = new(56), Color = Palette.Lilac }, bomb.Element] });
        var show = new Scenario { _ => body.PopIn() };
        return TooltipTemplates.Build(body, arrow => new CaveBombTooltipView
        {
            ContentView = body, ArrowReference = arrow, BombRewardsHolder = bomb, EcHolder = currency, ShowTooltipScenario = show,
        }, show);
    }

    private static (Element Frame, CaveBoardViewController View) Board(Element flights)
    {
        var tiles = new Grid(new(BoardSide / 5), name: "Tiles") { Size = new(BoardSide) };
        var fitter = new GridContentFitter(tiles, tiles) { Spacing = 10 };
        var view = new CaveBoardViewController(CaveLooks.Tiles(flights), tiles, fitter);
        var frame = new Slot("Board frame")
        {
            Size = new(FrameSide), Anchor = Side.Bottom, Pivot = Side.Bottom, Offset = new(0, BoardBottom),
            Content = [new Plate(Pit, "Pit") { Inset = new(56), Content = [tiles, fitter, view] }, new Picture("backgrounds/wooden-frame", "Frame") { Inset = default }],
        };
        return (frame, view);
    }

    /// <summary>The cave beside the column, to both edges of the widest window. Every other piece is mirrored, so that its neighbours fit.</summary>
    private static IEnumerable<SceneItem> Rock() =>
        from side in (int[])[-1, 1]
        from piece in (int[])[0, 1]
        select (SceneItem)new RockBeside
        {
            AnchorMin = Side.Bottom, AnchorMax = Side.Top, Size = new(SideWidth, 0), Offset = new(side * (Display.Width / 2 + (piece + 0.5f) * SideWidth), 0),
            Scale = new(piece == 0 ? side : -side, 1, 1),
        };

    private static (Element Pill, CaveCurrencyView View) Bombs()
    {
        CaveCurrencyView view = null!;
        var pill = new Pill("cave/bomb", "0", () => view.OnPlusClick(), height: 110) { Name = "Bombs" };
        view = new(null, pill.Label);
        pill.Add(view);
        return (pill.At(Side.Bottom, 0, 180), view);
    }

    private static (Element Layer, CaveEndDialogView View) Dialog(string name, string title, string button)
    {
        CaveEndDialogView view = null!;
        var prize = RewardHolders.Pile(400, new(700, 400));
        var lead = new BigButton(Text.Of(button), () => view.OnButtonClicked()) { Offset = new(0, -330) };
        var panel = new Panel(Text.Of(title)) { Size = new(960, 1040), Content = [new PrizeShowcase { Offset = new(0, 120), Content = [prize.Element.At(Side.Center, 0, 8)] }, lead] };
        var layer = new Slot(name) { Inset = new(-3000), Active = false, Content = [new Dim(), panel] };
        var celebrate = new Scenario { _ => Tween.Call(0.2f) };
        var arrive = new Scenario { _ => { (layer.Active, layer.Alpha) = (true, 1); }, new PlaySoundCommand { SoundFxType = Base.Foundation.Sounds.SoundFxType.GiftSound }, _ => panel.PopIn() };
        view = new(prize) { CompletedScenario = celebrate, PopupInScenario = arrive };
        lead.Clicked += () => layer.Active = false;
        return (new Slot($"{name} place") { Inset = default, Content = [layer, celebrate, arrive, view] }, view);
    }

    /// <summary>Isn't painted before a window is wide enough to show it.</summary>
    private sealed class RockBeside() : Picture("cave/side", "Rock")
    {
        protected override void Draw(Painter painter)
        {
            if (WorldRect.Overlaps(Rect.Around(default, Display.Size)))
                base.Draw(painter);
        }
    }
}
