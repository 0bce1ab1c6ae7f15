using Oravine.Game.Base.Analytics.Sessions;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Play.Boosters.SuperBooster;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels.Balancing;
using Oravine.Game.Play.Levels.ContentBlocks;

namespace Oravine.Game.Play.Levels.Requests;

/// <summary>Describes where the player stands in the levels.</summary>
public interface ILevelStateRequestService
{
    bool SegmentedLevelsEnabled { get; }

    /// <summary>None for anything but the main run of levels.</summary>
    RequestLevelPayloadData? GetRequestLevelPayloadData(GameState gameState, int levelStreak);
}

/// <summary>Asks the backend for the coming levels: after the login, after a change of the profile, in a new league, and on coming back online.</summary>
public sealed class LevelStateRequestService(
    IWebsocketRequestService requests,
    ILevelAttemptNumberService attempts,
    IPlayerProgress progress,
    ILevelStateService levelState,
    ILevelWinStreakService winStreak,
    IOfflineService offline,
    ILogger logger,
    Container container,
    ISuperBoosterService superBooster) : ILevelStateRequestService, IService
{
    private const string LevelProgressionTopic = "levelProgression";
    private const string LevelProgressionAction = "getProgression";
    private const string Regular = "regular";
    private const string QiroMaster = "qiromaster";
    private const string LogTag = "LevelStateRequestService";

    private readonly Subscriptions _subscriptions = new();
    private readonly Subscriptions _firstLogin = new();
    private readonly Subscriptions _firstLevels = new();

    public bool SegmentedLevelsEnabled => levelState.SegmentedLevelsEnabled;

    public Task InitializeAsync()
    {
        _subscriptions
            .On(SignalBus.Get<RequestLevelStateSignal>(), Request)
            .On<OnProfileVersionUpdatedSignal>(() => Request(sessionStart: false))

            // The backend may still be at the last round of the league before.
            .On<EnterEGTSignal>(() => Request(sessionStart: false));
        _firstLogin.On<OnAuthenticationFinishedSignal>(() =>
        {
            _firstLogin.Clear();
            Request(sessionStart: true);
        });
        _firstLevels.On<LevelsDataFetchedSignal>(() =>
        {
            _firstLevels.Clear();
            container.Create<UpdateDlbAnalyticsDataCommand>().Execute();
        });
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Dispose();
        _firstLogin.Dispose();
        _firstLevels.Dispose();
        return Task.CompletedTask;
    }

    public RequestLevelPayloadData? GetRequestLevelPayloadData(GameState gameState, int levelStreak) =>
        gameState == GameState.NORMALSEQUENCE && SegmentedLevelsEnabled ? Describe(isSessionStart: false, levelStreak) : null;

    private void Request(bool sessionStart)
    {
        if (!SegmentedLevelsEnabled)
            return;

        if (offline.IsOffline)
        {
            logger.Info("Offline mode - loading cached LevelStateData instead of sending getProgression request", LogTag);
            levelState.LoadCachedLevelStateDataAsync().Forget(LogTag);
            return;
        }

        requests.Send(LevelProgressionTopic, LevelProgressionAction, Describe(sessionStart, winStreak.GetCurrentStep()));
    }

    private RequestLevelPayloadData Describe(bool isSessionStart, int levelStreak)
    {
        var (level, round) = (progress.GetProgress(), progress.GetRound());
        var streak = superBooster.IsFeatureActiveAndUnlocked() ? superBooster.GetAccumulationData() : default;
        var lastActive = Stage.Clock.ToUtc(SessionDurationTrackerData.Instance.model.LastActiveTime) - DateTime.UnixEpoch;
        var (regular, league) = levelState.CalculateOfflineLevelDistribution(level);
        var keepsLevelsReady = offline.IsEnable && regular >= 0 && league >= 0;
        return new(
            [new(Regular, level), new(QiroMaster, Math.Max(round, 0))],
            new(round < 0 ? Regular : QiroMaster, attempts.GetLevelAttemptNumber(), (long)lastActive.TotalMilliseconds, levelStreak, streak.Streak, streak.MaxStreak),
            isSessionStart,
            keepsLevelsReady ? regular : 0,
            keepsLevelsReady ? league : 0);
    }
}
