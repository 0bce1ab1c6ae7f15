using Oravine.Game.LiveOps.Progress;
using Oravine.Game.LiveOps.Progress.Steps;
using Oravine.Game.LiveOps.Progress.Views;

namespace Oravine.Game.Events.Tournaments.Views;

/// <summary>Shows for a moment, beside the badge, that the multiplier has climbed or is at its top.</summary>
public sealed class TournamentBadgeMultiplierBarComponent : GenericProgressBarComponent
{
    public Badge Mark { get; } = new("", Palette.Orange) { Name = "Multiplier", Anchor = Side.Right, Offset = new(64, 0), Active = false };

    public override Task ShowIdleProgress(GenericProgressIdleBarComponentData data) =>
        data.Config.Missions is [.., var top] && data.IdleMissionBarComponentData.MissionIndex == top.MissionIndex && data.LastMissionIndex == top.MissionIndex
            ? Show(top, top)
            : Task.CompletedTask;

    public override Task ShowProgress(GenericProgressBarComponentData data) => data.ProgressMissions is [var first, .., var last] && first.MissionIndex < last.MissionIndex
        ? Show(MissionOf(data, first), MissionOf(data, last))
        : Task.CompletedTask;

    private static GenericProgressMission MissionOf(GenericProgressBarComponentData data, GenericProgressMissionBarComponentData part) =>
        data.Config.Missions!.First(mission => mission.MissionIndex == part.MissionIndex);

    // Nothing waits for it.
    private Task Show(GenericProgressMission from, GenericProgressMission to)
    {
        Tweens.Kill(Mark);
        (Mark.Text, Mark.Active) = ($"x{from.PointsMultiplier}", true);
        new Sequence().Append(Mark.PopIn()).Callback(() => Mark.Text = $"x{to.PointsMultiplier}")
            .Append(Mark.PunchScale(new(0.35f), 0.35f, 4)).Interval(0.4f).Callback(() => Mark.Active = false).Of(Mark);
        return Task.CompletedTask;
    }
}
