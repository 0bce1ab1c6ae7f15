using Oravine.Game.Base.Kits;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Events.Merge.View.Looks;
using Oravine.Game.Events.MergeGames.Bingo.Rules;
using Oravine.Game.Events.MergeGames.Bingo.Views;
using Oravine.Game.Events.MergeGames.Lessons;
using Oravine.Game.Events.MergeGames.Looks;
using Oravine.Game.Interface.Tutorials.Targets;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Game.Events.MergeGames.Bingo.Looks;

/// <summary>The page of the picnic: a card on a tray, and the merge board below it.</summary>
internal static class BingoPage
{
    private static readonly Mould Tray = new(Color.Hex("#FF818C"), Color.Hex("#E8485A"))
    {
        Radius = 52, Lip = 18, LipColor = Tone.Red.Lip, Light = 7, LightColor = Tone.Red.Light, Drop = 12, Blur = 16, DropColor = Palette.Shade,
    };

    [Template("MergeGames/Picnic")]
    private static SceneObject Create()
    {
        BingoMergeMainPopupView? view = null;
        var (header, headerView) = CreateHeader();
        var grid = new BingoMergeGridView
        {
            BoardPrefabs = Enumerable.Range(3, 3).ToDictionary(rows => rows, rows => (Func<BingoMergeBoardView>)(() => BingoCardLook.Create(rows))),
            HeaderView = headerView, RewardAnimationsView = BingoCardLook.Rewards(),
        };
        var card = new Slot("Card place") { Size = new(BingoCardLook.Size), Content = [grid.RewardAnimationsView, grid] };
        var tray = new Plate(Tray, "Card tray") { Anchor = Side.Top, Offset = new(0, -878), Size = new(BingoCardLook.Size + 44), Content = [card, new TutorialObject(BingoLessons.Card)] };
        var board = new Slot("Board place")
        {
            Anchor = Side.Top, Offset = new(0, -1690), Size = new(BingoBoardController.MergeBoardSize * MergeItemLook.Cell), Content = [new TutorialObject(MergeLessons.Board)],
        };

        var infoLine = InfoLineLook.Create();
        var itemPage = ItemPageLook.Create(parts => new BingoMergeItemInfoPopupView
        {
            BasePrefab = parts.ChainItem, InfoElementsHolder = parts.ChainItems, ExtensionElementsHolder = parts.Held, ProducerSection = parts.Origin, SourceProducer = parts.Source,
            HeaderText = parts.Name, MainItem = parts.Main, MainItemSubText = parts.Level, LowLevelLocalizationText = ItemPageLook.Parts.LevelText,
            MaxLevelLocalizationText = ItemPageLook.Parts.TopLevelText, ShowInfoPopupScenario = parts.Open, HideInfoPopupScenario = parts.Close, ChainSection = parts.Chain, LevelText = parts.Level,
        });

        // What a producer makes stands where other items have their chain.
        var made = itemPage.ExtensionElementsHolder!;
        itemPage.ChainSection!.Parent!.Add(made);
        (made.Anchor, made.Offset, made.Scale) = (Side.Top, new(0, -680), new(1.5f));
        made.Add(new Plate(Moulds.Card, "Card") { Inset = new(-40, -40, -20, -36), IgnoreLayout = true });
        made.Add(new Label(Text.Of("MERGE_ITEM_MAKES")) { Size = new(400, 44), IgnoreLayout = true, Style = Lettering.Heavy(31), Color = Palette.Plum }.At(Side.Top, 0, 70));
        var (boost, banner) = (BoostLooks.Button(height: 120), BoostLooks.Banner());
        BingoMergeHeaderControlsView? controls = null;
        var energy = new Pill("icons/energy", "0", () => controls!.OnEnergyPlusClicked()) { Name = "Energy" };
        var prizes = SmallButton.WithIcon("icons/gift", () => controls!.OnPatternRewardsClicked(), Tone.Yellow);
        prizes.Name = "Prizes";
        controls = new(energy.Label);

        var (infoPage, openInfo, closeInfo) = MergePageParts.InfoPage(
            Text.Of("MERGE_PICNIC"), () => view!.OnInfoButtonCloseClicked(), ("merge/hamper", "MERGE_PICNIC_INFO_1"), ("merge/bread-3", "MERGE_PICNIC_INFO_2"), ("icons/chest", "MERGE_PICNIC_INFO_3"));
        BingoOverlays.PaytableParts? paytable = null;
        paytable = BingoOverlays.Paytable(() =>
        {
            view!.OnInfoButtonCloseClicked();
            paytable!.Close.Execute();
        });
        var won = BingoOverlays.RoundWon(() => view!.OnRoundWonContinueClicked());
        var chooseCell = BingoOverlays.Notice("Choose cell", default, Tone.Blue);
        var boardFull = BingoOverlays.Notice("Board full", Text.Of("merge_notice_board_full"), Tone.Orange);
        var outOfEnergy = BingoOverlays.Notice("Out of energy", Text.Of("MERGE_PICNIC_NO_ENERGY"), Tone.Red);
        var boosted = BingoOverlays.Notice("Boosted", default, Tone.Violet);
        var hand = new Picture("icons/hand", "Producer hint") { Size = new(120), Active = false, CatchesTaps = false };
        var point = new Slot("Producer hand") { CatchesTaps = false, Content = [hand] };
        hand.Offset = new(34, -62);

        var clock = Pill.Timer();
        var offers = new Slot("Offers") { Scale = new(0.82f), Content = [new Row(0, "Promotions") { Content = [new PersistentIconContainerView(IconContainerType.MergeBingo)] }] };
        var timer = MergePageParts.Countdown(clock, offers);
        var info = SmallButton.WithIcon("icons/about", () => view!.OnGameplayInfoClicked(), Tone.Blue);
        info.Name = "Game info";
        var play = new PlayArea
        {
            Content =
            [
                new Headline(Text.Of("MERGE_PICNIC")) { Size = new(560, 140) }.At(Side.Top, 0, -80), clock.At(Side.Top, 0, -229), info.At(Side.Top, -470, -96),
                new CloseButton(() => view!.OnCloseButtonClicked()).At(Side.Top, 470, -96), header.At(Side.Top, 0, -318), tray, prizes.At(Side.Top, 436, -332), board,
                ((Element)infoLine.Owner).At(Side.Top, 0, -2100), energy.At(Side.Bottom, 0, 64), ((Element)boost.Owner).At(Side.Bottom, 390, 36),
                ((Element)banner.Owner).At(Side.Top, 0, -2037),
                offers.At(Side.Bottom, -390, 104),
                point, chooseCell.Strip.At(Side.Top, 0, -1234), boardFull.Strip.At(Side.Top, 0, -1234), outOfEnergy.Strip.At(Side.Top, 0, -1234), boosted.Strip.At(Side.Top, 0, -1234),
            ],
        };

        var page = new Slot("Picnic page") { Inset = default, Tappable = true, Alpha = 0 };
        var pointing = page.Plays(_ =>
        {
            Tweens.Kill(hand);
            (hand.Active, hand.Scale) = (true, Vector3.One);
            hand.ScaleTo(0.84f, 0.45f).Loops(-1, LoopKind.Yoyo).Ease(Ease.InOutSine);
        });
        page.Content =
        [
            new Dim(), MergePageGround.Create("picnic"), play, controls, headerView, itemPage.Owner, infoPage, paytable.Page, won.Page,
            view = new()
            {
                ShowScenario = page.Plays(_ => page.FadeTo(1, 0.2f)), HideScenario = page.Plays(_ => page.FadeTo(0, 0.15f)),
                BoardHolder = board, VisualsConfig = MergePageParts.Visuals(), UpperGrid = grid, ItemInfoPopupView = itemPage, ItemSelectionInfoController = infoLine, Timer = timer,
                MultiplierView = boost, MultiplierBannerView = banner, HeaderView = headerView, HeaderControls = controls,
                PowerBoostToastScenario = boosted.Scenario, PowerBoostToastMultiplierText = boosted.Text, BoardFullBannerScenario = boardFull.Scenario,
                OutOfEnergyToastScenario = outOfEnergy.Scenario, ChooseCellToastScenario = chooseCell.Scenario, ChooseCellToastText = chooseCell.Text,
                OpenInfoPopupScenario = openInfo, CloseInfoPopupScenario = closeInfo, HintBlockingOverlays = [infoPage, paytable.Page],
                ProducerHintHand = point, ProducerHintShowScenario = pointing, ProducerHintHideScenario = page.Plays(_ => hand.Active = false),
                ShowPatternRewardsGuideScenario = paytable.Open, PatternRewardsTitleText = paytable.Title, PatternRewardsStageText = paytable.Stage,
                CellPatternRewards = paytable.Rows[0], RowColumnPatternRewards = paytable.Rows[1], DiagonalPatternRewards = paytable.Rows[2], BoardPatternRewards = paytable.Rows[3],
                RoundWonPopup = won.Page, RoundWonStageText = won.Stage, RoundWonRewards = won.Rewards, RoundWonShowScenario = won.Show, RoundWonHideScenario = won.Hide,
                Covers = [(Element)itemPage.Owner, infoPage, paytable.Page, won.Page],
            },
        ];
        return page;
    }

    private static (Element Header, BingoMergeHeaderView View) CreateHeader()
    {
        var stage = new LocalizedText(name: "Stage") { Inset = new(36, 770, 0, 12), Style = Lettering.Heavy(40), Color = Palette.Plum };
        var bar = new ProgressBar { Tone = Tone.Green, Size = new(400, 60), Offset = new(-70, 4) };
        var count = new LocalizedText(name: "Count") { Inset = new(20, 20, 0, 2), Style = Lettering.Edged(40) };
        bar.Add(count);
        var rewards = RewardHolders.Row(108, 4);
        (rewards.Element.Anchor, rewards.Element.Offset) = (Side.Right, new(-250, 6));
        var header = new Plate(Moulds.Card, "Card header") { Size = new(1020, 132), Content = [stage, bar, rewards.Element] };
        return (header, new() { ProgressBar = bar, ProgressText = count, StageText = stage, RewardsHolder = rewards });
    }
}
