/*
 * Builds one entity for an element and puts it into its cell. Each public method gives Create the
 * defaults of its kind; Create adds the parsed configurations after them, so these win, and then
 * places the entity. The grouped kinds go on to join the group that the configuration named. A
 * colour-changing cell also takes its starting colour from the phases of itself or its group,
 * which makes the order in which members are created matter.
 */
using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Game.Puzzle.Model.Creation;

/// <summary>Makes the elements that are one cell of the board; a blocker of several cells is joined by its group.</summary>
internal sealed class BoardCellCreator(ComponentParsersFactory parsers)
{
    /// <summary>A plain cell never joins a group, even when it names one.</summary>
    public Entity CreateRegular(EntityLayoutData element, VedevIvuveWorld world)
        => Create(element, world, new DamageComponent { Type = DamageType.DestroyCell });

    public Entity CreateGate(EntityLayoutData element, VedevIvuveWorld world) => CreateGrouped(element, world,
        new DamageComponent { Type = DamageType.DestroyTail },
        new ViewComponent { ViewTypeId = ViewTypeIds.Gate });

    public Entity CreateAccordion(EntityLayoutData element, VedevIvuveWorld world) => CreateGrouped(element, world,
        new DamageComponent { Type = DamageType.DestroyTail },
        new HealthComponent { Health = 1 });

    /// <summary>
    /// The layer has to be among the defaults, since Create places the entity before it returns. No
    /// parser makes a layer component, so a configuration can't move the chain to another layer.
    /// </summary>
    public Entity CreateChain(EntityLayoutData element, VedevIvuveWorld world) => CreateGrouped(element, world,
        new GridLayerComponent { Layer = GridLayer.Layer2 },
        new LockedComponent(),
        new DamageComponent { Type = DamageType.None });

    /// <summary>
    /// A health of 1 holds only when no health is configured.
    /// </summary>
    public Entity CreateMerged(EntityLayoutData element, VedevIvuveWorld world) => CreateGrouped(element, world,
        new DamageComponent { Type = DamageType.DestroyGroupWhenHealthDepleted },
        new HealthComponent { Health = 1 });

    public Entity CreateColorChanging(EntityLayoutData element, VedevIvuveWorld world)
    {
        var entity = Create(element, world,
            new DamageComponent { Type = DamageType.DestroyTail },
            new ViewComponent { ViewTypeId = ViewTypeIds.ColorChangingBlocker });
        // JoinGroup must run first: it proves that there is a group id to look up and registers
        // the cell, so the group exists when FindPhases asks for it. The colour of the first phase
        // replaces a configured colour. Without a group or any phases, the configured colour
        // stays.
        if (world.JoinGroup(entity) && FindPhases(entity, world) is [var first, ..])
            world.AddComponentToEntity(entity.Id, new ColorComponent { ColorIndex = first.ColorIndex });
        return entity;
    }

    // A cell without phases of its own takes those of the first member before it that has some.
    private static List<ColorPhase>? FindPhases(Entity entity, VedevIvuveWorld world)
    {
        // A phases component of its own ends the search even when its list is empty.
        if (entity.TryGetComponent<ColorPhasesComponent>(out var own))
            return own.Phases;
        foreach (var member in world.GetEntitiesInGroup(entity.GetComponent<GroupComponent>().GroupId)!)
            if (member.TryGetComponent<ColorPhasesComponent>(out var phases) && phases.Phases.Count > 0)
                return phases.Phases;
        return null;
    }

    private Entity CreateGrouped(EntityLayoutData element, VedevIvuveWorld world, params ReadOnlySpan<IComponent> own)
    {
        var entity = Create(element, world, own);
        world.JoinGroup(entity);
        return entity;
    }

    private Entity Create(EntityLayoutData element, VedevIvuveWorld world, params ReadOnlySpan<IComponent> own)
    {
        // Position and configurations are read before the entity is made, so an element that
        // throws on either leaves no half-built entity in the world.
        var position = element.ReadPosition();
        var parsed = parsers.ParseAll(element);
        var entity = world.CreateWith(position);
        world.Add(entity, own);
        world.Add(entity, [.. parsed]);
        world.Place(entity);
        return entity;
    }
}
