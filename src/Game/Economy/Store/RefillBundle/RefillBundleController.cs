using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Economy.Store.RefillBundle;

/// <summary>Offers full lives with coins and boosters on top, beside those for coins.</summary>
public sealed class RefillBundleController : Element
{
    private static readonly Mould Card = Moulds.Card with { Outline = 8, OutlineColor = Palette.Yellow };

    private readonly Slot _goods = new("Contents") { Dock = Side.Left, Offset = new(36, 4), Size = new(420, 190) };
    private readonly SmallButton _price;
    private InAppModel? _bundle;

    public RefillBundleController() : base("Refill bundle")
    {
        (Size, Active) = (new(790, 230), false);
        _price = new("", OnPurchaseButtonDown, Tone.Yellow) { Name = "Buy bundle", Dock = Side.Right, Offset = new(-36, 6), Size = new(270, 128) };
        Content =
        [
            new Plate(Card, "Card") { Inset = default, Content = [_goods, _price] },
            new Badge(Text.Of("BUNDLE_VALUE", "", 3)) { Anchor = Side.Top, Offset = new(0, 2) },
        ];
    }

    /// <summary>It was bought.</summary>
    public event Action? Bought;

    /// <summary>What reports say of it; none while it is not offered.</summary>
    public RefillBundleOffer? Offer => Active && _bundle is { } bundle
        ? new(bundle.isoCurrencyCode ?? "", (float)bundle.localizedPrice, (float)(Service?.GetDollarEquivalent(bundle) ?? 0))
        : null;

    private static IRefillBundlePackService? Service => ServiceLocator.Get<IRefillBundlePackService>();

    /// <summary>Shows it to who has no lives, if it is for sale.</summary>
    public void TryToActivate()
    {
        InAppModel? bundle = null;
        Active = LifeSystemData.CurrentLifeCount < 1 && Service?.TryShow(out bundle) == true;
        _bundle = bundle;
        if (!Active)
            return;
        foreach (var old in _goods.Children.ToList())
            old.Destroy();
        // It brings full lives in place of the time without limits that others hold.
        var goods = StoreData.GoodsOf(_bundle!).FindAll(gift => gift.giftType != GiftType.LimitlessLife);
        _goods.Add(Goods.Show([new(LifeSystemData.MaxLifeCount, 0, GiftType.Life), .. goods.Take(2)], 110, 44));
        _price.Text = _bundle!.price ?? "";
    }

    private void OnPurchaseButtonDown() => Service?.Buy(_bundle!, () => Bought?.Invoke());
}
