using Oravine.Game.Puzzle.Model;

namespace Oravine.Tools.Boards.Solving;

/// <summary>
/// The board in a few small arrays: enough to foresee what shooters will hit, and quick to copy. Cells of a group know
/// which of them goes at a hit.
/// </summary>
internal sealed class BoardSketch
{
    public const sbyte Empty = -1;

    /// <summary>Something that no bullet of any colour clears.</summary>
    public const sbyte Wall = -2;

    private readonly int _width;
    private readonly int _height;
    private readonly sbyte[] _colors;
    private readonly short[] _health;
    private readonly Dictionary<int, Group> _groups;
    private readonly int[] _groupOf;

    // The group of what lies over a cell or stands in its place, or 0.
    private readonly int[] _coverOf;

    private BoardSketch(int width, int height, sbyte[] colors, short[] health, int[] groupOf, int[] coverOf, Dictionary<int, Group> groups)
        => (_width, _height, _colors, _health, _groupOf, _coverOf, _groups) = (width, height, colors, health, groupOf, coverOf, groups);

    public int CellsCleared { get; private set; }

    public static BoardSketch Of(VedevIvuveLevelState state)
    {
        var (width, height) = (state.GridWidth, state.GridHeight);
        var sketch = new BoardSketch(width, height, new sbyte[width * height], new short[width * height], new int[width * height], new int[width * height], []);
        for (var y = 0; y < height; y++)
            for (var x = 0; x < width; x++)
                sketch.Read(state, x, y);
        foreach (var group in sketch._groups.Values)
            group.Cells.Sort((one, other) => one.Order.CompareTo(other.Order));
        return sketch;
    }

    public BoardSketch Copy() => new(
        _width, _height, (sbyte[])_colors.Clone(), (short[])_health.Clone(), _groupOf, (int[])_coverOf.Clone(),
        _groups.Count == 0 ? _groups : _groups.ToDictionary(group => group.Key, group => group.Value.Copy()))
    { CellsCleared = CellsCleared };

    /// <summary>The place of the first cell of a line, seen from an edge (0 bottom, 1 right, 2 top, 3 left), or -1.</summary>
    public int FirstCell(int edge, int line)
    {
        var (start, step, count) = edge switch
        {
            0 => (line, _width, _height),
            1 => (line * _width + _width - 1, -1, _width),
            2 => ((_height - 1) * _width + line, -_width, _height),
            _ => (line * _width, 1, _width),
        };
        for (var place = start; count > 0; count--, place += step)
            if (_colors[place] != Empty || _coverOf[place] != 0)
                return place;
        return -1;
    }

    public sbyte ColorAt(int place) => _coverOf[place] == 0 ? _colors[place] : Wall;

    /// <summary>Takes away what a group covers the board with.</summary>
    public void Open(int group)
    {
        for (var place = 0; place < _coverOf.Length; place++)
            if (_coverOf[place] == group)
                _coverOf[place] = 0;
    }

    /// <summary>Whether there is nothing between a group's area and one of the board's edges.</summary>
    public bool IsFree(int group)
    {
        for (var edge = 0; edge < 4; edge++)
            for (var line = edge % 2 == 0 ? _width - 1 : _height - 1; line >= 0; line--)
                if (FirstCell(edge, line) is >= 0 and var place && _coverOf[place] == group)
                    return true;
        return false;
    }

    /// <summary>One hit; groups lose the cell whose turn it is.</summary>
    public void Hit(int place)
    {
        if (!_groups.TryGetValue(_groupOf[place], out var group))
        {
            if (--_health[place] <= 0)
                Clear(place);
            return;
        }

        if (group.GoesAtOnce)
        {
            if (--group.HitsLeft > 0)
                return;
            foreach (var cell in group.Cells)
                Clear(cell.Place);
            return;
        }

        if (group.Cells.Count == 0)
            return;
        Clear(group.Cells[^1].Place);
        group.Cells.RemoveAt(group.Cells.Count - 1);
        if (group.NextColor() is { } color)
            foreach (var cell in group.Cells)
                _colors[cell.Place] = color;
    }

    /// <summary>For each colour, the cells that some edge sees.</summary>
    public void CountVisible(int[] byColor)
    {
        Array.Clear(byColor);
        for (var edge = 0; edge < 4; edge++)
            for (var line = edge % 2 == 0 ? _width - 1 : _height - 1; line >= 0; line--)
                if (FirstCell(edge, line) is >= 0 and var place && ColorAt(place) is >= 0 and var color)
                    byColor[color]++;
    }

    private void Clear(int place)
    {
        _colors[place] = Empty;
        CellsCleared++;
    }

    private void Read(VedevIvuveLevelState state, int x, int y)
    {
        var place = x + y * _width;
        var cell = state.World.GetCellAt(x, y, GridLayer.Layer1);
        _colors[place] = Empty;
        if (cell != null && CanBeHit(cell))
        {
            _colors[place] = (sbyte)cell.GetComponent<ColorComponent>().ColorIndex;
            _health[place] = (short)(cell.TryGetComponent<HealthComponent>(out var health) ? health.Health : 1);
            if (cell.TryGetComponent<GroupComponent>(out var group))
                Join(cell, group, place);
            cell = null;
        }

        if ((state.World.GetCellAt(x, y, GridLayer.Layer2) ?? cell) is { } cover)
            _coverOf[place] = cover.TryGetComponent<GroupComponent>(out var group) ? group.GroupId : -1;
    }

    private static bool CanBeHit(Entity cell)
        => !cell.HasComponent<LockedComponent>()
            && cell.HasComponent<ColorComponent>()
            && cell.TryGetComponent<DamageComponent>(out var damage)
            && damage.Type != DamageType.None;

    private void Join(Entity cell, GroupComponent own, int place)
    {
        _groupOf[place] = own.GroupId;
        if (!_groups.TryGetValue(own.GroupId, out var group))
            _groups[own.GroupId] = group = new Group(
                cell.GetComponent<DamageComponent>().Type != DamageType.DestroyTail,
                cell.TryGetComponent<ColorPhasesComponent>(out var phases) ? phases.Phases : []);
        group.Cells.Add((place, own.SequenceIndex));
        group.HitsLeft = cell.GetComponent<DamageComponent>().Type == DamageType.DestroyEntireGroup ? 1 : group.HitsLeft + _health[place];
    }

    private sealed class Group(bool goesAtOnce, List<ColorPhase> phases)
    {
        private int _phase;
        private int _hitsInPhase;

        public bool GoesAtOnce => goesAtOnce;
        public int HitsLeft { get; set; }
        public List<(int Place, int Order)> Cells { get; private init; } = [];

        public Group Copy() => new(goesAtOnce, phases) { HitsLeft = HitsLeft, Cells = [.. Cells], _phase = _phase, _hitsInPhase = _hitsInPhase };

        // The sketch begins in the first phase; a wrong guess later on costs the solver a detour, not a win.
        public sbyte? NextColor()
        {
            if (_phase + 1 >= phases.Count || ++_hitsInPhase < phases[_phase].HitsCount)
                return null;
            _hitsInPhase = 0;
            return (sbyte)phases[++_phase].ColorIndex;
        }
    }
}
