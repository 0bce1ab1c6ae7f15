/*
 * Checks the store of entities behind a level: ids, components, groups, the layered grid and the
 * rule that frees a collectable. The constructor sets up a board of 4 by 3, and the helper Cell
 * creates an entity, gives it its components and enters it into the grid and, if asked, into a
 * group. The tests then destroy or change entities and look for leftovers in the other lists. Most
 * asserts rely on ids and on creation order, so the order in which a test creates its entities
 * matters.
 */
using Oravine.Game.Puzzle.Model;

namespace Oravine.Game.Tests.Puzzle.Model;

public sealed class WorldTests
{
    private readonly VedevIvuveWorld _world = new();

    public WorldTests() => _world.Initialize(4, 3);

    [Fact]
    public void A_destroyed_entity_leaves_every_list_and_its_id_for_good()
    {
        var first = Cell(1, 2, group: 7);
        var second = Cell(2, 2, group: 7);

        _world.DestroyEntity(first.Id);

        Assert.Equal([1, 2], [first.Id, second.Id]);
        Assert.Null(_world.GetEntity(1));
        Assert.Null(_world.GetCellAt(1, 2, GridLayer.Layer1));
        Assert.Equal([second], _world.GetEntitiesInGroup(7));
        Assert.Equal([second], _world.GetEntitiesWithComponent<PositionComponent>());
        // Ids count up from 1 and the freed 1 is not handed out again, so an id kept from earlier
        // cannot come to mean another entity.
        Assert.Equal(3, _world.CreateEntity().Id);
    }

    [Fact]
    public void Entities_of_a_kind_come_in_creation_order_whenever_they_got_the_component()
    {
        var entities = Enumerable.Range(0, 4).Select(_ => _world.CreateEntity()).ToList();
        // The component is given in the order 2, 0, 3, 1 on purpose, since the result must follow
        // creation and not this order.
        foreach (var index in new[] { 2, 0, 3, 1 })
            _world.AddComponentToEntity(entities[index].Id, new LockedComponent());
        // Giving the component a second time must not list the entity twice, and taking it away
        // twice, further down, must not throw.
        _world.AddComponentToEntity(entities[1].Id, new LockedComponent());
        Assert.Equal(entities, _world.GetEntitiesWithComponent<LockedComponent>());

        _world.RemoveComponentFromEntity<LockedComponent>(entities[1].Id);
        _world.RemoveComponentFromEntity<LockedComponent>(entities[1].Id);
        Assert.Equal([entities[0], entities[2], entities[3]], _world.GetEntitiesWithComponent<LockedComponent>());
        Assert.Throws<KeyNotFoundException>(() => entities[1].GetComponent<LockedComponent>());
    }

    [Fact]
    public void Cells_off_the_board_are_nothing_and_layers_stack()
    {
        var cell = Cell(3, 0);
        var overlay = Cell(3, 0, layer: GridLayer.Layer2);
        // Both positions are off a board with x from 0 to 3, and neither call throws. Counted row
        // by row, y * 4 + x, they would land on (0, 1) and (3, 0), which is why exactly these two
        // are looked at below.
        _world.SetCellAt(4, 0, cell.Id, GridLayer.Layer1);
        _world.SetCellAt(-1, 1, cell.Id, GridLayer.Layer1);

        Assert.Equal([cell, overlay], _world.GetAllCellsAt(3, 0));
        Assert.Null(_world.GetCellAt(0, 1, GridLayer.Layer1));
        Assert.Null(_world.GetCellAt(4, 0, GridLayer.Layer1));

        _world.DestroyGridEntity(overlay);
        // Null is accepted and changes nothing, so the cell beneath the overlay remains.
        _world.DestroyGridEntity(null);
        Assert.Equal([cell], _world.GetAllCellsAt(3, 0));
    }

    [Fact]
    public void A_waiting_cell_learns_that_its_overlay_has_gone()
    {
        var cell = Cell(1, 1);
        _world.AddComponentToEntity(cell.Id, new WaitsForOverlayRemovalComponent());
        var overlay = Cell(1, 1, group: 5, layer: GridLayer.Layer2);
        Assert.False(cell.HasComponent<OverlayRevealPendingComponent>());

        _world.DestroyEntity(overlay.Id);
        // The overlay is already destroyed, so its group id has to be handed to the waiting cell
        // at that moment. Before that the cell bears no such mark.
        Assert.Equal(5, cell.GetComponent<OverlayRevealPendingComponent>().OverlayGroupId);
    }

    // "U" is the collectable, "x" a cell, "o" an overlay.
    [Theory]
    [InlineData(true, "....", ".UU.", "....")]
    [InlineData(true, "xUUx", "xUUx", "xxxx")]
    [InlineData(false, "xxxx", "xUUx", "xxxx")]
    [InlineData(false, "xxxx", "oUUx", "xxxx")]
    [InlineData(true, "xxxx", ".UUx", "xxxx")]
    [InlineData(true, "xx.x", "xUUx", "xxxx")]
    public void A_collectable_is_free_when_a_line_leads_to_the_edge(bool isFree, params string[] rows)
    {
        // Rows are written from the top, so y = 0 reads the last string. The first U met is kept;
        // the rest of the collectable is found through group 1. In the last case a gap one cell
        // wide above the right half is enough to free it.
        Entity? collectable = null;
        for (var y = 0; y < 3; y++)
            for (var x = 0; x < 4; x++)
                if (rows[2 - y][x] is var kind and not '.')
                {
                    var entity = Cell(x, y, kind == 'U' ? 1 : 0, kind == 'o' ? GridLayer.Layer2 : GridLayer.Layer1);
                    collectable ??= kind == 'U' ? entity : null;
                }
        var rule = new ClearLineToEdgeCollectionRule();

        Assert.Equal(isFree, rule.IsSatisfied(collectable!, _world));

        var position = collectable!.GetComponent<PositionComponent>();
        // An overlay on the collectable itself holds it back, even in the cases where the way to
        // the edge is clear.
        Cell(position.X, position.Y, layer: GridLayer.Layer2);
        Assert.False(rule.IsSatisfied(collectable, _world));
    }

    private Entity Cell(int x, int y, int group = 0, GridLayer layer = GridLayer.Layer1)
    {
        var entity = _world.CreateEntity();
        _world.AddComponentToEntity(entity.Id, new PositionComponent { X = x, Y = y });
        _world.AddComponentToEntity(entity.Id, new GridLayerComponent { Layer = layer });
        _world.SetCellAt(x, y, entity.Id, layer);
        // Group 0 means none. Otherwise the entity both carries the group in a component and is
        // registered with the world under it.
        if (group > 0)
        {
            _world.AddComponentToEntity(entity.Id, new GroupComponent { GroupId = group });
            _world.RegisterEntityToGroup(group, entity);
        }
        return entity;
    }
}
