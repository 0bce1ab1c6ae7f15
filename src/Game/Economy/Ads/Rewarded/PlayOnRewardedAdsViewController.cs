using Oravine.Engine.Text;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Economy.Ads.Rewarded;

/// <summary>Offers to go on with a lost level.</summary>
public sealed class PlayOnRewardedAdsViewController : RewardedAdsViewController
{
    private PlayOnOffer _offer = null!;

    public PlayOnRewardedAdsViewController() : base(RewardedAdsConsts.OutOfSpace) =>
        (Button.Text, Button.Size) = (Text.Of("FREE"), new(400, 144));

    public void Activate(FailReason reason, PlayOnOffer offer)
    {
        _offer = offer;
        PlacementKey = reason == FailReason.TIMESISUP ? RewardedAdsConsts.OutOfTime : RewardedAdsConsts.OutOfSpace;
        Button.Active = IsRewardedAdEnabled;
    }

    protected override void AdShownSuccessfully()
    {
        if (_offer.TryUseFree(Config is OutOfTimeRewardedAdsPlacementData config ? config.TimeInSeconds : _offer.MoreSeconds))
            base.AdShownSuccessfully();
    }
}
