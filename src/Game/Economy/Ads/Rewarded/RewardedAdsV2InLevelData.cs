using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Economy.Ads.Rewarded;

/// <summary>What the player has watched, and how often they have played on, in the running attempt.</summary>
public interface IRewardedAdsInLevelData
{
    int WatchCounter { get; }

    int ReviveCount { get; }

    bool IsPlacementWatched(string placement);

    void MarkPlacementAsWatched(string placement);

    void IncreaseWatchCounter();

    void IncreaseReviveCount();

    void Clear();
}

public sealed class RewardedAdsStateInLevelDataModel : DataModel
{
    public int WatchCounter;
    public int ReviveCount;
    public Dictionary<string, bool> PlacementWatched = [];
}

public sealed class RewardedAdsV2InLevelData : BaseData<RewardedAdsStateInLevelDataModel, RewardedAdsV2InLevelData>, IRewardedAdsInLevelData
{
    public int WatchCounter => Model.WatchCounter;

    public int ReviveCount => Model.ReviveCount;

    public bool IsPlacementWatched(string placement) => Model.PlacementWatched.GetValueOrDefault(placement);

    public void MarkPlacementAsWatched(string placement)
    {
        Model.PlacementWatched[placement] = true;
        SaveData();
    }

    public void IncreaseWatchCounter() => Set(ref Model.WatchCounter, WatchCounter + 1);

    public void IncreaseReviveCount() => Set(ref Model.ReviveCount, ReviveCount + 1);

    public void Clear()
    {
        (Model.WatchCounter, Model.ReviveCount) = (0, 0);
        Model.PlacementWatched.Clear();
        SaveData();
    }
}

/// <summary>Begins the counts anew with each attempt, but not with one that goes on where the last run of the game left it.</summary>
public sealed class RewardedAdsInLevelDataService(IRewardedAdsInLevelData data, ILevelRecoveryModeStateProvider recovery) : IListener
{
    public void Listen(Subscriptions signals) => signals.On(SignalBus.Get<LevelStartSignal>(), OnLevelStart);

    private void OnLevelStart()
    {
        if (!recovery.IsSnapshotLoaded)
            data.Clear();
    }
}
