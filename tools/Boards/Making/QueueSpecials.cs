using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Tools.Boards.Making;

/// <summary>Turns some shooters of a winning order into the special ones that the maker wishes for. Each opens in time for its turn.</summary>
internal sealed class QueueSpecials(BoardDraft draft, Wishes wishes, List<QueueItem> sequence, Random random)
{
    public void Apply()
    {
        // What takes several shooters comes first, while there are enough next to each other.
        foreach (var wish in wishes.Specials.OrderBy(wish => wish.Name is "glued" or "nesting" ? 0 : 1))
            for (var i = 0; i < wish.Count; i++)
                Add(wish, i);
    }

    private void Add(Wish wish, int number)
    {
        switch (wish.Name)
        {
            case "ice": AddIce(); break;
            case "crate": AddCrate(); break;
            case "weight": AddWeight(); break;
            case "lock": AddLock(); break;
            case "hidden": sequence[Pick(wishes.Columns)].Extras.Add(new { name = ConfigurationNames.Hidden }); break;
            case "glued": AddGlued(Math.Max(wish.Units, 2)); break;
            case "nesting": AddNesting(); break;
            case "jelly":
                sequence[Pick(1)].Extras.AddRange([
                    new { name = ConfigurationNames.Toggled, is_locked = number % 2 == 0 },
                    new { name = ConfigurationNames.BlockerView, view_type = ViewTypeIds.FlippingJellyMachine }]);
                break;
            case "pair":
                var first = random.Next(1, sequence.Count * 2 / 3);
                sequence.Insert(first, Half("left"));
                sequence.Insert(first + random.Next(1, 4), Half("right"));
                break;
        }
    }

    private void AddIce()
    {
        var place = Pick(wishes.Columns + 1);
        Lock(sequence[place], ViewTypeIds.Ice, out var group);
        draft.AddCondition(group, UnlockConditionType.RemoveMachinesFromQueue, Math.Max(2, ShootersBefore(place) * random.Next(5, 8) / 10));
    }

    private void AddCrate()
    {
        var place = Pick(wishes.Columns + 1);
        var (color, count) = CommonColorBefore(place);
        Lock(sequence[place], ViewTypeIds.Crate, out var group);
        draft.AddCondition(group, UnlockConditionType.RemoveMachinesFromQueue, Math.Clamp(count * 2 / 3, 1, 3), color);
    }

    private void AddWeight()
    {
        var place = Pick(wishes.Columns + 1);
        var (color, count) = CommonColorBefore(place);
        AddLockBefore(place, out var group, new { name = ConfigurationNames.BlockerView, view_type = ViewTypeIds.Weight });
        draft.AddCondition(group, UnlockConditionType.RemoveMachinesFromQueue, Math.Clamp(count * 2 / 3, 1, 4), color);
    }

    private void AddLock()
    {
        var place = Pick(wishes.Columns + 1);
        var goal = Math.Max(5, sequence[place].CellsGone * random.Next(5, 8) / 10);
        AddLockBefore(place, out var group);
        draft.AddCondition(group, UnlockConditionType.DestroyCells, goal);
    }

    private void AddGlued(int count)
    {
        var places = Enumerable.Range(1, sequence.Count - count).Where(start => sequence.Skip(start).Take(count).All(item => item.IsPlain)).ToList();
        if (places.Count == 0)
            throw new InvalidDataException("there are too few plain shooters for all that are to be glued");
        var first = places[random.Next(places.Count)];
        var group = draft.NewGroup();
        for (var i = 0; i < count; i++)
        {
            sequence[first + i].Glue = group;
            sequence[first + i].Extras.Add(new { name = ConfigurationNames.BlockerGroup, group_id = group, sequence_index = i });
        }
    }

    // Two shooters that follow each other become one with two colours.
    private void AddNesting()
    {
        var places = Enumerable.Range(1, sequence.Count - 2)
            .Where(place => sequence[place].IsPlain && sequence[place + 1].IsPlain && sequence[place].Color != sequence[place + 1].Color)
            .ToList();
        if (places.Count == 0)
            throw new InvalidDataException("there are too few plain shooters for all that are to have two colours");
        var first = places[random.Next(places.Count)];
        var phases = sequence.GetRange(first, 2).ConvertAll(item => new { color_index = item.Color, hits = item.Bullets });
        sequence[first] = new QueueItem(ElementTypes.NestingJelly)
        {
            CellsGone = sequence[first].CellsGone,
            Extras = { new { name = ConfigurationNames.ColorPhases, phases } },
        };
        sequence.RemoveAt(first + 1);
    }

    private int Pick(int from)
    {
        var places = Enumerable.Range(0, sequence.Count).Where(place => place >= from && sequence[place].IsPlain).ToList();
        return places.Count > 0
            ? places[random.Next(places.Count)]
            : throw new InvalidDataException("there are too few plain shooters for all that are to be special");
    }

    private int ShootersBefore(int place) => sequence.Take(place).Count(item => item.Type == ElementTypes.Shooter);

    private (int Color, int Count) CommonColorBefore(int place)
        => sequence.Take(place).Where(item => item.Color >= 0).GroupBy(item => item.Color)
            .Select(color => (color.Key, Count: color.Count())).OrderByDescending(color => color.Count + random.NextDouble()).First();

    private void Lock(QueueItem shooter, string view, out int group)
    {
        group = draft.NewGroup();
        shooter.Extras.AddRange([
            new { name = ConfigurationNames.Locked },
            new { name = ConfigurationNames.ExtraLayerView, view_type = view },
            new { name = ConfigurationNames.BlockerGroup, group_id = group }]);
    }

    private void AddLockBefore(int place, out int group, params object[] view)
    {
        group = draft.NewGroup();
        var item = new QueueItem(ElementTypes.QueueLock) { CellsGone = sequence[place].CellsGone, LeadsNext = true };
        item.Extras.AddRange([new { name = ConfigurationNames.BlockerGroup, group_id = group }, .. view]);
        sequence.Insert(place, item);
    }

    private static QueueItem Half(string side) => new(ElementTypes.PairShooter)
    {
        Extras = { new { name = ConfigurationNames.Pair, side }, new { name = ConfigurationNames.Shoot, amount = 0 } },
    };
}
