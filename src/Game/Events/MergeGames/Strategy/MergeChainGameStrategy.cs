/*
 * Leads a merge chain game from start to end: it builds the controllers, starts them from config
 * and stored state, hands them to the view and takes them down. The constructor makes what needs
 * no config. TryInitializeData then reads the config and calls Begin, or Refresh once the game is
 * running. The state object is read from text before the start and from then on shared with the
 * controllers, which work on it until it is saved. Deinitialize ends the game and stops a preload
 * that is still waiting.
 */
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Pools;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.MergeGames.Areas;
using Oravine.Game.Events.MergeGames.Assets;
using Oravine.Game.Events.MergeGames.Data;
using Oravine.Game.Events.MergeGames.Orders;
using Oravine.Game.Events.MergeGames.PowerBoost;
using Oravine.Game.Events.MergeGames.Producers;
using Oravine.Game.Events.MergeGames.Reports;
using Oravine.Game.Events.MiniGames;
using Oravine.Game.Interface.Tutorials;

namespace Oravine.Game.Events.MergeGames.Strategy;

/// <summary>
/// A merge chain event: a producer gives items for energy, merged items complete orders, and the last order ends it. It owns
/// all parts of the event's game, and stores their state as one text.
/// </summary>
public partial class MergeChainGameStrategy : IMiniGameStrategy, IMiniGameEndPreparation, IImmediateRewardsSource
{
    private readonly ILogger _logger;
    private readonly IMiniGamesBalanceData _balanceData;
    private readonly IMiniGameCurrencyController _currencyController;
    private readonly IMiniGameProgressionController _progressionController;
    private readonly IMiniGameLiveOpAssetController _assetController;
    private readonly MergeGameAnalyticsController _analyticController;
    private readonly MergeGameEngineController _engineController;
    private readonly MergeChainOrdersController _ordersController;
    private readonly MergeChainGrandPrizeController _grandPrizeController;
    /// <summary>
    /// Given to the multiplier provider while still empty, since the state is not yet known in the
    /// constructor. Begin fills it.
    /// </summary>
    private readonly StateDataProvider _stateDataProvider = new();
    private readonly MergeBoardPool _mergeBoardPool;
    private readonly MergeGameMultiplierProvider _multiplierProvider;
    private readonly MergeChainMultiplierTutorialController _multiplierTutorialController;
    private readonly MergeChainPreloadedAssetsProvider _preloadedAssetsProvider;
    private readonly Subscriptions _subscriptions = new();
    private readonly string _eventId;
    private readonly string _eventSubType;
    /// <summary>
    /// The last config that passed validation, null until there is one.
    /// </summary>
    private MergeChainGameConfigData? _configData;
    /// <summary>
    /// Begin shares this very object with the state provider and other controllers. Putting a new
    /// one here later would leave them working on the old one, and their changes would not be
    /// saved.
    /// </summary>
    private MergeChainGameStateData _stateData = new();
    /// <summary>
    /// Made by the first CreateEngineData and kept through every refresh.
    /// </summary>
    private MergeGameQueueController? _queueController;
    /// <summary>
    /// Stays null when the config has no area triggers, and other methods read that as a game
    /// without hidden areas.
    /// </summary>
    private LockedAreaController? _lockedAreaController;
    private ProducerCycleController? _producerCycleController;
    private SecondaryProducerController? _secondaryProducerController;
    private PaidTaps? _paidTaps;
    /// <summary>
    /// Set as the last step of Begin. It decides between starting and refreshing, and until then
    /// the reward getters answer with nothing.
    /// </summary>
    private bool _isInitialized;

    // Looks may still be loading when the event ends.
    private bool _isOver;

    public MergeChainGameStrategy(
        MiniGameParts parts, IClaimableClientRewardsService claimableClientRewardsService, IMiniGamesBalanceData balanceData, IObjectPool objectPool,
        TutorialsDataModel tutorials, ILogger logger)
    {
        (_eventId, _eventSubType, _balanceData, _logger) = (parts.EventId, parts.SubType, balanceData, logger);
        (_progressionController, _currencyController, _assetController) = (parts.ProgressionController, parts.CurrencyController, parts.AssetController);
        // The order from here on follows need: the engine takes the multiplier provider, the
        // reports take the orders and the engine, and the grand prize takes the preloaded assets
        // and the orders.
        _multiplierProvider = new(_eventId, _stateDataProvider, unlockAllMultipliers: false);
        _multiplierTutorialController = new(tutorials);
        _engineController = new(logger, EngineCurrency, _multiplierProvider);
        _mergeBoardPool = new(objectPool, _eventId);
        _ordersController = new(_eventId, logger);
        _analyticController = new(logger, _ordersController, _engineController, _multiplierProvider, _eventId, _currencyController, claimableClientRewardsService);
        _preloadedAssetsProvider = new(logger);
        _grandPrizeController = new(_eventId, logger, _preloadedAssetsProvider, _assetController, _ordersController);
    }

    protected IMergeGameEngineActions EngineActions => _engineController.MergeGameEngineActions;

    /// <summary>
    /// The currency controller handed in must also implement the engine's interface. The
    /// constructor already uses this cast, so another kind would fail there.
    /// </summary>
    private IMergeGameEngineCurrencyController EngineCurrency => (IMergeGameEngineCurrencyController)_currencyController;

    public bool TryInitializeData(JToken? config, MiniGameLiveOpDataModel miniGameState)
    {
        // The stored state is read only while the game has not begun, because a running game holds
        // newer progress than the text. After a failed start the flag is still false, so the next
        // call reads the state again and retries.
        if (!TrySetConfigData(config) || !_isInitialized && !TrySetStateData(miniGameState))
            return false;
        try
        {
            if (_isInitialized)
                Refresh();
            else
                Begin();
            // Begin can return early without an exception, so the flag is the answer and not the
            // mere fact of getting here.
            return _isInitialized;
        }
        catch (Exception e)
        {
            _logger.Error($"Failed to initialize data in MergeChainGameStrategy: {e}", MergeChainLiveOpConst.Tag);
            return false;
        }
    }

    /// <summary>
    /// Without a config the answer is a plain MiniGameBaseViewData, so a subclass must check the
    /// type before it adds anything.
    /// </summary>
    public virtual MiniGameBaseViewData GetViewData()
    {
        if (_configData != null)
            return CreateViewData(_configData);
        _logger.Error("Config data is not initialized in MergeChainGameStrategy.", MergeChainLiveOpConst.Tag);
        return new();
    }

    public void AddMiniGameAnalytics(Dictionary<string, object?> miniGameData, string eventName) => _analyticController.AddMergeGameAnalytics(miniGameData, eventName);

    /// <summary>Stops a board with hidden areas where it is, and stores it.</summary>
    public void PrepareForEndEvent()
    {
        if (_lockedAreaController == null)
            return;
        // The order counts: engine and queue are halted first, so that nothing new starts, then
        // the presentation is stopped and the animations are settled. The snapshot comes last and
        // stores the board in that final state.
        _engineController.SetEngineActive(false);
        _queueController?.SetActive(false);
        SignalBus.Get<StopMergeChainBoardPresentationSignal>().Invoke(_eventId);
        SignalBus.Get<MergeGameEngineSignals.SettleBoardAnimations>().Invoke(_eventId);
        SaveSnapshot();
    }

    public virtual void Deinitialize()
    {
        // Set before any cleaning up, so that a preload which resumes later finds it and leaves
        // the removed pool alone.
        _isOver = true;
        try
        {
            _lockedAreaController?.Deinitialize();
            _secondaryProducerController?.Deinitialize();
            _mergeBoardPool.Remove();

            // Its last change is still to be stored.
            _engineController.Deinitialize();
            _analyticController.Deinitialize();
            _ordersController.Deinitialize();
            _multiplierProvider.Deinitialize();
            _multiplierTutorialController.Deinitialize();
            ReleasePreloadedAssets();
            // Kept until the engine is down, because the request to save a snapshot arrives
            // through these subscriptions.
            _subscriptions.Clear();
            EngineActions.ResourceEntityCollected -= OnResourceCollected;
            // Null if the game never began, since Subscribe creates it.
            _paidTaps?.Dispose();
        }
        catch (Exception e)
        {
            _logger.Error($"Failed to deinitialize the MergeChainGameStrategy: {e}", MergeChainLiveOpConst.Tag);
        }
    }

    private bool TrySetConfigData(JToken? config)
    {
        try
        {
            var configData = config?.ToObject<MergeChainGameConfigData>();
            var (isValid, missing) = MergeChainGameUtils.Validate(configData);
            // Only a valid config replaces the old one. If a refresh brings a bad one, the running
            // game keeps the config it has.
            if (isValid)
                _configData = configData;
            else
                _logger.Error($"Data is not valid. Error: missing {missing}", MergeChainLiveOpConst.Tag);
            return isValid;
        }
        catch (Exception e)
        {
            _logger.Error($"TrySetConfigData raised exception {e}", MergeChainLiveOpConst.Tag);
            return false;
        }
    }

    private bool TrySetStateData(MiniGameLiveOpDataModel miniGameState)
    {
        try
        {
            // An empty text means that nothing was stored yet, so the game starts with a fresh
            // state.
            _stateData = string.IsNullOrEmpty(miniGameState.MiniGameState) ? new() : Json.Read<MergeChainGameStateData>(miniGameState.MiniGameState)!;
            return true;
        }
        catch (Exception e)
        {
            // A text that cannot be read stops the start. Going on with an empty state would
            // overwrite the player's progress at the next save.
            _logger.Error($"TrySetStateData raised exception {e}", MergeChainLiveOpConst.Tag);
            return false;
        }
    }

    // The order of the first three listeners of a completed order is that of the lines here: reports, areas, saving.
    private void Begin()
    {
        var config = _configData!;
        // Must come before the orders, which are given this provider and find the state in it.
        _stateDataProvider.Initialize(_stateData);
        _ordersController.Initialize(config.OrdersData.Orders, _stateDataProvider);
        _producerCycleController = CreateProducerCycle(config);
        _secondaryProducerController = new(_eventId, EngineActions, _logger);
        _secondaryProducerController.Initialize(config, _stateData.SecondaryProducerState);
        // CreateEngineData reads what the lines above set up: the first order's item for the main
        // producer, and the secondary producer's controller. Moving it up would hand the engine
        // missing parts.
        _engineController.Initialize(CreateEngineData(config), _producerCycleController);
        // A missing provider is taken to mean that the engine did not start. Returning here leaves
        // the game uninitialized, before any of the listeners in Subscribe are added, and
        // TryInitializeData answers false.
        if (_engineController.EngineAnalyticsDataProvider == null)
            return;

        _analyticController.Initialize(_stateData);
        _grandPrizeController.Initialize(config);
        _multiplierProvider.Initialize(config.PowerBoostConfig, config.Chains);
        _multiplierTutorialController.Initialize(_eventId, _eventSubType);
        // Needs the engine's query and the initialized orders, so it stands after both. An empty
        // list of triggers counts as none.
        if (config.AreaTriggers is { Count: > 0 } triggers)
        {
            _lockedAreaController = new(_eventId, EngineActions, _engineController.Query);
            _lockedAreaController.Initialize(config.Board, triggers, _ordersController);
            _analyticController.SetLockedAreaController(_lockedAreaController);
        }

        Subscribe();
        _isInitialized = true;
    }

    /// <summary>The game plays on with its own state. Producers, areas and the grand prize stay as they began.</summary>
    private void Refresh()
    {
        var config = _configData!;
        // The orders are updated before the engine, because CreateEngineData asks them for the
        // item of the first order.
        _ordersController.Update(config.OrdersData.Orders);
        _engineController.Update(CreateEngineData(config));
        _analyticController.Update(_stateData);
        _multiplierProvider.Update(config.PowerBoostConfig, config.Chains);
    }

    /// <summary>
    /// Expects a game that has begun, as the queue exists only from then on. The subtype is checked
    /// as soon as the data is built, so an unknown one throws here and not when the energy runs
    /// out. The secondary producer's values are those of this moment and do not follow later
    /// changes; a missing controller gives false and 0.
    /// </summary>
    private MergeChainGameViewData CreateViewData(MergeChainGameConfigData config) => new()
    {
        EventId = _eventId,
        OnOutOfEnergy = _eventSubType switch
        {
            MiniGameConst.MergeChainGameSubtype => () => SignalBus.Get<OutOfEnergyTriggerSignal>().Invoke(),
            MiniGameConst.BoardRevealGameSubtype => () => SignalBus.Get<OutOfBoardRevealEnergyTriggerSignal>().Invoke(),
            _ => throw new ArgumentException($"Unsupported merge subtype: {_eventSubType}"),
        },
        Config = config,
        MergeGameEngineController = _engineController,
        OrdersController = _ordersController,
        Pool = _mergeBoardPool,
        ItemDataProvider = _engineController.ItemDataProvider,
        PreloadedAssetsProvider = _preloadedAssetsProvider,
        CurrencyController = _currencyController,
        AssetController = _assetController,
        StateDataProvider = _stateDataProvider,
        MultiplierProvider = _multiplierProvider,
        MultiplierTutorialController = _multiplierTutorialController,
        QueueController = _queueController!,
        SecondaryProducerIsActive = _secondaryProducerController?.IsActive == true,
        SecondaryProducerChargeRemaining = _secondaryProducerController?.ChargeRemaining ?? 0,
        SecondaryProducerIsFirstTapPending = _secondaryProducerController?.IsFirstTapPending == true,
        LockedAreaController = _lockedAreaController,
    };
}
