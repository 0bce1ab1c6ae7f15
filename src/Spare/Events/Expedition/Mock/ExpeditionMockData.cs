/*
 * Makes up an expedition in two forms: typed objects, gathered in Instance, and JSON texts, which
 * the parsing methods turn into the same kinds of objects. The details of a chapter take the
 * second way: their texts are written when an instance is made, and GetChapterConfigDataMock
 * parses one with each call. The writing and the reading methods share their keys, so a key
 * renamed on one side has to be renamed on the other. Interactions refer to each other by ids such
 * as c1_s1_r1_i8_d1, which are put together in more than one place and have to agree.
 */
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Expedition.Chapters;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Events.Expedition.Mock;

/// <summary>A made-up expedition, for work on the game without any backend. Whatever it reads gets the same reward and cost.</summary>
public sealed class ExpeditionMockData(
    List<NonLinearChapter> expeditionChaptersConfigs, string currentInteractionId, string currentChapterId, ExpeditionLiveOpData expeditionLiveOpData,
    List<string> completedInteractions, string accumulationBarsId)
{
    private const string FirstChapter = "c1";
    private const string SecondChapter = "c2";
    /// <summary>
    /// In milliseconds: the bridge subtracts the server's time in milliseconds from it.
    /// </summary>
    private const long EndDate = 1736124000000;

    /// <summary>
    /// The position makes the chapter: the first look belongs to c1, the eighth to c8. Looks may
    /// repeat, since ids come from the position. One more entry adds a chapter both to Instance and
    /// to LiveOpDataJson.
    /// </summary>
    private static readonly string[] Looks = ["tutorial", "lava", "fantasy", "winter", "desert", "winter", "fantasy", "fantasy"];

    private static readonly string[] BundleNames =
    [
        "navigation-helper", "hud", "main-character", "final-stage-completed-popup", "chapter-completed-popup", "chapter-transition-popup", "sound-track", "map-popup",
        "library-rewards", "library-gates", "chapter-map-configuration", "badge", "curtain-transition-popup",
    ];

    /// <summary>
    /// Holds the texts, not parsed objects, so each reader gets objects of its own and can change
    /// them without touching the next reader's.
    /// </summary>
    private readonly Dictionary<string, string> _chapters = new() { [FirstChapter] = ChapterDataJson(), [SecondChapter] = Chapter2DataJson() };

    /// <summary>One for the whole process; whatever is done to its lists stays.</summary>
    public static ExpeditionMockData Instance => field ??= new(
        [.. Looks.Select(MakeChapter)], "c1_s1_r1_i8_d1", FirstChapter, new() { EventId = "ExpeditionMock", EndDate = EndDate },
        [.. Enumerable.Range(1, 8).Select(number => $"c1_s1_r1_i{number}_d1")], "WishIKnew");

    /// <summary>
    /// The list that was passed in, not a copy; the bridge hands the same one on in its answers.
    /// </summary>
    public List<NonLinearChapter> ExpeditionChaptersConfigs { get; } = expeditionChaptersConfigs;

    public string CurrentInteractionId { get; } = currentInteractionId;

    public string CurrentChapterId { get; } = currentChapterId;

    public ExpeditionLiveOpData ExpeditionLiveOpData { get; } = expeditionLiveOpData;

    public List<string> CompletedInteractions { get; } = completedInteractions;

    public string AccumulationBarsId { get; } = accumulationBarsId;

    public List<LiveOpThemeAssetData> ExpeditionLiveOpAssets { get; } = [.. BundleNames.Select(name => new LiveOpThemeAssetData(name, "themes/expedition.bundle"))];

    public List<LiveOpThemeAssetData> ExpeditionChaptersAssets { get; } =
        [new("library", "themes/chapter-orchard.bundle"), new("chapter", "themes/chapter-orchard.bundle")];

    public static string ChapterDataJson() => WriteChapter(FirstChapter, 25);

    public static string Chapter2DataJson() => WriteChapter(SecondChapter, 23);

    /// <summary>
    /// The bare list, without currentChapterInfo around it. ParseList reads this form,
    /// GetChapterConfigData the one from WriteChapter.
    /// </summary>
    public static string InteractionsList() => Json.Write(new { interactions = MakeInteractions(FirstChapter, 8) });

    /// <summary>
    /// The chapters get the same ids, looks and stage counts as those of Instance, and each also
    /// names the one after it: c1 leads to c2, while c8 leads nowhere. Only the first is opened.
    /// </summary>
    public static string LiveOpDataJson() => Json.Write(new
    {
        events = new[]
        {
            new
            {
                eventId = "ExpeditionMock",
                eventType = "expedition",
                data = new
                {
                    startDate = 0, endDate = EndDate, status = "ACTIVE", eventSubType = "valley", subEventIndex = 1, lastSubEventIndex = 1,
                    theme = BundleNames.Select(name => new { name, url = "themes/expedition.bundle" }),
                    config = new
                    {
                        chapters = Looks.Select((look, index) => new
                        {
                            id = $"c{index + 1}", stagesAmount = StagesOf(index), status = index == 0 ? "opened" : "unreached", UIOptions = new { chapterAssetKey = look },
                            nextChapters = index + 1 < Looks.Length ? new[] { $"c{index + 2}" } : [],
                        }),
                    },
                },
            },
        },
    });

    /// <summary>
    /// Goes through the text on purpose of form alone: the result has passed the same reading as
    /// any JSON given to ParseLiveOpData.
    /// </summary>
    public static ExpeditionLiveOpData GetLiveOpData() => ParseLiveOpData(LiveOpDataJson());

    public static ExpeditionLiveOpData ParseLiveOpData(string json)
    {
        // Only the first event is read. A text without events, or with an empty list of them,
        // gives an empty object.
        if (Json.Tree(json)["events"]?.First is not { } listed)
            return new();
        // A missing id becomes an empty string, but data has to be there, or the reads below
        // throw.
        var (id, data) = ((string?)listed["eventId"] ?? "", listed["data"]!);
        // The casts go to nullable types, because a missing key then gives null, and so the
        // default behind it; a cast to plain long or int would throw. Status alone may stay null.
        return new()
        {
            EventId = id,
            EventType = (string?)listed["eventType"] ?? "",
            StartDate = (long?)data["startDate"] ?? 0,
            EndDate = (long?)data["endDate"] ?? 0,
            Status = (string?)data["status"],
            EventSubType = (string?)data["eventSubType"] ?? "",
            SubEventIndex = (int?)data["subEventIndex"] ?? 0,
            LastSubEventIndex = (int?)data["lastSubEventIndex"] ?? 0,
            DisplayTriggers = [],
            Theme = ReadTheme(id, data["theme"]),
            NextSubEventTheme = new("", [], ""),
            Config = new() { Chapters = [.. (data["config"]?["chapters"] ?? new JArray()).Select(ReadChapter)] },
        };
    }

    /// <summary>
    /// Takes only the ids c1 and c2. The dictionary throws KeyNotFoundException for any other, such
    /// as c3.
    /// </summary>
    public NonLinearCurrentChapterData GetChapterConfigDataMock(string chapterId) => GetChapterConfigData(_chapters[chapterId]);

    /// <summary>
    /// A text without currentChapterInfo gives an empty object instead of an exception.
    /// </summary>
    public static NonLinearCurrentChapterData GetChapterConfigData(string json) => Json.Tree(json)["currentChapterInfo"] is not { } chapter ? new() : new()
    {
        Id = (string?)chapter["id"],
        Theme = ReadTheme("", chapter["theme"]),
        Stages = [new() { Id = "c1_s1" }, new() { Id = "c1_s2" }],
        Interactions = ReadInteractions(chapter["interactions"]),
    };

    /// <summary>
    /// Gives an empty list when the text has no interactions, and fills in rewards and costs like
    /// the reading of a whole chapter.
    /// </summary>
    public static List<NonLinearInteractionData> ParseList(string json) => ReadInteractions(Json.Tree(json)["interactions"]);

    /// <summary>Any word that is none is <see cref="NonLinearChapterInfoStatus.Unknown"/>.</summary>
    public static NonLinearChapterInfoStatus MapStatus(string? status) => status?.ToLowerInvariant() switch
    {
        "unreached" => NonLinearChapterInfoStatus.Unreached,
        "reached" => NonLinearChapterInfoStatus.Reached,
        "opened" => NonLinearChapterInfoStatus.Opened,
        "completed" => NonLinearChapterInfoStatus.Completed,
        _ => NonLinearChapterInfoStatus.Unknown,
    };

    /// <summary>
    /// Made anew with each call, so that a change to one interaction's reward doesn't reach the
    /// others. GetCost does the same.
    /// </summary>
    public static GenericRewardsData GetRewards() => new([new GenericRewardConfigData(RewardTypes.Basic, "coin", 0, (int)GiftType.Coin, 100, 0, 100)]);

    public static List<NonLinearInteractionCostData> GetCost() => [new() { Name = "FakeText", Amount = 1 }];

    /// <summary>
    /// Two stages for index 0, three for index 1 and four from index 2 on.
    /// </summary>
    private static int StagesOf(int index) => Math.Min(index + 2, 4);

    /// <summary>
    /// Takes its id from the zero-based index, so index 0 becomes c1, which alone starts opened.
    /// </summary>
    private static NonLinearChapter MakeChapter(string look, int index) => new()
    {
        ChapterId = $"c{index + 1}",
        StagesAmount = StagesOf(index),
        Status = index == 0 ? NonLinearChapterInfoStatus.Opened : NonLinearChapterInfoStatus.Unreached,
        ChapterUIOptions = new() { ChapterAssetKey = look },
    };

    /// <summary>
    /// Wraps the chapter in currentChapterInfo, the key that GetChapterConfigData looks for.
    /// </summary>
    private static string WriteChapter(string id, int count) => Json.Write(new
    {
        currentChapterInfo = new { id, interactions = MakeInteractions(id, count), theme = new[] { new { name = "chapter", url = "themes/chapter-orchard.bundle" } } },
    });

    /// <summary>
    /// Makes a chain. With a count of 8, numbers 1 to 7 are obstacles worth one point, each naming
    /// the next, and number 8 is the completion gate, worth nothing and with nothing after it.
    /// Without that last case the chain would point to an i9 that doesn't exist.
    /// </summary>
    private static IEnumerable<object> MakeInteractions(string chapterId, int count) => Enumerable.Range(1, count).Select(number => new
    {
        id = $"{chapterId}_s1_r1_i{number}_d1",
        stageId = $"{chapterId}_s1",
        points = number < count ? 1 : 0,
        type = number < count ? InteractionTypes.Obstacle : InteractionTypes.CompletionGate,
        UIOptions = new { assetBundleKey = "library", assetItem = "boulder" },
        nextInteractions = number < count ? new[] { new { id = $"{chapterId}_s1_r1_i{number + 1}_d1", chapterId } } : [],
    });

    /// <summary>
    /// A missing status becomes Unknown through MapStatus, and missing nextChapters stay null,
    /// unlike an empty list.
    /// </summary>
    private static NonLinearChapter ReadChapter(JToken chapter) => new()
    {
        ChapterId = (string?)chapter["id"],
        StagesAmount = (int?)chapter["stagesAmount"] ?? 0,
        Status = MapStatus((string?)chapter["status"]),
        ChapterUIOptions = new() { ChapterAssetKey = (string?)chapter["UIOptions"]?["chapterAssetKey"] },
        NextChapters = chapter["nextChapters"]?.ToObject<List<string>>(),
    };

    /// <summary>
    /// Without assets the theme is still made, with an empty list.
    /// </summary>
    private static LiveOpThemeData ReadTheme(string id, JToken? assets) =>
        new(id, [.. (assets ?? new JArray()).Select(asset => new LiveOpThemeAssetData((string?)asset["name"], (string?)asset["url"]))], "");

    private static List<NonLinearInteractionData> ReadInteractions(JToken? interactions)
    {
        // Anything but an array, a missing token included, counts as no interactions.
        var read = (interactions as JArray)?.ToObject<List<NonLinearInteractionData>>() ?? [];
        // Rewards and cost are overwritten, whatever the text said; the bridge relies on the
        // rewards being there. The other parts are kept where the text has them and are otherwise
        // made empty, so that they are never null afterwards.
        foreach (var interaction in read)
        {
            (interaction.Rewards, interaction.Cost) = (GetRewards(), GetCost());
            (interaction.UIOptions, interaction.NextInteractions, interaction.ClientOptions) =
                (interaction.UIOptions ?? new(), interaction.NextInteractions ?? [], interaction.ClientOptions ?? []);
        }

        return read;
    }
}
