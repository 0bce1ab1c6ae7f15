using Oravine.Game.Economy.Store.Shelves;

namespace Oravine.Game.Economy.Store.Screens;

/// <summary>Products as cards, in the three sizes of the shelves: the coins stand in a coloured window, the price on a button.</summary>
internal static class BundleCards
{
    public const float RowWidth = 1005;
    public const float Gap = 27;

    private const float MediumWidth = (RowWidth - Gap) / 2;
    private const float SmallWidth = (RowWidth - 2 * Gap) / 3;
    private const float SecondsForTurn = 40;

    private static readonly Mould Card = Moulds.Card with { Radius = 60, Lip = 16 };

    // Neighbours differ.
    private static readonly Color[] WindowColors = [Palette.Purple, Palette.Blue, Palette.Pink, Palette.Green, Palette.Orange];

    public static Element Large(InAppBundleParam offer, Action buy)
    {
        const float windowWidth = 420;
        return new Plate(Card, offer.ID)
        {
            Size = new(RowWidth, 384),
            Content =
            [
                Window(offer, new(windowWidth, 322), Coins(offer, 200, 78, isUpright: true)).At(Side.Left, 24, 8),
                new Slot("Offer")
                {
                    Inset = new(windowWidth + 24, 0, 0, 16),
                    Content = [Name(offer, 54, Palette.Plum).At(Side.Top, 0, -28), Goods.Show(offer.Rewards, 86, 32).At(Side.Top, 0, -100), Price(offer, buy, new(440, 118)).At(Side.Bottom, 0, 20)],
                },
                .. Label(offer),
            ],
        };
    }

    public static Element Medium(InAppBundleParam offer, Action buy)
    {
        var coins = Coins(offer, 148, 66, isUpright: false);
        coins.Offset = new(0, -32);
        var window = Window(offer, new(MediumWidth - 44, 236), coins, Name(offer, 42, Color.White).At(Side.Top, 0, -14));
        return new Plate(Card, offer.ID)
        {
            Size = new(MediumWidth, 536),
            Content = [window.At(Side.Top, 0, -22), Goods.Show(offer.Rewards, 78, 30).At(Side.Top, 0, -268), Price(offer, buy, new(340, 108)).At(Side.Bottom, 0, 34), .. Label(offer)],
        };
    }

    public static Element Small(InAppBundleParam offer, Action buy) => new Plate(Card, offer.ID)
    {
        Size = new(SmallWidth, 396),
        Content =
        [
            Window(offer, new(SmallWidth - 40, 230), Coins(offer, 146, 56, isUpright: true)).At(Side.Top, 0, -20),
            Price(offer, buy, new(240, 98)).At(Side.Bottom, 0, 34), .. Label(offer),
        ],
    };

    private static Color ColorOf(InAppBundleParam offer) =>
        offer.InAppType == InAppType.CoinPack ? Palette.Blue : WindowColors[offer.Order % WindowColors.Length];

    private static Plate Window(InAppBundleParam offer, Vector2 size, params Element[] content)
    {
        var rays = new Rays { Size = new(size.Y) };
        rays.TurnBy(new Vector3(0, 0, 360), SecondsForTurn).Ease(Ease.Linear).Loops(-1).Unscaled();
        var tone = Tone.Of(ColorOf(offer));
        return new(new(tone.Top, tone.Bottom) { Radius = 40, Outline = 4, OutlineColor = tone.Lip }, "Window") { Size = size, Content = [rays, .. content] };
    }

    /// <summary>A picture of the coins beside or above their number; in a sale also the number that one gets otherwise.</summary>
    private static Line Coins(InAppBundleParam offer, float pictureSize, float textSize, bool isUpright)
    {
        var (sale, shadow) = (offer.SaleParam, Tone.Of(ColorOf(offer)).Outline);
        var numbers = new Column(-4, "Numbers");
        if (sale.InSale)
        {
            numbers.Add(new Label(Localisation.Number(sale.OldCoinAmount), "OldCoins")
            {
                Style = Lettering.OneLine(textSize * 0.66f), Color = shadow,
                Content = [new Plate(new(Palette.Red) { Radius = 3 }, "Line") { AnchorMin = Side.Left, AnchorMax = Side.Right, Size = new(14, 6), EulerAngles = new(0, 0, 4) }],
            });
            if (isUpright)
                pictureSize *= 0.78f;
        }

        numbers.Add(new Label(Localisation.Number(sale.CoinAmount), "Coins") { Style = Lettering.On(shadow, textSize) });
        var picture = new Picture(CoinPictures.Find(offer.Product.coinSprite)) { Size = new(pictureSize), Shadow = 8 };
        return isUpright ? new Column(-2) { Content = [picture, numbers] } : new Row(18) { Content = [picture, numbers] };
    }

    private static Label Name(InAppBundleParam offer, float size, Color color) => new(StoreTexts.NameOf(offer.Product.name), "Name")
    {
        Size = new(430, size * 1.3f), Color = color,
        Style = color == Color.White ? Lettering.On(Tone.Of(ColorOf(offer)).Outline, size) : Lettering.OneLine(size, FontWeight.Black),
    };

    private static Element Price(InAppBundleParam offer, Action buy, Vector2 size) =>
        new SmallButton(offer.Product.price, buy, Tone.Green) { Name = $"Buy {offer.ID}", Size = size };

    /// <summary>The one thing that is to be said of the product, on its upper edge. A sale is said once above all of them.</summary>
    private static IEnumerable<Element> Label(InAppBundleParam offer)
    {
        (Text Text, Color Color)? label = offer switch
        {
            { IsSpecialOffer: true } => (Text.Of("SPECIAL_OFFER"), Palette.Red),
            { IsBestOffer: true } => (Text.Of("BEST_OFFER"), Palette.Red),
            { IsPopularOffer: true } => (Text.Of("POPULAR"), Palette.Purple),
            { AdvantageText: { Length: > 0 } more } => (Text.Of("MORE_COINS", "", more), Palette.Green),
            _ => null,
        };
        if (label is { } said)
            yield return new Badge(said.Text, said.Color) { Anchor = Side.Top, Offset = new(0, 4) };
    }
}
