using Newtonsoft.Json;

namespace Oravine.Game.Puzzle.Model.Layout;

/// <summary>One element of a board: its type, its place and its configurations.</summary>
public sealed class EntityLayoutData
{
    [JsonProperty("element_type")]
    public string ElementType { get; set; } = "";

    [JsonProperty("position")]
    public EntityPosition? Position { get; set; }

    [JsonProperty("configurations", NullValueHandling = NullValueHandling.Ignore)]
    public List<ComponentData> Components { get; set; } = [];

    /// <summary>The cells that an area element covers; filled at level start from its "size" configuration.</summary>
    [JsonIgnore]
    public int SizeX { get; set; } = 1;

    [JsonIgnore]
    public int SizeY { get; set; } = 1;

    public EntityLayoutData Clone() => new()
    {
        ElementType = ElementType,
        Position = Position == null ? null : new EntityPosition { X = Position.X, Y = Position.Y },
        Components = Components.ConvertAll(component => component.Clone()),
        SizeX = SizeX,
        SizeY = SizeY,
    };
}

/// <summary>
/// A board cell, for an area its lowest left one; for a queue item, the column and the order in it (greatest y at the head).
/// </summary>
public sealed class EntityPosition
{
    [JsonProperty("x")]
    public int X { get; set; }

    [JsonProperty("y")]
    public int Y { get; set; }
}
