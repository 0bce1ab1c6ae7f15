using System.Diagnostics.CodeAnalysis;
using Newtonsoft.Json;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Startup;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels.Recovery.Snapshots;
using Oravine.Game.Play.Levels.Sources;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Rules.Replays;

namespace Oravine.Game.Play.Levels.Recovery;

public sealed class LevelRecoveryModeStateProvider(
    ILevelSnapshotFileHandler file,
    ILevelSnapshotService snapshots,
    BoardJournalFile journals,
    ILevelRecoverySerializer serializer,
    Lazy<LevelService> levels,
    Lazy<LevelDataService> levelData,
    ILevelRecoveryAssetsPrepareHandler assets,
    IConfigDefaultsService configDefaults,
    IPlayerState player,
    IGameLifeCycle lifeCycle,
    ILogger logger) : ILevelRecoveryModeStateProvider, ILevelRecoverySnapshotTaskProvider, IDisposable
{
    // Outlives a reload, which would else meet the same file again and again.
    private static string? _folderWithStuckSnapshot;

    private readonly Subscriptions _subscriptions = new();
    private readonly Dictionary<string, object?> _cachedGameStateData = [];
    private TaskCompletionSource? _snapshotLoadCompletionSource;

    public bool LevelRecoveryModeIsActive => configDefaults.GetToggle("level_recovery_mode", false);

    public bool IsActiveAndFileExist => file.IsSnapshotExist && LevelRecoveryModeIsActive && _folderWithStuckSnapshot != Folders.Current.Persistent;

    public bool IsSnapshotLoaded => LoadedSnapshot != null;

    // A board that a designer is trying has no number by which it could be found again.
    public bool ShouldStartSavingLoop =>
        player.Progress >= configDefaults.GetClientDefault("level_recovery_mode_first_level", 2) && TestLevelService.Board == null;

    public bool IsSnapshotFromExpiredEgt => LoadedSnapshot is { IsInEgt: true } && !player.IsInEgt;

    public bool IsReloading { get; private set; }

    public LevelRecoverySnapshot? LoadedSnapshot { get; private set; }

    public VedevIvuveLevelLayout? LevelLayoutData { get; private set; }

    public BoardJournal? BoardJournal { get; private set; }

    public bool TryLoadGameStateData<T>(string domain, [NotNullWhen(true)] out T? data)
    {
        data = default;
        if (LoadedSnapshot?.GameState?.GetValueOrDefault(domain) is not { } text)
            return false;

        if (!_cachedGameStateData.TryGetValue(domain, out var value))
            _cachedGameStateData[domain] = value = JsonConvert.DeserializeObject<T>(text);
        data = (T?)value;
        return data != null;
    }

    public async Task PrepareSnapshotIfAvailable()
    {
        if (IsSnapshotLoaded || !IsActiveAndFileExist)
            return;
        if (!ShouldStartSavingLoop)
        {
            DeleteSnapshot();
            return;
        }

        try
        {
            var snapshot = serializer.Deserialize(await snapshots.LoadSnapshot() ?? []) ?? throw new InvalidDataException("The snapshot is empty");
            SignalBus.Get<LevelRecoverySnapShotSignal>().Invoke();
            if (FindMismatch(snapshot) is { } reason)
            {
                CancelRecovery(reason);
                return;
            }

            if (await LoadBoard(snapshot) is { } fault)
            {
                CancelRecovery(fault);
                return;
            }

            LoadedSnapshot = snapshot;
            BoardJournal = await LoadJournal();
            _subscriptions.On<LevelAttemptClosedSignal>(ClearLoadedSnapshot).On<LevelRecoveryFailedSignal>(OnRecoveryFailed);
        }
        catch (Exception e)
        {
            logger.Error($"Failed to load recovery snapshot. Performing a soft-reload and removing snapshot. {e}", LevelRecoveryLog.Tag);
            OnRecoveryFailed();
        }
    }

    public Task RefreshSnapshotPlayedTask()
    {
        TrySetSnapshotPlayedError(new InvalidOperationException("Snapshot playing already in progress"));
        return (_snapshotLoadCompletionSource = new()).Task;
    }

    public void TrySetSnapshotPlayedSuccess() => Interlocked.Exchange(ref _snapshotLoadCompletionSource, null)?.SetResult();

    public void TrySetSnapshotPlayedError(Exception exception) => Interlocked.Exchange(ref _snapshotLoadCompletionSource, null)?.SetException(exception);

    public void Dispose() => _subscriptions.Dispose();

    private void ClearLoadedSnapshot()
    {
        LoadedSnapshot = null;
        _subscriptions.Clear();
    }

    private string? FindMismatch(LevelRecoverySnapshot snapshot)
    {
        if (snapshot.Progress != player.Progress)
            return "progress_mismatch";
        if (snapshot.SnapshotVersion < LevelSnapshotService.MinSupportedVersion)
            return "version_mismatch";

        // The life is taken while the fail screen still shows the board, and so before the snapshot goes.
        return LevelHistoryData.GetLastLevelHistory() is { levelState: LevelState.InLevel, gameState: GameState.NORMALSEQUENCE } ? null : "attempt_over";
    }

    /// <returns>Why the board can't be played; none when it can.</returns>
    private async Task<string?> LoadBoard(LevelRecoverySnapshot snapshot)
    {
        if (snapshot.SinkwellRecoverySnapshotData?.AssetPath is not { } path)
            return "level_json_mismatch";

        if (await ReadBoard(path) is not { } board)
            return "level_json_mismatch";
        if (board is not VedevIvuveBoardLayoutData puzzle)
            return "layout_mismatch";
        if (!await assets.PreloadLevelRecoveryLevel(snapshot.SinkwellRecoverySnapshotData.LevelId, puzzle, CancellationToken.None))
            return "assets_loading_failed";
        LevelLayoutData = puzzle.VedevIvuveLayout?.Clone();
        return null;
    }

    private async Task<IBoardLayoutData?> ReadBoard(string path)
    {
        await levels.Value.WhenListed();
        var id = LevelIdParser.Parse(Path.GetFileName(path));

        // The level has another board by now, or a changed one. The attempt goes on with its own, which is still on the disk.
        if (levelData.Value.GetLevelAssetPath(id) != path)
            return await levelData.Value.ReadStored(path) is { } text ? await levels.Value.GetBoardLayoutData(id, text, logger: null) : null;

        await levels.Value.GetSingleLevel(id, logger: null);
        return levels.Value.TryGetBoard(id, out var board) ? board : null;
    }

    // A journal that lacks what was paid last is as good as none: with the board that begins anew the price returns.
    private async Task<BoardJournal?> LoadJournal() =>
        LevelLayoutData != null && TryLoadGameStateData<string>(BoardJournalKeeper.Domain, out var attempt)
        && await journals.Load(attempt) is { } journal && journal.CountDeeds() >= AttemptExpensesData.Deeds ? journal : null;

    private void CancelRecovery(string reason)
    {
        SignalBus.Get<LevelRecoveryInvalidatedSignal>().Invoke(reason);
        ClearLoadedSnapshot();
        DeleteSnapshot();
    }

    private void OnRecoveryFailed()
    {
        IsReloading = true;
        SignalBus.Get<LevelSnapshotCorruptedSignal>().Invoke();
        CancelRecovery("snapshot_corrupted");
        lifeCycle.SoftReload("LevelRecovery");
    }

    private void DeleteSnapshot()
    {
        try
        {
            snapshots.CleanSnapshot();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            _folderWithStuckSnapshot = Folders.Current.Persistent;
            logger.Error($"failed to clear snapshot {e}", LevelRecoveryLog.Tag);
        }
    }
}
