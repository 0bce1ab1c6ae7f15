using System.ComponentModel.DataAnnotations;
using Oravine.Game.Base.Common;

namespace Oravine.Game.Events.DailyPuzzle;

/// <summary>A milestone of a month: so many won days bring its gifts.</summary>
/// <param name="MissionIndex">Its place in the month.</param>
/// <param name="StartPoint">The won days at which the milestone before it was reached.</param>
/// <param name="TargetPoint">The won days that it takes.</param>
public sealed record Mission(int MissionIndex, int StartPoint, int TargetPoint, IReadOnlyList<GiftData> Gifts);

/// <summary>The milestones that each month has, as designers set them.</summary>
public sealed record DailyPuzzleMilestones
{
    private static DailyPuzzleMilestones? _default;

    public static DailyPuzzleMilestones Default => _default ??= SettingsFile.Load<DailyPuzzleMilestones>("daily-puzzle");

    [MinLength(1)]
    public required IReadOnlyList<Milestone> Milestones { get; init; }

    /// <summary>The last one of a short month comes with its last day.</summary>
    public IReadOnlyList<Mission> Of(DateTime month)
    {
        var days = DateTime.DaysInMonth(month.Year, month.Month);
        return [.. Milestones.Select((milestone, i) =>
            new Mission(i, i == 0 ? 0 : Milestones[i - 1].Days, Math.Min(milestone.Days, days), milestone.Gifts))];
    }

    public sealed record Milestone
    {
        [Range(1, 31)]
        public required int Days { get; init; }

        public required IReadOnlyList<GiftData> Gifts { get; init; }
    }
}
