/*
 * Turns the text ids of interactions into numbers, and a chapter's list of interactions into
 * places: which item, step and stage each one is and what follows it. Single ids go through
 * GetInteractionIdPart, which cuts out one part, and GetPrefixedInt, which drops its letter and
 * parses the rest. ReadChapter sorts the parsed infos and runs passes over neighbours in that
 * order. CountSteps needs the item indexes that CountItemsAndStages sets, and the spawns come last
 * because they may be made from them.
 */
using System.Globalization;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.Expedition.LiveOp;

namespace Oravine.Game.Events.Expedition.Chapters;

/// <summary>
/// Reads the ids of interactions, such as c1_s2_r1_i3_d1: chapter, stage, road, interaction and depth. The readers of
/// single numbers take them by their place, so an id needs its road. What can't be read is reported and counts as 1.
/// </summary>
public static partial class InteractionInfoHelper
{
    private const char Separator = '_';

    /// <summary>
    /// Resolved when the first error is reported, so reading good ids doesn't need the container.
    /// </summary>
    private static IErrorReporter Reporter => field ??= QiroApplication.RootContainer.Resolve<IErrorReporter>();

    public static bool IsValidInteractionId(string? interactionId) => !string.IsNullOrEmpty(interactionId) && ValidId().IsMatch(interactionId);

    public static string? GetInteractionIdPart(string interactionId, int index)
    {
        // Lower case here lets the ordinal prefixes "c", "s", "r", "i" and "d" also match an id
        // written in capitals.
        var id = interactionId.ToLowerInvariant();
        if (id.Split(Separator) is var parts && index < parts.Length)
            return parts[index];
        Report($"Wrong Interaction Id: '{id}' to low format");
        return null;
    }

    /// <summary>
    /// With "s2" and "s" this gives 2. A text without the prefix is reported but still parsed
    /// whole, so "7" gives 7, while "i3" read as a road is reported twice and gives 1. Null, as it
    /// comes from an id that is too short, also ends as 1.
    /// </summary>
    public static int GetPrefixedInt(string? text, string? prefix)
    {
        if (text != null && prefix != null && text.StartsWith(prefix, StringComparison.Ordinal))
            text = text[prefix.Length..];
        else
            Report($"Source string '{text}' didn't match {{prefix}}{{integerSubstring}} format");

        if (int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number))
            return number;
        Report($"Couldn't parse value '{text}' to int");
        return 1;
    }

    public static string? ExtractChapterId(string interactionId) => GetInteractionIdPart(interactionId, 0);

    public static string ExtractStageId(string interactionId) => $"{GetInteractionIdPart(interactionId, 0)}_{GetInteractionIdPart(interactionId, 1)}";

    public static int ToChapterIdNumeric(string interactionId) => NumberAt(interactionId, 0, "c");

    public static int ToStageIdNumeric(string interactionId) => NumberAt(interactionId, 1, "s");

    public static int ToRoadIdNumeric(string interactionId) => NumberAt(interactionId, 2, "r");

    public static int ToInteractionIdNumeric(string interactionId) => NumberAt(interactionId, 3, "i");

    public static int ToDepthIdNumeric(string interactionId) => NumberAt(interactionId, 4, "d");

    public static bool AreChapterEquals(InteractionIdInfo info, string interactionId) => info.Chapter == ToChapterIdNumeric(interactionId);

    /// <summary>
    /// Cuts at the first "_d", so c1_s2_r1_i3_d2 becomes c1_s2_r1_i3, which all states of one item
    /// share. An id without "_d" comes back whole.
    /// </summary>
    public static string GetInteractionWithoutDepth(string interactionId) =>
        interactionId.IndexOf("_d", StringComparison.Ordinal) is >= 0 and var depth ? interactionId[..depth] : interactionId;

    /// <summary>How many states the item of this interaction has.</summary>
    public static int GetInteractionMaxDepth(IEnumerable<NonLinearInteractionData> interactions, string interactionId)
    {
        // Counts the listed states and doesn't look at their depth numbers: d1 and d3 give 2, and
        // an item that isn't listed gives 0.
        var item = GetInteractionWithoutDepth(interactionId);
        return interactions.Count(interaction => GetInteractionWithoutDepth(interaction.InteractionId!) == item);
    }

    /// <summary>The one reader that also takes an id without a road.</summary>
    public static InteractionInfo GetInteractionInfoFromInteractionId(string interactionId)
    {
        // No other part of a lower-case id has an r, so the letter alone tells whether interaction
        // and depth are parts 3 and 4 or parts 2 and 3.
        var hasRoad = interactionId.Contains('r');
        var place = hasRoad ? 3 : 2;
        var info = new InteractionIdInfo(
            interactionId,
            NumberAt(interactionId, 0, "c"),
            NumberAt(interactionId, 1, "s"),
            hasRoad ? NumberAt(interactionId, 2, "r") : -1,
            ExtractStageId(interactionId),
            NumberAt(interactionId, place, "i"),
            NumberAt(interactionId, place + 1, "d"),
            "");
        return new()
        {
            IdInfo = info with { NumericIdFormat = GetInteractionIdInNumericFormat(info) },
            FollowingInteractionId = interactionId,
            FinalStageInteractionId = interactionId,
        };
    }

    /// <summary>
    /// c1_s2_r1_i3_d1 gives 0102010301, and c1_s2_i3_d1, whose road is -1, gives 01020301. A number
    /// above 99 takes more than two digits.
    /// </summary>
    public static string GetInteractionIdInNumericFormat(InteractionIdInfo info) =>
        $"{info.Chapter:D2}{info.Stage:D2}{(info.Road == -1 ? "" : $"{info.Road:D2}")}{info.Interaction:D2}{info.Depth:D2}";

    /// <summary>The whole chapter by id, with the spawns of a map that has forks.</summary>
    public static OrderedDictionary<string, InteractionInfo> GetInteractionsInfoForNonLinear(IEnumerable<IInteractionInfo> interactions) =>
        ReadChapter(interactions, info => string.Create(CultureInfo.InvariantCulture, $"{info.IdInfo.Stage}_{info.IdInfo.Road}_{info.IdInfo.Interaction}"));

    /// <summary>The whole chapter by id, with the spawns of a map that is one line.</summary>
    public static OrderedDictionary<string, InteractionInfo> GetInteractionsInfo(IEnumerable<IInteractionInfo> interactions) =>
        ReadChapter(interactions, info => info.ItemIndex.ToString(CultureInfo.InvariantCulture));

    /// <summary>
    /// The result keeps the order in which the ids came, not the sorted one. The array holds the
    /// same objects, so what the passes write there shows in the result. An id that comes twice is
    /// kept once, at its first place.
    /// </summary>
    private static OrderedDictionary<string, InteractionInfo> ReadChapter(IEnumerable<IInteractionInfo> interactions, Func<InteractionInfo, string> spawnOf)
    {
        OrderedDictionary<string, InteractionInfo> infos = [];
        foreach (var interaction in interactions)
            infos[interaction.InteractionId!] = GetInteractionInfoFromInteractionId(interaction.InteractionId!);

        // Sorted by number and not by text, so that i10 comes after i2. The passes below rely on
        // the states of an item, and the items of a stage, being neighbours.
        InteractionInfo[] inOrder =
        [
            .. infos.Values.OrderBy(info => info.StageIndex).ThenBy(info => info.RoadIndex).ThenBy(info => info.InteractionIndex).ThenBy(info => info.StateIndex),
        ];
        CountItemsAndStages(inOrder);
        CountSteps(inOrder);
        FindFollowers(inOrder);
        foreach (var info in inOrder)
            info.SpawnId = spawnOf(info);
        return infos;
    }

    /// <summary>
    /// Only the first info and the steps between neighbours count, so a gap in the interaction
    /// numbers leaves a gap in the indexes. StageOrderIndex, however, rises by one per stage found,
    /// whatever the stage's number.
    /// </summary>
    private static void CountItemsAndStages(InteractionInfo[] inOrder)
    {
        for (var i = 0; i < inOrder.Length; i++)
        {
            var info = inOrder[i];
            if (i == 0)
            {
                info.ItemIndex = info.InteractionIndex;
                continue;
            }

            var before = inOrder[i - 1];
            // Within a stage the index moves by the difference of the interaction numbers, and a
            // new stage starts after the last item. So s1_i1_d1, s1_i1_d2, s1_i2_d1 and s2_i1_d1
            // on one road get 0, 0, 1 and 2. A second road in the same stage counts from the
            // stage's start again: its i1 after i2 gets 1 + 0 - 1 = 0.
            info.ItemIndex = before.ItemIndex + info.InteractionIndex + (info.StageIndex == before.StageIndex ? -before.InteractionIndex : 1);
            info.StageOrderIndex = before.StageOrderIndex + (info.IdInfo.FullStageId == before.IdInfo.FullStageId ? 0 : 1);
        }
    }

    /// <summary>
    /// Takes each run of neighbours with the same item and road as one item. The road must be
    /// compared too, because items on parallel roads can share an index. Three states get 1 of 3, 2
    /// of 3 and 3 of 3.
    /// </summary>
    private static void CountSteps(InteractionInfo[] inOrder)
    {
        for (int start = 0, end; start < inOrder.Length; start = end)
        {
            for (end = start + 1; end < inOrder.Length; end++)
            {
                if (inOrder[end].ItemIndex != inOrder[start].ItemIndex || inOrder[end].RoadIndex != inOrder[start].RoadIndex)
                    break;
            }

            for (var i = start; i < end; i++)
                (inOrder[i].ProgressIndex, inOrder[i].ProgressTargetIndex) = (i - start + 1, end - start);
        }
    }

    /// <summary>
    /// Goes backwards so that the last id of a stage is passed down from neighbour to neighbour.
    /// For s1_i1, s1_i2 and s2_i1 the followers are s1_i2, s2_i1 and s2_i1 itself, and the final
    /// ids are s1_i2, s1_i2 and s2_i1. The last info keeps its own id for both, as set when it was
    /// read.
    /// </summary>
    private static void FindFollowers(InteractionInfo[] inOrder)
    {
        for (var i = inOrder.Length - 2; i >= 0; i--)
        {
            var (info, next) = (inOrder[i], inOrder[i + 1]);
            info.FollowingInteractionId = next.IdInfo.InteractionId;
            if (next.StageIndex == info.StageIndex)
                info.FinalStageInteractionId = next.FinalStageInteractionId;
        }
    }

    private static int NumberAt(string interactionId, int index, string prefix) => GetPrefixedInt(GetInteractionIdPart(interactionId, index), prefix);

    private static void Report(string message, [CallerFilePath] string file = "", [CallerMemberName] string member = "") =>
        Reporter.ReportError(ReportLogTag.Expedition, nameof(InteractionInfoHelper), member, message, "", ELogType.Error, ErrorSource.CUSTOM, file, member);

    [GeneratedRegex(@"^c\d+_s\d+(?:_r\d+)?_i\d+_d\d+$", RegexOptions.IgnoreCase)]
    private static partial Regex ValidId();
}
