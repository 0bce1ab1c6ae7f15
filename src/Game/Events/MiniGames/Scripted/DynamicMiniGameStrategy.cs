/*
 * Takes a scripted event through its life. The first TryInitializeData parses and verifies the
 * config and opens the saved data, and later ones only swap parameters and reward catalog.
 * TryPreloadAssets then builds the host, prewarms prefabs, starts the script and hands it to a
 * driver that outlives scene changes. Deinitialize ends all of this for good: it sets _disposed,
 * after which initializing and preloading answer false. Failures are logged, reported to analytics
 * and returned as false, not thrown to the caller.
 */
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Pools;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Economy.Rewards.Unclaimed;
using Oravine.Game.Events.MiniGames.Reports;
using Oravine.Game.Events.MiniGames.Scripted.Data;
using Oravine.Game.Events.MiniGames.Scripted.Host;
using Oravine.Game.Events.MiniGames.Scripted.Releases;
using Oravine.Game.Events.MiniGames.Scripted.Rewards;
using Oravine.Game.Events.MiniGames.Scripted.Runtime;

namespace Oravine.Game.Events.MiniGames.Scripted;

/// <summary>For the icon and the pop-up of a scripted game.</summary>
public sealed record DynamicMiniGameViewData : MiniGameBaseViewData
{
    /// <summary>Set before anything is shown.</summary>
    public DynamicMiniGameHostBridge? Host { get; set; }

    public IMiniGameCurrencyController? Currency { get; set; }
}

/// <summary>What a scripted game needs of the rest of the game.</summary>
public sealed record DynamicMiniGameNeighbours(
    IMiniGamesBalanceData Balance, ITimeProvider Time, Container Instantiator, ILogger Logger, IVibrationManager Vibration, IPlayerState PlayerState,
    DynamicMiniGamePurchaseService StorePurchases, IDynamicMiniGameTutorialPresenter TutorialPresenter, IDynamicMiniGameStorePresenter CoinStore,
    IMiniGameAnalyticsService Analytics, IConfigDefaultsService ConfigDefaults, IObjectPool ObjectPool, IClaimableClientRewardsService Claims,
    IGenericRewardsDataFlowHandler RewardFlow);

/// <summary>
/// Plays an event whose game is a script: checks who has signed it, opens what the player has saved, starts it before
/// anything is shown, and ends it with the event.
/// </summary>
public sealed class DynamicMiniGameStrategy(
    MiniGameLiveOpData liveOpData, IMiniGameProgressionController progression, IMiniGameCurrencyController currency, IMiniGameLiveOpAssetController assets,
    DynamicMiniGameNeighbours neighbours) : IMiniGameStrategy, IMiniGameEndPreparation
{
    public const string ExecutionBudgetDefaultKey = "dynamic_minigame_execution_budget_ms";

    /// <summary>
    /// The cast makes construction fail at once for a progression controller without stages.
    /// </summary>
    private readonly IMiniGameStagesController _stages = (IMiniGameStagesController)progression;
    private readonly DynamicMiniGameViewData _view = new();
    private readonly CancellationTokenSource _preloadLifetime = new();
    private MiniGameLiveOpData _event = liveOpData;
    private DynamicMiniGameConfig? _config;
    private DynamicMiniGameDataMap? _data;
    /// <summary>
    /// Stays null when no rewards controller was set before Open, so its users must allow for null.
    /// </summary>
    private DynamicMiniGameServices? _services;
    private IMiniGameRewardsController? _rewards;
    private DynamicMiniGameRuntime? _runtime;
    private DynamicMiniGameRuntimeDriver? _driver;
    /// <summary>
    /// The one start attempt. Later calls share its task, so no second runtime is started and a
    /// failed start is not tried again. A false given before _config is set is not kept here, so
    /// preloading can still be asked for after initialization.
    /// </summary>
    private Task<bool>? _preloading;
    private bool _disposed;

    /// <summary>Where the publishers' keys come from.</summary>
    public Func<JObject> PublisherTrust { get; set; } = DynamicMiniGameCompatibility.LoadTrust;

    public bool ShouldHideIconImmediately => true;

    public void SetRewardsController(IMiniGameRewardsController rewards) => _rewards = rewards;

    public bool TryInitializeData(MiniGameLiveOpData changed, MiniGameLiveOpDataModel miniGameState)
    {
        // Replaced before the config is looked at, so a failure is reported for the new event. The
        // host hears of the change only if the config was accepted.
        _event = changed;
        if (!TryInitializeData(changed.Config?.MiniGameConfig, miniGameState))
            return false;
        _view.Host?.UpdateEventData(changed);
        return true;
    }

    public bool TryInitializeData(JToken? config, MiniGameLiveOpDataModel miniGameState)
    {
        if (_disposed)
            return false;
        try
        {
            // _config is set only after the checks in Open have passed, so a refused config leaves
            // it null and the next call opens from the start.
            if (_config == null)
                Open(config, miniGameState);
            else
                Update(config);
            return true;
        }
        catch (Exception e)
        {
            neighbours.Logger.Error($"DynamicMiniGame initialization failed. event={_event.EventId}: {e}", MiniGameUtils.LogTag);
            // The type comes from the raw config, since _config is still null when the first
            // opening fails.
            ReportStartupFailure((string?)(config as JObject)?["type"], "initialization", e);
            return false;
        }
    }

    /// <summary>Starts the script; asked again, it gives the same answer.</summary>
    public Task<bool> TryPreloadAssets() => _disposed || _config == null ? Task.FromResult(false) : _preloading ??= PreloadAssets(_config);

    public MiniGameBaseViewData GetViewData() => _view;

    public IReadOnlyDictionary<string, UnclaimedRewardsDataModel> GetCollectableRewardsData() => _services?.PendingRewards(includeUncollected: false) ?? [];

    public IReadOnlyDictionary<string, UnclaimedRewardsDataModel> GeUnclaimedRewardsData()
    {
        var owed = _services?.PendingRewards(includeUncollected: true) ?? [];
        // When a stage and the script use the same id, the stage's rewards win.
        foreach (var (id, rewards) in _stages.GetPendingRewards())
            owed[id] = rewards;
        return owed;
    }

    public void AddMiniGameAnalytics(Dictionary<string, object?> miniGameData, string eventName)
    {
        miniGameData["dynamic_minigame_code_hash"] = _config?.Hash;
        try
        {
            // A failure here costs only the script's own fields. The event still gets its hash
            // and, at the end, its reason.
            _services?.Analytics?.Enrich(miniGameData, eventName);
        }
        catch (Exception e)
        {
            neighbours.Logger.Warning($"DynamicMiniGame analytics enrichment failed: {e.Message}", MiniGameUtils.LogTag);
        }

        if (eventName != MiniGameConst.EndedEventName)
            return;
        // Expiry is tested first: with EndDate 1000 and server time 1000 the reason is "expired"
        // even if all stages are completed. An EndDate of 0 never expires. When neither case
        // holds, no reason is set here.
        if (_event.EndDate > 0 && neighbours.Time.ServerTimeInMilliseconds >= _event.EndDate)
            miniGameData["reason"] = "expired";
        else if (_stages.IsCompletedAllStages)
            miniGameData["reason"] = "completed";
    }

    public void PrepareForEndEvent() => _view.Host?.CloseViews();

    public void Deinitialize()
    {
        if (_disposed)
            return;
        // Set before the cleanup, so a call that comes back in through the host returns at once,
        // and a preload still waiting finds out when it resumes.
        _disposed = true;
        try
        {
            _preloadLifetime.Cancel();
            _view.Host?.Dispose();
        }
        finally
        {
            _preloadLifetime.Dispose();
            if (_driver.Exists())
            {
                _driver.Enabled = false;
                _driver.Owner.Destroy();
            }
            else
            {
                _runtime?.Dispose();
            }

            _runtime = null;
        }
    }

    private void Open(JToken? config, MiniGameLiveOpDataModel state)
    {
        var parsed = DynamicMiniGameConfig.Parse(config);
        parsed.VerifiedManifest = DynamicMiniGameCompatibility.Verify(parsed, _event.Theme?.ClientAssets, PublisherTrust());
        // The map passes its whole text here on each change. The event id is read at that moment,
        // so it follows a replaced _event.
        var data = new DynamicMiniGameDataMap(state.MiniGameState, text => neighbours.Balance.SetMiniGameState(_event.EventId, text));
        DynamicMiniGameCompatibility.VerifyState(parsed.VerifiedManifest, data);
        if (_rewards != null)
        {
            _services = new(_event, data, parsed, _rewards, neighbours.Claims, neighbours.Analytics, neighbours.Time, neighbours.RewardFlow);
            _services.InitializeAnalytics(currency, _stages, neighbours.Balance);
        }

        (_data, _config) = (data, parsed);
        _view.IconContainerType = parsed.BadgeSide;
        // Rewards earned through stages carry the same code hash and script fields as the other
        // events.
        _stages.SetRewardAnalytics(fields =>
        {
            fields["reason"] = MiniGameUtils.GetAnalyticsSubtype(_event);
            AddMiniGameAnalytics(fields, MiniGameConst.EarnedEventName);
        });
    }

    // The code of a running game stays what it was.
    private void Update(JToken? config)
    {
        // Both copies are made before either is used. A missing or non-object entry becomes an
        // empty object, and cloning keeps the game's settings apart from the incoming config. The
        // services come first, so if they throw, _config keeps its old pair.
        var (parameters, catalog) = (Copy("parameters"), Copy("rewardCatalog"));
        _services?.UpdateData(_event, catalog);
        (_config!.Parameters, _config.RewardCatalog) = (parameters, catalog);

        JObject Copy(string name) => (JObject?)(config?[name] as JObject)?.DeepClone() ?? [];
    }

    private async Task<bool> PreloadAssets(DynamicMiniGameConfig config)
    {
        // Taken up front because Deinitialize disposes the source, and asking a disposed source
        // for its token throws.
        var token = _preloadLifetime.Token;
        try
        {
            // Runs before the first await, so the view already has its host when TryPreloadAssets
            // returns its task.
            var host = OpenHost(config);
            await host.Prefabs.Prewarm(config.Parameters["prewarm"] as JObject, token);
            await ScriptRuntime.Prepare();
            // Prepare takes no token, so an event that ended meanwhile is noticed only here.
            // Without this check a runtime would be created after the cleanup, and a second
            // Deinitialize would return without disposing it.
            if (_disposed)
                return false;
            _runtime = new(neighbours.ConfigDefaults.GetClientDefault(ExecutionBudgetDefaultKey, DynamicMiniGameRuntime.DefaultBudgetMilliseconds));
            _runtime.Start(config.Code, $"minigame/{config.Hash}/game.js", host);
            _driver = new();
            _driver.Initialize(_runtime, host);
            Stage.Scenes.KeepAcrossScenes(new SceneObject($"DynamicMiniGame {_event.EventId}") { Content = [_driver] });
            return true;
        }
        catch (OperationCanceledException) when (token.IsCancellationRequested)
        {
            // The event ended during preloading. That is no failure, so nothing is logged or
            // reported.
            return false;
        }
        catch (Exception e)
        {
            neighbours.Logger.Error($"DynamicMiniGame runtime failed. event={_event.EventId}: {e}", MiniGameUtils.LogTag);
            // A host that already counts as failed gets no second report from here.
            if (_view.Host is not { HasFailed: true })
                ReportStartupFailure(config.Type, "runtime_start", e);
            // Makes the failure final: it releases host and runtime, and later calls to initialize
            // answer false.
            Deinitialize();
            return false;
        }
    }

    private DynamicMiniGameHostBridge OpenHost(DynamicMiniGameConfig config)
    {
        _view.Currency = currency;
        // _data is not null here, because preloading needs _config and Open sets the two together.
        return _view.Host = new(
            _event, currency, _stages, assets, _data!, neighbours.Time, neighbours.Instantiator, neighbours.Logger, neighbours.ObjectPool, neighbours.Vibration)
        {
            Services = _services, TutorialPresenter = neighbours.TutorialPresenter, FailureSender = neighbours.Analytics, PlayerState = neighbours.PlayerState,
            StorePurchases = neighbours.StorePurchases, CoinStore = neighbours.CoinStore, Definition = config,
        };
    }

    private void ReportStartupFailure(string? type, string stage, Exception failure)
    {
        // This runs inside the callers' catch blocks. An exception let out here would replace
        // their false and, in PreloadAssets, skip Deinitialize.
        try
        {
            neighbours.Analytics.SendEvent(DynamicMiniGameServices.FailureEventName, DynamicMiniGameServices.FailurePayload(
                _event, neighbours.Time, type, (string?)_config?.VerifiedManifest?["releaseId"], "startup_failure", stage, failure.Message));
        }
        catch (Exception e)
        {
            neighbours.Logger.Warning($"DynamicMiniGame failure analytics could not be sent: {e.Message}", MiniGameUtils.LogTag);
        }
    }
}
