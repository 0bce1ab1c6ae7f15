using Oravine.Game.Events.LiveOps;
using Oravine.Game.Events.Progress;
using Oravine.Game.Events.Progress.Steps;

namespace Oravine.Game.Events.Tournaments.Views;

/// <summary>All steps of the multiplier, the present one in gold.</summary>
public sealed class TournamentPopupMultiplierBarComponent : GenericProgressBarComponent
{
    private const float Gap = 14;

    private static readonly Mould Current = new(Tone.Yellow) { Radius = 48, Lip = 14 };
    private static readonly Mould Passed = new(Tone.Violet) { Radius = 44, Lip = 10, Outline = 0 };
    private static readonly Mould Ahead = new(Tone.Calm) { Radius = 44, Lip = 10, Outline = 0 };

    private readonly Row _items = new(Gap, "Steps");
    private readonly Plate _well;

    public TournamentPopupMultiplierBarComponent(float width)
    {
        Controller = new(this);
        _well = new(Moulds.Well, "Multipliers") { Size = new(width, 112), MinSize = new(width, 112), Active = false, Content = [_items, this, Controller] };
    }

    public Element Element => _well;

    private GenericProgressViewController Controller { get; }

    /// <summary>An event without a multiplier shows no bar.</summary>
    public void Show(GenericProgressViewData? viewData)
    {
        _well.Active = viewData != null;
        Controller.Init();
        TournamentLayout.Play(Controller.ShowProgress(viewData?.ProgressSteps, DestroyToken));
    }

    public override Task ShowIdleProgress(GenericProgressIdleBarComponentData data)
    {
        foreach (var item in _items.Children.ToList())
            item.DestroyNow();
        var missions = data.Config.Missions!;
        var width = (_well.MinSize.X - 40) / missions.Count - Gap;
        foreach (var mission in missions)
        {
            var isCurrent = mission.MissionIndex == data.LastMissionIndex;
            var text = new Label($"x{mission.PointsMultiplier}") { Inset = new(0, 0, 0, 10), Style = isCurrent ? Lettering.On(Tone.Yellow, 66) : Lettering.On(Tone.Calm, 46) };
            _items.Add(new Plate(isCurrent ? Current : mission.MissionIndex < data.LastMissionIndex ? Passed : Ahead, isCurrent ? "Current" : "Step")
            {
                Size = isCurrent ? new(width + Gap, 138) : new(width, 86), Content = [text],
            });
        }

        return Task.CompletedTask;
    }

    public override Task ShowProgress(GenericProgressBarComponentData data) => Task.CompletedTask;
}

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

    private async Task Show(GenericProgressMission from, GenericProgressMission to)
    {
        (Mark.Text, Mark.Active) = ($"x{from.PointsMultiplier}", true);
        await Mark.PopIn().Finished();
        Mark.Text = $"x{to.PointsMultiplier}";
        await Mark.PunchScale(new(0.35f), 0.35f, 4).Finished();
        await Wait.Seconds(0.4, DestroyToken);
        Mark.Active = false;
    }
}
