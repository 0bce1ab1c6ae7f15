using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.LiveOps.Progress.Steps;

namespace Oravine.Game.LiveOps.Progress.Views;

/// <summary>Shows how many points have come since the player last looked.</summary>
/// <param name="accumulationScenarios">One for each life of the track; the first also stands for those without one.</param>
public sealed class GenericProgressAccumulationComponent(LocalizedText text, params IReadOnlyList<ScenarioBase> accumulationScenarios) : Component
{
    /// <summary>Holds where the language has no text of its own.</summary>
    public string Format { get; init; } = "{0}";

    public async Task ShowAccumulation(GenericProgressAccumulationComponentData data)
    {
        text.SetLocalization(text.LocalizedKey, Format, data.AccumulationPoint);
        await GenericProgressUtility.ExecuteIndexOrFirst(accumulationScenarios, data.Life - 1);
        SignalBus.Get<GenericProgressAccumulationShownSignal>().Invoke(data.EventId ?? "", data.AccumulationPoint);
    }
}

/// <summary>Shows how many prizes wait.</summary>
/// <param name="inScenarios">One for each life of the track, as for the points.</param>
public sealed class GenericProgressRewardIndicationComponent(
    ITextHolder text, ScenarioBase idleScenario, ScenarioBase outScenario, params IReadOnlyList<ScenarioBase> inScenarios) : Component
{
    public Task ShowRewardIndication(GenericProgressInRewardIndicationComponentData data)
    {
        text.Text = $"{data.RewardsToCollect}";
        return GenericProgressUtility.ExecuteIndexOrFirst(inScenarios, data.Life - 1);
    }

    public Task ShowIdleRewardIndication(GenericProgressRewardIndicationComponentData data)
    {
        text.Text = $"{data.RewardsToCollect}";
        return idleScenario.ExecuteCommandsSafe();
    }

    public Task HideRewardIndication(GenericProgressOutRewardIndicationComponentData data) => outScenario.ExecuteCommandsSafe();
}

/// <summary>The button to the rules. On a first visit the show waits until the player has pressed it.</summary>
public sealed class GenericProgressInfoComponent(ScenarioBase? showFtueScenario, ScenarioBase? stopFtueScenario) : Component
{
    private TaskCompletionSource? _taskCompletionSource;
    private string _id = "";

    public Task InitInfo(GenericProgressIdleInfoComponentData data)
    {
        _id = data.Id;
        return Task.CompletedTask;
    }

    public async Task ShowInfoFtue()
    {
        SignalBus.Get<GenericProgressFtueShownSignal>().Invoke(_id);
        await showFtueScenario.ExecuteCommandsSafe();
        DestroyToken.ThrowIfCancellationRequested();
        _taskCompletionSource = new();
        await _taskCompletionSource.Task;
        DestroyToken.ThrowIfCancellationRequested();
        await stopFtueScenario.ExecuteCommandsSafe();
    }

    public void OnInfoButtonClick()
    {
        _taskCompletionSource?.TrySetResult();
        SignalBus.Get<GenericProgressInfoButtonClickedSignal>().Invoke(_id);
    }

    protected override void OnDestroy() => _taskCompletionSource?.TrySetResult();
}

/// <summary>Tells that the event is over, and offers what is left to do.</summary>
public sealed class GenericProgressEndComponent(
    ScenarioBase showCollectAllScenario, ScenarioBase showContinueScenario, ScenarioBase timeUpScenario, ScenarioBase finishAllMissionsScenario) : Component
{
    public Task ShowCollectAll(GenericProgressEndCollectAllComponentData data)
    {
        ShowEndScenario(data.FinishedAllMissions);
        return showCollectAllScenario.ExecuteCommandsSafe();
    }

    public Task ShowContinue(GenericProgressEndComponentData data)
    {
        ShowEndScenario(data.FinishedAllMissions);
        return showContinueScenario.ExecuteCommandsSafe();
    }

    public void ShowEndScenario(bool finishAllMissions) => (finishAllMissions ? finishAllMissionsScenario : timeUpScenario).ExecuteSafe();
}
