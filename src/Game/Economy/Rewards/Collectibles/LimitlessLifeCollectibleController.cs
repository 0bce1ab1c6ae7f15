using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Economy.Rewards.Collectibles;

/// <summary>Time without a limit on lives, which begins when it lands.</summary>
public sealed class LimitlessLifeCollectibleController : CollectibleController
{
    protected override float FlightSeconds => LobbyAnimationConfigData.Limitless.animationDuration;

    protected override void Show(GiftData gift)
    {
        base.Show(gift);
        SetAmountText(Part(gift.amount / 3600, "h") + Part(gift.amount / 60 % 60, "m") + Part(gift.amount % 60, "s"));
        if (!Params.showAmountText)
            CloseAmountText();
    }

    protected override void Arrive()
    {
        Destroy();
        EventManager.InvokeHeartArrived();
        LifeSystemData.GetFromLifeQueue(Params.giftData.amount);
    }

    private static string Part(int count, string unit) => count > 0 ? $"{count}{unit}" : "";
}
