using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Ads;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Economy.Store.Screens;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Economy.Store.Older;

/// <summary>The older store's button that buys a product for money. It hides where videos pay for that.</summary>
public sealed class InAppPurchaseButtonMono
{
    private StoreController _storeController = null!;
    private InAppModel _inAppModel = null!;
    private string? _picture;
    private int _promisedCoins;

    public InAppPurchaseButtonMono() => Button = new("", OnPurchaseButtonDown, Tone.Green) { Size = new(320, 108) };

    public SmallButton Button { get; }

    /// <param name="picture">What the thanks show.</param>
    public void Initialize(StoreController storeController, InAppModel inAppModel, string? picture, int promisedCoins)
    {
        (_storeController, _inAppModel, _picture, _promisedCoins) = (storeController, inAppModel, picture, promisedCoins);
        (Button.Name, Button.Text, Button.Active) = ($"Buy {inAppModel.id}", inAppModel.price ?? "", !InAppWithRewardedConfigData.IsInAppWithRewarded(inAppModel.id));
    }

    public void OnPurchaseButtonDown() => QiroApplication.RootContainer.Resolve<IIapService>().BuyProduct(GetPurchaseActions());

    public PurchaseActions GetPurchaseActions() => new(_inAppModel.id!)
    {
        PromisedCoins = _promisedCoins,
        onSuccessSprite = _picture == null ? null : Pictures.Get(_picture, 360),
        onPurchaseSuccessAction = OnPurchaseSuccessAction,
        onPurchaseCompletedScreenClosedAction = () => StorePurchaseClaim.Finish(hasPendingRewardsAnimation: false),
    };

    private void OnPurchaseSuccessAction()
    {
        StoreData.ApplyPurchase(_inAppModel, useQueue: false, _promisedCoins);
        _storeController.More();
    }
}

/// <summary>What the button of a product that videos pay for can do now.</summary>
public enum InAppWithRewardedButtonMonoState { NotInitialized, ReadyToClaim, RewardedLoaded, RewardedNotLoaded }

/// <summary>Counts the videos that were watched for a product, and gives it when they are enough.</summary>
public sealed class InAppWithRewardedButtonMono : Component
{
    private readonly RewardedButtonMono _video = new(72);
    private StoreController _storeController = null!;
    private InAppModel _inAppModel = null!;

    public InAppWithRewardedButtonMono()
    {
        Button = new("", OnRewardedButtonDown, Tone.Blue) { Size = new(320, 108), Active = false };
        Button.Face.Add(_video);
    }

    public SmallButton Button { get; }

    public InAppWithRewardedButtonMonoState State =>
        !Button.Active ? InAppWithRewardedButtonMonoState.NotInitialized
        : InAppWithRewardedData.IsInAppWithRewardedCompleted(Id) ? InAppWithRewardedButtonMonoState.ReadyToClaim
        : _video.State == RewardedButtonState.RewardedLoaded ? InAppWithRewardedButtonMonoState.RewardedLoaded
        : InAppWithRewardedButtonMonoState.RewardedNotLoaded;

    private string Id => _inAppModel.id!;

    public void Initialize(StoreController storeController, InAppModel inAppModel)
    {
        (_storeController, _inAppModel) = (storeController, inAppModel);
        (Button.Name, Button.Active) = ($"Watch {inAppModel.id}", InAppWithRewardedConfigData.IsInAppWithRewarded(inAppModel.id));
        if (Button.Active)
            Refresh();
    }

    public void OnRewardedButtonDown()
    {
        if (State != InAppWithRewardedButtonMonoState.ReadyToClaim)
            _video.OnRewardedButtonDown();
        else if (!QiroApplication.RootContainer.Resolve<IInternetReachabilityService>().IsConnected)
            SignalBus.Get<WarningSignal>().Invoke(new("NO_INTERNET_WARNING"));
        else
            Claim();
    }

    private void Refresh()
    {
        var isComplete = InAppWithRewardedData.IsInAppWithRewardedCompleted(Id);
        Button.Text = isComplete ? Text.Of("CLAIM") : InAppWithRewardedData.GetCompleteRatioString(Id);
        if (isComplete)
            _video.Deactivate();
        else
            _video.Activate(Id.Replace("qiro.", "ad.", StringComparison.Ordinal), OnWatched);
    }

    private void OnWatched()
    {
        InAppWithRewardedData.IncreaseInAppModelWatchCount(Id);
        if (!IsDestroyed)
            Refresh();
    }

    private void Claim()
    {
        var thanks = new PurchaseCompletedScreenArguments(coinSprite: _inAppModel.coinSprite, onCompleteAction: new CloseStoreCommand(CloseStoreReason.Purchase).Execute)
        {
            Goods = StoreData.GoodsOf(_inAppModel, promisedCoins: null),
        };
        InAppWithRewardedData.OnInAppWithRewardedClaimed(Id);
        StoreData.ApplyPurchase(_inAppModel, useQueue: false);
        _storeController.More();
        UIContainer.Instance!.ScreenManager.OpenScreen(PurchaseRestoredCommand.PopUp, thanks);
    }
}
