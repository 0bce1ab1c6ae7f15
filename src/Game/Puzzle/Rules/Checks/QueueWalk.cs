using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Game.Puzzle.Rules.Checks;

/// <summary>
/// Empties the queue in thought, as a player would for whom every shot hits. What is left over waits for something that
/// stands behind it: glued groups that cross, or a lock that counts the shooters that it holds back.
/// </summary>
internal sealed class QueueWalk
{
    private readonly List<List<BoardElement>> _columns;
    private readonly List<BoardElement> _gone = [];
    private readonly VedevIvuveLevelLayout _layout;
    private readonly HashSet<int> _crates;

    private QueueWalk(List<BoardElement> elements, VedevIvuveLevelLayout layout)
        => (_columns, _layout, _crates) = (BoardElement.ColumnsOf(elements), layout, [.. layout.FindCrateGroupIds()]);

    public static IEnumerable<string> Check(List<BoardElement> elements, VedevIvuveLevelLayout layout)
    {
        var walk = new QueueWalk(elements, layout);
        while (walk.TakeNext())
        {
        }
        if (walk._columns.Find(column => column.Count > 0) is [var stuck, ..])
            yield return $"{stuck}: its turn never comes, because what it waits for can't leave the queue before it";
    }

    private bool TakeNext()
    {
        foreach (var column in _columns)
        {
            if (column is not [var head, ..] || !IsOpen(head))
                continue;
            var together = head.Group < 0 ? [head] : _columns.SelectMany(others => others).Where(item => item.Group == head.Group).ToList();
            if (!_columns.TrueForAll(others => others.FindIndex(together.Contains) <= 0))
                continue;
            _columns.ForEach(others => others.RemoveAll(together.Contains));
            _gone.AddRange(together);
            return true;
        }
        return false;
    }

    // A lock without a condition is reported elsewhere.
    private bool IsOpen(BoardElement item)
        => !item.IsLocked || _layout.UnlockConditions.Find(condition => condition.Id == item.Group) is not { } condition || Progress(condition) >= condition.Goal;

    private long Progress(UnlockConditionData condition)
    {
        var shots = _gone.SelectMany(item => item.Shots).Where(shot => condition.ColorIndex < 0 || shot.Color == condition.ColorIndex);
        return condition.Condition == UnlockConditionType.DestroyCells && !_crates.Contains(condition.Id) ? shots.Sum(shot => (long)shot.Hits) : shots.Count();
    }
}
