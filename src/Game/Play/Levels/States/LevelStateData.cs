using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Play.Boosters.Inventory;

namespace Oravine.Game.Play.Levels.States;

/// <summary>The record of the domain "level". Moments are milliseconds since 1970, durations milliseconds.</summary>
public sealed class LevelStateData : State
{
    public int Level;

    /// <summary>The round beyond the last level; -1 before it.</summary>
    public int egtLevel;

    /// <summary>A booster that the JSON does not name keeps its empty entry.</summary>
    public Dictionary<string, BoosterStateData?>? Boosters =
        Enum.GetValues<BoosterType>().ToDictionary(BoosterToStringMapper.AsString, BoosterStateData? (_) => new(0, 0, 0, 0, TutorialShowKind.None, false));

    public Dictionary<string, PreboosterStateData?>? PreBoosters =
        PreBoosterKinds.ToDictionary(PreBoosterMapper.ToStateName, PreboosterStateData? (_) => new(0, 0, 0, false));

    public LifeStateData? Life;
    public RewardedAdsStateData? RewardedAds;
    public RewardMultiplierStateData? RewardMultiplier;
    public LevelWinStreakStateData? LevelWinStreakData;
    public int GeneralLevelWinStreak;
    public RewardedAdsV2StateData? RewardedAdsV2;
    public int FreeOutOfSpaceUsage;
    public int TotalScore;

    internal static IEnumerable<PreBoosterKind> PreBoosterKinds => Enum.GetValues<PreBoosterKind>().Where(kind => kind != PreBoosterKind.None);
}

/// <param name="LimitlessLifeStartTime">By the device's clock.</param>
/// <param name="LimitlessLifeStartTimeUTC">By the server's clock.</param>
/// <param name="LimitlessLifeDuration">In seconds.</param>
/// <param name="LifeQueue">Seconds of limitless lives that are not claimed yet.</param>
/// <param name="TeamsReceiptUser">Whose the lives from the team are.</param>
/// <param name="TeamsCollectedIds">The team's donations that were collected already.</param>
public sealed record LifeStateData(
    int LifeCount,
    long RefillStartTime,
    long LimitlessLifeStartTime,
    long LimitlessLifeStartTimeUTC,
    int LimitlessLifeDuration,
    int LifeQueue,
    string? TeamsReceiptUser,
    string[]? TeamsCollectedIds);

/// <summary>How often the win screen's rewarded button was shown on a day.</summary>
public sealed record RewardedAdsStateData(int ImpressionCount, int ImpressionDay);

public sealed record RewardMultiplierStateData(long LastUsedDateTime, long EndDateTime);

public sealed record BoosterStateData(
    int Amount,
    long TimeLimitedActivationTime,
    long TimeLimitedDuration,
    long TimeLimitedInventory,
    TutorialShowKind LimitedTimeTutorialState,
    bool ClaimedInitialInventory);

public sealed record PreboosterStateData(int Amount, long TimeLimitedActivationTime, long TimeLimitedDuration, bool ClaimedInitialInventory);

public sealed record LevelWinStreakStateData(int LevelWinStreak, bool LevelWinStreakTutorialShown);

/// <param name="PlacementsData">The rewarded ads that were watched, by placement.</param>
public sealed record RewardedAdsV2StateData(Dictionary<string, int>? PlacementsData, long LastAdView);
