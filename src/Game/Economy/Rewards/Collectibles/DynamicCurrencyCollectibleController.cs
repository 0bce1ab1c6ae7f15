using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Economy.Rewards.Collectibles;

/// <summary>An event's currency, which flies in a bow to the event's badge.</summary>
public sealed class DynamicCurrencyCollectibleController : CollectibleController
{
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

    protected override void Show(GiftData gift) => Picture.Art = GiftLook.IconOf(new DynamicCurrencyGiftData(gift, CurrencyName));

    protected override Tween Move(Vector3 from, Vector3 to, float seconds) =>
        this.MoveAlong([(from + to) / 2 + new Vector3(Options.CurveXPosition, 0, 0), to], seconds);

    protected override void Arrive()
    {
        Destroy();
        SignalBus.Get<DynamicCurrencyLobbyAnimationFinished>().Invoke(CurrencyName, Params.giftData.amount);
    }
}
