namespace Oravine.Game.Events.Merge.Model;

/// <summary>An item was dragged to an empty cell.</summary>
public sealed record MoveData(MergeGameEntity Entity, BoardElementPosition OldPosition, BoardElementPosition NewPosition);

/// <summary>Two items changed places.</summary>
public sealed record SwapData(MergeGameEntity Entity1, MergeGameEntity Entity2);

/// <summary>A producer put a new item on the board.</summary>
public sealed record ProduceData(MergeGameEntity Producer, MergeGameEntity ProducedEntity);

/// <summary>A spawner released items, listed in the order of their cells.</summary>
public sealed record SpawnData(
    MergeGameEntity SpawnerEntity, IReadOnlyList<MergeGameEntity> SpawnedEntities, bool SpawnerIsCreatedByProducerInCurrentSimulation);

/// <summary>Two items became one, and the locks of the neighbours loosened.</summary>
public sealed record MergeData(
    MergeGameEntity Entity1, MergeGameEntity Entity2, MergeGameEntity Result, IReadOnlyList<MergeGameEntity> UnlockedEntities);

/// <summary>A hint points at two items to merge, or at one element alone.</summary>
public sealed record HintActivatedData(MergeGameEntity Entity1, MergeGameEntity? Entity2);

public sealed record HintDeactivatedData(IReadOnlyList<MergeGameEntity> Entities);

/// <summary>The element that the info line speaks of: an item, an empty cell, or nothing.</summary>
public sealed record MergeGameElementInfoData(MergeGameEntity? Entity, bool IsMaxLevel);

/// <summary>The window moved up to a new top row, and took items from the rows that it left.</summary>
public sealed record BoardScrollData(int IncomingRow, IReadOnlyList<MergeGameEntity> SweptItems);

public sealed record ClickData(BoardElementPosition Position, ClickSource Source);

/// <summary>Who clicked: the player, or the board itself, which selects what has just landed.</summary>
public enum ClickSource { Player = 0, Auto = 1 }

/// <summary>A drag. It has no end when it begins, nor when it ends beside the board; one that was cut off ends where it began.</summary>
public sealed record DragData(BoardElementPosition StartPosition, BoardElementPosition? EndPosition);
