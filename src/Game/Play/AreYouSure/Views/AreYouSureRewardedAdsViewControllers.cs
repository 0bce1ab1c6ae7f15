using Oravine.Game.Economy.Ads.Rewarded;
using Oravine.Game.Play.Leaving.Buttons;

namespace Oravine.Game.Play.AreYouSure.Views;

/// <summary>A video that revives the level, offered beside the button that does so for coins.</summary>
/// <param name="offerButtonText">The text of that other button.</param>
public abstract class ReviveRewardedAdsViewController<TPlacement>(string placementKey, Label offerButtonText) : RewardedAdsViewController(placementKey)
    where TPlacement : RevivePlacementData
{
    /// <summary>Shows it if its placement has a video to offer now, and says so.</summary>
    public bool TryToActivate(AreYouSureButtonComponentData buttonData)
    {
        if (!IsRewardedAdEnabled || Config is not TPlacement placement)
            return Button.Active = false;
        offerButtonText.Text = Text.Of(buttonData.ButtonLocalizationKey, buttonData.ButtonDefaultText, buttonData.ReviveCost);
        Button.Text = Describe(placement);
        return Button.Active = true;
    }

    protected abstract Text Describe(TPlacement placement);
}

/// <summary>Offers room for a video.</summary>
public sealed class OutOfSpaceRewardedAdsViewController(Label offerButtonText)
    : ReviveRewardedAdsViewController<OutOfSpaceRewardedAdsPlacementData>(RewardedAdsConsts.OutOfSpace, offerButtonText)
{
    protected override Text Describe(OutOfSpaceRewardedAdsPlacementData placement) =>
        Text.Of(placement.RewardAmount == 1 ? "vq_ads_out_of_space_button_one_tile" : "vq_ads_out_of_space_button_multiple_tiles", "Play On");
}

/// <summary>Offers time for a video.</summary>
public sealed class OutOfTimeRewardedAdsViewController(Label offerButtonText)
    : ReviveRewardedAdsViewController<OutOfTimeRewardedAdsPlacementData>(RewardedAdsConsts.OutOfTime, offerButtonText)
{
    protected override Text Describe(OutOfTimeRewardedAdsPlacementData placement) => Text.Of("ays_ads_out_of_time_button", "Add {0} seconds", placement.TimeInSeconds);
}

/// <summary>Offers to undo a bomb for a video.</summary>
public sealed class BombRewardedAdsViewController(BaseUndoButtonVisuals undoButtonVisuals) : RewardedAdsViewController(RewardedAdsConsts.BombExploded)
{
    public bool TryToActivate()
    {
        if (!IsRewardedAdEnabled)
            return Button.Active = false;
        undoButtonVisuals.SetViews();
        Button.Text = Text.Of("ads_bomb_exploded_button", "Undo");
        return Button.Active = true;
    }
}
