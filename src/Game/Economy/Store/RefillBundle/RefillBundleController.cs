using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store.Purchases;

namespace Oravine.Game.Economy.Store.RefillBundle;

/// <summary>Offers full lives with coins and boosters on top, beside those for coins.</summary>
public sealed class RefillBundleController : Element
{
    private const int GoodsShown = 3;

    private static readonly Mould Card = Moulds.Card with { Outline = 8, OutlineColor = Palette.Yellow };

    private readonly Slot _goods = new("Contents") { Dock = Side.Left, Offset = new(36, 4), Size = new(420, 190) };
    private readonly SmallButton _price;
    private IRefillBundlePackService _service = null!;
    private IIapService _products = null!;
    private ITimeProvider _time = null!;
    private RefillBundleStatSender _stats = null!;
    private InAppModel _bundle = new();
    private bool _isPaid;

    public RefillBundleController() : base("Refill bundle")
    {
        (Size, Active) = (new(790, 230), false);
        _price = new("", OnPurchaseButtonDown, Tone.Yellow) { Name = "Buy bundle", Dock = Side.Right, Offset = new(-36, 6), Size = new(270, 128) };
        Content =
        [
            new Plate(Card, "Card") { Inset = default, Content = [_goods, _price] },
            new Badge($"x3 {Localisation.Get("VALUE").ToUpperInvariant()}") { Anchor = Side.Top, Offset = new(0, 2) },
        ];
    }

    /// <summary>The goods are the player's, and the thanks were read.</summary>
    public event Action? Bought;

    /// <summary>What reports say of it; none while it is not offered.</summary>
    public RefillBundleOffer? Offer => IsRefillBundleActive() ? new(GetCurrency(), GetPrice(), (float)GetDollarEquivalent()) : null;

    /// <summary>The lives are full again, but the player still reads the thanks.</summary>
    public bool IsBeingClaimed => Active && _isPaid;

    [Inject]
    public void Inject(IRefillBundlePackService service, IIapService products, ITimeProvider time, RefillBundleStatSender stats) =>
        (_service, _products, _time, _stats) = (service, products, time, stats);

    public bool IsRefillBundleActive() => Active;

    public string GetCurrency() => _bundle.isoCurrencyCode ?? "";

    public float GetPrice() => (float)_bundle.localizedPrice;

    public double GetDollarEquivalent() => _bundle.id == null ? 0 : _products.GetDollarEquivalent(_bundle.id);

    /// <summary>Shows it to who has no lives, within the offer's time.</summary>
    public void TryToActivate()
    {
        var now = _time.LosAngeles;
        _isPaid = false;
        Active = _service.CanBeShown(now, PlayerData.Progress) && LifeSystemData.CurrentLifeCount < 1 && _service.TryGetInAppModel(out _bundle);
        if (!Active)
            return;

        _service.ShowRefillBundlePack(now);
        _stats.SendBannerImpressionStat();

        _bundle = _products.GetInAppModel(_bundle.id!) ?? _bundle;
        _goods.DestroyChildren();
        _goods.Add(Goods.Show(RefillBundlePackService.GoodsOf(_bundle).Take(GoodsShown), 110, 44));
        _price.Text = _bundle.price ?? "";
    }

    private void OnPurchaseButtonDown()
    {
        _stats.SendBannerClickStat();
        var bundle = _bundle;
        _products.BuyProduct(new(bundle.id!)
        {
            Goods = RefillBundlePackService.GoodsOf(bundle),
            AdditionalAnalyticParams = { ["reward_items"] = StoreReports.RewardItems(StoreData.GoodsOf(bundle)) },
            onPurchaseSuccessAction = () =>
            {
                RefillBundlePackService.Grant(bundle);
                _isPaid = true;
            },
            onPurchaseCompletedScreenClosedAction = () =>
            {
                _isPaid = false;
                Bought?.Invoke();
            },
        });
    }
}
