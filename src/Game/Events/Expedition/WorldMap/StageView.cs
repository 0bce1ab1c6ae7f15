using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Events.Expedition.Reports;

namespace Oravine.Game.Events.Expedition.WorldMap;

public enum StageOrder { First = 0, Middle = 1, Last = 2 }

public enum StageState { Intro = 0, Active = 1, Upcoming = 2, Passed = 3, Unreached = 4 }

public sealed record StageViewData(StageOrder Order, StageState State);

/// <summary>A stage of a chapter on the world map.</summary>
public sealed class StageView : Component
{
    private IExpeditionLogger _logger = null!;

    public required StageScenarioSet FirstStageScenarioSet { get; init; }

    public required StageScenarioSet MiddleStageScenarioSet { get; init; }

    public required StageScenarioSet LastStageScenarioSet { get; init; }

    public RewardsHolderViewBase? Reward { get; init; }

    /// <summary>Where the player's figure stands.</summary>
    public SceneObject? MarkerSpawnPoint { get; init; }

    public void Initialize(IExpeditionLogger logger) => _logger = logger;

    public void PlaceMarker(Func<SceneObject> marker) => MarkerSpawnPoint?.Add(marker());

    public Task ConfigureStage(StageViewData stageViewData)
    {
        var scenarios = GetActiveScenarioSet(stageViewData.Order);
        scenarios.Initialize(_logger);
        return scenarios.RunStageStateScenario(stageViewData.State);
    }

    public void SetReward(List<IGenericRewardData>? rewardData)
    {
        if (rewardData is { Count: > 0 })
            Reward?.SetRewards(new(rewardData));
    }

    private StageScenarioSet GetActiveScenarioSet(StageOrder order)
    {
        if (!Enum.IsDefined(order))
            _logger.LogError($"Unable to get Scenario Set for unsupported Stage Order: {order}");
        return order switch
        {
            StageOrder.First => FirstStageScenarioSet,
            StageOrder.Last => LastStageScenarioSet,
            _ => MiddleStageScenarioSet,
        };
    }
}

/// <summary>What the mark of a stage plays in each state.</summary>
public sealed class StageScenarioSet : Component
{
    private IExpeditionLogger _logger = null!;

    public ScenarioBase? IntroScenario { get; init; }

    public ScenarioBase? IdleScenario { get; init; }

    public ScenarioBase? ActiveScenario { get; init; }

    public ScenarioBase? CompletedScenario { get; init; }

    public ScenarioBase? UnreachedScenario { get; init; }

    public void Initialize(IExpeditionLogger logger) => _logger = logger;

    public Task RunStageStateScenario(StageState state)
    {
        if (!Enum.IsDefined(state))
            _logger.LogError($"Unable to run Stage State Scenario. Unsupported Stage State: {state}");
        return (state switch
        {
            StageState.Intro => IntroScenario,
            StageState.Active => ActiveScenario,
            StageState.Upcoming => IdleScenario,
            StageState.Passed => CompletedScenario,
            StageState.Unreached => UnreachedScenario,
            _ => null,
        }).ExecuteCommandsSafe();
    }
}
