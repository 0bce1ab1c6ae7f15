using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Tutorials;
using Oravine.Game.Interface.Tutorials.Steps;

namespace Oravine.Game.Puzzle.View.Tutorials;

/// <summary>Makes the tutorials that the settings describe.</summary>
internal static class LessonTemplates
{
    public static SceneObject Build(string name, List<Lesson> lessons)
    {
        var stage = new LessonView();
        var (canvas, steps) = (new Canvas { OverrideSorting = true, Layer = SortingLayers.Tutorial }, new SceneObject("Steps"));
        // A window that the player has opened covers it: beside it, or just before it came.
        if (lessons.TrueForAll(static lesson => lesson.Until != LessonEnd.Read))
            (canvas.Layer, canvas.Order) = (SortingLayers.Screens, OrderManager.BelowPopUps);
        var view = new TutorialView { BackgroundCanvas = canvas, TutorialCanvas = canvas, StepsParent = steps };
        var parts = new List<TutorialStep>();
        var tutorial = new TutorialController(view, parts);
        foreach (var lesson in lessons)
        {
            var report = new VedevIvuveInLevelAnalyticsTutorialComponent("in_level_tutorial_step", new("tutorial", name), new("step", lesson.Text));
            var scenario = new Scenario
            {
                _ => stage.Show(lesson),
                lesson.Until == LessonEnd.Read ? new WaitCommand(stage.WhenRead) : new WaitForMoveCommand(stage.WhenGone),
                new WaitCommand(stage.WhenSeen),
                _ => report.SendEvent(),
                _ => tutorial.NextStep(),
            };
            parts.Add(new(scenario));
            steps.Add(new SceneObject(lesson.Text) { report, scenario, parts[^1] });
        }

        return new Slot(name)
        {
            Inset = default,
            Content = [canvas, stage.Light, stage.Hand, steps, stage, view, tutorial],
        };
    }

    private sealed class WaitForMoveCommand : BaseCommand
    {
        private readonly WaitForVedevIvuveMachinePlacedCommand _placed = new();
        private readonly Func<Task> _whenGone;

        public WaitForMoveCommand(Func<Task> whenGone) => (_whenGone, WaitForComplete) = (whenGone, true);

        public override async Task Execute()
        {
            await Task.WhenAny(_placed.Execute(), _whenGone());
            _placed.Dispose();
        }

        public override void Dispose() => _placed.Dispose();
    }

    private sealed class WaitCommand : BaseCommand
    {
        private readonly Func<Task> _wait;

        public WaitCommand(Func<Task> wait) => (_wait, WaitForComplete) = (wait, true);

        public override Task Execute() => _wait();
    }
}
