using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Economy.Ads.Rewarded;

/// <summary>Offers to go on with a lost level.</summary>
public sealed class PlayOnRewardedAdsViewController : RewardedAdsViewController
{
    private PlayOnOffer _offer = null!;

    public PlayOnRewardedAdsViewController() : base(RewardedAdsConsts.OutOfSpace) => Button.Size = new(400, 144);

    /// <summary>What it grants when the time is up.</summary>
    private int MoreSeconds => Config is OutOfTimeRewardedAdsPlacementData { TimeInSeconds: > 0 and var seconds } ? seconds : _offer.MoreSeconds;

    public void Activate(FailReason reason, PlayOnOffer offer)
    {
        _offer = offer;
        PlacementKey = reason == FailReason.TIMESISUP ? RewardedAdsConsts.OutOfTime : RewardedAdsConsts.OutOfSpace;
        // For coins there may be more.
        Button.Text = reason == FailReason.TIMESISUP ? $"+{MoreSeconds}{Text.Of("SECOND_SHORT")}" : Text.Of("FREE");
        Button.Active = IsRewardedAdEnabled;
    }

    protected override void AdShownSuccessfully()
    {
        if (_offer.TryUseFree(MoreSeconds))
            base.AdShownSuccessfully();
    }
}
