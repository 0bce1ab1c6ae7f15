using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Economy.Store.PiggyBank;

/// <summary>Why the piggy bank's pop-up opens.</summary>
public sealed class PiggyBankPopUpArguments(RequestFrom requestFrom, Action? onCompleteAction = null) : ScreenArguments(onCompleteAction)
{
    public RequestFrom RequestFrom => requestFrom;

    /// <summary>It has opened by itself.</summary>
    public bool Forced => requestFrom is RequestFrom.SessionStart or RequestFrom.ReturnToLobby;

    public string ImpressionSource => requestFrom switch
    {
        RequestFrom.SessionStart => "AppLoad",
        RequestFrom.ReturnToLobby => "LobbyReturn",
        RequestFrom.UserClick => "LobbyIconClick",
        _ => "",
    };
}

/// <summary>Shows how full the piggy bank is, and sells what it holds once that is enough.</summary>
public sealed class PiggyBankPopUp : PopUp
{
    public const string Name = "PiggyBankPopUp";

    private readonly PiggyBankAnimationView _animationView = new();
    private readonly PiggyBankPopUpProgressController _progressController = new();
    private readonly PiggyBankPopUpDescription _description = new();
    private readonly Plate _lock = Marks.Lock();
    private readonly BigButton _purchaseButton;
    private IIapService _products = null!;
    private GameStatsManager _stats = null!;
    private LiveEventAnalyticsService _events = null!;
    private PiggyBankPopUpArguments _arguments = new(RequestFrom.None);

    private PiggyBankPopUp() => _purchaseButton = new("", OnClick) { Name = "Buy piggy bank", Content = [_lock] };

    private static string ProductId => PiggyBankData.Config.piggyBankInAppModel.id ?? "";

    [Inject]
    public void Inject(IIapService products, GameStatsManager stats, LiveEventAnalyticsService events) => (_products, _stats, _events) = (products, stats, events);

    public override string GetName() => Name;

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        _arguments = screenArguments as PiggyBankPopUpArguments ?? new(RequestFrom.None);
        if (_arguments.Forced)
            new SetPiggyBankPopUpVisibilityConditionsCommand().Execute();
        Refresh();
        _stats.PiggyBankView(_arguments.Forced, PiggyBankData.IsPurchasable());
        PiggyBankData.OnPiggyBankPopUpShown();
        _events.SendPiggyBankView(_arguments.Forced, PiggyBankData.IsPurchasable(), _arguments.ImpressionSource);
    }

    public void Refresh()
    {
        _animationView.Activate(PiggyBankData.Coins, PiggyBankData.IsPiggyBankFull());
        _progressController.Activate(PiggyBankData.Coins);
        _description.Initialize(PiggyBankData.GetGreatPrice(), PiggyBankData.GetPiggyBankStage());
        var isForSale = PiggyBankData.IsPurchasable();
        (_purchaseButton.Text, _purchaseButton.Tone, _lock.Active) = (_products.GetInAppModel(ProductId)?.price ?? "", isForSale ? Tone.Green : Tone.Off, !isForSale);
    }

    private void OnClick()
    {
        if (PiggyBankData.IsPurchasable())
            _products.BuyProduct(GetPurchaseActions());
        else
            _description.Tilt();
    }

    private PurchaseActions GetPurchaseActions()
    {
        var coins = PiggyBankData.Coins;
        List<GiftData> goods = [new(coins, 0, GiftType.Coin)];
        _products.GetInAppModel(ProductId)?.giftData = goods;
        return new(ProductId)
        {
            PromisedCoins = coins, Goods = goods, onSuccessSprite = Pictures.Get("icons/piggy-bank", 360),
            AdditionalAnalyticParams = { ["impression_source"] = _arguments.ImpressionSource, ["reward_items"] = StoreReports.RewardItems(goods) },
            onPurchaseSuccessAction = () =>
            {
                PiggyBankData.BreakPiggyBank(coins);
                Refresh();
            },
            onPurchaseCompletedScreenClosedAction = OnCloseButtonDown,
        };
    }

    [Template(UIData.TemplateFolder + Name)]
    private static SceneObject Build()
    {
        var popUp = new PiggyBankPopUp();
        return MessageLayout.Build(
            popUp, Name, Text.Of("PIGGY_TITLE"), popUp.OnCloseButtonDown, popUp._animationView, popUp._progressController, popUp._description, popUp._purchaseButton);
    }
}
