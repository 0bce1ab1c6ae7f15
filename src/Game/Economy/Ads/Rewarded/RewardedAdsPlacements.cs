/*
 * Decides for each placement whether its advert may be offered, joining the shared checks of the
 * base classes with conditions of its own. CanShow takes the placement's count for the day and
 * reads the player's state and the configured data. The three placements for lost attempts also
 * subscribe to finished adverts through their base class, so they must be disposed of when they
 * are replaced.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Economy.Ads.Rewarded;

/// <summary>More coins for a level that was just won.</summary>
public sealed class LevelWonRewardedAdsPlacement(LevelWonRewardedAdsPlacementData data, IPlayerState player)
    : BaseRewardedAdsPlacement<LevelWonRewardedAdsPlacementData>(data, player)
{
    /// <summary>
    /// The flag moves both ends of the level range up by one: levels 5 to 10 are checked as 6 to
    /// 11. A maximum of 0 still means no end.
    /// </summary>
    public override bool CanShow(int placementWatchedAds) => CheckCommonConditions(placementWatchedAds, isLevelWonPlacement: true);
}

/// <summary>Lives for who has none.</summary>
public sealed class OutOfLivesRewardedAdsPlacement(OutOfLivesRewardedAdsPlacementData data, IPlayerState player)
    : BaseRewardedAdsPlacement<OutOfLivesRewardedAdsPlacementData>(data, player)
{
    public override bool CanShow(int placementWatchedAds) => Player.CurrentLifeCount < 1 && CheckCommonConditions(placementWatchedAds);
}

/// <summary>Room on a full holder.</summary>
public sealed class OutOfSpaceRewardedAdsPlacement(
    OutOfSpaceRewardedAdsPlacementData data, IPlayerState player, IRewardedAdsInLevelData inLevel, ILevelAttemptNumberService attempts)
    : ReviveRewardedAdsPlacement<OutOfSpaceRewardedAdsPlacementData>(data, player, inLevel)
{
    /// <summary>
    /// The minimum is inclusive: with MinAttempt at 3, attempt number 3 passes and 2 does not.
    /// </summary>
    public override bool CanShow(int placementWatchedAds) => base.CanShow(placementWatchedAds) && CheckMinimalAttemptCondition(attempts, Data.MinAttempt);
}

/// <summary>More time on the level's clock.</summary>
public sealed class OutOfTimeRewardedAdsPlacement(
    OutOfTimeRewardedAdsPlacementData data, IPlayerState player, IRewardedAdsInLevelData inLevel, ILevelAttemptNumberService attempts)
    : ReviveRewardedAdsPlacement<OutOfTimeRewardedAdsPlacementData>(data, player, inLevel)
{
    public override bool CanShow(int placementWatchedAds) => base.CanShow(placementWatchedAds) && CheckMinimalAttemptCondition(attempts, Data.MinAttempt);
}

/// <summary>Takes the move back that let a bomb go off.</summary>
public sealed class BombRewardedAdsPlacement(BombRewardedAdsPlacementData data, IPlayerState player, IRewardedAdsInLevelData inLevel)
    : ReviveRewardedAdsPlacement<BombRewardedAdsPlacementData>(data, player, inLevel)
{
    /// <summary>
    /// A missing or unreadable inventory state rules the offer out.
    /// </summary>
    public override bool CanShow(int placementWatchedAds) => base.CanShow(placementWatchedAds) && CheckInventoryStateCondition(Data.UndoInventoryState);
}
