using Oravine.Game.Economy.Promotions.Views;
using Oravine.Game.Economy.Promotions.Views.Lanes;
using Oravine.Game.Economy.Rewards.Views.Holders;

namespace Oravine.Game.Economy.Promotions.Looks;

/// <summary>The pop-up with a free and a golden lane.</summary>
internal static class LaneLooks
{
    public const float CellWidth = 196;
    public const float RowHeight = 200;

    private const float Gap = 20;
    private const float TaskWidth = OfferCards.Width - 2 * (CellWidth + Gap);

    [Template(PromotionTemplates.Folder + "Lanes")]
    private static SceneObject Lanes()
    {
        var (list, rows) = PromotionTemplates.List(height: 1170);
        var (free, golden) = (Header(isGolden: false), Header(isGolden: true));
        var hint = PromotionTemplates.Hint(TaskWidth - 20);
        var bought = new Label(Text.Of("PROMOTION_LANES_BOUGHT")) { Active = false, Size = hint.Size, FitHeight = true, Style = hint.Style, Color = hint.Color };
        var top = new Slot("Lanes") { Size = new(OfferCards.Width, 290), Content = [hint.At(Side.Left, 0, 0), bought.At(Side.Left, 0, 0), free.Owner, golden.Owner] };
        var provider = new OfferViewProvider(new PromotionOffersPoolData(0, () => OfferCards.LaneCell(isGolden: false), rows));
        top.Add(provider);

        return PromotionTemplates.Frame(
            new TabsListPromotionPopupView
            {
                OfferViewProvider = provider, OffersBaseContainer = rows, ScrollRect = list, EntranceDelayMs = 20, RowPrefab = Row, RowsContainer = rows,
                TabViews = [free, golden], LaneRewardsViews = [free.GetBelow<PromotionLaneRewardsView>(inactive: true)!, golden.GetBelow<PromotionLaneRewardsView>(inactive: true)!],
                // The promotion's own text may reach the hint later.
                NoTabsToPurchaseScenario = OfferLook.Setting(top, () => (hint.Alpha, bought.Active) = (0, true)),
            },
            top, list);
    }

    private static PromotionLaneTabView Header(bool isGolden)
    {
        var tone = isGolden ? Tone.Yellow : Tone.Blue;
        var name = new Label(Text.Of(isGolden ? "PROMOTION_LANE_GOLDEN" : "FREE")) { Size = new(CellWidth - 20, 56), Style = Lettering.On(tone, 42) };
        var (buy, collect) = (OfferCards.PriceButton(new(CellWidth - 16, 92)).At(Side.Bottom, 0, 20), new SmallButton(Text.Of("PROMOTION_COLLECT")) { Size = new(CellWidth - 16, 92) });
        ((MouldedButton)buy).Tone = Tone.Orange;

        var single = RewardHolders.Single(110);
        var box = new Button("Lane rewards") { Size = new(116), Content = [new Picture(isGolden ? "icons/chest-red" : "icons/chest") { Inset = default, KeepShape = true }] };
        var all = new Slot("All rewards") { Offset = new(0, 26), Content = [single.Element, box, new PromotionLaneRewardsView { RewardsHolder = single, RewardsBox = box, RewardsBoxButton = box }] };

        var waiting = RewardHolders.Single(64);
        var tick = Marks.Tick(64).At(Side.Center);
        var several = new Picture("icons/gift") { Size = new(64), KeepShape = true };
        var section = new Slot("Waiting") { Offset = new(60, 22), Content = [waiting.Element, several, tick] };

        var root = new Plate(new(tone) { Radius = 44, Lip = 10, IsGlossy = false }, "Lane")
        {
            Size = new(CellWidth, 290), Content = [name.At(Side.Top, 0, -8), all, section, buy, collect.At(Side.Bottom, 0, 20)],
        };
        root.At(Side.Right, isGolden ? 0 : -CellWidth - Gap);
        var view = new PromotionLaneTabView
        {
            PurchaseButton = OfferCards.Sell(buy), CollectButton = collect, RewardsSection = section, RewardsHolder = waiting,
            SeveralRewardsMark = several, CollectedMark = tick,
            RewardedViewScenario = OfferLook.Setting(root, () => all.Offset = all.Offset with { X = -30 }),
            NarrowViewScenario = OfferLook.Setting(root, () => all.Offset = all.Offset with { X = 0 }),
            StateClaimableIdleScenario = OfferLook.Setting(root, () => collect.Tone = Tone.Green),
            StateCollectedIdleScenario = OfferLook.Setting(root, () => collect.Tone = Tone.Off),
            StateClaimableToCollectScenario = OfferLook.On(root, new() { _ => box.PunchScale(new(0.3f), 0.35f, swings: 2) }),
        };
        root.Add(view);
        return view;
    }

    private static PromotionTabsRowView Row()
    {
        var task = new MissionParts(left: 16, width: TaskWidth - 166);
        var card = new Plate(Moulds.Card, "Task card") { Size = new(TaskWidth, RowHeight), Dock = Side.Left, Content = [task.Element] };
        var (free, golden) = (OfferCards.LaneCell(isGolden: false), OfferCards.LaneCell(isGolden: true));
        ((Element)free.Owner).Anchor = ((Element)golden.Owner).Anchor = Side.Right;
        (((Element)free.Owner).Offset, ((Element)golden.Owner).Offset) = (new(-CellWidth * 1.5f - Gap, 0), new(-CellWidth / 2, 0));

        var root = new Slot("Row") { Size = new(OfferCards.Width, RowHeight), Content = [card, free.Owner, golden.Owner] };
        var done = OfferLook.Setting(root, () => (card.Mould, task.Element.Alpha) = (Moulds.PaleCard, 0.6f));
        var view = new PromotionTabsRowView
        {
            Cells = [free, golden], MissionDescriptionText = task.Description, ProgressText = task.Progress, Slider = task.Bar, MissionIconAsync = task.Icon,
            CompletedScenario = OfferLook.Setting(root, () => task.Bar.Tone = Tone.Green), ClaimedScenario = done, AlreadyClaimedScenario = done,
        };
        root.Add(view);
        return view;
    }
}
