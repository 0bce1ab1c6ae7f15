/*
 * Copies the trees between the backend's record and TreeOfLifeAllData in memory. Deserialize
 * builds the dictionary in memory from a record, and SerializeInternal builds a record from that
 * dictionary, under the same keys. Both copy field by field, so a new field must be added to both
 * methods or its value is lost on the way.
 */
using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Events.Expedition.TreeOfLife;

/// <summary>The record of the domain "treeOfLife".</summary>
public sealed class TreeOfLifeStateData : State
{
    public Dictionary<string, TreeOfLifeEventStateData> Events { get; set; } = [];
}

/// <summary>What the backend keeps of a tree: all of it.</summary>
public sealed record TreeOfLifeEventStateData
{
    public int CurrentStage { get; set; }

    public int AccumulatedCurrency { get; set; }

    /// <summary>
    /// Counts within the current stage only; what an upgrade leaves over starts the next stage's
    /// count.
    /// </summary>
    public int ProgressPoints { get; set; }

    /// <summary>
    /// 0 means that no tick is set. The production handler then plans one from the current time if
    /// the tree can produce.
    /// </summary>
    public long NextTickServerMs { get; set; }

    public long Ttl { get; set; }
}

/// <summary>Carries all trees. A fetched record replaces them.</summary>
public sealed class TreeOfLifeStateService(ILogger logger) : StateServiceBase<TreeOfLifeStateData>(logger, typeof(TreeOfLifeAllData))
{
    public override string Domain => "treeOfLife";

    public override bool IsMigratedFromLegacy => false;

    /// <summary>
    /// A record without Events counts as empty and leaves no trees in memory. The entries are new
    /// objects, so a reference to an earlier one no longer leads to the current data.
    /// </summary>
    protected override void Deserialize(TreeOfLifeStateData record, IDataModelProvider provider) =>
        provider.Get<TreeOfLifeAllData>().Events = (record.Events ?? []).ToDictionary(tree => tree.Key, tree => new TreeOfLifeEventData
        {
            CurrentStage = tree.Value.CurrentStage,
            AccumulatedCurrency = tree.Value.AccumulatedCurrency,
            ProgressPoints = tree.Value.ProgressPoints,
            NextTickServerMs = tree.Value.NextTickServerMs,
            Ttl = tree.Value.Ttl,
        });

    /// <summary>
    /// The record gets its own entries, so later changes to the trees in memory do not alter it.
    /// </summary>
    protected override TreeOfLifeStateData SerializeInternal(IDataModelProvider provider) => new()
    {
        Events = provider.Get<TreeOfLifeAllData>().Events.ToDictionary(tree => tree.Key, tree => new TreeOfLifeEventStateData
        {
            CurrentStage = tree.Value.CurrentStage,
            AccumulatedCurrency = tree.Value.AccumulatedCurrency,
            ProgressPoints = tree.Value.ProgressPoints,
            NextTickServerMs = tree.Value.NextTickServerMs,
            Ttl = tree.Value.Ttl,
        }),
    };
}
