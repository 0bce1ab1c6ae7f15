namespace Oravine.Game.Events.Merge.Model;

/// <summary>Answers what lies on a board. Lists are new ones, oldest entity first; without a predicate all take part.</summary>
public interface IMergeGameQuery
{
    List<MergeGameEntity> GetAllItemsEntities(Func<MergeGameEntity, bool>? predicate = null);

    List<MergeGameEntity> GetAllCellEntities(Func<MergeGameEntity, bool>? predicate = null);

    MergeGameEntity? GetItemEntityByPosition(BoardElementPosition position, Func<MergeGameEntity, bool>? predicate = null);

    /// <summary>Finds items that have left play, too.</summary>
    MergeGameEntity? GetItemEntityByEntityId(int id, Func<MergeGameEntity, bool>? predicate = null);

    /// <summary>Finds items that have left play, too.</summary>
    MergeGameEntity? GetItemEntityByItemId(string id, Func<MergeGameEntity, bool>? predicate = null);

    MergeGameEntity? GetCellEntityByPosition(BoardElementPosition position, Func<MergeGameEntity, bool>? predicate = null);

    MergeGameEntity? GetFirstItemEntity(Func<MergeGameEntity, bool>? predicate = null);

    MergeGameEntity? GetFirstCellEntity(Func<MergeGameEntity, bool>? predicate = null);

    List<MergeGameEntity> GetCollectedResourcesEntities(Func<MergeGameEntity, bool>? predicate = null);

    /// <summary>What the player could still collect.</summary>
    List<MergeGameEntity> GetUnclaimedResourcesEntities(Func<MergeGameEntity, bool>? predicate = null);

    /// <summary>Finds those beside the board, too.</summary>
    List<MergeGameEntity> GetSpawnersEntities(Func<MergeGameEntity, bool>? predicate = null);

    /// <summary>Finds those beside the board, too.</summary>
    List<MergeGameEntity> GetProducerEntities(Func<MergeGameEntity, bool>? predicate = null);

    List<MergeGameEntity> GetLockedItemsEntities();

    List<MergeGameEntity> GetLockedBoxEntities();

    /// <summary>Whether a new item can go there.</summary>
    bool IsEmptyCell(BoardElementPosition position);

    bool IsAreaCovered(int areaIndex);

    /// <summary>The next area to open; <see cref="int.MaxValue"/> and false when all are open.</summary>
    bool TryGetLowestCoveredAreaIndex(out int areaIndex);

    /// <summary>How many of each item lie on the board.</summary>
    Dictionary<string, int> GetBoardItemsMap();
}
