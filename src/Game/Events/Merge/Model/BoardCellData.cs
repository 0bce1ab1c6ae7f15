using Newtonsoft.Json;

namespace Oravine.Game.Events.Merge.Model;

/// <summary>A cell of the board as it was authored, with the item that starts on it.</summary>
public sealed class BoardCellData
{
    [JsonProperty("type")] public CellType Type { get; set; }
    [JsonProperty("itemId")] public string? ItemId { get; set; }

    /// <summary>The hidden area of the cell, from 1; 0 for none.</summary>
    [JsonProperty("areaIndex")] public int AreaIndex { get; set; }
}

/// <summary>The lock of a cell, and of the item on it. A merge beside a box opens it.</summary>
public enum CellType { Free = 0, Locked = 1, Box = 2, LockedBox = 3 }

/// <summary>With what an item merges. Only <see cref="Same"/> and <see cref="SpecificItem"/> ever lead to a merge.</summary>
public enum MergeType { Same = 0, AnyItemOnly = 1, None = 2, SpecificItem = 3, Splitter = 4 }

/// <summary>What becomes of an empty spawner: it leaves the board, or stays as an ordinary item.</summary>
public enum SpawnerType { Spawner = 0, MergeItem = 1 }
