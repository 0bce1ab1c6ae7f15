using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules.Snapshots;

namespace Oravine.Game.Events.Merge.Rules;

/// <summary>One merge board, for the game that hosts it. Players' input reaches it by <see cref="MergeGameEngineSignals"/>.</summary>
/// <remarks>What <see cref="Initialize"/> makes is null until then. Act on a hook only after the pass has ended: a call from within runs inside it.</remarks>
public interface IMergeGameEngineController
{
    string? EngineId { get; }

    /// <summary>Hooks can be attached from the beginning.</summary>
    IMergeGameEngineActions MergeGameEngineActions { get; }

    IMergeGameQuery Query { get; }

    IMergeGameEngineConfig EngineConfig { get; }

    IMergeController MergeController { get; }

    IItemDataProvider ItemDataProvider { get; }

    IChainDataProvider ChainDataProvider { get; }

    MergeGameEngineSnapshot Snapshot { get; }

    /// <summary>Made last: without it the board did not come up.</summary>
    IMergeGameEngineAnalyticsDataProvider? EngineAnalyticsDataProvider { get; }

    int AppliedBoardScrollRows { get; }

    int BoardWindowTopRow { get; }

    int BoardWindowBottomRow { get; }

    /// <summary>Builds the board from its saved text, or afresh. A failure is logged.</summary>
    void Initialize(MergeGameEngineData engineData, IProducerCycleProvider? cycleProvider = null);

    void Deinitialize();

    /// <summary>Takes over the items and the chains of a new configuration. The board stays as it is.</summary>
    void Update(MergeGameEngineData engineData);

    /// <summary>Only an active board takes input.</summary>
    void SetEngineActive(bool active);

    /// <summary>Takes an ordinary free item off the board, unless persisting that fails.</summary>
    bool TryConsumeItem(int entityId, Func<bool> persist);

    /// <summary>The text to store and to begin with again; null when there is none, which must not replace one that is stored.</summary>
    string? GetSnapshotAsString();
}
