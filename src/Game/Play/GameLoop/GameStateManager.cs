using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.FrameRate;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Events.DailyPuzzle.Playing;
using Oravine.Game.Play.Boosters;

namespace Oravine.Game.Play.GameLoop;

/// <summary>Knows whether the player is in the lobby or in which sort of level, and gives each sort its level manager.</summary>
/// <param name="container">Nearly every service asks for the state, so what is needed of them is taken late.</param>
public sealed class GameStateManager(Container container) : IGameStateManager
{
    private LevelManager? _levelManager;

    public LevelManagerSo CoreGameLevelManagerSo { get; set; } = LevelManagerSo.Of<VedevIvuveLevelManager>();

    public LevelManagerSo DailyQuestLevelManagerSo { get; set; } = LevelManagerSo.Of<QuestLevelManager>();

    public LevelManagerSo DailyPuzzleLevelManagerSo { get; set; } = LevelManagerSo.Of<DailyPuzzleLevelManager>();

    /// <summary>For the daily puzzle in which something is to be found.</summary>
    public LevelManagerSo FindingQuilloLevelManagerSo { get; set; } = LevelManagerSo.Of<DailyPuzzleLevelManager>();

    public GameState GameState { get; private set; } = GameState.LOBBY;

    public bool IsInLevel => GameState is GameState.NORMALSEQUENCE or GameState.DAILYQUEST;

    public bool IsInLobby => !IsInLevel;

    /// <summary>The manager of the mode that was entered last.</summary>
    public LevelManager? LevelManager => _levelManager.Exists() ? _levelManager : null;

    /// <summary>How the last attempt stands, whatever its mode.</summary>
    public LevelState LevelState => LevelManager?.LevelState ?? LevelState.LevelCancelled;

    /// <summary>Why the present attempt failed last; none while nothing has gone wrong.</summary>
    public FailReason? LastFailReason { get; set; }

    string IGameStateManager.FailReason => LastFailReason is { } reason ? EnumToText.FailReasonToText(reason) : "not_assigned";

    private EnvironmentManager Environment => container.Resolve<EnvironmentManager>();

    /// <summary>Leaves the lobby for a level; ends when that has started.</summary>
    public Task StartGame(GameState newGameState)
    {
        container.Resolve<IBoosterInventoryService>().ResetTimeLimitedUsageCounts();
        if (newGameState == GameState.DAILYQUEST)
            return StartDailyQuest();
        return container.Resolve<IPlayerState>().IsInEgt ? StartQiroMasterGameMode() : StartNormalGameMode();
    }

    public Task StartNormalGameMode() => Enter(GameState.NORMALSEQUENCE, GamePhase.Game);

    /// <summary>The league's rounds are played like the levels before them.</summary>
    public Task StartQiroMasterGameMode() => StartNormalGameMode();

    public Task StartDailyQuest() => Enter(GameState.DAILYQUEST, GamePhase.Quest);

    /// <summary>Leads home from whichever level runs; ends when the lobby stands.</summary>
    public Task ReturnToLobbyAccordingToGameState(LevelState levelState) => GameState switch
    {
        GameState.LOBBY => Task.CompletedTask,
        GameState.DAILYQUEST => Environment.ReturnToLobbyFromDaily(new(), levelState),
        _ => Environment.ReturnToLobbyFromNormal(new(), levelState),
    };

    /// <summary>Listeners hear of the change before it is made.</summary>
    public void SetGameState(GameState gameState)
    {
        if (GameState != gameState)
            SignalBus.Get<GameStateChangedSignal>().Invoke(GameState, gameState);
        GameState = gameState;
    }

    /// <summary>Hands the game to a new manager of this mode. Where no level is played, the last one stays.</summary>
    public void CreateLevelManager(GameState gameState)
    {
        if (gameState is not (GameState.NORMALSEQUENCE or GameState.DAILYQUEST))
            return;
        DestroyLevelManager();
        _levelManager = (gameState == GameState.DAILYQUEST ? ChooseDailyManager() : CoreGameLevelManagerSo).CreateLevelManager(container);
        _levelManager.Initialize();
    }

    public void DestroyLevelManager()
    {
        LevelManager?.Owner.DestroyNow();
        _levelManager = null;
    }

    private LevelManagerSo ChooseDailyManager()
    {
        if (!container.Resolve<IConfigDefaultsService>().GetToggle("new_daily_puzzle", false))
            return DailyQuestLevelManagerSo;
        return container.Resolve<IDailyPuzzleAnalytics>().IsFindingQuilloAlgo ? FindingQuilloLevelManagerSo : DailyPuzzleLevelManagerSo;
    }

    private Task Enter(GameState gameState, GamePhase phase)
    {
        // A second tap while the curtain closes must not start a second level behind the first.
        if (Environment.IsCurtainClosing)
            return Task.CompletedTask;
        SetGameState(gameState);
        container.Resolve<IFpsTrackerService>().SetGamePhase(phase);
        CreateLevelManager(gameState);
        return Environment.EnterLevel(new(gameState));
    }
}
