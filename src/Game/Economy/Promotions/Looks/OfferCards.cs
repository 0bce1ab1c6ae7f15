using Oravine.Game.Base.Kits;
using Oravine.Game.Economy.Promotions.Views;
using Oravine.Game.Economy.Promotions.Views.Lanes;
using Oravine.Game.Economy.Promotions.Views.Tabs;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Economy.Promotions.Looks;

/// <summary>The cards on which offers and missions are shown.</summary>
public static class OfferCards
{
    public const float Width = 865;

    /// <summary>A wide card: rewards at the left, the price at the right.</summary>
    public static PromotionOfferView Wide(float height = 230)
    {
        var (rewards, card) = (RewardHolders.Row(160, 10), Card(Moulds.OutlinedCard));
        var plus = new Label("+", "Plus") { Size = new(36, 60), Style = Lettering.Heavy(60), Color = Palette.Lilac };
        var button = PriceButton(new(270, 128)).At(Side.Right, -32, 6);
        var view = new PromotionOfferView { RewardsHolder = rewards, PlusItem = plus, PurchaseButton = Sell(button) };
        var goods = new Row(10, "Goods") { Content = [Points(view, 104), plus, rewards.Element] }.At(Side.Left, 30, 8);
        var root = new Slot("Offer") { Size = new(Width, height), Content = [card, goods, button, SaleSign(view).At(Side.TopRight, -80, 14)] };
        return OfferLook.Dress(view, root, card, button);
    }

    /// <summary>A tall card, of which three stand side by side.</summary>
    public static PromotionOfferView Tall()
    {
        var (rewards, card) = (RewardHolders.In(new Column(14, "Rewards") { Offset = new(0, 76) }, 200), Card(Moulds.OutlinedCard));
        var button = PriceButton(new(232, 124)).At(Side.Bottom, 0, 40);
        var view = new PromotionOfferView { RewardsHolder = rewards, PurchaseButton = Sell(button) };
        var rays = new Plate(Moulds.VioletRays) { Inset = new(20, 20, 20, 190) };
        return OfferLook.Dress(view, new Slot("Offer") { Size = new(276, 660), Content = [card, rays, rewards.Element, button] }, card, button);
    }

    /// <summary>A bundle in a golden frame, above a large button.</summary>
    public static PromotionOfferView Bundle()
    {
        var rewards = RewardHolders.In(new Grid(new(210), new(36, 20), "Rewards") { Columns = 3, Offset = new(0, 8) }, 210);
        var limit = new LocalizedText(name: "Limit") { Size = new(600, 60), Style = Lettering.Heavy(42), Color = Palette.WarmCaption };
        var button = new BigButton("-");
        var view = new PromotionOfferView { RewardsHolder = rewards, OfferLimitText = limit, PurchaseButton = Sell(button) };
        var frame = GoldFrame(new(Width, 540), rewards.Element, SaleSign(view).At(Side.Bottom, 0, -14)).At(Side.Top);
        var root = new Slot("Offer") { Size = new(Width, 866), Content = [frame, limit.At(Side.Top, 0, -572), button.At(Side.Bottom, 0, 10)] };
        return OfferLook.Dress(view, root, (Plate)frame, button);
    }

    /// <summary>The same bundle as a banner of a carousel.</summary>
    public static PromotionOfferView Banner(Element title, Element picture)
    {
        var (rewards, button) = (RewardHolders.Row(140, 12), PriceButton(new(300, 124)).At(Side.TopRight, -44, -40));
        var view = new PromotionOfferView { RewardsHolder = rewards, PurchaseButton = Sell(button) };
        var frame = GoldFrame(new(985, 400), picture.At(Side.TopLeft, 34, -22), title.At(Side.TopLeft, 200, -58), rewards.Element.At(Side.Bottom, 0, 56));
        return OfferLook.Dress(view, new Slot("Offer") { Size = frame.Size, Content = [frame, button] }, frame, button);
    }

    /// <summary>One booster on rays, with what it does and its price.</summary>
    public static PromotionOfferView Booster(Text explanation)
    {
        var rewards = RewardHolders.Row(300);
        var button = new BigButton("-") { Size = new(640, 200) };
        var purchase = new OfferPurchaseButton(button, button.Label) { WithBuyText = true };
        button.Add(purchase);
        rewards.Element.Offset = new(0, 8);
        var frame = GoldFrame(new(560, 400), rewards.Element);
        var root = new Column(44, "Offer") { Content = [frame, MessageLayout.Message(explanation), button] };
        var view = OfferLook.Dress(new PromotionOfferView { RewardsHolder = rewards, PurchaseButton = purchase }, root, frame, button);
        foreach (var mark in root.Children.Skip(3).OfType<Element>())
            mark.IgnoreLayout = true;
        return view;
    }

    /// <summary>A mission: what is to be done and how far it is, then its reward and the button that claims it.</summary>
    public static PromotionMissionView Mission()
    {
        var room = new Vector2(176, 160);
        var (rewards, card, task) = (RewardHolders.Pile(132, room), Card(Moulds.OutlinedCard), new MissionParts(left: 26, width: 300));
        var place = new Slot("Rewards place") { Size = room, Content = [rewards.Element] };
        var button = PriceButton(new(180, 108)).At(Side.Right, -22, 6);
        var view = new PromotionMissionView
        {
            RewardsHolder = rewards, PurchaseButton = Sell(button, free: Text.Of("CLAIM")), UnlockAnimationItemHolder = button,
            MissionDescriptionText = task.Description, ProgressText = task.Progress, Slider = task.Bar, MissionIconAsync = task.Icon,
        };
        var points = Points(view, 68).At(Side.TopLeft, -14, 16);
        var root = new Slot("Mission") { Size = new(Width, 190), Content = [card, task.Element, place.At(Side.Right, -214, 8), points, button] };
        return OfferLook.Dress(view, root, card, button);
    }

    /// <summary>One lane's reward for a mission. The whole tile is its button.</summary>
    public static PromotionLaneMissionView LaneCell(bool isGolden, float width = LaneLooks.CellWidth)
    {
        var rewards = RewardHolders.Pile(110, default, inRow: 3);
        rewards.EnableTooltipButton(false);
        var card = Card(isGolden ? Moulds.GoldFrame with { Radius = 48, Lip = 14, Blur = 0 } : Moulds.OutlinedCard);
        var claim = new ClaimBar(rewards.Element, width);
        var root = new Button("Cell") { Size = new(width, LaneLooks.RowHeight), PressedScale = 0.95f, Content = [card, rewards.Element, claim] };
        var purchase = new OfferPurchaseButton(root, priceText: null);
        root.Add(purchase);
        return OfferLook.Dress(new PromotionLaneMissionView { RewardsHolder = rewards, PurchaseButton = purchase }, root, card, claim);
    }

    /// <summary>The button of a tab, with its lock, its tick and its count.</summary>
    public static PromotionTabMissionView Tab()
    {
        var (title, number) = (new LocalizedText(Text.Of("PROMOTION_TAB_STAGE")), new LocalizedText(name: "Number"));
        title.Style = number.Style = Lettering.Edged(52);
        var count = new LocalizedText(name: "Count") { Inset = new(0, 0, 0, 5), Style = Lettering.Heavy(33) };
        var mark = new Badge(" ") { Anchor = Side.TopRight, Offset = new(-14, -8), Scale = new(1.2f), Content = [count] };
        var (padlock, tick) = (Marks.Lock(), Marks.Tick(84));
        var button = new SmallButton(default, tone: Tone.Calm) { Size = new(264, 120), Content = [mark, padlock, tick] };
        button.Face.Content = [title, number];

        var markOff = OfferLook.Setting(button, () => mark.Active = false);
        var view = new PromotionTabMissionView
        {
            PurchaseButton = new(button, priceText: null), UnlockAnimationItemHolder = padlock, ClaimableOffersCountText = count,
            TabTitleTexts = [title], TabNumberTexts = [number], TabDayTitleKey = "PROMOTION_TAB_DAY", TabHourTitleKey = "PROMOTION_TAB_HOUR",
            Selected = OfferLook.Setting(button, () => button.Tone = Tone.Orange),
            Unselected = OfferLook.Setting(button, () => button.Tone = Tone.Calm),
            IdleLocked = OfferLook.Setting(button, () => padlock.Active = true),
            IdleUnlocked = OfferLook.Setting(button, () => padlock.Active = false),
            Unlocked = OfferLook.On(button, new() { _ => padlock.ScaleTo(1.5f, 0.2f), _ => padlock.PopOut() }),
            IdleExclamationMarkOn = OfferLook.Setting(button, () => mark.Active = true),
            ExclamationMarkOn = OfferLook.On(button, new() { _ => { mark.Active = true; }, _ => mark.PunchScale(new(0.4f), 0.3f, swings: 2) }),
            IdleExclamationMarkOff = markOff,
            ExclamationMarkOff = markOff,
            CompleteOnIdle = OfferLook.Setting(button, () => tick.Active = true),
            CompleteOffIdle = OfferLook.Setting(button, () => tick.Active = false),
            Completed = OfferLook.On(button, new() { _ => { tick.Active = true; }, _ => tick.PopIn() }),
        };
        button.Add(view);
        return view;
    }

    internal static Element PriceButton(Vector2 size) => new SmallButton("-", tone: Tone.Green) { Size = size };

    internal static OfferPurchaseButton Sell(Element button, Text? free = null)
    {
        var moulded = (MouldedButton)button;
        var purchase = new OfferPurchaseButton(moulded, moulded.Label) { FreeText = free ?? Text.Of(OfferPurchaseButton.FreeLocalisationKey) };
        button.Add(purchase);
        return purchase;
    }

    private static Plate Card(Mould mould) => new(mould, "Card") { Inset = default };

    private static Plate GoldFrame(Vector2 size, params Element[] content)
    {
        var frame = new Plate(Moulds.GoldFrame, "Card") { Size = size, Content = [new Plate(Moulds.VioletRays) { Inset = new(18, 18, 18, 34) }] };
        Array.ForEach(content, frame.Add);
        return frame;
    }

    private static Picture Points(PromotionOfferView view, float size)
    {
        var amount = new Label(name: "Amount") { Size = new(size, size / 2), Offset = new(0, -size / 20), Style = Lettering.Edged(size * 0.42f) };
        var sign = new Picture("icons/star", "Points") { Size = new(size), MinSize = new(size), Content = [amount] };
        (view.MilestoneContainer, view.MilestonePointsImage, view.MilestonePointsText, view.MilestonePointsPrefix) = (sign, sign, amount, "");
        return sign;
    }

    private static Plate SaleSign(PromotionOfferView view)
    {
        var text = new LocalizedText { Inset = new(16, 16, 0, 8), Style = Lettering.On(Tone.Red, 36) };
        var sign = new Plate(new(Tone.Red) { Radius = 26, Lip = 7 }, "Sale") { Size = new(220, 60), Content = [text] };
        (view.DiscountTextContainer, view.DiscountText) = (sign, text);
        return sign;
    }
}

/// <summary>Says at the foot of a cell that its prize can be claimed. The prize makes room for it.</summary>
internal sealed class ClaimBar : Plate
{
    private readonly Element _prize;
    private readonly float _width;

    public ClaimBar(Element prize, float width) : base(new(Tone.Green) { Radius = 28, Lip = 8 }, "Claim")
    {
        (_prize, _width) = (prize, width);
        (Dock, Offset, Size) = (Side.Bottom, new(0, 22), new(width - 32, 54));
        Add(new Label(Text.Of("CLAIM")) { Inset = new(8, 8, 0, 8), Style = Lettering.On(Tone.Green, 38) });
        MakeRoom(isShown: true);
    }

    protected override void OnActiveChanged()
    {
        base.OnActiveChanged();
        MakeRoom(Active);
    }

    private void MakeRoom(bool isShown)
    {
        _prize.Offset = new(0, isShown ? 36 : 8);
        _prize.Get<RewardRoom>()!.Room = new(_width - 16, isShown ? 116 : 160);
    }
}

/// <summary>A mission's picture, and beside it the words over the bar.</summary>
internal sealed class MissionParts
{
    private const float IconSize = 116;

    public MissionParts(float left, float width)
    {
        Icon = new("Mission icon") { Art = "icons/cup", Size = new(IconSize), Dock = Side.Left };
        Description = new(name: "Description")
        {
            Size = new(width, 98), Dock = Side.TopRight, Color = Palette.Plum, Style = Lettering.Plain(40) with { AutoSize = true, MinSize = 34, Align = TextAlign.Left, EvenLines = true },
        };
        Progress = new(name: "Progress") { Inset = new(20, 20, 0, 2), Style = Lettering.Edged(34) };
        Bar = new() { Size = new(width, 48), Dock = Side.BottomRight, Content = [Progress] };
        Element = new Slot("Task") { Size = new(IconSize + 14 + width, 152), Content = [Icon, Description, Bar] }.At(Side.Left, left, 6);
    }

    public Element Element { get; }

    public AsyncImage Icon { get; }

    public LocalizedText Description { get; }

    public LocalizedText Progress { get; }

    public ProgressBar Bar { get; }
}
