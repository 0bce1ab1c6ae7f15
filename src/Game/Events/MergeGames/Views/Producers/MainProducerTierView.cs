/*
 * Plays the scenario for each state of an upgrade: hidden, being activated, idle or tapped.
 */
using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Events.MergeGames.Views.Producers;

/// <summary>What an upgrade adds to the main producer.</summary>
public sealed class MainProducerTierView : Component
{
    public ScenarioBase? HiddenScenario { get; init; }

    public ScenarioBase? HiddenToActivateScenario { get; init; }

    public ScenarioBase? ActivatedIdleScenario { get; init; }

    public ScenarioBase? TapScenario { get; init; }

    public void SetHidden() => HiddenScenario.ExecuteSafe();

    public void SetActivatedIdle() => ActivatedIdleScenario.ExecuteSafe();

    public void Tap() => TapScenario.ExecuteSafe();

    /// <summary>
    /// Returns at once; the scenarios play on by themselves.
    /// </summary>
    public void Activate() => PlayActivateThenIdleAsync().Forget(MergeChainLiveOpConst.Tag);

    private async Task PlayActivateThenIdleAsync()
    {
        // Awaited so that the idle scenario does not start over the activation. Without an
        // activation scenario to play, idle is still set.
        await HiddenToActivateScenario.ExecuteCommandsSafe();
        SetActivatedIdle();
    }
}
