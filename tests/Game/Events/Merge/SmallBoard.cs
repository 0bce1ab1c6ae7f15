/*
 * Runs the rules of a merge board from a text picture and turns the board back into such a
 * picture, so that tests can compare plain strings. The constructor parses the picture into a
 * document, lets the caller change it, builds the host from it and then listens to the hooks.
 * Input methods raise signals under the host's id, and Wait moves time on. What the rules answer
 * is read from the picture, the hook names and the last merge or spawn.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Harness.Merge;

namespace Oravine.Game.Tests.Events.Merge;

/// <summary>
/// A board written as a picture, whose rules run without a view. A cell is a dot or the id of its item; a leading ! locks it, # boxes it,
/// both do both, and :1 puts it into area 1. The items w1, w2 and w3 are a chain.
/// </summary>
internal sealed class SmallBoard : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly RecordingLogger _logger = new();

    /// <summary>
    /// Ids in the picture beyond w1 to w3 have to be added by change, which runs before the host is
    /// built.
    /// </summary>
    public SmallBoard(string picture, Action<MergeBoardDocument>? change = null)
    {
        var document = new MergeBoardDocument
        {
            Items = [Item("w1"), Item("w2"), Item("w3")],
            Chains = { ["wood"] = [new() { ItemId = "w1" }, new() { ItemId = "w2" }, new() { ItemId = "w3" }] },
            Board = [.. picture.Split('/').Select(row => row.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Cell).ToList())],
        };
        change?.Invoke(document);
        Host = new MergeBoardHost(document, _logger);
        // Needs the host's controller, so hooks raised while the host is being built are not
        // recorded.
        Record();
    }

    public MergeBoardHost Host { get; }

    public IMergeGameEngineController Controller => Host.Controller;

    /// <summary>The hooks that were raised, by their names.</summary>
    public List<string> Hooks { get; } = [];

    /// <summary>
    /// Holds the latest merge, and null before the first.
    /// </summary>
    public MergeData? Merged { get; private set; }

    public SpawnData? Spawned { get; private set; }

    public IReadOnlyList<string> Logged => _logger.Lines;

    public static BoardItemData Item(string id, MergeType merge = MergeType.Same) => new()
    {
        ItemIdCapability = new() { Enabled = true, Id = id },
        MergeCapability = new() { Enabled = true, MergeType = merge },
    };

    public void Click(int row, int column, ClickSource source = ClickSource.Player) =>
        SignalBus.Get<MergeGameEngineSignals.Click>().Invoke(Host.Id, new ClickData(new(row, column), source));

    public void DoubleClick(int row, int column) => SignalBus.Get<MergeGameEngineSignals.DoubleClick>().Invoke(Host.Id, new(row, column));

    public void Delete(int row, int column) => SignalBus.Get<MergeGameEngineSignals.Delete>().Invoke(Host.Id, new(row, column));

    public void StartDrag(int row, int column) => SignalBus.Get<MergeGameEngineSignals.DragStart>().Invoke(Host.Id, new DragData(new(row, column), null));

    /// <summary>Drops the item; the hooks are those of the drop.</summary>
    public void Drag((int Row, int Column) from, (int Row, int Column)? to)
    {
        StartDrag(from.Row, from.Column);
        // Drops what the start of the drag and earlier steps recorded.
        Hooks.Clear();
        // The pattern does not match null, so a missing target becomes a drag end without a
        // position.
        BoardElementPosition? end = to is var (row, column) ? new(row, column) : null;
        SignalBus.Get<MergeGameEngineSignals.DragEnd>().Invoke(Host.Id, new DragData(new(from.Row, from.Column), end));
    }

    /// <summary>Lets frames pass.</summary>
    public void Wait(double seconds)
    {
        // A started frame counts as a whole one: the time of 2.5 frames gives three steps, zero
        // gives none.
        for (var passed = 0.0; passed < seconds; passed += HeadlessHost.FrameSeconds)
        {
            _host.Step();
            MergeBoardHost.Tick();
        }
    }

    public MergeGameEntity? ItemAt(int row, int column) => Controller.Query.GetItemEntityByPosition(new(row, column));

    /// <summary>The board as it is now, in the form in which it was written; areas are left out.</summary>
    public override string ToString()
    {
        // GroupBy keeps the order it meets, so the picture relies on the query giving the cells
        // row by row, from left to right.
        var rows = Controller.Query.GetAllCellEntities().GroupBy(cell => cell.position.Position.Row);
        return string.Join('/', rows.Select(row => string.Join(' ', row.Select(Describe))));
    }

    public void Dispose()
    {
        Host.Dispose();
        _host.Dispose();
    }

    private static BoardCellData Cell(string text)
    {
        // "#!w1:1" loses its marks and splits into w1 and area 1; without a colon the area is 0.
        var parts = text.TrimStart('#', '!').Split(':');
        var type = (text.Contains('#') ? CellType.Box : CellType.Free) | (text.Contains('!') ? CellType.Locked : CellType.Free);
        return new() { Type = type, ItemId = parts[0] == "." ? null : parts[0], AreaIndex = parts.Length > 1 ? int.Parse(parts[1]) : 0 };
    }

    private string Describe(MergeGameEntity cell)
    {
        var item = Controller.Query.GetItemEntityByPosition(cell.position.Position);
        // The lock is read from the item where there is one. The # is written before the !, so
        // "!#w1" comes back as "#!w1".
        var type = (item ?? cell).@lock.Type;
        return (type.HasFlag(CellType.Box) ? "#" : "") + (type.HasFlag(CellType.Locked) ? "!" : "") + (item?.itemId.Id ?? ".");
    }

    private void Record()
    {
        var actions = Controller.MergeGameEngineActions;
        foreach (var hook in typeof(IMergeGameEngineActions).GetProperties())
        {
            var arguments = hook.PropertyType.GetGenericArguments();
            // The number of type arguments picks the overload: a hook with one argument gets the
            // Hear with one. A hook with more than two would make Single throw.
            var recorder = typeof(Recorder).GetMethods().Single(method => method.Name == "Hear" && method.GetGenericArguments().Length == arguments.Length);
            var listener = Delegate.CreateDelegate(
                hook.PropertyType, new Recorder(hook.Name, Hooks), arguments.Length == 0 ? recorder : recorder.MakeGenericMethod(arguments));
            hook.SetValue(actions, Delegate.Combine((Delegate?)hook.GetValue(actions), listener));
        }
        actions.EntitiesMerged += data => Merged = data;
        actions.EntitiesSpawned += data => Spawned = data;
    }

    /// <summary>
    /// The recorders share the Hooks list, so it holds the names in the order of raising.
    /// </summary>
    private sealed class Recorder(string name, List<string> hooks)
    {
        public void Hear() => hooks.Add(name);

        public void Hear<T>(T value) => hooks.Add(name);

        public void Hear<T1, T2>(T1 first, T2 second) => hooks.Add(name);
    }
}
