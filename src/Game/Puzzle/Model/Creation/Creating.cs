using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Game.Puzzle.Model.Creation;

/// <summary>The steps that all creators share.</summary>
internal static class Creating
{
    public static PositionComponent ReadPosition(this EntityLayoutData element)
        => element.Position is { } position
            ? new PositionComponent { X = position.X, Y = position.Y }
            : throw new InvalidDataException($"An element of type '{element.ElementType}' has no position");

    /// <summary>Makes an entity. Of two components of one type the later stays, so a configuration replaces what is given before it.</summary>
    public static Entity CreateWith(this VedevIvuveWorld world, params ReadOnlySpan<IComponent> components)
    {
        var entity = world.CreateEntity();
        world.Add(entity, components);
        return entity;
    }

    public static void Add(this VedevIvuveWorld world, Entity entity, params ReadOnlySpan<IComponent> components)
    {
        foreach (var component in components)
            world.AddComponentToEntity(entity.Id, component);
    }

    /// <summary>Puts an entity into its cell of the board.</summary>
    public static void Place(this VedevIvuveWorld world, Entity entity)
    {
        var position = entity.GetComponent<PositionComponent>();
        world.SetCellAt(position.X, position.Y, entity.Id, VedevIvuveWorld.LayerOf(entity));
    }

    /// <summary>Enters an entity into its group, if it has one; a negative group id means none.</summary>
    public static bool JoinGroup(this VedevIvuveWorld world, Entity entity)
    {
        if (!entity.TryGetComponent<GroupComponent>(out var group) || group.GroupId < 0)
            return false;
        world.RegisterEntityToGroup(group.GroupId, entity);
        return true;
    }
}
