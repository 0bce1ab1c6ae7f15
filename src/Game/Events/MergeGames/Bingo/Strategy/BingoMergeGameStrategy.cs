/*
 * Runs a bingo event from its configuration to its end. TryInitializeData checks the configuration
 * and the stored state, then calls Begin the first time and Refresh while the game is running.
 * Begin builds the engine, then the board controller on top of it, then taps, signals and
 * analytics, each from what came before. They work on one shared state object, which is stored as
 * a whole under the event id. Deinitialize stores a last time, gives back the assets and ends the
 * parts through TearDown.
 */
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Pools;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.Merge.Tutorials;
using Oravine.Game.Events.MergeGames.Assets;
using Oravine.Game.Events.MergeGames.Bingo.Data;
using Oravine.Game.Events.MergeGames.Bingo.Reports;
using Oravine.Game.Events.MergeGames.Bingo.Rules;
using Oravine.Game.Events.MergeGames.Data;
using Oravine.Game.Events.MergeGames.PowerBoost;
using Oravine.Game.Events.MergeGames.Strategy;
using Oravine.Game.Events.MiniGames;
using Oravine.Game.Events.MiniGames.Tutorials;

namespace Oravine.Game.Events.MergeGames.Bingo.Strategy;

/// <summary>
/// A bingo merge event: items that are merged on a small board fill the cells of bingo cards, one card after the other. It owns
/// the board, the rules of the cards and the state of both, which it stores as one text.
/// </summary>
public sealed partial class BingoMergeGameStrategy : IMiniGameStrategy, IImmediateRewardsSource
{
    private readonly string _eventId;
    private readonly MiniGameLiveOpData _liveOpData;
    private readonly ITimeProvider _timeProvider;
    private readonly IMiniGamesBalanceData _balanceData;
    private readonly IClaimableClientRewardsService _claimableClientRewardsService;
    private readonly IMiniGameProgressionController _progressionController;
    private readonly IMiniGameCurrencyController _currencyController;
    private readonly IMiniGameLiveOpAssetController _assetController;
    private readonly ILogger _logger;
    private readonly StateDataProvider _stateDataProvider = new();
    private readonly MergeGameMultiplierProvider _multiplierProvider;
    private readonly MergeBoardPool _mergeBoardPool;
    private readonly MergeChainPreloadedAssetsProvider _preloadedAssetsProvider;
    private readonly Subscriptions _subscriptions = new();
    /// <summary>
    /// This and the next two are created in Begin and set to null by TearDown. The "!" after them
    /// elsewhere is sound only while _isInitialized is true.
    /// </summary>
    private MergeGameEngineController? _engineController;
    private BingoBoardController? _boardController;
    private BingoAnalyticsController? _analyticsController;
    private PaidTaps? _paidTaps;
    private BingoMergeGameConfigData? _configData;
    private BingoMergeGameStateData? _stateData;
    /// <summary>
    /// Set near the end of Begin, when all parts exist, and cleared in Deinitialize before any of
    /// them goes.
    /// </summary>
    private bool _isInitialized;
    /// <summary>
    /// Keeps the final point and the completion signals to one time for this object, although
    /// OnBoardOpened reports a completed game again at each opening.
    /// </summary>
    private bool _completionFlowDispatched;

    public BingoMergeGameStrategy(
        MiniGameParts parts, IMiniGamesBalanceData balanceData, IObjectPool objectPool, ILogger logger, IClaimableClientRewardsService claimableClientRewardsService,
        ITimeProvider timeProvider)
    {
        (_eventId, _liveOpData, _progressionController) = (parts.EventId, parts.LiveOpData, parts.ProgressionController);
        (_currencyController, _assetController) = (parts.CurrencyController, parts.AssetController);
        (_balanceData, _logger, _claimableClientRewardsService, _timeProvider) = (balanceData, logger, claimableClientRewardsService, timeProvider);
        // It is built around a state provider that is still empty. Begin fills that provider
        // before the engine receives this one.
        _multiplierProvider = new(_eventId, _stateDataProvider, unlockAllMultipliers: true);
        _mergeBoardPool = new(objectPool, _eventId);
        _preloadedAssetsProvider = new(logger);
    }

    public bool TryInitializeData(JToken? config, MiniGameLiveOpDataModel miniGameState)
    {
        try
        {
            var configData = config?.ToObject<BingoMergeGameConfigData>();
            var (isValid, message) = BingoMergeGameConfigValidation.Validate(configData);
            if (!isValid)
                return Fail($"Invalid Bingo config: {message}");
            // While the game runs, the live state wins and the stored text passed in is ignored.
            var state = _isInitialized ? _stateData : ReadState(miniGameState.MiniGameState);
            // A refresh can bring fewer cards than the player has reached: level index 2 with only
            // 2 levels is refused. The fields are still untouched at this point, so the game keeps
            // its former configuration.
            if (state == null || state.LevelIndex < 0 || state.LevelIndex >= configData!.Levels.Count)
                return Fail("Invalid Bingo state level");
            // No snapshot is fine, for the board is then built from the configuration. A damaged
            // one stops the start and is not replaced by a new board.
            if (!string.IsNullOrEmpty(state.Shapshot) && !IsValidSnapshot(state.Shapshot))
                return Fail("Invalid saved Bingo board snapshot");

            // Without its producers a board would be dead.
            foreach (var producer in configData.Items.Where(BingoMergeGameConfigValidation.IsProducer))
                producer.RemoveCapability = new() { Enabled = true, IsRemovable = false };
            (_configData, _stateData) = (configData, state);
            if (!_isInitialized)
                return Begin(configData, state);
            Refresh(configData, state);
            return true;
        }
        catch (Exception e)
        {
            // Only a failed start is torn down. If a refresh throws, the running parts stay.
            if (!_isInitialized)
                TearDown();
            return Fail($"Failed to initialize Bingo: {e}");
        }
    }

    public MiniGameBaseViewData GetViewData() => _isInitialized
        ? new BingoMergeGameViewData
        {
            Analytics = _analyticsController!,
            EventId = _eventId,
            Config = _configData!,
            State = _stateData!,
            BoardController = _boardController!,
            MergeGameEngineController = _engineController!,
            Pool = _mergeBoardPool,
            PreloadedAssetsProvider = _preloadedAssetsProvider,
            CurrencyController = _currencyController,
            AssetController = _assetController,
            StateDataProvider = _stateDataProvider,
            MultiplierProvider = _multiplierProvider,
        }
        : new MiniGameBaseViewData();

    public void Deinitialize()
    {
        if (_isInitialized)
        {
            // The engine must still be alive to give its snapshot, so this comes before TearDown.
            // During a submission the board controller has its own call to the same method.
            if (!_boardController!.IsSubmitting)
                SaveBingoSubmission();
            SignalBus.Get<BingoMergeCancelTutorialSignal>().Invoke(_eventId);
        }

        // Cleared before the release, so that a preload still waiting for a load sees it and gives
        // up.
        _isInitialized = false;
        ReleasePreloadedAssets();
        TearDown();
    }

    /// <summary>
    /// An event without stored text begins with a new state. If reading gives null,
    /// TryInitializeData refuses to start.
    /// </summary>
    private static BingoMergeGameStateData? ReadState(string? text) => string.IsNullOrEmpty(text) ? new() : Json.Read<BingoMergeGameStateData>(text);

    /// <summary>
    /// Returns false so that a caller can log and leave in one statement.
    /// </summary>
    private bool Fail(string text)
    {
        _logger.Error(text, MergeChainLiveOpConst.Tag);
        return false;
    }

    private bool Begin(BingoMergeGameConfigData config, BingoMergeGameStateData state)
    {
        // The engine is given the multiplier provider, which was built on this one, so the state
        // goes in first.
        _stateDataProvider.Initialize(state);
        var engine = _engineController = new(_logger, (IMergeGameEngineCurrencyController)_currencyController, _multiplierProvider);
        engine.Initialize(CreateEngineData(config, state));
        if (!IsSoundBoard(engine, config, isFresh: string.IsNullOrEmpty(state.Shapshot)))
        {
            // Nothing is thrown here, so the catch in TryInitializeData would not end the engine.
            TearDown();
            return Fail("Bingo ECS did not initialize a 5x5 board");
        }

        // Locks and producer outputs are put right before the board controller gets the query, so
        // it never starts from the engine's raw board.
        FreeAll(engine.Query);
        SyncProducerOutputs(engine.Query, config);
        _multiplierProvider.Initialize(config.PowerBoostConfig, config.Chains);
        var board = _boardController = new(config, state, engine.Query, engine.MergeGameEngineActions, engine, SaveBingoSubmission, _eventId);
        var options = engine.EngineConfig;
        // The hint filters are methods of the board controller, so these options have to wait
        // until it exists.
        options.RandomizeProducerOutputs = options.SelectProducerBeforeProducing = options.IsProducerHintEnabled = true;
        (options.ProducerHintItemFilter, options.MergeHintItemFilter) = (board.IsProducerOutputNeeded, board.CanHintMergeItem);
        board.CellSubmitted += OnCellSubmitted;
        board.BoardCompleted += OnBoardCompleted;
        _paidTaps = new(_eventId, engine.MergeGameEngineActions, (IMergeGameEngineCurrencyController)_currencyController);
        // Each handler is bound to this event's id. TearDown clears all of them together.
        _subscriptions
            .On(SignalBus.Get<MergeBoardOpenedSignal>(), _eventId, OnBoardOpened)
            .On(SignalBus.Get<MiniGameShowTutorialSignal>(), _eventId, ShowTutorial)
            .On(SignalBus.Get<SaveMergeEngineSnapshotSignal>(), _eventId, OnSaveSnapshot);
        _analyticsController = new(this, _eventId, board, state, engine, _currencyController, _claimableClientRewardsService, _multiplierProvider, _logger);
        _analyticsController.Initialize();
        _isInitialized = true;
        // Stores the board as it now stands, with locks freed and outputs synchronised. It needs
        // the board controller, and a failed write is logged but does not undo the start.
        OnSaveSnapshot();
        return true;
    }

    /// <summary>The game plays on with its own state.</summary>
    private void Refresh(BingoMergeGameConfigData config, BingoMergeGameStateData state)
    {
        // The parts are kept and only told of the new data. Outputs are synchronised after the
        // engine has the new items, and the board controller follows after that.
        _stateDataProvider.Update(state);
        _engineController!.Update(CreateEngineData(config, state));
        SyncProducerOutputs(_engineController.Query, config);
        _boardController!.UpdateConfig(config);
        _multiplierProvider.Update(config.PowerBoostConfig, config.Chains);
        _analyticsController!.RememberDiscoveredItems();
    }

    /// <summary>Ends whatever has begun, also after half a beginning.</summary>
    private void TearDown()
    {
        // Signals are cut off first, so that no handler runs into parts that are already ended.
        // The null tests let this work at whatever point Begin stopped. The multiplier provider
        // stays, since it is made only once and a later Begin initializes it again.
        _subscriptions.Clear();
        _paidTaps?.Dispose();
        _analyticsController?.Deinitialize();
        _boardController?.Dispose();
        _engineController?.Deinitialize();
        _multiplierProvider.Deinitialize();
        (_analyticsController, _boardController, _engineController) = (null, null, null);
    }

    private void ShowTutorial(int priority) =>
        SignalBus.Get<BingoMergeShowTutorialSignal>().Invoke(new(_eventId, _assetController, Finished: null, IsLobby: true, priority));
}
