using Newtonsoft.Json;
using Newtonsoft.Json.Converters;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Store;

namespace Oravine.Game.Events.WeeklyPass;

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

    public int DurationInSeconds() => durationInHours * 3600;

    /// <summary>Whether a week can be made of it at all.</summary>
    public bool IsPlayable() => enabled && startedDays.Count > 0 && qiroPassSteps.Count > 0 && durationInHours > 0;

    /// <summary>Shares nothing with this one, so a week can change its own.</summary>
    public QiroPassConfigDataModel Copy() => BaseData.Parse<QiroPassConfigDataModel>(Json.Write(this));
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

    /// <summary>The whole steps that so many cups make, and the cups that are left.</summary>
    public (int Steps, int Left) Split(int cups) => neededCupPerStep == 0 ? (0, cups) : Math.DivRem(cups, neededCupPerStep);
}

/// <summary>Seconds.</summary>
public sealed class QiroPassAnimationDurations
{
    public float separatorDuration = 1;
    public float scrollMoveDuration = 1;
    public float stepProgressDuration = 1;
    public float mainStepDuration = 1;

    public override string ToString() => FormattableString.Invariant($"{separatorDuration} - {scrollMoveDuration} - {stepProgressDuration} - {mainStepDuration}");
}

[JsonConverter(typeof(StringEnumConverter))]
public enum QiroPassAnimationSpeed
{
    Slow = 0,
    Fast = 1,
}

/// <summary>The weekly pass: its days, its steps and what it costs.</summary>
public sealed class QiroPassConfigData : ConfigurationData<QiroPassConfigDataModel, QiroPassConfigData>
{
    /// <inheritdoc cref="BaseData{T,P}.InitializeConfig(string)"/>
    public static new void InitializeConfig(string json)
    {
        BaseData<QiroPassConfigDataModel, QiroPassConfigData>.InitializeConfig(json);
        CoreLogger.Log($"[QiroPass] Durations: {Model.durations}");
    }

    public static QiroPassConfigDataModel GetEnabledConfigModel() => new()
    {
        durationInHours = 168,
        startedDays = [DayOfWeek.Monday],
        enabled = true,
        nTimesShowAtSessionStartPerEvent = 100000,
        nTimesShowAtLobbyReturnPerEvent = 100000,
        qiroPassSteps = [.. Enumerable.Range(0, 10).Select(index => new QiroPassStep { isFree = index % 2 == 0, neededCupPerStep = index % 2 == 0 ? 10 : 20 })],
        qiroPassBank = new() { neededCupPerStep = 20 },
    };

    public static QiroPassConfigDataModel GetDisabledConfigModel() => new() { durationInHours = 168 };

    /// <summary>For designers: puts an example on the clipboard.</summary>
    public static void GenerateConfigExample() => Clipboard.Text = Json.Write(GetEnabledConfigModel());
}
