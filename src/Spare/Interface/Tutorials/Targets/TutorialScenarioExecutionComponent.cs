using System.Runtime.CompilerServices;
using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Interface.Tutorials.Targets;

/// <summary>Plays one of the scenarios that a real control offers to tutorials.</summary>
public sealed class TutorialScenarioExecutionComponent : TutorialComponentBase
{
    private const string Name = nameof(TutorialScenarioExecutionComponent);

    private ScenarioBase?[]? _scenarios;

    public int ScenarioIndex { get; init; }

    public bool ExecuteOnAwake { get; init; }

    public bool ExecuteOnStart { get; init; }

    public bool ExecuteOnEnable { get; init; }

    public bool IsScenarioInExecution => Select()?.IsInExecution == true;

    public ScenarioBase? ScenarioBase => Select();

    public void ExecuteScenario() => IfIdle(Select())?.Execute();

    public Task ExecuteScenarioAsync() => IfIdle(Select()).ExecuteCommandsSafe();

    public void CancelScenarioExecution()
    {
        var scenario = Select();
        if (scenario is { IsInExecution: false })
            Log.Warning($"Scenario is not in execution - nothing to cancel on {Name} with tutorial ID: {TutorialObjectId}", "Tutorial");
        else
            scenario?.CancelExecution();
    }

    public void RestoreScenarioCancelToken() => Select()?.RestoreCancelToken();

    public void SetScenarioParameter<T>(T parameter) => Select()?.SetParameter(parameter);

    protected override void OnCreate()
    {
        base.OnCreate();
        if (TutorialObject == null)
            Fail($"TutorialObject cannot be resolved with ID: {TutorialObjectId}");
        else if (!TutorialObject.WithScenarioLogic)
            Fail($"TutorialObject with ID: {TutorialObjectId} does not have scenario logic enabled");
        else if ((_scenarios = TutorialObject.ScenarioBase) == null)
            Fail($"ScenarioBase is missing on TutorialObject with ID: {TutorialObjectId}");
        ExecuteIf(ExecuteOnAwake);
    }

    protected override void OnEnable() => ExecuteIf(ExecuteOnEnable);

    protected override void OnStart() => ExecuteIf(ExecuteOnStart);

    private void ExecuteIf(bool isWanted)
    {
        if (isWanted && _scenarios != null)
            ExecuteScenario();
    }

    private ScenarioBase? IfIdle(ScenarioBase? scenario)
    {
        if (scenario is not { IsInExecution: true })
            return scenario;
        Log.Warning($"Scenario is already in execution on {Name} with tutorial ID: {TutorialObjectId}", "Tutorial");
        return null;
    }

    private ScenarioBase? Select([CallerMemberName] string operation = "")
    {
        if (_scenarios == null)
            Fail("ScenarioBase array is null", "on", operation);
        else if (ScenarioIndex < 0 || ScenarioIndex >= _scenarios.Length)
            Fail($"Scenario index [{ScenarioIndex}] is out of bounds", "on", operation);
        else if (!_scenarios[ScenarioIndex].Exists())
            Fail($"Scenario at index [{ScenarioIndex}] is null", "on", operation);
        else
            return _scenarios[ScenarioIndex];
        return null;
    }
}
