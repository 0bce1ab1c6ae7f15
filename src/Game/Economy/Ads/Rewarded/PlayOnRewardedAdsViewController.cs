/*
 * Offers an advert on the play-on screen and brings the player back into the level once it was
 * watched. Activate has to run before the advert, because it picks the placement from the fail
 * reason, and that key later decides which revive is performed.
 */
using Oravine.Game.Play.AreYouSure;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Economy.Ads.Rewarded;

/// <summary>Offers to go on with a lost level, on the older play-on screen.</summary>
public sealed class PlayOnRewardedAdsViewController : RewardedAdsViewController
{
    private IAreYouSureReviveService _revives = null!;

    public PlayOnRewardedAdsViewController() : base(RewardedAdsConsts.OutOfSpace) => Button.Size = new(400, 144);

    private bool IsForTime => PlacementKey == RewardedAdsConsts.OutOfTime;

    [Inject]
    public void InjectRevives(IAreYouSureReviveService revives) => _revives = revives;

    public void Activate(FailReason reason)
    {
        // Every reason other than TIMESISUP is treated as a lack of space.
        PlacementKey = reason == FailReason.TIMESISUP ? RewardedAdsConsts.OutOfTime : RewardedAdsConsts.OutOfSpace;
        // For coins there may be more.
        Button.Text = IsForTime ? $"+{_revives.AdsReviveSeconds}{Text.Of("SECOND_SHORT")}" : Text.Of("FREE");
        Button.Active = IsRewardedAdEnabled;
    }

    protected override void AdShownSuccessfully()
    {
        if (IsForTime)
            _revives.PerformAddTime(playOn: false);
        else
            _revives.UseRewardedAdPlayOn();
        base.AdShownSuccessfully();
    }
}
