using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Tools.Boards.Making;

/// <summary>Deals a winning order of shooters to the columns of the queue, and lets some push in so that it is not all too plain.</summary>
internal sealed class QueueDealer(int columnCount, Random random)
{
    private readonly List<QueueItem>[] _columns = [.. Enumerable.Range(0, columnCount).Select(_ => new List<QueueItem>())];

    public void Deal(List<QueueItem> sequence, int pushes)
    {
        var last = 0;
        for (var i = 0; i < sequence.Count; i++)
        {
            var isLed = i > 0 && sequence[i - 1].LeadsNext;
            last = isLed ? last : ChooseColumn(sequence[i]);
            _columns[last].Add(sequence[i]);
        }
        for (; pushes > 0; pushes--)
            PushIn(_columns[random.Next(columnCount)]);
    }

    /// <summary>The same queue, in which some shooters have changed places with others near them.</summary>
    public QueueDealer Shuffled(Random other)
    {
        var copy = new QueueDealer(columnCount, other);
        for (var column = 0; column < columnCount; column++)
            copy._columns[column].AddRange(_columns[column]);
        for (var swaps = other.Next(1, 5); swaps > 0; swaps--)
            copy.Swap();
        return copy;
    }

    public void AddTo(BoardDraft draft)
    {
        for (var column = 0; column < columnCount; column++)
            for (var i = 0; i < _columns[column].Count; i++)
                _columns[column][i].AddTo(draft, column, _columns[column].Count - i);
    }

    // Short ones first; friends stand side by side, not behind each other, and no column begins with a key or a lock.
    private int ChooseColumn(QueueItem item)
    {
        var shortest = _columns.Min(column => column.Count);
        var choices = Enumerable.Range(0, columnCount)
            .Where(column => item.Glue == 0 || _columns[column] is not [.., var end] || end.Glue != item.Glue)
            .Where(column => _columns[column].Count <= shortest + 1)
            .Where(column => item.Type == ElementTypes.Shooter || _columns[column].Count > 0)
            .ToList();
        return choices.Count > 0 ? choices[random.Next(choices.Count)] : random.Next(columnCount);
    }

    private void Swap()
    {
        var (one, other) = (_columns[random.Next(columnCount)], _columns[random.Next(columnCount)]);
        var from = random.Next(one.Count);
        var to = from + random.Next(-3, 4);
        if (to >= 0 && to < other.Count && one[from].IsPlain && other[to].IsPlain)
            (one[from], other[to]) = (other[to], one[from]);
    }

    // A shooter that comes too early has to wait in the holder or stay in the queue.
    private void PushIn(List<QueueItem> column)
    {
        if (column.Count < 2)
            return;
        var from = random.Next(1, column.Count);
        for (var steps = random.Next(1, 4); steps > 0 && from > 0; steps--, from--)
            if (column[from].IsPlain && column[from - 1].IsPlain && (from == 1 || !column[from - 2].LeadsNext))
                (column[from], column[from - 1]) = (column[from - 1], column[from]);
            else
                break;
    }
}
