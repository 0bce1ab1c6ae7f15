using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Ads.Network;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Economy.Ads.Rewarded;

/// <summary>An occasion on which the player may watch an advert: decides whether it is offered now.</summary>
public interface IRewardedAdsPlacement
{
    void SetPlacementName(string name);

    /// <param name="placementWatchedAds">How many were watched here today.</param>
    bool CanShow(int placementWatchedAds);

    IRewardedAdsPlacementData GetPlacementData();
}

/// <summary>The conditions that placements are made of.</summary>
public abstract class BaseRewardedAdsPlacement<TData>(TData placementData, IPlayerState playerState) : IRewardedAdsPlacement
    where TData : RewardedAdsPlacementData
{
    protected TData Data => placementData;

    protected IPlayerState Player => playerState;

    protected string PlacementName { get; private set; } = "";

    public void SetPlacementName(string name) => PlacementName = name;

    public abstract bool CanShow(int placementWatchedAds);

    public IRewardedAdsPlacementData GetPlacementData() => placementData;

    /// <summary>The day's cap, the range of levels and the league.</summary>
    /// <param name="isLevelWonPlacement">The level that it is about is counted already.</param>
    protected bool CheckCommonConditions(int watched, bool isLevelWonPlacement = false) =>
        CheckPlacementCapCondition(watched, Data.CapLimit)
        && CheckMinMaxLevelCondition(Data.MinLevel + (isLevelWonPlacement ? 1 : 0), GetMaxLevel(Data.MaxLevel, isLevelWonPlacement))
        && CheckQiroMastersCondition(Data.AppearInQiroMaster);

    private static bool CheckPlacementCapCondition(int watched, int capLimit) => watched < capLimit;

    private static int GetMaxLevel(int maxLevelConfig, bool isLevelWonPlacement) =>
        maxLevelConfig is 0 or int.MaxValue ? int.MaxValue : maxLevelConfig + (isLevelWonPlacement ? 1 : 0);

    private bool CheckMinMaxLevelCondition(int minLevel, int maxLevel) => minLevel <= Player.Progress && Player.Progress <= maxLevel;

    private bool CheckQiroMastersCondition(bool appearInQiroMasters) => appearInQiroMasters || !Player.IsInEgt;
}

/// <summary>Another chance in an attempt that was lost. It marks in the attempt that its advert was watched.</summary>
public abstract class ReviveRewardedAdsPlacement<TData> : BaseRewardedAdsPlacement<TData>, IDisposable where TData : RevivePlacementData
{
    private readonly Subscriptions _subscriptions = new();
    private readonly IRewardedAdsInLevelData _inLevelData;

    protected ReviveRewardedAdsPlacement(TData placementData, IPlayerState playerState, IRewardedAdsInLevelData inLevelData) : base(placementData, playerState)
    {
        _inLevelData = inLevelData;
        _subscriptions.On(SignalBus.Get<RewardedAdFinishedSignal>(), OnAdFinishedSuccessfully);
    }

    public void Dispose() => _subscriptions.Clear();

    public override bool CanShow(int placementWatchedAds) => CheckCommonConditions(placementWatchedAds) && CheckAreYouSureUsageCondition(Data.AreYouSureUsage);

    protected static bool CheckMinimalAttemptCondition(ILevelAttemptNumberService attempts, int minimalAttempt) =>
        attempts.GetLevelAttemptNumber() >= minimalAttempt;

    protected bool CheckInventoryStateCondition(string? state) => Read<BombInventoryState>(state) switch
    {
        BombInventoryState.AnyInventoryState => true,
        BombInventoryState.NoUndosInPlayersInventory => !Player.HasUndoInInventory(),
        _ => false,
    };

    /// <summary>What the configuration writes as a name. Any other text is the first member, which allows nothing.</summary>
    private static T Read<T>(string? text) where T : struct, Enum => Enum.TryParse<T>(text, ignoreCase: true, out var value) ? value : default;

    private bool CheckAreYouSureUsageCondition(string? usage) => Read<AdsAreYouSureUsage>(usage) switch
    {
        AdsAreYouSureUsage.OneAdPerAttempt => !_inLevelData.IsPlacementWatched(PlacementName),
        AdsAreYouSureUsage.AllAreYouSurePopUp => true,
        AdsAreYouSureUsage.FirstAreYouSurePerAttempt => Player.GetReviveCount() == 0,
        _ => false,
    };

    private void OnAdFinishedSuccessfully(AdInfo adInfo, string placement)
    {
        if (placement == PlacementName)
            _inLevelData.MarkPlacementAsWatched(placement);
    }
}
