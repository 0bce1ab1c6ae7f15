using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Oravine.Game.Events.Merge.Model;

/// <summary>One kind of item on a merge board. What it can do follows from its capabilities; one that is absent counts as disabled.</summary>
public sealed class BoardItemData
{
    [JsonProperty("idCapability")] public ItemIdCapability? ItemIdCapability { get; set; }
    [JsonProperty("nameCapability")] public NameCapability? NameCapability { get; set; }
    [JsonProperty("assetCapability")] public AssetCapability? AssetCapability { get; set; }
    [JsonProperty("localizationCapability")] public LocalizationCapability? LocalizationCapability { get; set; }
    [JsonProperty("removeCapability")] public RemoveCapability? RemoveCapability { get; set; }
    [JsonProperty("mergeCapability")] public MergeCapability? MergeCapability { get; set; }
    [JsonProperty("interactionConstraintCapability")] public InteractionConstraintCapability? InteractionConstraintCapability { get; set; }
    [JsonProperty("resourceCapability")] public ResourceCapability? ResourceCapability { get; set; }
    [JsonProperty("collectableCapability")] public CollectableCapability? CollectableCapability { get; set; }
    [JsonProperty("spawnCapability")] public SpawnCapability? SpawnCapability { get; set; }
    [JsonProperty("produceCapability")] public ProduceCapability? ProduceCapability { get; set; }
    [JsonProperty("upgradeItemCapability")] public UpgradeItemCapability? UpgradeItemCapability { get; set; }
}

public abstract class BaseCapability
{
    [JsonProperty("enabled")] public bool Enabled { get; set; }
}

public sealed class ItemIdCapability : BaseCapability
{
    [JsonProperty("id")] public string? Id { get; set; }
}

public sealed class NameCapability : BaseCapability
{
    [JsonProperty("name")] public string? Name { get; set; }
}

public sealed class AssetCapability : BaseCapability
{
    [JsonProperty("assetKey")] public string? AssetKey { get; set; }
}

public sealed class LocalizationCapability : BaseCapability
{
    [JsonProperty("localizationKey")] public string? LocalizationKey { get; set; }
}

/// <summary>The player may delete the item.</summary>
public sealed class RemoveCapability : BaseCapability
{
    [JsonProperty("isRemovable")] public bool IsRemovable { get; set; }
}

public sealed class MergeCapability : BaseCapability
{
    [JsonProperty("mergeType")] public MergeType MergeType { get; set; }

    /// <summary>The only partner of an item whose type is <see cref="MergeType.SpecificItem"/>.</summary>
    [JsonProperty("specificMergeItem")] public string? SpecificMergeItem { get; set; }
}

/// <summary>Not used when an item is made: whether it can be dragged follows from the lock of its cell.</summary>
public sealed class InteractionConstraintCapability : BaseCapability
{
    [JsonProperty("disableDragging")] public bool DisableDragging { get; set; }
}

/// <summary>The item pays rewards when it is collected.</summary>
public sealed class ResourceCapability : BaseCapability
{
    /// <summary>Rewards as the backend writes them everywhere. The rules only ask whether there are any.</summary>
    [JsonProperty("rewards")] public JToken? Rewards { get; set; }
}

/// <summary>Decides over the resource capability whether the item can be collected.</summary>
public sealed class CollectableCapability : BaseCapability
{
    [JsonProperty("isCollectable")] public bool IsCollectable { get; set; }
}

/// <summary>The item releases others: by itself, or when it is tapped.</summary>
public sealed class SpawnCapability : BaseCapability
{
    [JsonProperty("items")] public List<SpawnItemData>? Items { get; set; }
    [JsonProperty("type")] public SpawnerType Type { get; set; }
}

/// <summary>The item makes others for energy.</summary>
public sealed class ProduceCapability : BaseCapability
{
    [JsonProperty("items")] public List<ProduceItemData>? Items { get; set; }
}

/// <summary>The item is collected like a resource, and raises the producer's tier.</summary>
public sealed class UpgradeItemCapability : BaseCapability;
