/*
 * Puts the season passes on store cards. The older pass gets a viewer that reads name and price
 * from StorePasses; the newer one shows perks and a sale, and its buttons raise a signal for the
 * pass's offer pop-up. Both build their labels and buttons first, wrap them in a viewer and let
 * PassCard.Assemble lay them out. StorePasses arrives through Inject, which has to run before
 * Activate.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Formatters;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Economy.Store.Shelves;
using Oravine.Game.Events.SeasonPass;
using Oravine.Game.Events.SeasonPass.Views;
using Oravine.Game.Home.Banners.Views;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Economy.Store.Screens;

/// <summary>The older season pass on a card of the store.</summary>
public sealed class QiroPassBundleViewer(Label nameText, BundlePriceViewer priceViewer, Element premiumPassFrame) : BundleViewerBase
{
    private StorePasses _passes = null!;

    public static BundleController Build()
    {
        var (name, price) = (PassCard.Title(), new BundlePriceViewer(new(440, 118)));
        var frame = new Picture("icons/crown", "Premium") { Anchor = Side.TopLeft, Offset = new(64, -50), Size = new(130), EulerAngles = new(0, 0, 18) };
        // The crown goes in as the extra element of the card, and the viewer holds it too, to
        // switch it on and off.
        return PassCard.Assemble(new QiroPassBundleViewer(name, price, frame), price, name, price.Button, PassCard.Info(), frame);
    }

    [Inject]
    public void Inject(StorePasses passes) => _passes = passes;

    public override void Activate(InAppBundleParam param, InAppBundleAnalyticData analyticData)
    {
        // The parameters are not read here: what is sold, its name and its price come from
        // StorePasses at this moment.
        premiumPassFrame.Active = _passes.SellsPremium;
        nameText.Text = Text.Of(_passes.SellsPremium ? "PREMIUM_PASS_NAME" : "QIRO_PASS_NAME");
        priceViewer.Activate(_passes.OlderPrice);
    }
}

/// <summary>The newer season pass on a card of the store, with its perks. Its button leads to the pass's own offer.</summary>
public sealed class QiroPassV2BundleView(Label infoText, Row perks, BundlePriceViewer priceViewer, QiroPassSaleBannerView saleBanner)
    : BundleViewerBase, IQiroPassV2BundleView, IBannerAnalyticsContext
{
    public const string Template = "Store/QiroPassV2Bundle";

    private const int MostPerks = 3;

    private StorePasses _passes = null!;
    private ILogger _logger = null!;
    private InAppBundleAnalyticData _analyticData = null!;
    private string? _eventId;
    /// <summary>
    /// Stays at -1, and the items list null, unless SetBannerAnalyticsContext is called; both go
    /// out with the offer signal.
    /// </summary>
    private int _offerIndex = -1;
    private string? _itemsList;

    [Inject]
    public void Inject(StorePasses passes, ILogger logger) => (_passes, _logger) = (passes, logger);

    /// <summary>For banners outside the store.</summary>
    public void SetBannerAnalyticsContext(int offerIndex, string? itemsList) => (_offerIndex, _itemsList) = (offerIndex, itemsList);

    public override void Activate(InAppBundleParam? param, InAppBundleAnalyticData analyticData)
    {
        (_analyticData, _eventId) = (analyticData, _passes.Newer?.EventId);
        // Without a newer pass the card keeps the look it had, and the null _eventId makes
        // OnBuyButtonPressed do nothing.
        if (_eventId == null)
        {
            _logger.Error("Live op data is null, store banner will not display Qiro Pass information!", "QiroPassV2");
            return;
        }

        // Activate may run again on the same card, so the old perks go before new ones are added.
        perks.DestroyChildren();
        foreach (var picture in _passes.NewerAssets?.QiroPassPerkImages?.Values.Take(MostPerks) ?? [])
            perks.Add(new Picture(picture) { Size = new(110), KeepShape = true, Shadow = 4 });
        // The text stands in for the perks where there are none, which includes missing assets.
        // Perks destroyed just above may still be listed among the children, so IsDestroyed keeps
        // them from counting.
        infoText.Active = !perks.Children.Any(perk => !perk.IsDestroyed);
        priceViewer.Activate(_passes.NewerProduct?.price ?? "");
        saleBanner.Refresh();
        _passes.LeadToPathWhenBought(_eventId);

        // What it stands in stays open until the first rewards have been taken.
        Subscriptions.Of(this).On(SignalBus.Get<QiroPassOfferPurchaseSuccessSignal>(), _eventId, _ => Owner.Active = false);
    }

    public void OnBuyButtonPressed()
    {
        if (_eventId == null)
            return;

        // The first match wins, so the reason for opening the store outranks the fail screen:
        // Refill on a fail screen gives OOL. Other cases keep the source that the analytic data
        // carries.
        var source = _analyticData switch
        {
            { OpenStoreReason: OpenStoreReason.CoinVisualizer } => "StoreBadgeClicked",
            { OpenStoreReason: OpenStoreReason.Refill } => "OOL",
            { IsFailScreen: true } => "fail_are_you_sure_screen",
            _ => _analyticData.ImpressionSource,
        };
        SignalBus.Get<QiroPassShowOfferPopupSignal>().Invoke(_eventId, new("store", source, _offerIndex, _itemsList));
    }

    [Template(Template)]
    private static SceneObject Build()
    {
        var (name, info, perks, price) = (PassCard.Title(), PassCard.Info(), new Row(20, "Perks"), new BundlePriceViewer(new(440, 118)));
        name.Text = Text.Of("PASS_OFFER");
        var timer = new Pill("icons/clock", "", height: 56) { Size = new(210, 56) };
        var oldPrice = new Label(name: "Old price") { Style = Lettering.OneLine(42), Color = Palette.Umber };
        var salePrice = new SmallButton("", tone: Tone.Green);
        var ribbon = SaleBadgeAnimator.Make("", out var animator);
        var discount = new LocalizedText(name: "Discount") { Inset = new(20, 20, 34, 34), Style = Lettering.On(Tone.Red, 38) with { Wrap = true } };
        var timerView = new TimerView(timer.Label, TimeFormatterKind.LegacyDurationFormatter);
        var sale = new Row(24, "Sale") { Content = [new Column(10) { Content = [oldPrice, timer] }, salePrice] };
        (salePrice.Name, salePrice.Size, ribbon.Size) = ("Buy pass on sale", new(270, 108), new(170));
        oldPrice.Add(new Plate(new(Palette.Red) { Radius = 3 }, "Line") { AnchorMin = Side.Left, AnchorMax = Side.Right, Size = new(14, 6), EulerAngles = new(0, 0, 4) });
        timer.Add(timerView);
        ribbon.Add(discount);
        var banner = new QiroPassSaleBannerView(sale, price.Button, animator, discount, salePrice.Label, oldPrice, timerView);
        var view = new QiroPassV2BundleView(info, perks, price, banner);
        // The usual button and the one in the sale row share one handler, so a tap leads to the
        // same offer with or without a sale.
        price.Button.Clicked += view.OnBuyButtonPressed;
        salePrice.Clicked += view.OnBuyButtonPressed;
        // No price viewer is passed as buy, since this button raises the offer signal instead of
        // buying the card's product.
        var card = PassCard.Assemble(view, buy: null, name, price.Button, info, perks.At(Side.Top, 0, -108)).Owner;
        // The button has a parent only after Assemble has put it into the offer slot, so this has
        // to follow. The sale row joins it there, at the same edge.
        price.Button.Parent!.Add(sale.At(Side.Bottom, 14, 14));
        card.Content = [ribbon.At(Side.TopLeft, 6, 22), banner];
        return card;
    }
}

/// <summary>What the cards of both passes have in common.</summary>
internal static class PassCard
{
    private const float WindowWidth = 400;

    public static Label Title() =>
        new("", "Name") { Dock = Side.Top, Offset = new(0, -28), Size = new(560, 70), Style = Lettering.OneLine(54, FontWeight.Black), Color = Palette.Plum };

    public static Label Info() =>
        new(Text.Of("STORE_PASS_INFO"), "Info") { Dock = Side.Top, Offset = new(0, -104), Size = new(520, 110), Style = Lettering.Plain(40), Color = Palette.Umber };

    /// <summary>
    /// Expects finished parts and sets them in two areas, the ticket window at the left and the
    /// offer at the right.
    /// </summary>
    public static BundleController Assemble(BundleViewerBase viewer, BundlePriceViewer? buy, Label title, SmallButton button, Label info, Element more)
    {
        button.Name = "Buy pass";
        var window = BundleCards.Window(new(WindowWidth, 322), new Picture("icons/ticket") { Size = new(260), KeepShape = true, Shadow = 10 }, glows: false);
        // The window stands 24 from the left and is 400 wide, so the offer starts at 424, just
        // where the window ends.
        var offer = new Slot("Offer") { Inset = new(WindowWidth + 24, 0, 0, 16), Content = [title, info, more, button.At(Side.Bottom, 0, 20)] };
        return BundleCards.Assemble(new(BundleCards.RowWidth, 384), viewer, buy, window.At(Side.Left, 24, 8), offer);
    }
}
