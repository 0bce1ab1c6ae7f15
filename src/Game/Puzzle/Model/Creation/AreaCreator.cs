/*
 * Covers a rectangle of the board with entities that share one group id. Cells yields the
 * positions, corner first, and for each of them an entity is made, entered into the group and put
 * on the board. Locked areas go through CreateCell; a collectable builds its own cells, which
 * carry WaitsForOverlayRemovalComponent instead of LockedComponent. No state is kept between
 * calls: the result lives in the world's entities, groups and grid. Components are added before
 * Place, because it reads the position and takes the layer from the entity.
 */
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Game.Puzzle.Model.Creation;

/// <summary>Makes the elements that cover an area: one entity for each cell, column by column, joined by the element's group.</summary>
internal sealed class AreaCreator(ComponentParsersFactory parsers, ILogger logger)
{
    public void CreateChain(EntityLayoutData element, VedevIvuveWorld world)
        => CreateLockedCells(element, world, GridLayer.Layer2, ViewTypeIds.Chain);

    /// <summary>A wall stands on the board itself, in the place of its cells.</summary>
    public void CreateRemovableWall(EntityLayoutData element, VedevIvuveWorld world)
        => CreateLockedCells(element, world, GridLayer.Layer1, ViewTypeIds.RemovableWall);

    /// <summary>
    /// Takes the size straight from the element, not through ReadSize: a size configuration changes
    /// nothing here, and a SizeX or SizeY of 0 yields no cells.
    /// </summary>
    public void CreateBlockedArea(EntityLayoutData element, VedevIvuveWorld world)
    {
        var groupId = GroupIdOf(element);
        foreach (var position in Cells(element, element.SizeX, element.SizeY))
            CreateCell(world, position, groupId, GridLayer.Layer2, ViewTypeIds.BlockedArea);
    }

    public void CreateCupcakeTray(EntityLayoutData element, VedevIvuveWorld world)
    {
        List<int> colors = [];
        // A later multi-colour configuration replaces the list of an earlier one; with none the
        // list stays empty and the tray gets no units.
        foreach (var configuration in element.Components)
            if (configuration.Name == ConfigurationNames.MultiColor
                && configuration.Properties.GetValueOrDefault("color_indexes") is JArray indexes)
                colors = indexes.ToObject<List<int>>()!;

        var groupId = GroupIdOf(element);
        var isCorner = true;
        foreach (var position in Cells(element, element.SizeX, element.SizeY))
        {
            var entity = CreateCell(world, position, groupId, GridLayer.Layer2, ViewTypeIds.CupcakeTrayBlocker);
            // Only the first cell, the corner, holds the units, one for each index in order,
            // duplicates included: [2, 2, 5] makes three units.
            if (isCorner && colors.Count > 0)
                world.Add(entity, new CupcakeTrayComponent { Units = colors.ConvertAll(color => new CupcakeUnit { ColorIndex = color }) });
            isCorner = false;
        }
    }

    /// <summary>Something to collect; its corner carries the view and the configurations.</summary>
    public Entity? CreateCollectable(EntityLayoutData element, VedevIvuveWorld world)
    {
        var parsed = parsers.ParseAll(element);
        // Checked before any entity is made, so a refused element leaves nothing in the world. A
        // group configuration without group_id passes with -1, and JoinGroup then does nothing.
        if (parsed.OfType<GroupComponent>().FirstOrDefault() is not { } group)
        {
            logger.Error($"'{element.ElementType}' needs a blocker_group config; element skipped.", "CollectableCreator");
            return null;
        }

        Entity? corner = null;
        foreach (var position in Cells(element, Math.Max(element.SizeX, 1), Math.Max(element.SizeY, 1)))
        {
            var entity = world.CreateWith(position, new WaitsForOverlayRemovalComponent());
            if (corner == null)
            {
                corner = entity;
                world.Add(entity, new ViewComponent { ViewTypeId = ViewTypeIds.CollectableUfo });
                // Added after the default view, so a configured view replaces it. JoinGroup in
                // turn replaces the parsed group component when the id is not negative.
                world.Add(entity, [.. parsed]);
            }
            JoinGroup(world, entity, group.GroupId);
            world.Place(entity);
        }
        return corner;
    }

    private void CreateLockedCells(EntityLayoutData element, VedevIvuveWorld world, GridLayer layer, string viewTypeId)
    {
        var (width, height) = ReadSize(element);
        var groupId = GroupIdOf(element);
        // The last colour configuration counts, as it would if the parsed components were added to
        // an entity; without one the index is 0.
        var colorIndex = parsers.ParseAll(element).OfType<ColorComponent>().LastOrDefault()?.ColorIndex ?? 0;
        foreach (var position in Cells(element, width, height))
            world.Add(CreateCell(world, position, groupId, layer, viewTypeId), new ColorComponent { ColorIndex = colorIndex });
    }

    private static Entity CreateCell(VedevIvuveWorld world, PositionComponent position, int groupId, GridLayer layer, string viewTypeId)
    {
        var entity = world.CreateWith(
            position,
            new GridLayerComponent { Layer = layer },
            new LockedComponent(),
            new DamageComponent { Type = DamageType.None },
            new ViewComponent { ViewTypeId = viewTypeId });
        JoinGroup(world, entity, groupId);
        world.Place(entity);
        return entity;
    }

    private static void JoinGroup(VedevIvuveWorld world, Entity entity, int groupId)
    {
        if (groupId < 0)
            return;
        // Replaces a group component that the entity already has, so a configured sequence_index
        // is lost here.
        world.Add(entity, new GroupComponent { GroupId = groupId, SequenceIndex = -1 });
        world.RegisterEntityToGroup(groupId, entity);
    }

    private static int GroupIdOf(EntityLayoutData element)
        => element.Components.FindLast(data => data.Name == ConfigurationNames.BlockerGroup)?.GetProperty("group_id", -1) ?? -1;

    /// <summary>
    /// Each side is at least 1 by the element's own fields, and a size configuration then overrides
    /// the sides it names: SizeX 0 and SizeY 2 with a size of only x = 3 give 3 by 2.
    /// </summary>
    private static (int Width, int Height) ReadSize(EntityLayoutData element)
    {
        var (width, height) = (Math.Max(element.SizeX, 1), Math.Max(element.SizeY, 1));
        foreach (var configuration in element.Components)
            if (configuration.Name == ConfigurationNames.Size && configuration.Properties.GetValueOrDefault("size") is JObject size)
                (width, height) = (size.Value<int?>("x") ?? width, size.Value<int?>("y") ?? height);
        return (width, height);
    }

    /// <summary>
    /// From corner (4, 2), a width of 2 and a height of 2 give (4, 2), (4, 3), (5, 2), (5, 3).
    /// Callers rely on the corner coming first. The position is read when the walk starts, so a
    /// missing one throws before the first entity is made.
    /// </summary>
    private static IEnumerable<PositionComponent> Cells(EntityLayoutData element, int width, int height)
    {
        var corner = element.ReadPosition();
        for (var x = 0; x < width; x++)
            for (var y = 0; y < height; y++)
                yield return new PositionComponent { X = corner.X + x, Y = corner.Y + y };
    }
}
