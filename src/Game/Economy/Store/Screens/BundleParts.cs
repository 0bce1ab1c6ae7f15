/*
 * Holds the pieces that describe a product on its card: coins, sale numbers, labels, price button
 * and rewards. Each keeps its elements for its lifetime, and Activate fills them from one part of
 * the offer and can be called again for another. BundleSaleViewer writes into the coin label that
 * BundleCoinViewer made, so in a sale its Activate has to come second, or the plain number would
 * replace the new one.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store.Shelves;

namespace Oravine.Game.Economy.Store.Screens;

/// <summary>A picture of a product's coins, beside or above their number.</summary>
public sealed class BundleCoinViewer
{
    private readonly Picture _picture;
    private readonly Label _coinAmount;
    private readonly Slot _sparkles = new("Sparkles") { Inset = default };
    /// <summary>
    /// The full size. In a sale an upright viewer draws the picture at 0.78 of it, 156 instead of
    /// 200, which leaves room for the old number above the new.
    /// </summary>
    private readonly float _pictureSize;
    private readonly bool _isUpright;

    public BundleCoinViewer(float pictureSize, float textSize, bool isUpright)
    {
        (_pictureSize, _isUpright) = (pictureSize, isUpright);
        _picture = new(name: "Pile") { Shadow = 8, Content = [_sparkles] };
        _coinAmount = new("", "Coins") { Style = Lettering.On(Palette.Deep, textSize) };
        Sale = new(textSize * 0.66f, _coinAmount);
        var numbers = new Column(-4, "Numbers") { Content = [Sale.OldCoinAmount, _coinAmount] };
        View = isUpright ? new Column(-2) { Content = [_picture, numbers] } : new Row(18) { Content = [_picture, numbers] };
    }

    public Line View { get; }

    public BundleSaleViewer Sale { get; }

    public void Activate(BundleCoinParam coins, bool inSale)
    {
        // Hides picture and numbers together for a product without coins.
        View.Active = coins.CoinAmount > 0;
        (_picture.Art, _picture.Size) = (CoinPictures.Find((int)coins.CoinSpriteType), new(inSale && _isUpright ? _pictureSize * 0.78f : _pictureSize));
        _coinAmount.Text = Localisation.Number(coins.CoinAmount);

        // The larger piles glitter more.
        _sparkles.DestroyChildren();
        // Taken from the size just set, so the sparkles move in with a picture made smaller by a
        // sale: 156 gives about 69.
        var reach = _picture.Size.X * 0.44f;
        // Whole division: sprite 0 or 1 gets one sparkle, 2 or 3 two, 4 or 5 three, each 1.9
        // radians on from the last.
        for (var i = 0; i < (int)coins.CoinSpriteType / 2 + 1; i++)
            _sparkles.Add(Marks.Sparkle(MathF.Cos(0.7f + 1.9f * i) * reach, MathF.Sin(0.7f + 1.9f * i) * reach, reach * 0.42f));
    }

    public void Deactivate() => View.Active = false;
}

/// <summary>In a sale: the number of coins that one gets otherwise, struck out, over the new one.</summary>
public sealed class BundleSaleViewer(float textSize, Label newCoinAmount)
{
    public Label OldCoinAmount { get; } = new("", "OldCoins")
    {
        Style = Lettering.OneLine(textSize), Color = Palette.Deep, Active = false,
        Content = [new Plate(new(Palette.Red) { Radius = 3 }, "Line") { AnchorMin = Side.Left, AnchorMax = Side.Right, Size = new(14, 6), EulerAngles = new(0, 0, 4) }],
    };

    public void Activate(BundleSaleParam sale)
    {
        OldCoinAmount.Active = sale.InSale;
        // Outside a sale the new number is left as BundleCoinViewer wrote it.
        if (sale.InSale)
            (OldCoinAmount.Text, newCoinAmount.Text) = (Localisation.Number(sale.OldCoinAmount), Localisation.Number(sale.NewCoinAmount));
    }
}

/// <summary>The label on a card's upper edge.</summary>
public sealed class BundleOfferViewer
{
    public Badge View { get; } = new("") { Anchor = Side.Top, Offset = new(0, 4), Active = false };

    /// <summary>
    /// The first case that fits wins: an offer that is both in a sale and the best is labelled
    /// SALE.
    /// </summary>
    public void Activate(BundleOfferParam offer)
    {
        (string Key, Color Color)? label = offer switch
        {
            { IsSaleOffer: true } => ("SALE", Palette.Red),
            { IsSpecialOffer: true } => ("SPECIAL OFFER", Palette.Red),
            { IsBestOffer: true } => ("BEST OFFER", Palette.Red),
            { IsPopularOffer: true } => ("POPULAR", Palette.Purple),
            _ => null,
        };
        View.Active = label != null;
        // Without a label the pattern doesn't match, and the hidden badge keeps its old text.
        if (label is var (key, color))
            (View.Text, View.Color) = (Text.Of(key), color);
    }
}

/// <summary>Says how much more a coin pack holds for the money.</summary>
public sealed class BundleAdvantageViewer
{
    public Badge View { get; } = new("", Palette.Green) { Anchor = Side.Bottom, Offset = new(0, 4), Active = false };

    public void Activate(BundleAdvantageParam? advantage)
    {
        // A null advantage or a null text fails the pattern too, so the text is put together only
        // when both are there.
        View.Active = advantage is { IsAdvantageEnable: true, AdvantageText.Length: > 0 };
        if (View.Active)
            View.Text = $"{advantage!.AdvantageText} {Localisation.Get("MORE").ToLowerInvariant()}";
    }
}

/// <summary>The price, on the button that buys.</summary>
public sealed class BundlePriceViewer(Vector2 size)
{
    public SmallButton Button { get; } = new("", tone: Tone.Green) { Name = "Buy", Size = size };

    public void Activate(Text price) => Button.Text = price;

    public void Activate(BundlePriceParam price) => Activate(price.Price);
}

/// <summary>The boosters and lives of a catalogue product.</summary>
public sealed class BundleRewardViewer(float size, float textSize) : Element("Rewards")
{
    public void Activate(BundleRewardParam rewards)
    {
        // Clears the goods of the last call, which would otherwise stay beside the new ones.
        this.DestroyChildren();
        // Made only to carry the counts to StoreData.GoodsOf, which turns a product into goods. It
        // sets no coins, since those have a viewer of their own.
        var product = new InAppModel
        {
            life = rewards.LifeCount, hint = rewards.HintCount, undo = rewards.UndoCount, shuffle = rewards.ShuffleCount, magnet = rewards.MagnetCount,
            limitedSuperUndo = rewards.LimitedSuperUndoCount, limitedUndo = rewards.LimitedUndoCount,
            limitedShuffle = rewards.LimitedShuffleCount, limitedMagnet = rewards.LimitedMagnetCount,
        };
        Add(Goods.Show(StoreData.GoodsOf(product), size, textSize));
    }
}
