/*
 * Lays a bomb of twelve cells on a board and blows it up by sending the hit signal itself, without
 * a shot. The component subscribes when it is created, LayBomb adds the entities once the level
 * has started, and Update fires the signal once. Both steps use the same cells and group id, which
 * must stay equal.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Tools.Gallery;

/// <summary>A bomb on a board; it explodes at 2 seconds.</summary>
internal sealed class BombScene : Component, IUpdate
{
    private const int GroupId = 1000;

    /// <summary>
    /// Four columns from x = 2 and three rows from y = 3; the first cell, (2, 3), is the one
    /// reported as hit.
    /// </summary>
    private readonly VedevIvuveCellData[] _cells = [.. from y in Enumerable.Range(3, 3) from x in Enumerable.Range(2, 4) select new VedevIvuveCellData(x, y, 0)];
    private readonly double _start = Stage.Clock.Time;
    private bool _hasExploded;

    [Template("puzzle/bomb")]
    private static SceneObject Bomb() => new("Bomb") { new BombScene(), PuzzleScenes.PlayFile(ContentFolder.File("boards/01-heart.json"), taps: "") };

    public void Update()
    {
        if (_hasExploded || Stage.Clock.Time - _start < 2)
            return;
        _hasExploded = true;
        SignalBus.Get<VedevIvuveBulletHitSignal>().Invoke(new(_cells[0], 0, true, GroupId, GroupDestroyed: true, _cells));
    }

    protected override void OnCreate() => SignalBus.Get<VedevIvuveLevelStartedSignal>().Subscribe(LayBomb);

    /// <summary>
    /// The bus outlives this component, so the handler must be taken off again.
    /// </summary>
    protected override void OnDestroy() => SignalBus.Get<VedevIvuveLevelStartedSignal>().Unsubscribe(LayBomb);

    private void LayBomb(VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
    {
        foreach (var cell in _cells)
        {
            var part = state.World.CreateEntity();
            state.World.AddComponentToEntity(part.Id, new PositionComponent { X = cell.X, Y = cell.Y });
            state.World.AddComponentToEntity(part.Id, new GroupComponent { GroupId = GroupId });
            state.World.AddComponentToEntity(part.Id, new ViewComponent { ViewTypeId = ViewTypeIds.Bomb });
            state.World.RegisterEntityToGroup(GroupId, part);
        }
    }
}
