using System.Text.Json.Nodes;
using Oravine.Backend.Content;

namespace Oravine.Backend.DailyPuzzle;

/// <summary>What the days and the milestones of every month pay.</summary>
internal sealed record DailyPuzzleRules(JsonNode DayRewards, int Duration, IReadOnlyList<DailyMilestone> Milestones);

/// <param name="Days">So many won days. A shorter month needs no more than it has.</param>
internal sealed record DailyMilestone(int Days, JsonNode Rewards);

internal sealed class DailyPuzzleDocument(BackendOptions options) : Document<DailyPuzzleRules>(options, "daily-puzzle")
{
    // The page has chests for no other number.
    private const int FewestMilestones = 3;
    private const int MostMilestones = 4;
    private const int LongestMonth = 31;

    protected override DailyPuzzleRules Read(Member root)
    {
        root.AllowOnly("dayRewards", "duration", "milestones");
        var milestones = new List<DailyMilestone>();
        foreach (var milestone in root["milestones"].Items())
        {
            milestone.AllowOnly("days", "rewards");
            milestones.Add(new(milestone["days"].Whole(least: (milestones.LastOrDefault()?.Days ?? 0) + 1, most: LongestMonth), ReadRewards(milestone["rewards"])));
        }

        if (milestones.Count is < FewestMilestones or > MostMilestones)
            throw root["milestones"].Fault($"must have {FewestMilestones} or {MostMilestones} entries");
        return new(ReadRewards(root["dayRewards"]), root["duration"].IfPresent?.Whole() ?? 0, milestones);
    }

    private static JsonNode ReadRewards(Member rewards)
    {
        if (!rewards.Items().Any())
            throw rewards.Fault("must hold a reward");
        foreach (var reward in rewards.Items())
        {
            reward["type"].Text();
            reward["amount"].Whole(least: 1);
        }

        return rewards.Node!;
    }
}
