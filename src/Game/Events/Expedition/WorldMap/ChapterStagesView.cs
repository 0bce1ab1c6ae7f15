using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Expedition.Reports;

namespace Oravine.Game.Events.Expedition.WorldMap;

/// <param name="ChapterStageAmount">The number of stages for which these marks were placed.</param>
/// <param name="ActiveStageViews">In the order of the stages.</param>
public sealed record ChapterStageSet(int ChapterStageAmount, IReadOnlyList<StageView> ActiveStageViews);

/// <summary>The stages of a chapter as marks along a path.</summary>
public sealed class ChapterStagesView : Component
{
    private IExpeditionLogger _logger = null!;
    private ChapterStageSet? _activeStageSet;

    /// <summary>Shows the way out of the chapter.</summary>
    public ScenarioBase? ChapterExitPathScenario { get; init; }

    /// <summary>All marks there are.</summary>
    public IReadOnlyList<StageView> StageViews { get; init; } = [];

    /// <summary>Shows the way to each mark.</summary>
    public IReadOnlyList<ScenarioBase> AllPathScenarios { get; init; } = [];

    public IReadOnlyList<ChapterStageSet> StageItemSets { get; init; } = [];

    public void Initialize(IExpeditionLogger logger) => _logger = logger;

    /// <param name="stage">From 1; what is lower counts as the first.</param>
    /// <param name="marker">Makes the player's figure.</param>
    public void PlaceMarkerOnStage(int stage, Func<SceneObject> marker)
    {
        if (_activeStageSet is { ActiveStageViews: var views } && stage <= views.Count)
            views[Math.Max(stage - 1, 0)].PlaceMarker(marker);
    }

    /// <param name="currentStage">From 1.</param>
    public async Task InitializeCurrentChapterStages(int currentStage, int stagesTotal, IReadOnlyList<List<IGenericRewardData>> rewards)
    {
        var views = SetupActiveStageSet(stagesTotal);
        currentStage = Math.Min(currentStage, views.Count - 1);
        foreach (var (index, view) in views.Index())
        {
            var state = currentStage == index + 1 ? StageState.Active : currentStage > index + 1 ? StageState.Passed : StageState.Upcoming;
            if (state == StageState.Upcoming && index < rewards.Count)
                view.SetReward(rewards[index]);
            await Task.WhenAll(view.ConfigureStage(new(OrderOf(index, views.Count), state)), state == StageState.Active ? ShowPathTo(view) : Task.CompletedTask);
        }
    }

    /// <summary>The stages come one after the other.</summary>
    public async Task InitializeIntroModeCurrentChapterStages(int stagesTotal, IReadOnlyList<List<IGenericRewardData>> rewards)
    {
        var views = SetupActiveStageSet(stagesTotal);
        foreach (var (index, view) in views.Index())
        {
            view.SetReward(rewards.ElementAtOrDefault(index));
            await view.ConfigureStage(new(OrderOf(index, views.Count), StageState.Intro));
        }
    }

    public Task InitializeUpcomingChapterStages(int stagesTotal) => Task.WhenAll(ConfigureAll(stagesTotal, StageState.Unreached));

    public Task InitializePassedChapterStages(int stagesTotal, bool includeChapterExitPath)
    {
        var marks = ConfigureAll(stagesTotal, StageState.Passed);
        return marks.Count == 0 ? Task.CompletedTask : Task.WhenAll(
            [.. marks, AllPathScenarios.LastOrDefault().ExecuteCommandsSafe(), includeChapterExitPath ? ChapterExitPathScenario.ExecuteCommandsSafe() : Task.CompletedTask]);
    }

    private List<Task> ConfigureAll(int stagesTotal, StageState state)
    {
        var views = SetupActiveStageSet(stagesTotal);
        return [.. views.Index().Select(entry => entry.Item.ConfigureStage(new(OrderOf(entry.Index, views.Count), state)))];
    }

    private Task ShowPathTo(StageView view)
    {
        var index = StageViews.Index().First(entry => entry.Item == view).Index;
        return AllPathScenarios.ElementAtOrDefault(index).ExecuteCommandsSafe();
    }

    private static StageOrder OrderOf(int index, int count) => index == 0 ? StageOrder.First : index == count - 1 ? StageOrder.Last : StageOrder.Middle;

    /// <summary>Finds the marks for this number of stages, and switches the others off.</summary>
    private IReadOnlyList<StageView> SetupActiveStageSet(int stagesTotal)
    {
        _activeStageSet = StageItemSets.FirstOrDefault(set => set.ChapterStageAmount == stagesTotal) ?? GetFallbackStageSet(stagesTotal);
        if (_activeStageSet is not { ActiveStageViews: var views })
            return [];
        foreach (var view in StageViews)
            view.Owner.Active &= views.Contains(view);
        foreach (var view in views)
            view.Initialize(_logger);
        return views;
    }

    private ChapterStageSet? GetFallbackStageSet(int stagesTotal)
    {
        const string missing = "No matching Stage Set was found for provided Stages Total: {0}. ";
        _logger.LogError($"{missing.Replace("{0}", $"{stagesTotal}")}Trying to fallback to a Stage Set with closest amount of stages.");
        var amount = Math.Min(stagesTotal, StageViews.Count);
        if (amount > 0)
            return new(amount, [.. StageViews.Take(amount)]);
        _logger.LogError($"{missing.Replace("{0}", $"{stagesTotal}")}No valid Stage Sets were configured. Check assets.");
        return null;
    }
}
