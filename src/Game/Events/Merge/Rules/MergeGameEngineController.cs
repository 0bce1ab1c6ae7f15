/*
 * Owns one merge board: its entities, data providers, engine and open or closed state. Initialize
 * builds all of it from the given data, either from a stored snapshot or from the board
 * definition, and then subscribes to the signals that drive the engine. The board begins closed,
 * and SetEngineActive opens and closes it. Snapshot reads the current entities back out for
 * storing. Initialize must succeed before the other operations are of use, and Deinitialize ends
 * the signal handling.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules.Snapshots;

namespace Oravine.Game.Events.Merge.Rules;

/// <inheritdoc cref="IMergeGameEngineController"/>
public sealed partial class MergeGameEngineController : IMergeGameEngineController
{
    private readonly ILogger _logger;
    private readonly IMergeGameEngineCurrencyController _currencyController;
    private readonly IMultiplierProvider _multiplierProvider;
    private readonly MergeGameContext _context = new();
    /// <summary>
    /// One counter for cells and items alike. Its current value goes into the snapshot with the
    /// entities.
    /// </summary>
    private readonly IdProvider _idProvider = new();
    private readonly MergeEngineSnapshotProvider _snapshotProvider;
    private readonly Subscriptions _subscriptions = new();
    /// <summary>
    /// This field and those below stay unset until Build has run, hence the null-forgiving marks
    /// here and where the engine is used.
    /// </summary>
    private ChainDataProvider _chainDataProvider = null!;
    private ItemDataProvider _itemDataProvider = null!;
    private MergeGameBoardElementFactory _elements = null!;
    private MergeGameEngine? _engine;
    private BoardWindow? _window;
    private IProducerTierProvider? _producerTierProvider;
    private MergeGameEngineState _state;

    public MergeGameEngineController(ILogger logger, IMergeGameEngineCurrencyController currencyController, IMultiplierProvider multiplierProvider)
    {
        _logger = logger;
        _currencyController = currencyController;
        _multiplierProvider = multiplierProvider;
        _snapshotProvider = new MergeEngineSnapshotProvider(this, logger);
    }

    public string? EngineId { get; private set; }

    public IMergeGameEngineActions MergeGameEngineActions { get; } = new MergeGameEngineActions();

    public IMergeGameQuery Query { get; private set; } = null!;

    public IMergeGameEngineConfig EngineConfig { get; private set; } = null!;

    public IMergeController MergeController { get; private set; } = null!;

    public IItemDataProvider ItemDataProvider => _itemDataProvider;

    public IChainDataProvider ChainDataProvider => _chainDataProvider;

    public IMergeGameEngineAnalyticsDataProvider? EngineAnalyticsDataProvider { get; private set; }

    /// <summary>
    /// Until the window is built, this and the two rows below describe an unscrolled one, from row
    /// 0 to VisibleRows - 1.
    /// </summary>
    public int AppliedBoardScrollRows => _window?.AppliedScrollRows ?? 0;

    public int BoardWindowTopRow => _window?.TopRow ?? 0;

    public int BoardWindowBottomRow => _window?.BottomRow ?? BoardWindow.VisibleRows - 1;

    public bool IsEngineActive => _state == MergeGameEngineState.Active;

    /// <summary>
    /// Build assigns the analytics provider last, so its presence shows that the board was built to
    /// the end.
    /// </summary>
    public MergeGameEngineSnapshot Snapshot => EngineAnalyticsDataProvider == null
        ? throw new InvalidOperationException("The board has not come up.")
        : new MergeGameEngineSnapshot
        {
            // Collected resources stay with the board: games count them later.
            Entities = [.. _context.GetEntities().Where(entity => !entity.isDestroyed || entity.isResource && entity.isCollectable)],
            LastEntityId = _idProvider.GetCurrentId(),
        };

    public void Initialize(MergeGameEngineData engineData, IProducerCycleProvider? cycleProvider = null)
    {
        try
        {
            // The order matters: Subscribe uses the engine and EngineId that Build sets. If a
            // first Build fails, the error is only logged, the state stays NotInitialized and no
            // signal is connected, so the caller sees no exception.
            Build(engineData, cycleProvider);
            _state = MergeGameEngineState.Inactive;
            Subscribe();
        }
        catch (Exception failure)
        {
            _logger.Error($"Failed to initialize MergeGameEngineController. Exception {failure}", MergeGameEngineConst.Tag);
        }
    }

    /// <summary>
    /// Stops the signals and the snapshot provider but leaves entities and state as they are.
    /// </summary>
    public void Deinitialize()
    {
        _subscriptions.Clear();
        _snapshotProvider.Deinitialize();
    }

    /// <summary>
    /// Changes the providers in place, because the merge controller, the item factory and the
    /// analytics hold references to these same objects. Components already on the entities are not
    /// touched. Needs a built board.
    /// </summary>
    public void Update(MergeGameEngineData engineData)
    {
        _chainDataProvider.UpdateData(engineData.Chains, engineData.ProducersByOutputItemId);
        _itemDataProvider.UpdateData(engineData.Items);
    }

    /// <summary>
    /// Only a real change of state does anything, and a board that was never initialized ignores
    /// the call, which is why the engine can be taken as present.
    /// </summary>
    public void SetEngineActive(bool active)
    {
        if (active && _state == MergeGameEngineState.Inactive)
        {
            _state = MergeGameEngineState.Active;
            _engine!.ForgetDrags();
        }
        else if (!active && _state == MergeGameEngineState.Active)
        {
            // Set before Pause, so that listeners to the SimulationEnded it raises already see a
            // closed board.
            _state = MergeGameEngineState.Inactive;
            _engine!.Pause();
        }
    }

    public bool TryConsumeItem(int entityId, Func<bool> persist)
    {
        if (!IsEngineActive || !_engine!.TryConsumeItem(entityId, persist))
            return false;

        // It is consumed and stored by now, so a failure to show it changes nothing.
        var item = Query.GetItemEntityByEntityId(entityId)!;
        // Refresh raises no SimulationEnded of its own, so the removal can be reported before the
        // end of the simulation. Each step has its own Try: if one fails, the others still run.
        Try("Failed to refresh consumed item state", _engine.Refresh);
        Try("Failed to present consumed item removal", () => MergeGameEngineActions.EntityRemoved?.Invoke(item));
        Try("Failed to finish consumed item simulation", () => MergeGameEngineActions.SimulationEnded?.Invoke());
        return true;
    }

    public string? GetSnapshotAsString() => _snapshotProvider.GetSnapshotAsString();

    private void Build(MergeGameEngineData data, IProducerCycleProvider? cycleProvider)
    {
        Query = new MergeGameQuery(_context);
        EngineConfig = new MergeGameEngineConfig { ProduceStrategy = data.ProduceStrategy };
        _chainDataProvider = new ChainDataProvider(data.Chains, data.ProducersByOutputItemId);
        _itemDataProvider = new ItemDataProvider(data.Items);
        MergeController = new MergeController(_chainDataProvider, _itemDataProvider, Query, data.SecondaryProducerProvider);
        _elements = new MergeGameBoardElementFactory(_context, _itemDataProvider, _idProvider);
        // Needs at least one row, and takes the width from the first. An empty board throws here,
        // which Initialize logs.
        var positionProvider = new PositionProvider(data.Board.Count, data.Board[0].Count);
        _producerTierProvider = data.ProducerTierProvider;
        _window = new BoardWindow(data.Board.Count, data.AppliedBoardScrollRows);
        data.QueueController?.Initialize(MergeGameEngineActions);

        var factory = new MergeGameEngineFactory(
            _context, Query, MergeController, MergeGameEngineActions, _idProvider, _chainDataProvider, positionProvider, _elements, _currencyController,
            EngineConfig, _multiplierProvider, cycleProvider, _window, data);
        EngineId = data.Id;

        // A snapshot that is missing or has no entity list leads to a new board. ExtraEntities are
        // used only then, since a restored board brings its own entities.
        if (_snapshotProvider.LoadSnapshotFromString(data.EngineSnapshot) is { Entities: not null } snapshot)
        {
            _engine = factory.Create(snapshot);
            // Comes before the engine's Initialize, so the systems start with the adjusted
            // components.
            ApplyDefinitions();
        }
        else
        {
            _engine = factory.Create(data.Board, data.ExtraEntities);
        }
        _engine.Initialize();

        EngineAnalyticsDataProvider = new MergeGameEngineAnalyticsDataProvider(
            _chainDataProvider, _itemDataProvider, Query, data.Board, data.QueueController, data.SecondaryProducerProvider, _window);
    }

    /// <summary>A restored board follows the new configuration in two things only: what can be deleted, and what upgrades a producer.</summary>
    private void ApplyDefinitions()
    {
        foreach (var item in _context.GetEntities())
        {
            // Cells have no item id and are passed over. An item that is no longer defined keeps
            // what the snapshot gave it.
            if (!item.hasItemId || _itemDataProvider.TryGetBoardItemData(item.itemId.Id) is not { } definition)
                continue;

            // Without a remove capability in the definition, the stored flag stays.
            if (definition.RemoveCapability is { } removal)
                item.isRemovable = removal.IsRemovable;
            // The component is only ever added: an item restored as an upgrade item remains one,
            // even if its definition no longer says so.
            if (!item.isUpgradeItem)
                item.TryAddComponent(definition.UpgradeItemCapability);
        }
    }

    /// <summary>
    /// Catches everything on purpose: its callers run after the item is stored, when an exception
    /// must not make the consumption look failed.
    /// </summary>
    private void Try(string failureText, Action present)
    {
        try
        {
            present();
        }
        catch (Exception failure)
        {
            _logger.Error($"{failureText}: {failure}", MergeGameEngineConst.Tag);
        }
    }
}

/// <summary>
/// NotInitialized is 0 and thus the state of a new controller. After Initialize the state only
/// moves between Inactive and Active.
/// </summary>
public enum MergeGameEngineState { NotInitialized = 0, Inactive = 1, Active = 2 }
