/*
 * Checks how elements of a level layout become entities with components, groups and places on the
 * grid. Each test gets a fresh 4 by 4 world and a registry, and sends JSON through `CreateAll` for
 * whole elements or `Create` for one element at (1, 1). Ids count up from 1 in the order of
 * creation, so the ids expected depend on what was created before. An element that is skipped
 * yields null and uses up no id.
 */
using Newtonsoft.Json;
using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Creation;
using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Game.Tests.Puzzle.Model;

public sealed class CreationTests
{
    private readonly RecordingLogger _logger = new();
    private readonly EntityCreatorRegistry _registry;
    private readonly VedevIvuveWorld _world = new();

    public CreationTests()
    {
        _registry = new EntityCreatorRegistry(new ComponentParsersFactory(), _logger);
        _world.Initialize(4, 4);
    }

    [Fact]
    public void A_small_board_becomes_entities_in_document_order()
    {
        // The jelly lacks the phases it needs and is skipped, so the ids run: cells 1 and 2, chain
        // 3 to 6, shooter 7, key 8.
        CreateAll("""
            { "element_type": "regular_cell", "position": { "x": 0, "y": 0 }, "configurations": [{ "name": "color", "color_index": 0 }] },
            { "element_type": "regular_cell", "position": { "x": 3, "y": 3 }, "configurations": [{ "name": "color", "color_index": 1 }] },
            { "element_type": "nesting_jelly", "position": { "x": 0, "y": -4 } },
            { "element_type": "chain", "position": { "x": 2, "y": 1 }, "configurations": [
              { "name": "size", "size": { "x": 2, "y": 2 } }, { "name": "color", "color_index": 1 }, { "name": "blocker_group", "group_id": 7 }] },
            { "element_type": "shooter", "position": { "x": 0, "y": 0 }, "configurations": [
              { "name": "color", "color_index": 0 }, { "name": "shoot", "amount": 9 }] },
            { "element_type": "key", "position": { "x": 0, "y": -1 }, "configurations": [{ "name": "unlock", "target_group_id": 7 }] }
            """);

        // The shooter is also given as (0, 0), but the cell there keeps its place: a shooter's
        // position is one in the queue, not on the grid.
        Assert.Equal((1, 2), (IdAt(0, 0, GridLayer.Layer1), IdAt(3, 3, GridLayer.Layer1)));
        // The 2 by 2 chain becomes one entity per square, made column by column: (2, 1), (2, 2),
        // (3, 1), (3, 2).
        Assert.Equal([3, 4, 5, 6], [
            IdAt(2, 1, GridLayer.Layer2), IdAt(2, 2, GridLayer.Layer2), IdAt(3, 1, GridLayer.Layer2), IdAt(3, 2, GridLayer.Layer2)]);
        // The key is not among the members of group 7; it only points at the group as its target.
        Assert.Equal([3, 4, 5, 6], _world.GetEntitiesInGroup(7)!.Select(member => member.Id));
        Assert.Equal([7, 8], _world.GetEntitiesWithComponent<QueueItemComponent>().Select(item => item.Id));
        Assert.Equal(9, _world.GetEntity(7)!.GetComponent<ShooterComponent>().Amount.Value);
        Assert.Equal(7, _world.GetEntity(8)!.GetComponent<UnlockComponent>().TargetGroupId);
        Assert.Equal(["Nesting jelly at (0, -4) has no color_phases configured - element skipped"], _logger.Lines);
    }

    /// <summary>
    /// A null view or group means that the component is missing. Having a group and being listed
    /// under it in the world differ: a regular cell keeps group 2 but is not listed, a gate without
    /// an id gets -1 and is not listed either, and a firework gets no group at all. A pair shooter
    /// keeps its own view even when another is asked for.
    /// </summary>
    [Theory]
    [InlineData("gate_cell", """{ "name": "blocker_group", "group_id": 2, "sequence_index": 1 }""", "Gate", 2, true)]
    [InlineData("gate_cell", """{ "name": "blocker_group" }""", "Gate", -1, false)]
    [InlineData("regular_cell", """{ "name": "blocker_group", "group_id": 2 }""", null, 2, false)]
    [InlineData("gate_cell", """{ "name": "blocker_view", "view_type": "Bomb" }""", "Bomb", null, false)]
    [InlineData("shooter", """{ "name": "blocker_view" }""", "chain", null, false)]
    [InlineData("shooter", """{ "name": "blocker_group", "group_id": 2 }""", "MachineHard", 2, true)]
    [InlineData("nesting_jelly", """{ "name": "color_phases", "phases": [{ "color_index": 3, "hits": 4 }] }""", "NestingJellyMachine", null, false)]
    [InlineData("pair_shooter", """{ "name": "blocker_view", "view_type": "Bomb" }""", "PairShooter", null, false)]
    [InlineData("key", """{ "name": "blocker_group", "group_id": 2 }""", "Key", 2, false)]
    [InlineData("removable_wall_key", "", "RemovableWallKey", null, false)]
    [InlineData("queue_lock", """{ "name": "blocker_group", "group_id": 2 }""", "Lock", 2, true)]
    [InlineData("firework", """{ "name": "blocker_group", "group_id": 2 }""", "Firework", null, false)]
    public void Views_and_groups_follow_the_element_type(string type, string configuration, string? view, int? group, bool isRegistered)
    {
        var entity = Create(type, configuration)!;

        Assert.Equal(view, entity.TryGetComponent<ViewComponent>(out var component) ? component.ViewTypeId : null);
        Assert.Equal(group, entity.TryGetComponent<GroupComponent>(out var own) ? own.GroupId : null);
        // The pattern holds only for a list of exactly one member, and fails on null too. Where no
        // group is expected, group 2 is looked up, the one the configurations name, to show that
        // nothing slipped in.
        Assert.Equal(isRegistered, _world.GetEntitiesInGroup(group ?? 2) is [var member] && member == entity);
    }

    [Fact]
    public void Configurations_replace_what_the_type_gives_and_the_last_one_counts()
    {
        Assert.Equal(1, Create("merged_cell", "")!.GetComponent<HealthComponent>().Health);
        // Of two settings with the same name the later one counts, so 5 and not 3.
        Assert.Equal(5, Create("merged_cell", """{ "name": "health", "health": 3 }, { "name": "health", "health": 5 }""")!
            .GetComponent<HealthComponent>().Health);
        // Health that is not a number leaves the type's own 1 standing and does not throw, unlike
        // the damage type further down.
        Assert.Equal(1, Create("merged_cell", """{ "name": "health", "health": "many" }""")!.GetComponent<HealthComponent>().Health);

        var jelly = Create("nesting_jelly", """
            { "name": "color_phases", "phases": [{ "color_index": 3, "hits": 4 }, { "color_index": 1 }] },
            { "name": "color", "color_index": 0 }, { "name": "hidden" }
            """)!;
        // A jelly's first phase sets both colour and bullets, 3 and 4, and the plain colour 0 that
        // follows does not override it.
        Assert.Equal((3, 4), (jelly.GetComponent<ColorComponent>().ColorIndex, jelly.GetComponent<ShooterComponent>().Amount.Value));
        // "hidden" on a jelly hides a shooter, not a cell, so just one of the two markers may
        // appear.
        Assert.True(jelly.HasComponent<HiddenShooterComponent>());
        Assert.False(jelly.HasComponent<HiddenPixelComponent>());

        Assert.Equal(DamageType.DestroyTail, Create("regular_cell", """{ "name": "damage", "damage_type": 2 }""")!
            .GetComponent<DamageComponent>().Type);
        // A damage type is read as a number; its name in text is refused with an exception.
        Assert.Throws<InvalidDataException>(() => Create("regular_cell", """{ "name": "damage", "damage_type": "destroytail" }"""));
    }

    [Fact]
    public void Colour_changing_cells_take_the_phases_of_one_before_them()
    {
        const string group = """{ "name": "blocker_group", "group_id": 5 }, { "name": "color", "color_index": 9 }""";
        const string phases = """, { "name": "color_phases", "phases": [{ "color_index": 4, "hits": 2 }, { "color_index": 1, "hits": 3 }] }""";
        // `ToList` creates the three cells at once and in order. Left lazy, each later pass over
        // them would create them anew.
        var cells = new[] { group, group + phases, group }.Select(text => Create("color_changing_cell", text)!).ToList();

        // The first cell finds no phases before it and keeps its own colour 9. The second starts
        // with its first phase, 4, and the third, having none, takes over those of the second.
        Assert.Equal([9, 4, 4], cells.Select(cell => cell.GetComponent<ColorComponent>().ColorIndex));
    }

    [Fact]
    public void A_collectable_carries_its_settings_in_its_corner()
    {
        // Without a group the squares of a collectable could not be tied together, so the element
        // is skipped and the reason logged.
        Assert.Null(Create("ufo", """{ "name": "collectable", "collection_method": "clear_line_to_edge" }"""));
        Assert.Equal(["'ufo' needs a blocker_group config; element skipped."], _logger.Lines);

        var corner = Create("ufo", """
            { "name": "collectable", "collection_method": "clear_line_to_edge" }, { "name": "blocker_group", "group_id": 9 }
            """, sizeX: 2, sizeY: 2)!;

        // The entity returned is the one at the element's own position, (1, 1).
        Assert.Equal(corner, _world.GetCellAt(1, 1, GridLayer.Layer1));
        Assert.Equal("CollectableUfo", corner.GetComponent<ViewComponent>().ViewTypeId);
        var members = _world.GetEntitiesInGroup(9)!;
        Assert.Equal(4, members.Count);
        // The configuration gives no sequence index, and -1 stands for none.
        Assert.All(members, member => Assert.Equal(-1, member.GetComponent<GroupComponent>().SequenceIndex));
        // All four squares share the group, but only the corner carries the collectable's
        // settings, so they must be looked for there.
        Assert.Equal([corner], members.Where(member => member.HasComponent<CollectableComponent>()));
    }

    [Fact]
    public void A_cupcake_tray_holds_its_cupcakes_in_its_corner()
    {
        Create("cupcake_tray", """{ "name": "multi_color", "color_indexes": [0, 2, 2] }""", sizeX: 2);

        // The tray covers two squares, yet only one entity holds the cupcakes. A colour listed
        // twice stays twice, one unit for each cupcake.
        var tray = Assert.Single(_world.GetEntitiesWithComponent<CupcakeTrayComponent>());
        Assert.Equal(tray, _world.GetCellAt(1, 1, GridLayer.Layer2));
        Assert.Equal([0, 2, 2], tray.GetComponent<CupcakeTrayComponent>().Units.Select(unit => unit.ColorIndex));
        Assert.NotNull(_world.GetCellAt(2, 1, GridLayer.Layer2));
    }

    [Fact]
    public void A_cow_locks_a_holder_slot()
    {
        var state = new VedevIvuveLevelState(LevelDifficulty.Normal);
        // Before a grid and a capacity are set, the usable capacity is 0 and asking for it does
        // not fail.
        Assert.Equal(0, state.UsableHolderCapacity);
        // The state shares the world the cows are created in, and this is how it learns of their
        // locks: `Create` gives the registry a different state.
        state.InitializeGrid(4, 4, _world);
        state.CurrentHolderCapacity.Value = 5;

        var cow = Create("cow", """{ "name": "holder_lock", "unlock_method": "collectable", "unlock_group_id": 9 }""")!;
        // This cow writes the method with a capital and names no group, and it adds no lock: one
        // slot of 5 is locked, leaving 4.
        Create("cow", """{ "name": "holder_lock", "unlock_method": "Collectable" }""");

        Assert.Equal(9, cow.GetComponent<HolderLockComponent>().UnlockGroupId);
        Assert.Equal((1, 4), (state.HolderSlotsLocked, state.UsableHolderCapacity));
    }

    [Fact]
    public void An_unknown_type_is_skipped_with_a_warning()
    {
        // The host has to exist before the call, because this warning goes to its log and not to
        // `_logger`.
        using var host = new HeadlessHost();

        // Type names are case-sensitive: "shooter" is known, "Shooter" is not.
        Assert.Null(Create("Shooter", ""));

        Assert.Contains(host.Logged, line => line.Text == "[EntityCreatorRegistry] Unknown element type: 'Shooter'");
        // The next entity gets id 1, which proves that the unknown type left none behind.
        Assert.Equal(1, _world.CreateEntity().Id);
    }

    /// <summary>
    /// An empty square gives 0, which cannot be mistaken for an entity since ids start at 1.
    /// </summary>
    private int IdAt(int x, int y, GridLayer layer) => _world.GetCellAt(x, y, layer)?.Id ?? 0;

    /// <summary>
    /// Takes elements separated by commas, without the brackets, and creates them in the order
    /// written.
    /// </summary>
    private void CreateAll(string elements)
    {
        foreach (var element in JsonConvert.DeserializeObject<List<EntityLayoutData>>($"[{elements}]")!)
            Create(element);
    }

    /// <summary>
    /// An empty text for the configurations becomes an empty list, not null.
    /// </summary>
    private Entity? Create(string type, string configurations, int sizeX = 1, int sizeY = 1) => Create(new EntityLayoutData
    {
        ElementType = type,
        Position = new EntityPosition { X = 1, Y = 1 },
        Components = JsonConvert.DeserializeObject<List<ComponentData>>($"[{configurations}]")!,
        SizeX = sizeX,
        SizeY = sizeY,
    });

    /// <summary>
    /// Each element gets a new level state, so the world is what elements of one test share, such
    /// as the groups they find each other by.
    /// </summary>
    private Entity? Create(EntityLayoutData element)
        => _registry.CreateEntity(element, _world, new VedevIvuveLevelState(LevelDifficulty.Hard));
}
