using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Store;
using Oravine.Game.Home.Currency;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Play.Boosters.PreLevel;

/// <param name="kind">What the player has none of.</param>
/// <param name="onBought">Called when there are some.</param>
public sealed class PreBoosterOfferArguments(PreBoosterKind kind, Action onBought) : ScreenArguments
{
    public PreBoosterKind Kind => kind;

    public Action OnBought => onBought;
}

/// <summary>Sells a few of what can be taken along into levels.</summary>
public sealed class PreBoosterOfferPopUp : PopUp
{
    public const string Name = "PreBoosterOfferPopUp";

    private readonly Picture _icon = MessageLayout.Icon("icons/gift");
    private readonly Badge _count = new("") { Anchor = Side.TopRight, Offset = new(10, -40), Scale = new(1.7f) };
    private readonly Label _message = MessageLayout.Message();
    private readonly BigButton _buy;

    private IConfigDefaultsService _config = null!;
    private IGiftManager _gifts = null!;
    private IAppCycleAnalyticsService _analytics = null!;

    private PreBoosterOfferPopUp()
    {
        _buy = new("-", Buy, icon: "icons/coin") { Name = "Buy", Size = new(560, 200), Spends = true };
        _icon.Add(_count);
        CurrencyPanelVisibility = new(ShowCoin: true);
    }

    private PreBoosterOfferArguments Arguments => (PreBoosterOfferArguments)LastScreenArguments!;

    // Its larger panel would stick out all around this one.
    private static Screen? Behind => UIContainer.Instance?.ScreenManager.GetScreen(PreBoosterPopUp.Name);

    private int Price => _config.GetClientDefault("prebooster_pack_price", 600);

    private int Amount => _config.GetClientDefault("prebooster_pack_amount", 3);

    [Inject]
    public void Inject(IConfigDefaultsService config, IGiftManager gifts, IAppCycleAnalyticsService analytics) =>
        (_config, _gifts, _analytics) = (config, gifts, analytics);

    public override string GetName() => Name;

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        var key = $"PREBOOSTER_{Arguments.Kind.ToString().ToUpperInvariant()}";
        GetBelow<Panel>()!.Headline!.Text = Text.Of(key);
        _icon.Art = GiftLook.IconOf(new(Amount, (int)Arguments.Kind, GiftType.NewPrebooster));
        _message.Text = Text.Of($"{key}_TEXT");
        (_count.Text, _buy.Text) = ($"x{Amount}", Localisation.Number(Price));
        Behind?.SetCanvasAlphaZero();
    }

    protected override void OnClosing() => Behind?.SetCanvasAlphaOne();

    private void Buy()
    {
        var (arguments, price) = (Arguments, Price);
        var reason = Enum.Parse<InventorySpendReason>($"{arguments.Kind}");
        if (!PlayerData.TryUseCoin(price))
        {
            _analytics.SendOutOfCoins(reason, price);
            new OutOfCoinsStoreCommand(Enum.Parse<OpenStoreReason>($"{arguments.Kind}Prebooster")).Execute();
            return;
        }

        _analytics.SendSoftCurrencyStat(InventorySpendType.PreBooster, InventorySpendSource.Coin, reason, Amount, price);
        _gifts.ClaimGiftData(
            new(Amount, (int)arguments.Kind, GiftType.NewPrebooster), InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.PurchasedWithCoin));
        OnCloseButtonDown();
        arguments.OnBought();
    }

    [Template(UIData.TemplateFolder + Name), UIScreen]
    private static SceneObject Build()
    {
        var popUp = new PreBoosterOfferPopUp();
        return MessageLayout.Build(popUp, "-", popUp._icon, popUp._message, popUp._buy);
    }
}
