using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Tools.Boards.Solving;

namespace Oravine.Tools.Boards.Making;

/// <summary>
/// Clears a board in thought, lap by lap, and so finds shooters in an order that wins. Some come back on the way and wait
/// for their next cells.
/// </summary>
internal sealed class QueuePlanner(BoardSketch board, LapForecast forecast, BoardPainter painter, Wishes wishes, Random random)
{
    private const int MostWaiting = 4;

    private readonly int _cells = painter.Hits.Sum();
    private readonly List<QueueItem> _sequence = [];
    private readonly List<Cover> _covers = [.. painter.Covers];
    private readonly List<(int Color, int Bullets)> _waiting = [];
    private readonly int[] _usedUp = new int[painter.Hits.Length];
    private BoardSketch _board = board;

    /// <summary>Null when it came to an end with cells left.</summary>
    public List<QueueItem>? Plan()
    {
        var shooters = painter.Hits.Select(Split).ToArray();
        var keyIsDueAt = NextKeyTime();
        while (shooters.Any(left => left.Count > 0) || _waiting.Count > 0)
        {
            _covers.RemoveAll(cover =>
            {
                if (!cover.IsDue(_board, _usedUp))
                    return false;
                _board.Open(cover.Group);
                return true;
            });
            if (_board.CellsCleared >= keyIsDueAt && TakeKey())
            {
                keyIsDueAt = NextKeyTime();
                continue;
            }
            if (!SendWaiting(onlyToTheEnd: true) && !SendNext(shooters) && !SendWaiting(onlyToTheEnd: false) && !TakeKey())
                return null;
        }
        while (TakeKey())
        {
        }
        return _covers.Count == 0 ? _sequence : null;
    }

    private int NextKeyTime() => _board.CellsCleared + _cells * random.Next(15, 35) / 100;

    private bool TakeKey()
    {
        if (_covers.Find(cover => cover.Key != null) is not { } closed)
            return false;
        _covers.Remove(closed);
        _board.Open(closed.Group);
        _sequence.Add(new QueueItem(closed.Key!)
        {
            CellsGone = _board.CellsCleared,
            Extras = { new { name = ConfigurationNames.Unlock, target_group_id = closed.Group } },
        });
        return true;
    }

    private bool SendWaiting(bool onlyToTheEnd)
    {
        for (var i = 0; i < _waiting.Count; i++)
        {
            var (color, bullets) = _waiting[i];
            var (after, left) = Ride(color, bullets);
            if (left == bullets || onlyToTheEnd && left > 0)
                continue;
            _board = after;
            if (left > 0)
                _waiting[i] = (color, left);
            else
                _waiting.RemoveAt(i);
            if (left == 0)
                _usedUp[color]++;
            return true;
        }
        return false;
    }

    private bool SendNext(List<int>[] shooters)
    {
        var choices = new List<(int Color, BoardSketch After, int Left, double Value)>();
        for (var color = 0; color < shooters.Length; color++)
            if (shooters[color] is [.., var bullets])
            {
                var (after, left) = Ride(color, bullets);
                if (left < bullets)
                    choices.Add((color, after, left, random.NextDouble() - left / (double)bullets));
            }

        var mayWait = _waiting.Count < wishes.Waiting && random.Next(3) == 0;
        var fitting = choices.FindAll(choice => choice.Left > 0 == mayWait);
        if (fitting.Count == 0)
            fitting = choices;
        if (fitting.Count == 0)
            return false;

        var best = fitting.MaxBy(choice => choice.Value);
        if (best.Left > 0 && _waiting.Count == MostWaiting)
            return false;
        var amount = shooters[best.Color][^1];
        shooters[best.Color].RemoveAt(shooters[best.Color].Count - 1);
        _sequence.Add(new QueueItem(ElementTypes.Shooter) { Color = best.Color, Bullets = amount, CellsGone = _board.CellsCleared });
        _board = best.After;
        if (best.Left > 0)
            _waiting.Add((best.Color, best.Left));
        else
            _usedUp[best.Color]++;
        return true;
    }

    private (BoardSketch After, int Left) Ride(int color, int bullets)
    {
        var after = _board.Copy();
        Span<Rider> riders = [new Rider(1, color, bullets)];
        forecast.Ride(after, riders);
        return (after, riders[0].Bullets);
    }

    // Round numbers where there are enough cells; the rest goes where it shows least.
    private List<int> Split(int hits)
    {
        var shooters = new List<int>();
        var step = wishes.Bullets >= 10 ? 5 : 1;

        // A background is no fun with thirty shooters of one colour.
        var bullets = wishes.Bullets * Math.Clamp(Math.Sqrt(hits * painter.Hits.Length / (double)_cells), 0.7, 1.6);
        while (hits > bullets * 3 / 2)
        {
            var amount = Math.Max(step, (int)Math.Round(bullets * (0.6 + 0.8 * random.NextDouble()) / step) * step);
            shooters.Add(amount);
            hits -= amount;
        }
        if (hits > 0)
            shooters.Insert(random.Next(shooters.Count + 1), hits);
        return shooters;
    }
}
