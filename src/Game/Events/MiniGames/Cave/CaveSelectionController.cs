using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Events.MiniGames.Cave;

/// <summary>Draws what the tiles of one board hide, each entry of the pool once.</summary>
public interface ICaveSelectionController
{
    /// <param name="existingRevealedIndices">The entries that are out already.</param>
    void Initialize(List<CaveRewardEntry> pool, IEnumerable<int> existingRevealedIndices);

    void Reset();

    /// <summary>No entry when none is left.</summary>
    (int Index, CaveRewardEntry? Entry) Select();

    (int Index, CaveRewardEntry? Entry) SelectGrandPrize();
}

public sealed class CaveSelectionController(IWeightedRewardSelector selector, ILogger logger) : ICaveSelectionController
{
    private HashSet<int> _revealedIndices = [];
    private List<CaveRewardEntry> _pool = [];

    public void Initialize(List<CaveRewardEntry> pool, IEnumerable<int> existingRevealedIndices) => (_pool, _revealedIndices) = (pool, [.. existingRevealedIndices]);

    public void Reset() => _revealedIndices.Clear();

    public (int Index, CaveRewardEntry? Entry) Select()
    {
        if (_pool.Count == 0)
            return Fail("Cave reward pool is empty on Select()");
        var index = selector.SelectIndex(_pool, _revealedIndices);
        if (index < 0)
            return Fail("Cave reward pool has no available entries on Select()");
        _revealedIndices.Add(index);
        return (index, _pool[index]);
    }

    public (int Index, CaveRewardEntry? Entry) SelectGrandPrize()
    {
        if (_pool.Count == 0)
            return Fail("Cave reward pool is empty on SelectGrandPrize()");
        var index = Math.Max(0, _pool.FindIndex(entry => entry.PrizeType == CaveConst.GrandPrize));
        return (index, _pool[index]);
    }

    private (int Index, CaveRewardEntry? Entry) Fail(string error)
    {
        logger.Error(error, CaveConst.LogTag);
        return (0, null);
    }
}

public interface IWeightedRewardSelector
{
    /// <summary>-1 when nothing with a weight is left.</summary>
    int SelectIndex(List<CaveRewardEntry> stagePool, IReadOnlySet<int> revealedIndices);
}

public sealed class WeightedRewardSelector : IWeightedRewardSelector
{
    public int SelectIndex(List<CaveRewardEntry> stagePool, IReadOnlySet<int> revealedIndices)
    {
        var available = stagePool.Index().Where(entry => entry.Item.Weight >= 1 && !revealedIndices.Contains(entry.Index)).ToList();
        if (available.Count == 0)
            return -1;
        var drawn = Dice.Apart.Next(available.Sum(entry => entry.Item.Weight));
        return available.First(entry => (drawn -= entry.Item.Weight) < 0).Index;
    }
}
