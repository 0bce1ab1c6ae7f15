namespace Oravine.Game.Events.Merge.Model;

/// <summary>Whether the player can reach an item.</summary>
public static class MergeGameItemAvailability
{
    public static bool IsAvailable(MergeGameEntity? entity) =>
        entity is { isOnBoard: true, isDestroyed: false, isCollected: false, isUnavailable: false, isCovered: false, hasLock: true, @lock.Type: CellType.Free };
}
