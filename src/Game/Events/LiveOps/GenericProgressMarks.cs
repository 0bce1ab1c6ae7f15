using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.Progress;
using Oravine.Game.Events.Progress.Steps;

namespace Oravine.Game.Events.LiveOps;

/// <summary>Shows on a badge how many points have come since the player last looked.</summary>
/// <param name="accumulationScenarios">One for each life of the track; the first also stands for those without one.</param>
public sealed class GenericProgressAccumulationComponent(LocalizedText text, params IReadOnlyList<ScenarioBase> accumulationScenarios) : Component
{
    private const string Format = "{0}";

    public async Task ShowAccumulation(GenericProgressAccumulationComponentData data)
    {
        text.SetLocalization(text.LocalizedKey, Format, data.AccumulationPoint);
        await accumulationScenarios.OfLife(data.Life).ExecuteCommandsSafe();
        SignalBus.Get<GenericProgressAccumulationShownSignal>().Invoke(data.EventId ?? "", data.AccumulationPoint);
    }
}

/// <summary>Shows on a badge how many prizes wait.</summary>
/// <param name="inScenarios">One for each life of the track, as for the points.</param>
public sealed class GenericProgressRewardIndicationComponent(
    ITextHolder text, ScenarioBase idleScenario, ScenarioBase outScenario, params IReadOnlyList<ScenarioBase> inScenarios) : Component
{
    public Task ShowRewardIndication(GenericProgressInRewardIndicationComponentData data)
    {
        text.Text = $"{data.RewardsToCollect}";
        return inScenarios.OfLife(data.Life).ExecuteCommandsSafe();
    }

    public Task ShowIdleRewardIndication(GenericProgressRewardIndicationComponentData data)
    {
        text.Text = $"{data.RewardsToCollect}";
        return idleScenario.ExecuteCommandsSafe();
    }

    public Task HideRewardIndication(GenericProgressOutRewardIndicationComponentData data) => outScenario.ExecuteCommandsSafe();
}

internal static class ScenariosOfLives
{
    public static ScenarioBase? OfLife(this IReadOnlyList<ScenarioBase> scenarios, int life) => scenarios.ElementAtOrDefault(life - 1) ?? scenarios.FirstOrDefault();
}
