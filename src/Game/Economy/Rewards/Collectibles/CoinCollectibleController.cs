using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Economy.Rewards.Collectibles;

/// <summary>A spinning coin. The counter shows its share when it lands.</summary>
public sealed class CoinCollectibleController : CollectibleController
{
    protected override float FlightSeconds => LobbyAnimationConfigData.Coin.animationDuration;

    protected override float SecondsBetweenPieces => LobbyAnimationConfigData.Coin.delayBetweenSameRewardTypes;

    public override float StartAnimation(float delay)
    {
        CloseAmountText();
        var seconds = base.StartAnimation(delay);
        var (phase, speed) = (Dice.Apart.NextSingle() * MathF.PI, float.Lerp(4.8f, 8.2f, Dice.Apart.NextSingle()));
        Tweens.Kill(Picture);
        Tween.To(phase, phase + speed * (delay + seconds), delay + seconds, Spin).Ease(Ease.Linear).Unscaled().Of(Picture);
        return seconds;
    }

    // The gift as a whole is heard, not each coin.
    protected override void PlaySound()
    {
    }

    protected override void Arrive()
    {
        CollectibleAnimationManager.Instance.GoldPool.DestroyObject(this);
        PlayerData.GetFromCoinQueue(Params.giftData.amount);
        EventManager.InvokeCoinArrived();
    }

    private void Spin(float angle) => Picture.Scale = new(float.Lerp(0.3f, 1, MathF.Abs(MathF.Cos(angle))), 1, 1);
}
