using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Events.DailyPuzzle;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels.Recovery;
using Oravine.Game.Play.Levels.Requests;

namespace Oravine.Game.Play.Levels.Attempts;

public sealed class LevelAttemptTrackingService(
    IWebsocketRequestService requests,
    IWebSocketChannelService channel,
    IOfflineService offline,
    IConfigDefaultsService configDefaults,
    ILevelAttemptNumberServiceBridge attempts,
    ILevelDifficultyDataService difficulty,
    IMultiplierService multiplier,
    ILevelStateRequestService levelRequests,
    ILevelWinStreakService winStreak,
    ILevelRecoveryModeStateProvider recovery,
    Lazy<IDailyPuzzleController> dailyPuzzle,
    ILogger logger) : ILevelAttemptTrackingService, ILevelRecoveryStateCustomData, IListener
{
    private const string Topic = "client-actions";

    private AttemptProgressData? _open;

    public int CurrentDailyPuzzleDay { get; set; }

    public string LevelRecoveryDomain => "LevelAttemptTracking";

    private bool IsEnabled => configDefaults.GetToggle("enable_attempt_tracking_service", false);

    public void Listen(Subscriptions signals) =>
        signals.OnTopic<JToken?>(channel, "clientActionsResponses", answer => SignalBus.Get<OnReceivedAttemptTrackResponseSignal>().Invoke(answer));

    public JToken? Serialize() => IsEnabled ? new JValue(_open?.AttemptId ?? "") : null;

    public void AttemptStarted(IProgressionLevelStrategy progressionLevelStrategy)
    {
        if (recovery.TryLoadGameStateData<string>(LevelRecoveryDomain, out var restoredId))
        {
            _open = new(restoredId, progressionLevelStrategy);
            return;
        }

        if (!IsEnabled)
            return;
        if (_open is { AttemptId.Length: > 0 })
            AttemptFailedOrCancelLevel(null);

        var attempt = _open = new(Guid.NewGuid().ToString(), progressionLevelStrategy);
        if (!offline.IsOffline)
            TrySend("openAttempt", () => Describe(attempt, DescribeStanding(progressionLevelStrategy.GameState)));
    }

    public void AttemptSucceedLevel(JObject metadata, int score)
    {
        var level = Child(metadata, "metadata");
        level["levelDifficulty"] = difficulty.GetLevelDifficultyForProgress().ToString();
        level["multiplyBy2"] = multiplier.GetMultiplier();
        level["score"] = score;
        SendAttemptEndLevel("winAttempt", metadata);
    }

    public void AttemptDailyPuzzleSucceedLevel(JObject metadata, int dayCompleted)
    {
        Child(metadata, "features")["dailyPuzzleV2"] = new JObject { ["id"] = dailyPuzzle.Value.GetCurrentEventId(), ["completedDay"] = dayCompleted };
        SendAttemptEndLevel("winAttempt", metadata);
    }

    public void AttemptFailedOrCancelLevel(JObject? metadata) => SendAttemptEndLevel("failAttempt", metadata ?? []);

    public void RepairAttempt(RepairAttemptData repairAttemptData)
    {
        if (IsEnabled && !recovery.IsSnapshotLoaded && !offline.IsOffline)
            TrySend("repairAttempt", () => WithCommonKeys([], repairAttemptData.LevelIndex, repairAttemptData.ProgressionType, attemptId: ""));
    }

    private static JObject Child(JObject parent, string name) => parent[name] as JObject ?? (JObject)(parent[name] = new JObject());

    private void SendAttemptEndLevel(string action, JObject metadata)
    {
        if (!IsEnabled)
            return;

        if (offline.IsOffline)
            _open = null;
        else if (_open is not { } attempt || attempt.AttemptId.Length == 0 && !offline.IsEnable)
            logger.Error("It is not possible to send a fail or win attempt before an openAttempt has been sent", Topic);
        else if (TrySend(action, () => Describe(attempt, metadata)))
            _open = null;
    }

    private JObject DescribeStanding(GameState gameState) =>
        levelRequests.GetRequestLevelPayloadData(gameState, winStreak.GetCurrentStep()) is { } standing ? JObject.FromObject(standing) : [];

    private JObject Describe(AttemptProgressData attempt, JObject payload) => WithCommonKeys(
        payload, attempt.ProgressionLevelStrategy.GetProgressionLevel(), attempt.ProgressionLevelStrategy.GetProgressionType(), attempt.AttemptId);

    private JObject WithCommonKeys(JObject payload, int levelIndex, string progression, string attemptId)
    {
        payload["levelIndex"] = levelIndex;
        payload["progression"] = progression;
        payload["attemptCount"] = attempts.GetLevelAttemptNumber();
        payload["levelStreak"] = winStreak.GetCurrentStep();
        payload["attemptId"] = attemptId;
        return payload;
    }

    private bool TrySend(string action, Func<JObject> buildPayload)
    {
        try
        {
            requests.Send(Topic, "clientAction", new JObject { ["action"] = action, ["payload"] = buildPayload() });
            return true;
        }
        catch (Exception e)
        {
            logger.Error($"Something went wrong sending of {Topic}: {e}", Topic);
            return false;
        }
    }
}

[RootInstaller]
public sealed class LevelAttemptTrackingServiceInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<LevelAttemptTrackingService>().AsInterfaces();
        bind.Single<LevelAttemptController>().AsInterfaces();
    }
}
