using Oravine.Game.Events.Merge.Model;
using static Oravine.Game.Events.Merge.Model.MergeGameMatcher;

namespace Oravine.Game.Events.Merge.Rules.Systems;

/// <summary>Takes an item off the board that the player has deleted.</summary>
public sealed class RemoveSystem(MergeGameContext context, IMergeGameEngineActions actions) : MergeGameSystem
{
    private readonly MergeGameGroup _removed = context.GetGroup(AllOf(Removable, Removed, OnBoard).NoneOf(Destroyed, Cell));

    public override void Execute()
    {
        if (_removed.GetFirstElement(item => item is { isUnavailable: false, hasLock: true, @lock.Type: CellType.Free }) is not { } item)
            return;
        item.isDestroyed = true;
        actions.EntityRemoved?.Invoke(item);
    }
}
