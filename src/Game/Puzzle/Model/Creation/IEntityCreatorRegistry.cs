using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Game.Puzzle.Model.Creation;

/// <summary>Turns the elements of a board document, or ones made during play, into entities.</summary>
public interface IEntityCreatorRegistry
{
    /// <summary>
    /// Creates an element's entities. Gives back its entity, for a collectable that of its corner;
    /// null for other areas, and for an element that was refused.
    /// </summary>
    Entity? CreateEntity(EntityLayoutData element, VedevIvuveWorld world, VedevIvuveLevelState state);
}
