using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.Merge.Tutorials;
using Oravine.Game.Events.MergeGames.Bingo.Data;
using Oravine.Game.Events.MergeGames.Bingo.Rules;
using Oravine.Game.Events.MergeGames.Bingo.Strategy;
using Oravine.Game.Events.MergeGames.PowerBoost;
using Oravine.Game.Events.MiniGames;
using static Oravine.Game.Events.MergeGames.Reports.MergeBoardReport;

namespace Oravine.Game.Events.MergeGames.Bingo.Reports;

/// <summary>Tells the mini-games' reports what happens in one bingo merge event, and describes its card in each of them.</summary>
public sealed partial class BingoAnalyticsController : IBingoAnalyticsController
{
    public const string BingoCellSubmitButton = "bingo_cell_submit";
    public const string BingoPatternCompletedEvent = "bingo_pattern_completed";
    public const string LiveOpsEventName = "merge_game_bingo_board";

    private const string ProducerTappingReason = "producer_tapping";
    private const string SpawnerTappingReason = "spawner_tapping";
    private const string LockedTileClickedSource = "user_clicked_on_locked_tile";
    private const string LockedTileTappingReason = "locked_tile_tapping";

    private readonly BingoMergeGameStrategy _strategy;
    private readonly string _eventId;
    private readonly BingoBoardController _board;
    private readonly BingoMergeGameStateData _state;
    private readonly HashSet<string> _reportedItems;
    private readonly List<MergeGameEntity> _producers = [];
    private readonly IMergeGameEngineController _engine;
    private readonly IMiniGameCurrencyController _currency;
    private readonly IClaimableClientRewardsService _claims;
    private readonly IMergeGameMultiplierProvider _multiplier;
    private readonly ILogger _logger;
    private readonly Subscriptions _subscriptions = new();
    private int _visitEnergySpent;
    private string? _mainPopupSource;

    public BingoAnalyticsController(
        BingoMergeGameStrategy strategy, string eventId, BingoBoardController board, BingoMergeGameStateData state, IMergeGameEngineController engine,
        IMiniGameCurrencyController currency, IClaimableClientRewardsService claims, IMergeGameMultiplierProvider multiplier, ILogger logger)
    {
        (_strategy, _eventId, _board, _state, _engine) = (strategy, eventId, board, state, engine);
        (_currency, _claims, _multiplier, _logger) = (currency, claims, multiplier, logger);
        _reportedItems = [.. state.AnalyticsReportedForItems ??= []];
    }

    public IReadOnlyDictionary<string, object?>? LastCompletedBoardAnalytics { get; private set; }

    private IMergeGameEngineAnalyticsDataProvider Figures => _engine.EngineAnalyticsDataProvider!;

    public void Initialize()
    {
        _subscriptions.On(SignalBus.Get<BingoMergeTutorialStepSignal>(), _eventId, step => OnTutorialStep(step.EventName, step.Step));
        _board.SubmissionSucceeded += OnSubmissionSucceeded;
        _subscriptions
            .On(SignalBus.Get<MiniGameDynamicCurrencySpentSignal>(), OnCurrencySpent)
            .On(SignalBus.Get<MergeBoardOpenedSignal>(), _eventId, OnBoardOpened)
            .On(SignalBus.Get<MergeBoardClosedSignal>(), _eventId, reason => Tell<MergeGameBoardClosedSignal>(CreateEnginePayload() with { Reason = reason }))
            .On(SignalBus.Get<MiniGamePopupShownSignal>(), _eventId, OnPopupShown)
            .On(SignalBus.Get<MergeGameEngineSignals.Click>(), _eventId, OnClick)
            .On(SignalBus.Get<MiniGameStageStartedSignal>(), _eventId, OnInitialMilestoneStarted);
        var actions = _engine.MergeGameEngineActions;
        actions.EntitiesMerged += OnEntitiesMerged;
        actions.EntityProduced += OnEntityProduced;
        actions.EntitiesSpawned += OnEntitiesSpawned;
        actions.BoardFullAlert += OnBoardFull;
        actions.OutOfEnergyAlert += OnOutOfEnergy;
        actions.EntitiesSelected += OnEntitySelected;
        actions.EntityRemoved += OnEntityRemoved;
        actions.ResourceEntityCollected += OnResourceCollected;
        actions.SimulationEnded += RememberDiscoveredItems;
    }

    public void Deinitialize()
    {
        _subscriptions.Clear();
        _board.SubmissionSucceeded -= OnSubmissionSucceeded;
        var actions = _engine.MergeGameEngineActions;
        actions.EntitiesMerged -= OnEntitiesMerged;
        actions.EntityProduced -= OnEntityProduced;
        actions.EntitiesSpawned -= OnEntitiesSpawned;
        actions.BoardFullAlert -= OnBoardFull;
        actions.OutOfEnergyAlert -= OnOutOfEnergy;
        actions.EntitiesSelected -= OnEntitySelected;
        actions.EntityRemoved -= OnEntityRemoved;
        actions.ResourceEntityCollected -= OnResourceCollected;
        actions.SimulationEnded -= RememberDiscoveredItems;
        _mainPopupSource = null;
    }

    /// <summary>What came to the board in another way than by play is never reported as new.</summary>
    public void RememberDiscoveredItems()
    {
        _producers.Clear();
        foreach (var item in _engine.Query.GetAllItemsEntities())
        {
            if (item.hasProduce)
                _producers.Add(item);
            if (item is { hasItemId: true, hasSpawn: false } && _engine.ChainDataProvider.TryGetChainItemIndex(item.itemId.Id, out _))
                Remember(item);
        }
    }

    private bool Remember(MergeGameEntity item)
    {
        var isNew = _reportedItems.Add(IdOf(item));
        if (isNew)
            _state.AnalyticsReportedForItems.Add(IdOf(item));
        return isNew;
    }

    private void Tell<TSignal>(MiniGameEngineAnalyticsPayload payload) where TSignal : IdentitySignal<string, MiniGameEngineAnalyticsPayload>, new() =>
        SignalBus.Get<TSignal>().Invoke(_eventId, payload);

    private void TellClicked(string button) =>
        SignalBus.Get<MiniGamePopupClickedSignal>().Invoke(_eventId, new(MergeChainLiveOpConst.Popups.MainPopup, _mainPopupSource, button));

    private MiniGameEngineAnalyticsPayload CreateEnginePayload(MergeGameEntity? entity = null) => CreatePayload(Figures) with
    {
        RewardsOnBoard = GetRewardsOnBoard(Figures),
        Rewards = GetCollectedRewards(_engine, _eventId, _claims),
        EnergySpent = _visitEnergySpent,
        Multiplier = _multiplier.SelectedMultiplier,
        ElementAnalyticsPayload = entity == null ? null : CreateElementPayload(Figures, entity),
    };

    private void ReportCreatedEntity(MergeGameEntity? entity)
    {
        if (entity == null || !Remember(entity) && !entity.isResource && !IsSpawner(entity))
            return;
        var payload = CreateEnginePayload(entity);
        if (entity.isResource)
            Tell<MiniGameResourceBoardElementCreated>(payload);
        else if (entity.hasProduce)
            Tell<MiniGameProducerBoardElementCreated>(payload);
        else if (IsSpawner(entity))
            Tell<MiniGameSpawnerBoardElementCreated>(payload);
        else
            Tell<MiniGameRegularBoardElementCreated>(payload);
    }

    private void OnCurrencySpent(MiniGameSpentPayload? spent)
    {
        if (_state.IsCompleted || spent is not { Amount: > 0 } || spent.AdditionalParams?.GetValueOrDefault("event_id")?.ToString() != _eventId)
            return;
        _visitEnergySpent += spent.Amount;
        _strategy.RecordAcceptedEnergySpend(spent.Amount);
    }

    private void OnBoardOpened()
    {
        _visitEnergySpent = 0;
        Tell<MergeGameBoardOpenedSignal>(CreateEnginePayload());
        _engine.Query.GetProducerEntities().ForEach(ReportCreatedEntity);
    }

    private void OnPopupShown(MiniGamePopupShownPayload shown)
    {
        if (shown.PageName == MergeChainLiveOpConst.Popups.MainPopup)
            _mainPopupSource = shown.ImpressionSource;
    }

    private void OnClick(ClickData? click)
    {
        if (click is { Source: ClickSource.Player } && _producers.Exists(producer => producer.hasPosition && producer.position.Position == click.Position))
            TellClicked(MergeChainLiveOpConst.Buttons.Producer);
    }

    private void OnEntitiesMerged(MergeData merge) => ReportCreatedEntity(merge.Result);

    private void OnEntityProduced(ProduceData produce) => ReportCreatedEntity(produce.ProducedEntity);

    private void OnEntitiesSpawned(SpawnData spawn) => spawn.SpawnedEntities.ToList().ForEach(ReportCreatedEntity);

    private void OnBoardFull(MergeGameEntity? entity) => Tell<MiniGameBoardFull>(CreateEnginePayload() with
    {
        Reason = entity switch { { hasSpawn: true } => SpawnerTappingReason, { hasProduce: true } => ProducerTappingReason, _ => null },
    });

    private void OnOutOfEnergy(MergeGameEntity entity) => Tell<MiniGameOutOfCurrency>(CreateEnginePayload());

    private void OnEntitySelected(MergeGameEntity entity)
    {
        if (entity is { hasLock: true, @lock.Type: CellType.Locked, hasPosition: true } && _engine.Query.GetItemEntityByPosition(entity.position.Position) is { } item)
            Tell<MiniGameChainElementSelected>(CreateEnginePayload(item) with { Source = LockedTileClickedSource, Reason = LockedTileTappingReason });
    }

    private void OnEntityRemoved(MergeGameEntity? entity)
    {
        // What goes to the card is no loss.
        if (entity != null && !_board.IsSubmitting)
            Tell<MiniGameChainElementDeleted>(CreateEnginePayload(entity));
    }

    private void OnResourceCollected(MergeGameEntity entity) => Tell<MiniGameResourceClaimed>(CreateEnginePayload(entity));
}
