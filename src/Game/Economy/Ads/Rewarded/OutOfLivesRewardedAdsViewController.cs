using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Economy.Ads.Rewarded;

/// <summary>Offers lives to who has none, beside those for coins.</summary>
public sealed class OutOfLivesRewardedAdsViewController(Element coinRefillButton) : RewardedAdsViewController(RewardedAdsConsts.OutOfLives, "icons/heart")
{
    private int _lives;

    public void Activate()
    {
        _lives = IsRewardedAdEnabled && Config is OutOfLivesRewardedAdsPlacementData config ? config.RewardAmount : 0;
        Button.Text = $"+{_lives}";
        Button.Active = _lives > 0;
    }

    /// <summary>Beside free lives and an advert there is no place for the lives that cost coins.</summary>
    /// <returns>Whether they stay visible.</returns>
    public bool SetCoinRefillVisible(bool visible, bool showBank) => coinRefillButton.Active = visible && !(showBank && Button.Active);

    /// <summary>Hides the lives that cost coins where no advert stands beside them.</summary>
    public void HideStandaloneRefill()
    {
        if (!Button.Active)
            coinRefillButton.Active = false;
    }

    protected override void AdShownSuccessfully()
    {
        ServiceLocator.Get<IGiftManager>()!.ClaimLifeGift(_lives, InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.Rewarded));
        base.AdShownSuccessfully();
    }
}
