/*
 * Turns each fetched list of levels into preview sprites held by level index, and releases them
 * once they fall behind the player or the service ends. OnDataFetched parks the newest list;
 * LoadWaitingLists takes it, and Load drops old sprites, downloads the missing ones together and
 * loads them one by one. OnFallbackTriggered replaces a single level's sprite alongside those
 * runs, so code after an await must check again what is held. Callers ask for a sprite or its
 * state, or leave a callback. Failures are logged, and those of a list also leave a reason by
 * level.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.LiveOps;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Levels.Expert;

namespace Oravine.Game.Home.Lobby.Map;

/// <summary>Fetches the pictures that each list of levels names, and lets go of those that the player has left behind.</summary>
public sealed class LobbyMapAssetsController(
    ILogger logger, IAssetManager assetManager, IConfigDefaultsService configDefaults, RemoteSpriteConfigLobbyLevels spriteConfig,
    IExpertLevelsService expertLevels) : ILobbyMapAssetsController, IService
{
    private static readonly LogOptions LogOptions = new(nameof(LobbyMapAssetsController));

    private readonly Subscriptions _subscriptions = new();
    /// <summary>
    /// Each entry stands for one loaded sprite that this class must release. Remove entries through
    /// Drop, which does both.
    /// </summary>
    private readonly Dictionary<int, Sprite> _loadedSprites = [];
    private readonly HashSet<int> _loadingInProgressLevelSprites = [];
    private readonly Dictionary<int, LevelPreviewErrorReason> _spriteLoadErrors = [];
    private readonly Dictionary<int, Action<Sprite?>> _spriteLoadCallbacks = [];
    /// <summary>
    /// The newest list not yet begun. While it is set, a running load stops early to make room for
    /// it.
    /// </summary>
    private LevelStateData? _waitingData;
    private Task _runs = Task.CompletedTask;
    /// <summary>
    /// One flag for the whole batch, reset by each Load. It decides which reason a sprite that then
    /// fails to load is given.
    /// </summary>
    private bool _downloadFailed;
    private bool _hasEnded;

    private bool IsLobbyMapActive => configDefaults.GetToggle(LobbyMapConst.Toggle, false);

    public Task InitializeAsync()
    {
        _subscriptions
            .On(SignalBus.Get<LevelsDataFetchedSignal>(), OnDataFetched)
            .On(SignalBus.Get<ExpertLevelFallbackTriggeredSignal>(), level => OnFallbackTriggered(level).Forget(ExpertLevelConst.LogTag));
        return Task.CompletedTask;
    }

    /// <summary>
    /// The running load is not awaited. The flag is set first, so that a sprite arriving later is
    /// released by TryHold instead of being stored after the cleanup.
    /// </summary>
    public Task DeinitializeAsync()
    {
        (_hasEnded, _waitingData) = (true, null);
        _subscriptions.Dispose();
        // The keys are copied because Drop removes from the dictionary being walked.
        _loadedSprites.Keys.ToList().ForEach(Drop);
        _spriteLoadErrors.Clear();
        _spriteLoadCallbacks.Clear();
        return Task.CompletedTask;
    }

    public Sprite? GetSprite(int levelIndex) => _loadedSprites.GetValueOrDefault(levelIndex);

    public void Subscribe(int levelIndex, Action<Sprite?> callback) => _spriteLoadCallbacks[levelIndex] = callback;

    public bool IsSpriteLoaded(int levelIndex) => _loadedSprites.ContainsKey(levelIndex);

    /// <summary>
    /// A level named by a list that still waits counts as loading too, so a caller does not take it
    /// for failed before its turn. A sprite already held outweighs both signs.
    /// </summary>
    public bool IsLoadingSpriteInProgress(int levelIndex) =>
        !IsSpriteLoaded(levelIndex)
        && (_loadingInProgressLevelSprites.Contains(levelIndex) || _waitingData?.GetCurrentLevelConfig(levelIndex, isQiroMasterLevel: false) != null);

    public LevelPreviewErrorReason GetErrorReason(int levelIndex) => _spriteLoadErrors.GetValueOrDefault(levelIndex);

    // Runs share the marks and the callbacks, so they take turns. Of several lists that wait, only the latest matters.
    private void OnDataFetched(LevelStateData levelStateData)
    {
        if (!IsLobbyMapActive)
            return;
        _waitingData = levelStateData;
        // With a run under way, storing the list is enough: the loop in LoadWaitingLists finds it
        // when the present load returns.
        if (_runs.IsCompleted)
            (_runs = LoadWaitingLists()).Forget(LobbyMapConst.Tag);
    }

    private async Task LoadWaitingLists()
    {
        while (_waitingData is { } data)
        {
            // Cleared before loading, so that a value found there later can only be a newer list.
            _waitingData = null;
            await Load(data);
        }
    }

    private async Task Load(LevelStateData data)
    {
        // A run that gave way to a newer list leaves its marks behind, and they would show levels
        // as loading that this list may not name.
        _loadingInProgressLevelSprites.Clear();
        UnloadOldAssets();
        _spriteLoadErrors.Clear();
        _downloadFailed = false;
        if (data.ProgressionLevels is not { } levels)
            return;
        try
        {
            var assets = CreateLevelsAssets(levels);
            await DownloadAssets([.. assets.Values]);
            await PreloadAssets(assets);
            // Whoever still waits is served by the newer list.
            if (_waitingData != null)
                return;
            // Every remaining callback is served, also for levels that the list did not name,
            // which get null. One already called during preloading is called again here, so
            // callbacks must bear repetition. The copy lets a callback subscribe anew during the
            // walk.
            foreach (var (levelIndex, callback) in _spriteLoadCallbacks.ToList())
                callback(GetSprite(levelIndex));
            _spriteLoadCallbacks.Clear();
            _loadingInProgressLevelSprites.Clear();
        }
        catch (Exception e)
        {
            logger.Error($"Failed to load required assets.\n Exception: {e}", LobbyMapConst.Tag);
        }
    }

    // The level just won stays: the strip shows it until it has moved on.
    private void UnloadOldAssets()
    {
        try
        {
            // At progress 10 the levels below 9 are dropped, and 9, the one just won, is kept.
            _loadedSprites.Keys.Where(levelIndex => levelIndex < PlayerData.Progress - 1).ToList().ForEach(Drop);
        }
        catch (Exception e)
        {
            logger.Error($"Failed to release preloaded sprites. Exception {e}", LobbyMapConst.Tag);
        }
    }

    private Dictionary<int, IAsset> CreateLevelsAssets(List<LevelConfig> levels)
    {
        var assets = new Dictionary<int, IAsset>();
        foreach (var level in levels)
        {
            // A missing or empty set of boards gives null. Otherwise the split chosen by the
            // expert service is used, or the first board when it names none.
            var board = level.UniqTileBoardModels is [var first, ..] boards ? expertLevels.GetLevelSplit(boards, level.LevelIndex) ?? first : null;
            if (board is not { LevelPreviewAssetPath: { Length: > 0 } path })
            {
                if (board == null)
                    logger.Error("Failed to create preview assets because level data is null.", LobbyMapConst.Tag);
                // A level without a board and a board without a path get the same reason, but just
                // the former is logged as an error.
                _spriteLoadErrors[level.LevelIndex] = LevelPreviewErrorReason.FileMissing;
            }
            else if (!IsSpriteLoaded(level.LevelIndex))
            {
                // Sprites already held are neither marked nor fetched again, so a repeated list
                // costs only its new levels.
                _loadingInProgressLevelSprites.Add(level.LevelIndex);
                assets[level.LevelIndex] = new RemoteSpriteAsset(path, spriteConfig.UniqueId);
            }
        }

        return assets;
    }

    private async Task DownloadAssets(IReadOnlyList<IAsset> assets)
    {
        try
        {
            var result = await new RequiredAssetDownloadHandler(LobbyMapConst.Tag, assetManager, assets, logger).Download();
            // A failure that carries no exception returns here without setting the flag, so
            // sprites missing afterwards are recorded as NullResult and not as DownloadError.
            if (result.IsSuccess || result.Exception == null || _hasEnded)
                return;
            logger.Error("Failed to load required assets.", LobbyMapConst.Tag);
        }
        catch (Exception e)
        {
            logger.Error($"Failed to download required assets.\n Exception: {e}", LobbyMapConst.Tag);
        }

        _downloadFailed = true;
    }

    private async Task PreloadAssets(Dictionary<int, IAsset> assets)
    {
        foreach (var (levelIndex, asset) in assets)
        {
            // Checked before each sprite, so a newer list or the end of the service waits for one
            // load at most.
            if (_hasEnded || _waitingData != null)
                return;
            // A fallback has brought its own picture meanwhile.
            if (!IsSpriteLoaded(levelIndex))
                await Preload(levelIndex, asset);
            // The nearest levels come first, and must not wait for fifty others.
            _loadingInProgressLevelSprites.Remove(levelIndex);
            InvokeSpriteCallback(levelIndex, GetSprite(levelIndex));
        }
    }

    private async Task Preload(int levelIndex, IAsset asset)
    {
        try
        {
            // After the service has ended an empty result is expected, and is neither logged nor
            // recorded.
            if (await TryHold(levelIndex, asset) || _hasEnded)
                return;
            logger.Error($"Failed to load sprite for level {levelIndex}. Using default sprite.", LobbyMapConst.Tag);
            _spriteLoadErrors[levelIndex] = _downloadFailed ? LevelPreviewErrorReason.DownloadError : LevelPreviewErrorReason.NullResult;
        }
        catch (Exception e)
        {
            logger.Error($"Exception loading sprite for level {levelIndex}: {e.Message}. Using default sprite.", LobbyMapConst.Tag);
            _spriteLoadErrors[levelIndex] = LevelPreviewErrorReason.Exception;
        }
    }

    private async Task OnFallbackTriggered(int levelIndex)
    {
        const string prefix = ExpertLevelConst.LogPrefix, tag = ExpertLevelConst.LogTag;
        if (!IsLobbyMapActive)
            return;
        try
        {
            // The old picture goes before the new one is sought, so GetSprite gives null in
            // between rather than a board that is no longer played.
            Drop(levelIndex);
            if (expertLevels.GetLevelSplit(levelIndex)?.LevelPreviewAssetPath is not { Length: > 0 } path)
            {
                logger.Warning($"{prefix} Cannot reload sprite for level {levelIndex} - fallback split not found or has no asset path", tag);
                logger.Warning($"{prefix} Fallback triggered for level {levelIndex} but fallback split not found", tag);
                return;
            }

            _loadingInProgressLevelSprites.Add(levelIndex);
            if (await TryHold(levelIndex, new RemoteSpriteAsset(path, spriteConfig.UniqueId)))
                logger.Info($"{prefix} Fallback sprite loaded for level {levelIndex}", tag);
            else if (!_hasEnded)
                logger.Error($"{prefix} Failed to reload fallback sprite for level {levelIndex}", tag);
        }
        catch (Exception e)
        {
            logger.Error($"{prefix} Exception reloading sprite after fallback: {e}", tag);
        }
        finally
        {
            // Also after a failure, or the slot's loader would turn for ever.
            _loadingInProgressLevelSprites.Remove(levelIndex);
            // Reached after the early return as well: without a path the callback gets null and
            // the slot can settle on its default picture.
            InvokeSpriteCallback(levelIndex, GetSprite(levelIndex));
        }
    }

    /// <summary>
    /// True means that a sprite arrived, not that it is held: after the end of the service it is
    /// released at once and the result is still true.
    /// </summary>
    private async Task<bool> TryHold(int levelIndex, IAsset asset)
    {
        if ((await assetManager.LoadAssetAsync<Sprite>(asset, LogOptions)).Result is not { } sprite)
            return false;
        // The other path may have stored a sprite for this level during the await. Overwriting the
        // entry would lose the reference needed to release it.
        Drop(levelIndex);
        if (_hasEnded)
            assetManager.Release(sprite);
        else
            _loadedSprites[levelIndex] = sprite;
        return true;
    }

    private void Drop(int levelIndex)
    {
        if (_loadedSprites.Remove(levelIndex, out var sprite))
            assetManager.Release(sprite);
    }

    /// <summary>
    /// The callback stays registered after the call, so a later fallback for the same level can
    /// reach it until Load clears them all.
    /// </summary>
    private void InvokeSpriteCallback(int levelIndex, Sprite? sprite) => _spriteLoadCallbacks.GetValueOrDefault(levelIndex)?.Invoke(sprite);
}
