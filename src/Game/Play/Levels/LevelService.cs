using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Play.Levels.ContentBlocks;
using Oravine.Game.Play.Levels.Progression;
using Oravine.Game.Play.Levels.Sources;
using Oravine.Game.Puzzle.Model.Configuration;

namespace Oravine.Game.Play.Levels;

/// <summary>The table of loaded boards and the checks before an attempt. Loading and fetching ahead have files of their own.</summary>
public sealed partial class LevelService(
    LevelProgressService progression,
    LevelDataService levelData,
    ILevelStateService levelState,
    IContentBlockService contentBlocks,
    VedevIvuveConfiguration configuration,
    IConfigDefaultsService configDefaults,
    IOfflineService offline,
    IOfflineStorageService offlineStorage,
    IGameShutdownCancellationTokenProvider shutdown,
    ILogger serviceLogger) : ILevelService, IRecoveryLevelService, IService
{
    public const string MissingLevels = "missing_levels";
    public const string NewFormat = "new_level_format";

    private const string LogTag = "LevelService";

    // In seconds.
    private const int UsualWait = 2;

    private readonly Subscriptions _subscriptions = new();
    private readonly Dictionary<int, IBoardLayoutData> _levels = [];
    private Task _listed = Task.CompletedTask;
    private bool _hasEnded;

    public event Action<IBoardLayoutData>? OnLevelDownloaded;

    public DateTime CurrentlySelectedDailyDate => SignalBus.Get<OnDailyDateTimeChangedSignal>().GetLast(default);

    public Task InitializeAsync()
    {
        _subscriptions
            .On<LevelStartSignal>(() => DownloadLevelsForFutureAttemptsAsync(UsualLookup, UsualLookup).Forget(LogTag))
            .On(SignalBus.Get<LevelsDataFetchedSignal>(), DownloadListedLevels)
            .On<LevelProgressServiceInitializedSignal>(OnLevelProgressServiceInitialized);
        LoadDownloadedLevelIds().Forget(LogTag);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        Deinitialize();
        return Task.CompletedTask;
    }

    public void Deinitialize()
    {
        _hasEnded = true;
        _subscriptions.Clear();
        CancelTokenSource();
    }

    public IBoardLayoutData? GetBoard(int id)
    {
        if (!TryGetBoard(id, out var board))
            serviceLogger.Error($"Level {id} not found in loaded levels", "LevelService.GetBoard");
        return board;
    }

    public bool TryGetBoard(int id, out IBoardLayoutData? boardLayoutData) => _levels.TryGetValue(id, out boardLayoutData);

    public List<int> GetBoardIdsForCurrentAttempt(GameState gameState, IQiroMasterProgressService league) => gameState switch
    {
        GameState.NORMALSEQUENCE when league.HasJoined() => progression.GetRequiredLevelsQiroMaster(0),
        GameState.DAILYQUEST => progression.GetRequiredLevelsDailyQuest(CurrentlySelectedDailyDate),
        _ => progression.GetRequiredLevelsRegular(0, includeAllSplits: false),
    };

    /// <summary>Whether a screen may offer to go on. It asks less than the check before the level does.</summary>
    public bool HasLevelsForNextAttempt(GameState gameState, IQiroMasterProgressService league) =>
        GetBoardIdsForCurrentAttempt(gameState, league).TrueForAll(id => _levels.GetValueOrDefault(id) is { IsMissingInSource: false, IsVersionSupported: true });

    public (bool Valid, bool CompatibilityPopupOpened, int BoardId, string Cause) AreBoardsValidForNextAttempt(
        GameState gameState, IQiroMasterProgressService league)
    {
        var ids = GetBoardIdsForCurrentAttempt(gameState, league);
        if (ids.Count == 0)
            return (false, false, 0, MissingLevels);
        if (gameState == GameState.DAILYQUEST)
            ids.ForEach(LoadBuiltInBoard);

        foreach (var id in ids)
        {
            switch (_levels.GetValueOrDefault(id))
            {
                case null or { IsMissingInSource: true }:
                    return (false, false, id, "missing_source");
                case { IsSerializationInvalid: true }:
                    return (false, true, id, "serialization_invalid");
                case { IsVersionSupported: false }:
                    return (false, true, id, NewFormat);
            }
        }

        return (true, false, 0, "");
    }

    /// <summary>Only a new player, who goes straight into a level, can't start without the backend's list and its first boards.</summary>
    public async Task<bool> EnsureHasLevelsToStartGame()
    {
        try
        {
            if (levelState.SegmentedLevelsEnabled)
            {
                _listed = WaitForLevelState();
                if (progression.PlayerProgress.GetProgress() != 0)
                    return true;
                await _listed;
            }

            return await DownloadLevelsForFutureAttemptsAsync(UsualLookup, UsualLookup);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            serviceLogger.Error(e.Message + e.StackTrace);
            return false;
        }
    }

    /// <summary>Ends when it is known which boards the levels have now, or that the backend doesn't answer.</summary>
    public Task WhenListed() => _listed;

    private async Task WaitForLevelState()
    {
        // Players who have played before can go on with the list of last time. A new one on a slow machine can only wait.
        var isNew = progression.PlayerProgress.GetProgress() == 0;
        var deadline = Stage.Clock.RealTime + (isNew ? configDefaults.GetClientDefault("level_data_first_fetch_timeout_seconds", UsualWait) : UsualWait);
        if (levelState.LevelStateData == null)
            await Wait.Until(() => levelState.LevelStateData != null || Stage.Clock.RealTime >= deadline, shutdown.Token);
        if (levelState.LevelStateData != null)
            return;

        serviceLogger.Warning("Timeout waiting for levels data from backend on first level", LogTag);
        await levelState.LoadCachedLevelStateDataAsync();
        SignalBus.Get<RequestLevelStateSignal>().Invoke(false);
    }
}
