using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Game.Play.Levels;

/// <summary>Finds the boards that the backend's list names among those that ship with the game.</summary>
public sealed class LevelService(
    ILevelStateService levelState,
    IPlayerProgress player,
    VedevIvuveConfiguration configuration,
    IConfigDefaultsService configDefaults,
    IGameShutdownCancellationTokenProvider shutdown,
    ILogger logger) : ILevelService, IService
{
    public const string MissingLevels = "missing_levels";

    private const string MissingSource = "missing_source";
    private const string SerializationInvalid = "serialization_invalid";
    private const string LogTag = "LevelService";

    private readonly Subscriptions _subscriptions = new();
    private readonly HashSet<int> _playableBoards = [];
    private (int Index, bool IsLeague, LevelConfig? Level) _pinned;

    private BoardFolder Boards => field ??= new("boards", configuration);

    public Task InitializeAsync()
    {
        _subscriptions
            .On<LevelProgressClearCurrentLevelSignal>(() => _pinned = default)
            .On<LevelProgressSaveCurrentLevelSignal>(PinCurrentLevel);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Dispose();
        return Task.CompletedTask;
    }

    /// <summary>A new layout each time, for a level changes its own. Fails when the board is missing or damaged.</summary>
    public VedevIvuveLevelLayout ReadBoard(int id) => Boards.ReadNumbered(id);

    /// <summary>The numbers of all boards of a level or a round of the league.</summary>
    public IEnumerable<int> BoardsOf(int index, bool isLeague)
    {
        var pinned = (_pinned.Index, _pinned.IsLeague) == (index, isLeague) ? _pinned.Level : null;
        var level = pinned ?? levelState.LevelStateData?.GetCurrentLevelConfig(index, isLeague);
        return level?.UniqTileBoardModels?.Select(board => LevelIdParser.Parse(board.LevelId)) ?? [];
    }

    public List<int> GetBoardIdsForCurrentAttempt(GameState gameState, IQiroMasterProgressService? league)
    {
        if (gameState == GameState.DAILYQUEST)
            return [];

        return [.. (league?.HasJoined() == true ? BoardsOf(player.GetRound(), isLeague: true) : BoardsOf(player.GetProgress(), isLeague: false)).Take(1)];
    }

    public (bool Valid, bool CompatibilityPopupOpened, int BoardId, string Cause) AreBoardsValidForNextAttempt(
        GameState gameState, IQiroMasterProgressService? league)
    {
        var ids = GetBoardIdsForCurrentAttempt(gameState, league);
        if (ids.Count == 0)
            return (false, false, 0, MissingLevels);

        foreach (var id in ids.Where(id => !_playableBoards.Contains(id)))
        {
            if (FindFault(id) is { } cause)
                return (false, cause != MissingSource, id, cause);
            _playableBoards.Add(id);
        }

        return (true, false, 0, "");
    }

    public async Task<bool> DownloadLevelsForFutureAttemptsAsync(int normalAttempts, int qiroMastersAttempts)
    {
        var levels = Enumerable.Range(player.GetProgress(), normalAttempts + 1).SelectMany(index => BoardsOf(index, isLeague: false));
        var rounds = Enumerable.Range(Math.Max(player.GetRound(), 0), qiroMastersAttempts + 1).SelectMany(index => BoardsOf(index, isLeague: true));
        var wanted = levels.Concat(rounds).Except(_playableBoards).ToList();
        var playable = await Wait.OnWorker(() => wanted.FindAll(id => FindFault(id) == null));
        _playableBoards.UnionWith(playable);
        return playable.Count == wanted.Count;
    }

    /// <summary>Waits for the backend's list. Only a new player, who goes straight into a level, can't start without it.</summary>
    public async Task<bool> EnsureHasLevelsToStartGame()
    {
        var deadline = Stage.Clock.RealTime + configDefaults.GetClientDefault("level_data_first_fetch_timeout_seconds", 2);
        if (levelState.LevelStateData == null)
            await Wait.Until(() => levelState.LevelStateData != null || Stage.Clock.RealTime >= deadline, shutdown.Token);

        if (levelState.LevelStateData == null)
        {
            logger.Warning("Timeout waiting for levels data from backend on first level", LogTag);
            await levelState.LoadCachedLevelStateDataAsync();
            SignalBus.Get<RequestLevelStateSignal>().Invoke(false);
        }

        return player.GetProgress() != 0 || levelState.LevelStateData != null && await DownloadLevelsForFutureAttemptsAsync(3, 3);
    }

    private void PinCurrentLevel()
    {
        var isLeague = player.GetRound() >= 0;
        var index = isLeague ? player.GetRound() : player.GetProgress();
        _pinned = (index, isLeague, levelState.LevelStateData?.GetCurrentLevelConfig(index, isLeague));
    }

    private string? FindFault(int id)
    {
        try
        {
            ReadBoard(id);
            return null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            logger.Error($"Issue while loading level {id}. {e.Message}", LogTag);
            return e is InvalidDataException ? SerializationInvalid : MissingSource;
        }
    }
}

[RootInstaller]
public sealed class LevelServiceInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<LevelService>().AsInterfacesAndSelf();
}
