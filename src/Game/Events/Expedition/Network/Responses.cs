using Newtonsoft.Json;
using Oravine.Game.Events.Expedition.Chapters;
using Oravine.Game.Events.Expedition.Models;

namespace Oravine.Game.Events.Expedition.Network;

/// <summary>What every answer to a run may carry.</summary>
public abstract class ExpeditionResponseData
{
    [JsonProperty("commonResponses")]
    public List<CommonResponsePayload>? CommonResponses { get; set; }

    /// <summary>Of the event.</summary>
    [JsonProperty("remainingSeconds")]
    public long RemainingSeconds { get; set; } = ExpeditionEventModel.IGNORE_REMAINING_SECONDS;
}

public sealed class ExpeditionExitResponseData : ExpeditionResponseData;

/// <summary>An interaction was paid for and done.</summary>
public sealed class NonLinearExpeditionProgressResponseData : ExpeditionResponseData
{
    [JsonProperty("rewardsIds")]
    public List<string>? GenericRewardsIdsToCollectImmediately { get; set; }

    /// <summary>The one that was asked for, and what it completed with it.</summary>
    [JsonProperty("completedInteractions")]
    public List<string>? CompletedInteractions { get; set; }

    /// <summary>No stage of the chapter is left.</summary>
    [JsonProperty("completed")]
    public bool Completed { get; set; }
}

/// <summary>A chapter, and how far the player has come in it.</summary>
public sealed class NonLinearExpeditionStateResponseData : ExpeditionResponseData
{
    [JsonProperty("completed")]
    public bool Completed { get; set; }

    [JsonProperty("chaptersInfo")]
    public List<NonLinearChapter>? ChaptersInfo { get; set; }

    [JsonProperty("completedInteractions")]
    public List<string>? CompletedInteractions { get; set; }

    /// <summary>Where the player stands when nothing newer is known.</summary>
    [JsonProperty("fallbackCurrentInteractionId")]
    public string? FallbackCurrentInteractionId { get; set; }

    [JsonProperty("startInteractionId")]
    public string? StartInteractionId { get; set; }

    [JsonProperty("accumulationBarId")]
    public string? AccumulationBarsId { get; set; }

    [JsonProperty("currentChapterInfo")]
    public NonLinearCurrentChapterData? CurrentChapterInfo { get; set; }
}
