using Oravine.Game.Base.Realtime;
using Oravine.Game.Play.Levels.Sources;

namespace Oravine.Game.Play.Levels;

public sealed partial class LevelService
{
    private const int UsualLookup = 3;

    private readonly HashSet<int> _downloadedLevelIds = [];
    private CancellationTokenSource? _offlineLoop;
    private (int Progress, int Count)? _consecutive;

    public int ConsecutiveAvailableLevelsCount
    {
        get
        {
            if (!progression.IsInitialized)
                return 0;
            var progress = progression.PlayerProgress.GetProgress();
            if (_consecutive?.Progress != progress)
                _consecutive = (progress, CountConsecutiveLevels());
            return _consecutive.Value.Count;
        }
    }

    public async Task<bool> DownloadLevelsForFutureAttemptsAsync(int normalAttempts, int qiroMastersAttempts)
    {
        progression.DebugRequiredLevels(normalAttempts, qiroMastersAttempts, CurrentlySelectedDailyDate);
        var ids = progression.GetRequiredLevelsIds(normalAttempts, qiroMastersAttempts);
        if (ids.Count == 0)
            return !levelState.SegmentedLevelsEnabled;

        // With offline play the rest follows slowly, in the background.
        var count = offline.IsEnable ? Math.Clamp(configDefaults.GetClientDefault("amount_of_level_download_immediately", 6), 1, ids.Count) : ids.Count;

        // The board that is played next has the line to itself.
        var regular = progression.GetRequiredLevelsRegular(normalAttempts, includeAllSplits: false).Count;
        var first = ids[regular < count && contentBlocks.IsAlreadyEnteredEGT ? regular : 0];

        // Offline, a board that is not on the device is to be expected.
        var logger = offline.IsOffline ? null : serviceLogger;
        var areReady = await GetSingleLevel(first, logger) && (await Task.WhenAll(ids.Take(count).Select(id => GetSingleLevel(id, logger)))).All(isReady => isReady);
        DownloadLevelsForOfflineMode();
        return areReady;
    }

    private int CountConsecutiveLevels()
    {
        var lookahead = configDefaults.GetClientDefault("levels_lookahead_count", UsualLookup);
        var ids = contentBlocks.IsAlreadyEnteredEGT || contentBlocks.IsEligibleToEnterEGT
            ? progression.GetRequiredLevelsQiroMaster(lookahead)
            : progression.GetRequiredLevelsRegular(lookahead, includeAllSplits: false);
        return ids.TakeWhile(_downloadedLevelIds.Contains).Count();
    }

    private void OnLevelProgressServiceInitialized()
    {
        if (levelState is { SegmentedLevelsEnabled: true, LevelStateData: { } listed })
            DownloadListedLevels(listed);
    }

    private void DownloadListedLevels(LevelStateData listed)
    {
        _consecutive = null;
        if (progression.IsInitialized)
            DownloadLevelsForFutureAttemptsAsync(listed.ProgressionLevels?.Count ?? 0, listed.QiroMasterLevels?.Count ?? 0).Forget(LogTag);
    }

    private void DownloadLevelsForOfflineMode()
    {
        if (_hasEnded || !offline.IsEnable || offline.IsOffline)
            return;
        var (regular, league) = levelState.CalculateOfflineLevelDistribution(progression.PlayerProgress.GetProgress());
        if (regular >= 1 || league >= 1)
            DownloadOfflineLevelsAsync(regular, league).Forget(LogTag);
    }

    // Every level starts the loop anew. It passes over what is loaded, or short levels would keep it from ever reaching the end.
    private async Task DownloadOfflineLevelsAsync(int regularCount, int qiromasterCount)
    {
        CancelTokenSource();
        var end = (_offlineLoop = new()).Token;
        try
        {
            foreach (var id in progression.GetRequiredLevelsIds(regularCount, qiromasterCount).Where(id => !IsReady(id)))
            {
                await Wait.Seconds(configDefaults.GetClientDefault("delay_between_offline_levels_downloads_sec", 1), end);
                if (offline.IsOffline)
                    return;
                await GetSingleLevel(id, logger: null);
                end.ThrowIfCancellationRequested();
            }
        }
        catch (OperationCanceledException)
        {
            // A newer loop has taken over, or the game ends.
        }
    }

    private void CancelTokenSource()
    {
        _offlineLoop?.Cancel();
        _offlineLoop?.Dispose();
        _offlineLoop = null;
    }

    private void NoteDownloaded(int levelId)
    {
        _consecutive = null;
        if (_downloadedLevelIds.Add(levelId))
            SaveDownloadedLevelIds().Forget(LogTag);
    }

    private async Task LoadDownloadedLevelIds()
    {
        var cached = levelData.GetAllCachedLevelIds();
        if (cached.Count == 0)
            return;

        try
        {
            var stored = await offlineStorage.GetDataAsync<DownloadedLevelIdsData>(OfflineStorageType.DownloadedLevelIds);
            _downloadedLevelIds.UnionWith(stored?.LevelIds ?? []);
            if (_downloadedLevelIds.Count == 0)
                cached.ForEach(NoteDownloaded);
        }
        catch (Exception e)
        {
            serviceLogger.Error($"Failed to load downloaded level IDs: {e}");
            _downloadedLevelIds.UnionWith(cached);
        }

        _consecutive = null;
    }

    private async Task SaveDownloadedLevelIds()
    {
        try
        {
            await offlineStorage.SaveDataAsync(OfflineStorageType.DownloadedLevelIds, new DownloadedLevelIdsData { LevelIds = [.. _downloadedLevelIds] });
        }
        catch (Exception e)
        {
            serviceLogger.Error($"Failed to save downloaded level IDs: {e}");
        }
    }
}
