/*
 * Describes one entry of the chapter list as it comes in JSON, with its status, its size and the
 * chapters after it. Code that only needs the common facts can go through IChapterInfo, or through
 * INonLinearChapterInfo when it needs the status too.
 */
using System.Runtime.Serialization;
using Newtonsoft.Json;
using Newtonsoft.Json.Converters;

namespace Oravine.Game.Events.Expedition.Chapters;

/// <summary>How far the player has come with a chapter.</summary>
[JsonConverter(typeof(StringEnumConverter))]
public enum NonLinearChapterInfoStatus
{
    /// <summary>
    /// Also what a chapter has when its JSON brings no status. A text that matches no member makes
    /// the converter throw instead, so a new status must be added here before it is sent.
    /// </summary>
    Unknown = 0,
    [EnumMember(Value = "unreached")] Unreached = 1,
    [EnumMember(Value = "reached")] Reached = 2,
    [EnumMember(Value = "opened")] Opened = 3,
    [EnumMember(Value = "completed")] Completed = 4,
}

/// <summary>A chapter in the list of all.</summary>
public interface IChapterInfo
{
    string? ChapterId { get; }

    int StagesAmount { get; }

    string? AssetKey { get; }
}

public interface INonLinearChapterInfo : IChapterInfo
{
    NonLinearChapterInfoStatus Status { get; }
}

public sealed record NonLinearChapter : INonLinearChapterInfo
{
    /// <summary>Also the first part of the ids of its interactions.</summary>
    [JsonProperty("id")]
    public string? ChapterId { get; set; }

    [JsonProperty("stagesAmount")]
    public int StagesAmount { get; set; }

    [JsonProperty("status")]
    public NonLinearChapterInfoStatus Status { get; set; }

    [JsonProperty("UIOptions")]
    public NonLinearExpeditionChapterUIOptions? ChapterUIOptions { get; set; }

    [JsonProperty("nextChapters")]
    public List<string>? NextChapters { get; set; }

    [JsonProperty("achievementId")]
    public string? AchievementId { get; set; }

    /// <summary>
    /// Lifted out of the UI options for IChapterInfo, and null when there are none.
    /// </summary>
    [JsonIgnore]
    public string? AssetKey => ChapterUIOptions?.ChapterAssetKey;
}

public sealed record NonLinearExpeditionChapterUIOptions
{
    [JsonProperty("chapterAssetKey")]
    public string? ChapterAssetKey { get; set; }
}
