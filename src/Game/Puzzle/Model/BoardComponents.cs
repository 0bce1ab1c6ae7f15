namespace Oravine.Game.Puzzle.Model;

/// <summary>A board cell (y = 0 at the bottom); for a queue item, its column and its order there (greatest y at the head).</summary>
public sealed class PositionComponent : IComponent
{
    public int X { get; set; }
    public int Y { get; set; }
}

/// <summary>The layer that a board entity lies on; without one it lies on the first.</summary>
public sealed class GridLayerComponent : IComponent
{
    public GridLayer Layer { get; set; }
}

/// <summary>A colour, as an index into the level's available colours.</summary>
public sealed class ColorComponent : IComponent
{
    public int ColorIndex { get; set; }
}

/// <summary>The hits that a cell still takes.</summary>
public sealed class HealthComponent : IComponent
{
    public int Health { get; set; }
}

/// <summary>How a hit on a cell is applied.</summary>
public sealed class DamageComponent : IComponent
{
    public DamageType Type { get; set; }
}

public enum DamageType
{
    None = 0,
    DestroyCell = 1,
    DestroyTail = 2,
    DestroyHeadAndTail = 3,
    DestroyEntireGroup = 4,
    DestroyGroupWhenHealthDepleted = 5,
}

/// <summary>The group that an entity belongs to, and its place in the group's sequence.</summary>
public sealed class GroupComponent : IComponent
{
    public int GroupId { get; set; }
    public int SequenceIndex { get; set; }
}

/// <summary>The width in cells of a gate or colour-changing blocker.</summary>
public sealed class WidthComponent : IComponent
{
    public int Width { get; set; }
}

/// <summary>Names the template that draws the entity.</summary>
public sealed class ViewComponent : IComponent
{
    public string ViewTypeId { get; set; } = "";
}

/// <summary>The entity cannot be picked or hit until its lock is gone.</summary>
public sealed class LockedComponent : IComponent;

/// <summary>A cell whose colour is hidden until it is revealed.</summary>
public sealed class HiddenPixelComponent : IComponent;
