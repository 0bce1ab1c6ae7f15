using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Pools;

namespace Oravine.Game.Teams.Screens.Rows;

/// <summary>The rows of one list. What the list no longer needs waits in the game's pool for the next time.</summary>
public sealed class TeamsViewPool<T> : IDisposable where T : Element
{
    private const string Row = "Row";

    private readonly Lazy<IObjectPool> _pool;
    private readonly List<T> _rows = [];
    private readonly Element _parent;
    private readonly string _context;
    private bool _disposed;

    /// <param name="context">No two lists may share it.</param>
    public TeamsViewPool(Func<T> template, Element parent, string context)
    {
        (_parent, _context) = (parent, context);
        _pool = new(() =>
        {
            var pool = QiroApplication.RootContainer.Resolve<IObjectPool>();
            pool.Register(new ObjectPoolConfiguration<T>
            {
                Id = context, WorldPositionStays = false, PoolElements = [new() { Id = Row, Template = new(Row, Make) }],
            });
            return pool;
        });

        // A row wakes below its list, never below the pool, where it would need a canvas of its own.
        T Make()
        {
            var row = template();
            row.Active = false;
            return row;
        }
    }

    /// <summary>In the order in which they are shown.</summary>
    public IReadOnlyList<T> Rows => _rows;

    public void Resize(int count)
    {
        if (_disposed)
            return;
        while (_rows.Count > count)
        {
            // With its whole page, a row goes before the list knows.
            if (!_rows[^1].IsDestroyed)
                _pool.Value.Return(_context, _rows[^1]);
            _rows.RemoveAt(_rows.Count - 1);
        }

        while (_rows.Count < count && _pool.Value.Get<T>(_context, Row) is { } row)
        {
            row.SetParent(_parent, keepWorld: false);
            row.Active = true;
            _rows.Add(row);
        }
    }

    public void Dispose()
    {
        if (_disposed)
            return;
        Resize(0);
        _disposed = true;
        if (_pool.IsValueCreated)
            _pool.Value.Remove(_context);
    }
}
