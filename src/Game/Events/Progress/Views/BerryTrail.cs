using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.Progress.Track;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Events.Progress.Views;

/// <summary>A trail that winds through the meadow, on which a hedgehog walks from stop to stop.</summary>
internal static class BerryTrail
{
    private const float StartHeight = 520;
    private const float LoopHeight = 480;
    private const float EndHeight = 620;
    private const float PrizeX = 320;

    [Template(TrackPage.Folder + "Trail")]
    private static SceneObject BuildPage()
    {
        var quillo = new Picture("berry-trail/quillo", "Quillo") { Size = new(136, 216), Pivot = new(0.5f, 36 / 216f) };
        var figure = new Slot("Walker") { Content = [quillo] };
        figure.Add(new Winding(figure, quillo));
        var start = Cell("Start", StartHeight, PrizeX, new(0, 190));
        var end = Cell("End", EndHeight, -PrizeX, Vector2.Zero);
        return new TrackPage
        {
            Items = new(start, end, Cell("Loop", LoopHeight, -PrizeX, Vector2.Zero), Cell("Loop", LoopHeight, PrizeX, Vector2.Zero)),
            Header = "headers/berry-trail",
            Figure = figure,
            MoveScenarios = new() { LiftOffScenario = Walk(quillo), GoUpScenario = Walk(quillo) },
            MilestoneReachedScenario = new Scenario
            {
                _ =>
                {
                    SoundManager.Instance?.PlaySoundFx(SoundFxType.NewQiroPassMissionCompleted);
                    quillo.EulerAngles = Vector3.Zero;
                },
                { _ => quillo.Jump(0.2f, 0.3f), true },
            },
        }.Build("Trail");
    }

    [Template(TrackPage.Folder + "TrailBadge")]
    private static SceneObject BuildBadge() => TrackBadge.Build("icons/berries");

    [Template(TrackPage.Folder + "TrailRules")]
    private static SceneObject BuildRules() =>
        TrackRulesPage.Build("headers/berry-trail", ("icons/game", "TRAIL_RULE_1"), ("berry-trail/quillo", "TRAIL_RULE_2"), ("icons/chest-violet", "TRAIL_RULE_3"));

    private static Scenario Walk(Picture quillo) => TrackPage.Sway(quillo, 0.14f, SoundFxType.NewQiroPassMissionProgress);

    /// <param name="prizeX">The trail winds to the other side of the cell.</param>
    private static RowTemplate<GenericProgressScrollItem> Cell(string piece, float height, float prizeX, Vector2 stop)
    {
        var isMirrored = piece == "Loop" && prizeX > 0;
        return new(isMirrored ? "Mirrored loop" : piece, () => TrackCell.Make(
            piece, height, new(prizeX, -20), (stop, new(150, height - 380)),
            new Picture($"berry-trail/{piece.ToLowerInvariant()}", "Meadow") { Inset = default, Scale = new(isMirrored ? -1 : 1, 1, 1) }));
    }

    /// <summary>Keeps the walker, who goes straight up, on the trail between its first and its last piece.</summary>
    private sealed class Winding(Element figure, Element walker) : Component, ILateUpdate
    {
        private const float Reach = 298;

        public void LateUpdate()
        {
            var (height, length) = (figure.Offset.Y - StartHeight, ((Element)figure.Parent!).Size.Y - StartHeight - EndHeight);
            var loops = Math.Clamp(height, 0, Math.Max(0, length)) / LoopHeight;
            var fromBorder = 1 - MathF.Abs(2 * (loops % 1) - 1);
            var side = (int)loops % 2 == 0 ? 1 : -1;
            walker.Offset = new(side * Reach * fromBorder * fromBorder * (3 - 2 * fromBorder), 0);
        }
    }
}
