using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards.Views.Holders;

namespace Oravine.Game.Events.Expedition.WorldMap;

/// <summary>The stages of a chapter as a row of flags, with a strip of path before each.</summary>
internal static class StagesTemplate
{
    private const int MostStages = 5;
    private const float Step = 200;

    private static readonly Color Pale = Color.Hex("#B9AEE4");

    [Template("Expedition/Stages")]
    private static SceneObject Build()
    {
        var (row, stages, paths) = (new Slot("Stages") { Size = new(MostStages * Step, 330) }, new List<StageView>(), new List<ScenarioBase>());
        for (var i = 0; i < MostStages; i++)
        {
            var x = (i - (MostStages - 1) / 2f) * Step;
            var path = new Slot("Path") { Active = false, Offset = new(x - Step / 2, -70) };
            for (var dot = -1; dot <= 1; dot++)
                path.Add(new Picture("world/route") { Size = new(42, 28), Offset = new(dot * 40, 0) });
            var showPath = new Scenario();
            showPath.Add(_ => path.Active = true);
            var (mark, view) = Stage(i);
            mark.Offset = new(x, 0);
            row.Content = [path, showPath, mark];
            stages.Add(view);
            paths.Add(showPath);
        }

        row.Add(new ChapterStagesView
        {
            StageViews = stages, AllPathScenarios = paths, StageItemSets = [.. Enumerable.Range(1, MostStages).Select(count => new ChapterStageSet(count, stages[..count]))],
        });
        return row;
    }

    private static (Slot Mark, StageView View) Stage(int index)
    {
        var prize = RewardHolders.Single(100);
        prize.Element.Offset = new(0, 112);
        var flag = new Picture("icons/flag", "Flag") { Size = new(120) };
        var tick = new Picture("icons/tick", "Tick") { Size = new(62), Offset = new(44, -40), Active = false };
        var number = new Label($"{index + 1}") { Size = new(80, 60), Offset = new(0, -94), Style = Lettering.Edged(44) };
        var marker = new Slot("Marker") { Offset = new(0, 40) };
        var mark = new Slot("Stage") { Content = [flag, tick, number, prize.Element, marker] };

        // The places along the way look alike here.
        var look = new StageScenarioSet
        {
            IntroScenario = Play(Color.White, isDone: false, _ => mark.PopIn()), IdleScenario = Play(Color.White, isDone: false),
            ActiveScenario = Play(Color.White, isDone: false, _ => flag.PunchScale(new(0.2f), 0.5f)), CompletedScenario = Play(Color.White, isDone: true),
            UnreachedScenario = Play(Pale, isDone: false),
        };
        var view = new StageView { FirstStageScenarioSet = look, MiddleStageScenarioSet = look, LastStageScenarioSet = look, Reward = prize, MarkerSpawnPoint = marker };
        mark.Content = [look, view];
        return (mark, view);

        Scenario Play(Color color, bool isDone, Func<SceneObject, Tween>? motion = null)
        {
            var scenario = new Scenario();
            scenario.Add(_ => (flag.Color, tick.Active) = (color, isDone));
            if (motion != null)
                scenario.Add(motion);
            mark.Add(scenario);
            return scenario;
        }
    }
}
