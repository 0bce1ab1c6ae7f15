using Newtonsoft.Json;

namespace Oravine.Game.Events.Merge.Model;

/// <summary>A member of a merge chain. The order of the list counts, lowest first, not the index.</summary>
public sealed class ChainItemData
{
    [JsonProperty("index")] public int Index { get; set; }
    [JsonProperty("itemId")] public string? ItemId { get; set; }

    /// <summary>Another name of the item id in what is read; "itemId" wins.</summary>
    [JsonProperty("id")] public string? IdAlias { set => ItemId = string.IsNullOrEmpty(ItemId) ? value : ItemId; }
}
