using Newtonsoft.Json;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Events.Expedition.Chapters;

public interface IInteractionInfo
{
    string? Type { get; }

    string? InteractionId { get; }

    int Points { get; }

    GenericRewardsData? Rewards { get; }

    string? AssetItem { get; }

    string? AssetBundleKey { get; }
}

/// <summary>The kinds of interactions that behave differently from others.</summary>
public static class InteractionTypes
{
    /// <summary>Ends a stage.</summary>
    public const string CompletionGate = "completion_gate";

    /// <summary>Leads to another chapter.</summary>
    public const string TeleportGate = "teleport_gate";

    public const string BonusGate = "bonus_gate";
    public const string Treasure = "treasure";
    public const string Obstacle = "obstacle";
    public const string ActivityObstacle = "activity_obstacle";

    /// <summary>An obstacle that takes several goes.</summary>
    public const string Upgradable = "upgradable";
}

/// <summary>Something on the map that the player pays for and opens.</summary>
public sealed class NonLinearInteractionData : IInteractionInfo
{
    [JsonProperty("id")]
    public string? InteractionId { get; set; }

    /// <summary>Towards the end of the stage.</summary>
    [JsonProperty("points")]
    public int Points { get; set; }

    [JsonProperty("clusterId")]
    public string? ClusterId { get; set; }

    [JsonProperty("stageId")]
    public string? StageId { get; set; }

    [JsonProperty("UIOptions")]
    public NonLinearExpeditionInteractionUIOptions? UIOptions { get; set; }

    /// <summary>One of <see cref="InteractionTypes"/>, or any other text for an ordinary one.</summary>
    [JsonProperty("type")]
    public string? Type { get; set; }

    /// <summary>None when it is free.</summary>
    [JsonProperty("cost")]
    public List<NonLinearInteractionCostData>? Cost { get; set; }

    /// <summary>What it opens.</summary>
    [JsonProperty("nextInteractions")]
    public List<NonLinearNextInteractionData>? NextInteractions { get; set; }

    [JsonProperty("rewards")]
    [JsonConverter(typeof(GenericRewardsJsonConverter))]
    public GenericRewardsData? Rewards { get; set; }

    [JsonProperty("clientOptions")]
    public Dictionary<string, string>? ClientOptions { get; set; }

    /// <summary>What opens it. Found when the chapter is entered.</summary>
    [JsonIgnore]
    public List<NonLinearInteractionData> PrerequisiteInteractions { get; } = [];

    [JsonIgnore]
    public string? AssetItem => UIOptions?.AssetItem;

    [JsonIgnore]
    public string? AssetBundleKey => UIOptions?.AssetBundleKey;
}

public sealed record NonLinearExpeditionInteractionUIOptions
{
    [JsonProperty("assetBundleKey")]
    public string? AssetBundleKey { get; set; }

    /// <summary>The item's name in its library.</summary>
    [JsonProperty("assetItem")]
    public string? AssetItem { get; set; }
}

public sealed record NonLinearInteractionCostData
{
    /// <summary>The currency.</summary>
    [JsonProperty("name")]
    public string? Name { get; set; }

    [JsonProperty("amount")]
    public long Amount { get; set; }
}

public sealed record NonLinearNextInteractionData
{
    [JsonProperty("id")]
    public string? Id { get; set; }

    [JsonProperty("chapterId")]
    public string? ChapterId { get; set; }
}

public sealed record NonLinearVisitedInteractionData
{
    [JsonProperty("id")]
    public string? Id { get; set; }
}

/// <summary>Whatever else an answer may bring.</summary>
public sealed record CommonResponsePayload;
