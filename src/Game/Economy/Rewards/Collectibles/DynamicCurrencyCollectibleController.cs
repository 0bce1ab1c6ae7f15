using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards.Views.Holders;

namespace Oravine.Game.Economy.Rewards.Collectibles;

/// <summary>An event's currency, which flies in a bow to the event's badge.</summary>
public sealed class DynamicCurrencyCollectibleController : CollectibleController
{
    private RewardsHolderView? _holder;

    protected override float FlightSeconds => LobbyAnimationConfigData.Lotus.animationDuration;

    protected override float SecondsBetweenPieces => LobbyAnimationConfigData.Lotus.delayBetweenSameRewardTypes;

    protected override float LastScale => Options.LotusLastScale;

    private string CurrencyName => ((DynamicCurrencyCollectibleParams)Params).currencyName;

    public override float StartAnimation(float delay)
    {
        SignalBus.Get<DynamicCurrencyLobbyAnimationStartedSignal>().Invoke();
        Params.useLocalSize = true;
        return base.StartAnimation(delay);
    }

    /// <summary>A currency without a look of its own flies as a gift box.</summary>
    protected override void Show(GiftData gift)
    {
        var services = QiroApplication.RootContainer;
        var currency = new DynamicCurrencyGiftData(gift, CurrencyName);
        var hasLook = services.Resolve<IGenericRewardAssetsService>().GetAsset(CurrencyName, IGenericRewardAssetsService.RewardKey) != null;
        (Picture.Active, Picture.Art) = (!hasLook, GiftLook.IconOf(currency));
        if (_holder == null)
        {
            _holder = RewardHolders.Single(OwnSize);
            _holder.Settings = new() { ShowAmounts = false, HideInfoIcon = true, EnableTooltipButton = false };
            services.InjectTree(_holder.Element);
            Add(_holder.Element);
        }

        _holder.SetGifts(hasLook ? [currency] : []);
    }

    protected override Tween Move(Vector3 from, Vector3 to, float seconds) =>
        this.MoveAlong([(from + to) / 2 + new Vector3(Options.CurveXPosition, 0, 0), to], seconds);

    protected override void Arrive()
    {
        Destroy();
        SignalBus.Get<DynamicCurrencyLobbyAnimationFinished>().Invoke(CurrencyName, Params.giftData.amount);
    }
}
