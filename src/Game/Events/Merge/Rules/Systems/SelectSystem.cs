using Oravine.Game.Events.Merge.Model;
using static Oravine.Game.Events.Merge.Model.MergeGameMatcher;

namespace Oravine.Game.Events.Merge.Rules.Systems;

/// <summary>Keeps one cell selected: to select an item is to select the cell under it.</summary>
public sealed class SelectSystem(MergeGameContext context, IMergeGameEngineActions actions, IMergeGameQuery query, IMergeGameEngineConfig config)
    : MergeGameSystem
{
    private readonly MergeGameGroup _selectedCells = context.GetGroup(AllOf(Selected, Cell).NoneOf(Destroyed));
    private readonly MergeGameGroup _clickedCells = context.GetGroup(AllOf(Clicked, Cell).NoneOf(Destroyed));
    private readonly MergeGameCollector _newlySelected = MergeGameCollector.OfAdded(context.GetGroup(Selected));
    private readonly MergeGameCollector _newlyDestroyed = MergeGameCollector.OfAdded(context.GetGroup(Destroyed));
    private readonly MergeGameCollector _newlyDragged = MergeGameCollector.OfAdded(context.GetGroup(DragStarted));

    public override void Initialize()
    {
        Cleanup();
        Deselect(_ => true);
    }

    public override void Execute()
    {
        if (config.IsSelectDisabled)
            return;

        if (_clickedCells.GetFirstElement(CanSelect) is { } clicked)
        {
            clicked.isSelected = true;
            actions.EntitiesSelected?.Invoke(clicked);
        }

        if (_newlySelected.Count > 0)
            DeselectAndTell(cell => !_newlySelected.Entities.Contains(cell));
        if (_newlyDragged.Count > 0)
            DeselectAndTell(_ => true);
        if (_newlyDestroyed.Count > 0)
            DeselectAndTell(cell => _newlyDestroyed.Entities.Any(gone => gone.hasPosition && gone.position.Position == cell.position.Position));
        DeselectAndTell(cell => cell.isUnavailable);
    }

    public override void Cleanup()
    {
        _newlySelected.Clear();
        _newlyDestroyed.Clear();
        _newlyDragged.Clear();
    }

    public override bool Tick() => config.IsSelectDisabled && _selectedCells.Count > 0 && DeselectAndTell(_ => true);

    public override void Pause() => Deselect(_ => true);

    // An empty cell says something about itself only while it is locked.
    private bool CanSelect(MergeGameEntity cell) =>
        !cell.isSelected && !cell.isUnavailable
        && (cell is { hasLock: true, @lock.Type: not CellType.Free } || query.GetItemEntityByPosition(cell.position.Position) != null);

    private bool DeselectAndTell(Func<MergeGameEntity, bool> which)
    {
        var first = Deselect(which);
        if (first != null)
            actions.EntitiesDeselected?.Invoke(first);
        return first != null;
    }

    private MergeGameEntity? Deselect(Func<MergeGameEntity, bool> which)
    {
        var cells = _selectedCells.GetEntitiesList(which);
        foreach (var cell in cells)
            cell.isSelected = false;
        return cells.FirstOrDefault();
    }
}
