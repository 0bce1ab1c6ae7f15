/*
 * Turns the event's config and stored state into the data the merge engine works from, and builds
 * the helpers that need both. CreateEngineData runs at the start and again at each refresh of the
 * config, so whatever lives on between the two, such as the queue, must not be rebuilt there.
 * Subclasses can add a mapping from items to the producers that take them back.
 */
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.MergeGames.Areas;
using Oravine.Game.Events.MergeGames.Data;
using Oravine.Game.Events.MergeGames.Guidance;
using Oravine.Game.Events.MergeGames.Producers;

namespace Oravine.Game.Events.MergeGames.Strategy;

/// <content>What the engine is told of the event.</content>
public partial class MergeChainGameStrategy
{
    /// <summary>
    /// An empty list counts as no tiers. This keeps Max below from running on an empty sequence,
    /// where it would throw.
    /// </summary>
    private List<MainProducerTierData>? Tiers => _configData?.MainProducerTiersData is { Count: > 0 } tiers ? tiers : null;

    /// <summary>The most items that one tap of the main producer can bring.</summary>
    public int GetMaxProducerItemsPerTap() => Tiers?.Max(tier => tier.ItemsPerTap * ((tier.BonusItems?.Count ?? 0) + 1)) ?? 0;

    /// <summary>
    /// Passes on the controllers as they stand at the call, so the game must have begun: before
    /// that the config, the queue and the producers are still null.
    /// </summary>
    protected MergeChainConditionsChecker CreateConditionsChecker() => new(
        _engineController.Query, _engineController.MergeController, Tiers == null ? null : new ProducerTierProvider(Tiers), _secondaryProducerController,
        new PositionProvider(_configData!.Board.Count, _configData.Board[0].Count), EngineCurrency, _multiplierProvider, _engineController.EngineConfig, _queueController,
        _producerCycleController);

    /// <summary>Which items a producer takes back; null when none does.</summary>
    protected virtual Dictionary<string, ProducerConsumptionTarget>? CreateProducerOutputMapping(MergeChainGameConfigData config) => null;

    /// <summary>Without main items the engine makes what the producer itself names.</summary>
    private ProducerCycleController? CreateProducerCycle(MergeChainGameConfigData config)
    {
        // True for a missing list of tiers as well as for tiers that all lack main items.
        if (config.MainProducerTiersData?.Exists(tier => tier.MainItems is { Count: > 0 }) != true)
            return null;
        var cycle = new ProducerCycleController(_logger);
        // The cycle goes on from the stored state and does not start anew with each session.
        cycle.Initialize(config.MainProducerTiersData, _stateData.MainProducerCycleState);
        return cycle;
    }

    private MergeGameEngineData CreateEngineData(MergeChainGameConfigData config)
    {
        // Only the first call restores the queue. At a refresh the live queue may hold newer items
        // than the stored state, and restoring would lose them.
        if (_queueController == null)
        {
            _queueController = new();
            _queueController.Restore(_stateData.QueueState);
        }

        MergeChainGameUtils.ApplyUpgradeItemCapability(config);
        // The count of revealed areas is not stored on its own but worked out from the completed
        // orders, so the two cannot drift apart. Without area triggers the list of scroll rows is
        // empty.
        return new()
        {
            Id = _eventId,
            Items = config.Items,
            Board = config.Board,
            Chains = config.Chains,
            ProducersByOutputItemId = CreateProducerOutputMapping(config),
            EngineSnapshot = _stateData.Shapshot,
            ExtraEntities = [CreateMainProducer(config)],
            ProduceStrategy = config.ProduceStrategy,
            QueueController = _queueController,
            SecondaryProducerProvider = _secondaryProducerController,
            ProducerTierProvider = Tiers == null ? null : new ProducerTierProvider(Tiers),
            RevealedAreaCount = LockedAreaController.CountRevealedAreas(config.AreaTriggers, _stateData.OrdersBalance.CompletedOrders),
            AppliedBoardScrollRows = _stateData.AppliedBoardScrollRows,
            BoardScrollRowsPerArea = config.AreaTriggers?.ConvertAll(trigger => trigger.BoardScrollRows) ?? [],
        };
    }

    // Its output also sets the price of a tap, whatever the cycle deals.
    private CreateEntityParams CreateMainProducer(MergeChainGameConfigData config) => new(CellType.Free, MergeChainGameUtils.GetMainProducerPosition(config), new()
    {
        ProduceCapability = new() { Enabled = true, Items = [new() { ItemId = _ordersController.GetRequiredItemForFirstOrder() }] },
        NameCapability = new() { Enabled = true, Name = "producer" },
    }, IsOnBoard: false, SourceEntityId: 0);
}
