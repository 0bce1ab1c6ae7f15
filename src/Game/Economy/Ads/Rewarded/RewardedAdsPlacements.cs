using Oravine.Game.Base.Common;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Economy.Ads.Rewarded;

/// <summary>An occasion on which the player may watch an advert: decides whether it is offered now.</summary>
public class RewardedAdsPlacement(RewardedAdsPlacementData data, IPlayerState player)
{
    public RewardedAdsPlacementData Data => data;

    protected IPlayerState Player => player;

    /// <summary>The number of levels won before the one that it is about.</summary>
    protected virtual int Progress => player.Progress;

    public virtual bool CanShow(int watchedToday) =>
        watchedToday < data.CapLimit
        && data.MinLevel <= Progress && Progress <= (data.MaxLevel == 0 ? int.MaxValue : data.MaxLevel)
        && (data.AppearInQiroMaster || !player.IsInEgt);
}

/// <summary>More coins for a level that was just won, and is counted already.</summary>
public sealed class LevelWonRewardedAdsPlacement(LevelWonRewardedAdsPlacementData data, IPlayerState player) : RewardedAdsPlacement(data, player)
{
    protected override int Progress => Player.Progress - 1;
}

/// <summary>Lives for who has none.</summary>
public sealed class OutOfLivesRewardedAdsPlacement(OutOfLivesRewardedAdsPlacementData data, IPlayerState player) : RewardedAdsPlacement(data, player)
{
    public override bool CanShow(int watchedToday) => Player.CurrentLifeCount < 1 && base.CanShow(watchedToday);
}

/// <summary>Another chance in an attempt that was lost.</summary>
public class ReviveRewardedAdsPlacement(
    string name, RevivePlacementData data, IPlayerState player, IRewardedAdsInLevelData inLevel, ILevelAttemptNumberService attempts)
    : RewardedAdsPlacement(data, player)
{
    public override bool CanShow(int watchedToday) =>
        base.CanShow(watchedToday) && IsUsageLeft() && attempts.GetLevelAttemptNumber() >= data.MinAttempt;

    /// <summary>What the configuration writes as a name. Any other text is the first member, which allows nothing.</summary>
    protected static T Read<T>(string? text) where T : struct, Enum => Enum.TryParse<T>(text, ignoreCase: true, out var value) ? value : default;

    private bool IsUsageLeft() => Read<AdsAreYouSureUsage>(data.AreYouSureUsage) switch
    {
        AdsAreYouSureUsage.OneAdPerAttempt => !inLevel.IsPlacementWatched(name),
        AdsAreYouSureUsage.AllAreYouSurePopUp => true,
        AdsAreYouSureUsage.FirstAreYouSurePerAttempt => Player.GetReviveCount() == 0,
        _ => false,
    };
}

/// <summary>Takes the move back that let a bomb go off.</summary>
public sealed class BombRewardedAdsPlacement(
    BombRewardedAdsPlacementData data, IPlayerState player, IRewardedAdsInLevelData inLevel, ILevelAttemptNumberService attempts)
    : ReviveRewardedAdsPlacement(RewardedAdsConsts.BombExploded, data, player, inLevel, attempts)
{
    public override bool CanShow(int watchedToday) => base.CanShow(watchedToday) && Read<BombInventoryState>(data.UndoInventoryState) switch
    {
        BombInventoryState.AnyInventoryState => true,
        BombInventoryState.NoUndosInPlayersInventory => !Player.HasUndoInInventory(),
        _ => false,
    };
}
