/*
 * Checks how a change of progress is cut into bar movements, one for each mission passed.
 */
using Oravine.Game.Events.Progress;
using Oravine.Game.Events.Progress.Steps;

namespace Oravine.Game.Tests.Events;

public sealed class GenericProgressStepsTests
{
    /// <summary>
    /// The missions join without gaps, 0-100, 100-250 and 250-450, and the middle one is a
    /// checkpoint.
    /// </summary>
    private static readonly GenericProgressConfig Track = new(
    [
        new() { MissionIndex = 0, TargetPoint = 100 },
        new() { MissionIndex = 1, StartPoint = 100, TargetPoint = 250, IsCheckpoint = true },
        new() { MissionIndex = 2, StartPoint = 250, TargetPoint = 450 },
    ]);

    /// <summary>
    /// Rising from 180 to 300 fills mission 1 to 250, then mission 2 from there. Falling from 300
    /// to 120 empties down to 100, and a second bar then fills from 0 to 120. No change, or a
    /// mission index beyond the track, gives no bar.
    /// </summary>
    [Theory]
    [InlineData(1, 180, 2, 300, "1:180-250 2:250-300")]
    [InlineData(2, 300, 1, 120, "2:300-250 1:250-100 | 1:0-120")]
    [InlineData(1, 180, 1, 180, "")]
    [InlineData(1, 180, 3, 500, "")]
    public void The_bar_moves_mission_by_mission(int fromIndex, int from, int toIndex, int to, string expected)
    {
        var convertor = new GenericProgressConvertor<GenericProgressIncreasedConvertor, GenericProgressDecreasedConvertor, GenericProgressUnchangedConvertor>("e", Track, null, null!);
        var steps = convertor.ConvertorProgressDataToViewData(
            [new() { MissionIndex = fromIndex, CurrentAmount = from }, new() { MissionIndex = toIndex, CurrentAmount = to }], false, false, false)!.ProgressSteps;

        var bars = steps.SelectMany(step => step).OfType<GenericProgressBarComponentData>();
        Assert.Equal(expected, string.Join(" | ", bars.Select(bar => string.Join(' ', bar.ProgressMissions.Select(part => $"{part.MissionIndex}:{part.FromPoint}-{part.ToPoint}")))));
    }
}
