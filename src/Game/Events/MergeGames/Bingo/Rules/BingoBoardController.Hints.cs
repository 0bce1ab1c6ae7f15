using Oravine.Game.Events.Merge.Model;

namespace Oravine.Game.Events.MergeGames.Bingo.Rules;

/// <content>Steers the hints of the merge board towards what the card needs.</content>
public sealed partial class BingoBoardController
{
    // Asked with every hint, so it is kept.
    private readonly Dictionary<string, int> _missingHintItemCounts = [];

    /// <summary>Merging two must leave enough for the cells that wait for such an item.</summary>
    public bool CanHintMergeItem(MergeGameEntity? item)
    {
        if (item == null)
            return false;
        if (_state.IsCompleted)
            return true;
        var waiting = OpenCells.Count(cell => GetMatchingItem(cell, item) != null);
        return waiting == 0 || _query.GetAllItemsEntities(other => IsEligibleItem(other) && other.itemId.Id == item.itemId.Id).Count >= waiting + 2;
    }

    /// <summary>Whether a cell waits for the item, or for something that can be made of it, and the board holds none yet.</summary>
    public bool IsProducerOutputNeeded(string itemId)
    {
        if (_state.IsCompleted || !_chainItemPositions.TryGetValue(itemId, out var output))
            return false;

        _missingHintItemCounts.Clear();
        foreach (var cell in OpenCells)
        {
            if (_chainItemPositions.TryGetValue(cell.ItemId, out var wanted) && wanted.ChainId == output.ChainId && wanted.Index >= output.Index)
                _missingHintItemCounts[cell.ItemId] = _missingHintItemCounts.GetValueOrDefault(cell.ItemId) + 1;
        }

        foreach (var item in _query.GetAllItemsEntities(IsEligibleItem))
        {
            if (_missingHintItemCounts.TryGetValue(item.itemId.Id!, out var missing) && missing > 0)
                _missingHintItemCounts[item.itemId.Id!] = missing - 1;
        }

        return _missingHintItemCounts.Values.Any(missing => missing > 0);
    }
}
