/*
 * Chooses by element type which of three creators builds an element, and passes on what it gives
 * back. Board cells and queue items return their entity. Areas return null after they have been
 * built, except the collectable one, which returns its corner. Null therefore doesn't mean failure
 * by itself: it also comes from a refused element and from an unknown type.
 */
using Oravine.Game.Base.Foundation;
using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Game.Puzzle.Model.Creation;

/// <summary>Hands each element to the creator of its type.</summary>
public sealed class EntityCreatorRegistry(ComponentParsersFactory parsers, ILogger logger) : IEntityCreatorRegistry
{
    /// <summary>
    /// The creators share one parser table and keep no state of their own, so a single instance of
    /// each serves every element and any world.
    /// </summary>
    private readonly BoardCellCreator _cells = new(parsers);
    private readonly AreaCreator _areas = new(parsers, logger);
    private readonly QueueItemCreator _queueItems = new(parsers, logger);

    /// <summary>
    /// The level state is read only for the difficulty, which picks the view of a plain shooter.
    /// </summary>
    public Entity? CreateEntity(EntityLayoutData element, VedevIvuveWorld world, VedevIvuveLevelState state)
    {
        switch (element.ElementType)
        {
            case ElementTypes.RegularCell: return _cells.CreateRegular(element, world);
            case ElementTypes.GateCell: return _cells.CreateGate(element, world);
            case ElementTypes.AccordionCell: return _cells.CreateAccordion(element, world);
            case ElementTypes.ChainCell: return _cells.CreateChain(element, world);
            case ElementTypes.MergedCell: return _cells.CreateMerged(element, world);
            case ElementTypes.ColorChangingCell: return _cells.CreateColorChanging(element, world);

            case ElementTypes.Chain: _areas.CreateChain(element, world); return null;
            case ElementTypes.RemovableWall: _areas.CreateRemovableWall(element, world); return null;
            case ElementTypes.BlockedArea: _areas.CreateBlockedArea(element, world); return null;
            case ElementTypes.CupcakeTray: _areas.CreateCupcakeTray(element, world); return null;
            // Null here means that the element has no group configuration; the creator has logged
            // it and made nothing.
            case ElementTypes.Ufo: return _areas.CreateCollectable(element, world);

            case ElementTypes.Shooter: return _queueItems.CreateShooter(element, world, state.LevelDifficulty);
            case ElementTypes.NestingJelly: return _queueItems.CreateNestingJelly(element, world);
            case ElementTypes.PairShooter: return _queueItems.CreatePairShooter(element, world);
            // Both kinds of key are built alike and differ only in their default view, which a
            // configured view replaces.
            case ElementTypes.Key: return _queueItems.CreateKey(element, world, ViewTypeIds.Key);
            case ElementTypes.RemovableWallKey: return _queueItems.CreateKey(element, world, ViewTypeIds.RemovableWallKey);
            case ElementTypes.QueueLock: return _queueItems.CreateLock(element, world);
            case ElementTypes.Firework: return _queueItems.CreateFirework(element, world);
            case ElementTypes.Cow: return _queueItems.CreateHolderLock(element, world);
        }

        // An unknown type costs only its own element, with a warning; a missing position, by
        // contrast, throws from the creator that reads it.
        Log.Warning($"[EntityCreatorRegistry] Unknown element type: '{element.ElementType}'");
        return null;
    }
}
