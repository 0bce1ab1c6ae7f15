namespace Oravine.Game.Puzzle.Model;

/// <summary>Marks a record that an entity may carry; an entity has at most one of each concrete type.</summary>
public interface IComponent;
