using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Economy.Promotions.Views;

/// <summary>Makes a button that of an offer, and writes the price on it.</summary>
/// <param name="priceText">None on a button that shows no price.</param>
public sealed class OfferPurchaseButton(Button button, Label? priceText) : Component
{
    public const string FreeLocalisationKey = "FREE";
    public const string LoadingLocalisationKey = "LOADING";
    public const string BuyLocalisationKey = "buy_with_price";

    private const string CoinIcon = $"<sprite name=\"{nameof(OfferCurrencyKind.Coins)}\">";

    private ILogger _logger = null!;

    public Button Button => button;

    /// <summary>A price in coins comes with a word.</summary>
    public bool WithBuyText { get; init; }

    /// <summary>What it says when there is nothing to pay.</summary>
    public Text FreeText { get; init; } = Text.Of(FreeLocalisationKey);

    public string PriceText => priceText?.Text.ToString() ?? "";

    [Inject]
    public void Inject(ILogger logger) => _logger = logger;

    public void UpdateView(OfferPaymentViewData? data)
    {
        button.Spends = data is not { IsFree: true };
        priceText?.Text = TextFor(data);
    }

    private Text TextFor(OfferPaymentViewData? data) => data switch
    {
        { IsFree: true } => FreeText,
        { PaymentKind: OfferPaymentKind.Virtual, CurrencyKind: OfferCurrencyKind.Coins } =>
            WithBuyText ? Text.Of(BuyLocalisationKey, "Buy {0} {1}", CoinIcon, data.Price) : $"{data.Price} {CoinIcon}",
        { PaymentKind: OfferPaymentKind.Real, Price: { Length: > 0 } price } => price,
        null or { PaymentKind: OfferPaymentKind.Real } => Text.Of(LoadingLocalisationKey),
        { PaymentKind: OfferPaymentKind.Virtual } => Unsupported($"Currency Kind {data.CurrencyKind}"),
        _ => Unsupported($"Payment Kind {data.PaymentKind}"),
    };

    private Text Unsupported(string what)
    {
        _logger.Error($"{what} is not supported. offer isn't purchasable");
        return Text.Of(LoadingLocalisationKey);
    }
}
