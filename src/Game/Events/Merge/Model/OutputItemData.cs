using MessagePack;
using Newtonsoft.Json;

namespace Oravine.Game.Events.Merge.Model;

/// <summary>An output of a producer, with how often a cycle holds it and how often the running cycle has made it.</summary>
[MessagePackObject]
public sealed class ProduceItemData
{
    [Key(0), JsonProperty("itemId")] public string? ItemId { get; set; }
    [Key(1), JsonProperty("numItemsInCycle")] public int NumItemsInCycle { get; set; } = 1;
    [Key(2), JsonIgnore] public int ProducedInCycle { get; set; }

    public ProduceItemData Clone() => (ProduceItemData)MemberwiseClone();
}

/// <summary>An output of a spawner, with how many of it are left.</summary>
[MessagePackObject]
public sealed class SpawnItemData
{
    [Key(0), JsonProperty("itemId")] public string? ItemId { get; set; }
    [Key(1), JsonProperty("numItemsInCycle")] public int NumItemsInCycles { get; set; }

    public SpawnItemData Clone() => (SpawnItemData)MemberwiseClone();
}
