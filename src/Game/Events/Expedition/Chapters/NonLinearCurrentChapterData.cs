/*
 * Holds the chapter that is played as it is read from JSON, and offers its stages and interactions
 * through interfaces as well. The setters of Stages and Interactions fill the interface lists, and
 * setting a stage's id works out its index through InteractionInfoHelper.
 */
using Newtonsoft.Json;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Events.Expedition.Chapters;

/// <summary>The chapter that is played, with all that is in it.</summary>
public interface ICurrentChapterInfo
{
    string? ChapterId { get; }

    List<IStageInfo> StagesInfo { get; }

    List<IInteractionInfo> InteractionsInfo { get; }
}

public sealed class NonLinearCurrentChapterData : ICurrentChapterInfo
{
    [JsonProperty("id")]
    public string? Id { get; set; }

    [JsonProperty("stages")]
    public List<NonLinearStageData>? Stages
    {
        get;
        // A list of the concrete type can't serve as a list of the interface, so the items are
        // copied into a new one. Items added to Stages later don't reach StagesInfo; only setting
        // the property again does. Null gives an empty list.
        set => (field, StagesInfo) = (value, [.. value ?? []]);
    }

    [JsonProperty("interactions")]
    public List<NonLinearInteractionData>? Interactions
    {
        get;
        set => (field, InteractionsInfo) = (value, [.. value ?? []]);
    }

    [JsonProperty("theme")]
    public LiveOpThemeData? Theme { get; set; }

    [JsonProperty("nextChapterTheme")]
    public LiveOpThemeData? NextChapterTheme { get; set; }

    [JsonIgnore]
    public List<IStageInfo> StagesInfo { get; set; } = [];

    [JsonIgnore]
    public List<IInteractionInfo> InteractionsInfo { get; set; } = [];

    [JsonIgnore]
    public string? ChapterId => Id;

    [JsonIgnore]
    public string? StageID => Id;

    [JsonIgnore]
    public string? RoadID => Id;

    [JsonIgnore]
    public string? DeepIndex => Id;
}

public interface IStageInfo
{
    /// <summary>From 1.</summary>
    int Index { get; }

    GenericRewardsData? Rewards { get; }
}

public abstract class BaseStageData : IStageInfo
{
    /// <summary>Chapter and stage, as in c1_s2. Tells the index.</summary>
    [JsonIgnore]
    public string? FullStageId
    {
        get;
        // For c1_s2 the index is 2. An empty id gives 1 without a report, and an id that was never
        // set leaves 0.
        set => (field, Index) = (value, string.IsNullOrEmpty(value) ? 1 : InteractionInfoHelper.ToStageIdNumeric(value));
    }

    [JsonIgnore]
    public int Index { get; set; }

    [JsonProperty("stageRewards")]
    [JsonConverter(typeof(GenericRewardsJsonConverter))]
    public GenericRewardsData? Rewards { get; set; }
}

public sealed class NonLinearStageData : BaseStageData
{
    [JsonProperty("id")]
    public string? Id
    {
        // Passes the id on, which also sets the index; it is read back through FullStageId.
        set => FullStageId = value;
    }
}
