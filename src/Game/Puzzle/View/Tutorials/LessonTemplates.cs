using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Interface.Tutorials;

namespace Oravine.Game.Puzzle.View.Tutorials;

/// <summary>Makes the tutorials that the settings describe.</summary>
internal static class LessonTemplates
{
    public static SceneObject Build(string name, List<Lesson> lessons)
    {
        var stage = new LessonView();
        var view = new TutorialView();
        var steps = new SceneObject("Steps");
        var parts = new List<TutorialStep>();
        var tutorial = new TutorialController(view, parts);
        foreach (var lesson in lessons)
        {
            var scenario = new Scenario
            {
                _ => stage.Show(lesson),
                lesson.Until == LessonEnd.Placed ? new WaitForVedevIvuveMachinePlacedCommand() : new WaitForReadingCommand(stage),
                _ => Report(name, lesson),
                _ => tutorial.NextStep(),
            };
            parts.Add(new(scenario));
            steps.Add(new SceneObject(lesson.Text) { scenario, parts[^1] });
        }

        return new Slot(name)
        {
            Inset = default,
            Content = [new Canvas { OverrideSorting = true, Layer = SortingLayers.Tutorial }, stage.Light, stage.Hand, steps, stage, view, tutorial],
        };
    }

    private static void Report(string tutorial, Lesson lesson) => SignalBus.Get<VedevIvuveInLevelAnalyticsTutorialAnalyticsSignal>().Invoke(
        "in_level_tutorial_step", [new("tutorial", tutorial), new("step", lesson.Text)]);

    private sealed class WaitForReadingCommand : BaseCommand
    {
        private readonly LessonView _stage;

        public WaitForReadingCommand(LessonView stage) => (_stage, WaitForComplete) = (stage, true);

        public override Task Execute() => _stage.WhenRead();
    }
}
