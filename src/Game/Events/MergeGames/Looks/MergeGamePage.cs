using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.View.Looks;
using Oravine.Game.Events.MergeGames.Lessons;
using Oravine.Game.Events.MergeGames.Views;
using Oravine.Game.Interface.Tutorials.Targets;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Game.Events.MergeGames.Looks;

/// <summary>The pages on which the merge games are played.</summary>
internal static class MergeGamePage
{
    private const float BoardHeight = -1232;
    private const float OnBaseLine = ProducerLooks.BaseLine + ProducerLooks.TileSize / 2;
    private const float AboveTiles = 400;

    private sealed record Theme(string Title, string Name, string MainProducer, string SecondaryProducer, string Item, IconContainerType Offers);

    [Template("MergeGames/Orchard")]
    private static SceneObject Orchard() => Create(new("MERGE_ORCHARD", "orchard", "merge/stall", "merge/beehive", "merge/orchard-3", IconContainerType.MergeChain));

    [Template("MergeGames/Workshop")]
    private static SceneObject Workshop() => Create(new("MERGE_WORKSHOP", "workshop", "merge/workbench", "merge/easel", "merge/toys-3", IconContainerType.MergeReveal));

    private static SceneObject Create(Theme theme)
    {
        MergeChainMainPopupView? view = null;
        var rewardMap = RewardMapLook.Create();
        var orders = new OrdersRow(rewardMap);
        var itemPage = ItemPageLook.Create($"{theme.MainProducer}-1", theme.SecondaryProducer);
        var infoLine = InfoLineLook.Create();
        var (producer, queue) = (ProducerLooks.Main(theme.MainProducer), ProducerLooks.Queue());
        var secondary = ProducerLooks.Secondary(theme.SecondaryProducer, Text.Of($"{theme.Title}_NEED"));
        var (boost, banner, tooltip) = (BoostLooks.Button(ProducerLooks.TileSize), BoostLooks.Banner(), BoostLooks.Tooltip());
        var board = new Slot("Board place")
        {
            Anchor = Side.Top, Offset = new(0, BoardHeight), Size = new(BoardWindow.VisibleRows * MergeItemLook.Cell), Content = [new TutorialObject(MergeLessons.Board)],
        };
        var flyingKey = AreaLooks.FlyingKey();
        var (infoPage, openInfo, closeInfo) = MergePageParts.InfoPage(
            Text.Of(theme.Title), () => view!.OnInfoButtonCloseClicked(),
            ($"{theme.MainProducer}-1", "MERGE_INFO_1"), (theme.Item, "MERGE_INFO_2"), ("icons/chest", "MERGE_INFO_3"));

        var title = new Headline(Text.Of(theme.Title)) { Anchor = Side.Top, Offset = new(0, -150), Size = new(560, 140) };
        var round = new Badge("2") { Name = "Round", Anchor = Side.TopRight, Offset = new(-6, -6) };
        var iteration = round.With(new MergeChainEventIterationView(round.Label));
        title.Add(round);
        var clock = Pill.Timer();
        (clock.Anchor, clock.Offset) = (Side.Top, new(0, -262));
        var info = SmallButton.WithIcon("icons/about", () => view!.OnInfoButtonClicked(), Tone.Blue);
        (info.Name, info.Anchor, info.Offset) = ("Game info", Side.Top, new(-470, -150));
        var close = new CloseButton(() => view!.OnCloseButtonClicked()) { Anchor = Side.Top, Offset = new(470, -150) };
        var buttons = new Slot("Buttons") { Inset = default, Content = [info, close] };
        var offers = new Slot("Offers") { Content = [new Row(0, "Promotions") { Content = [new PersistentIconContainerView(theme.Offers)] }] };
        var timer = MergePageParts.Countdown(clock, offers);

        var play = new PlayArea
        {
            Content =
            [
                title, clock, buttons, ((Element)orders.Element).At(Side.Top, 0, -352), board, ((Element)infoLine.Owner).At(Side.Top, 0, -1812),
                Place(banner, 0, 660), offers, Place(producer, 0, 230), Place(secondary, -390, OnBaseLine), Place(queue, 390, AboveTiles), Place(boost, 390, OnBaseLine), Place(tooltip, 180, 470),
                flyingKey.Owner,
            ],
        };
        (offers.Anchor, offers.Offset, offers.Scale) = (Side.Bottom, new(-390, AboveTiles), new(0.8f));

        var page = new Slot(theme.Title) { Inset = default, Tappable = true, Alpha = 0 };
        var (show, hide) = (page.Plays(_ => page.FadeTo(1, 0.2f)), page.Plays(_ => page.FadeTo(0, 0.15f)));
        page.Content =
        [
            new Dim(), MergePageGround.Create(theme.Name), play, itemPage.Owner, rewardMap.Owner, infoPage,
            view = new()
            {
                ShowScenario = show, HideScenario = hide, OpenInfoPopupScenario = openInfo, CloseInfoPopupScenario = closeInfo,
                ShowButtonsScenario = page.Plays(_ => buttons.FadeTo(1, 0.2f)),
                HideButtonsScenario = page.Plays(_ => { buttons.CatchesTaps = false; return buttons.FadeTo(0, 0.2f); }),
                Timer = timer, OrdersControllerView = orders.View, ItemCommunicationPopupView = itemPage, RewardsMapView = rewardMap, RewardsMapButtonView = orders.MapButton,
                ItemSelectionInfoController = infoLine, MainProducerController = producer, SecondaryProducerView = secondary, QueueView = queue, IterationView = iteration,
                MultiplierView = boost, PowerBoostTooltipView = tooltip, MultiplierBannerView = banner, VisualsConfig = MergePageParts.Visuals(), BoardHolder = board,
                ChainKeyView = orders.Key, FlightKeyView = flyingKey, Covers = [(Element)itemPage.Owner, (Element)rewardMap.Owner, infoPage],
            },
        ];
        return page;
    }

    private static Element Place(Component part, float x, float y)
    {
        var element = (Element)part.Owner;
        (element.Anchor, element.Offset) = (Side.Bottom, new(x, y));
        return element;
    }
}
