using Newtonsoft.Json;
using Newtonsoft.Json.Converters;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Store;

namespace Oravine.Game.Events.SeasonPass;

public sealed class QiroPassConfigDataModel : DataModel
{
    /// <summary>The weekdays on which a pass begins.</summary>
    [RemoteDataIgnore] public List<DayOfWeek> startedDays = [];

    [RemoteDataIgnore] public bool enabled;
    [RemoteDataIgnore] public int firstLevelToShow;
    [RemoteDataIgnore] public int durationInHours;
    [RemoteDataIgnore] public int nTimesShowAtSessionStartPerEvent;
    [RemoteDataIgnore] public int nTimesShowAtLobbyReturnPerEvent;
    public List<QiroPassStep> qiroPassSteps = [];
    public QiroPassBank qiroPassBank = new();
    [RemoteDataIgnore] public int neededQiroPassPurchaseToGetFreeTicket;
    [RemoteDataIgnore] public InAppModel? inAppModel;
    [RemoteDataIgnore] public QiroPassAnimationDurations durations = new();
    [RemoteDataIgnore] public QiroPassAnimationSpeed qiroPassAnimationSpeed;
}

public sealed class QiroPassStep
{
    public int neededCupPerStep;
    public RewardInfo rewardInfo = new();

    /// <summary>Also for those who have not bought the pass.</summary>
    public bool isFree;
}

/// <summary>Turns the cups that come after the last step into coins.</summary>
public sealed class QiroPassBank
{
    public int neededCupPerStep;
    public int maxClaimableCups;
    public int coinByStep;
}

/// <summary>Seconds.</summary>
public sealed class QiroPassAnimationDurations
{
    public float separatorDuration = 1;
    public float scrollMoveDuration = 1;
    public float stepProgressDuration = 1;
    public float mainStepDuration = 1;
}

[JsonConverter(typeof(StringEnumConverter))]
public enum QiroPassAnimationSpeed
{
    Slow = 0,
    Fast = 1,
}

/// <summary>The weekly pass: its days, its steps and what it costs.</summary>
public sealed class QiroPassConfigData : ConfigurationData<QiroPassConfigDataModel, QiroPassConfigData>;
