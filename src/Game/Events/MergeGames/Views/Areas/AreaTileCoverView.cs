/*
 * Keeps the look of one covered cell in line with its state. A state is either set at once with
 * its idle scenario, or reached through a transition that ends in that same steady state.
 */
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.Merge.View.Items;

namespace Oravine.Game.Events.MergeGames.Views.Areas;

public enum AreaTileCoverState { Dimmed = 0, NextToUnlock = 1, Revealed = 2 }

/// <summary>Hides a cell of an area that is not open yet.</summary>
public sealed class AreaTileCoverView : ComponentView
{
    public ScenarioBase? DimmedIdleScenario { get; init; }

    public ScenarioBase? NextToUnlockIdleScenario { get; init; }

    public ScenarioBase? RevealedIdleScenario { get; init; }

    public ScenarioBase? BecomeNextToUnlockScenario { get; init; }

    public ScenarioBase? UncoverScenario { get; init; }

    public AreaTileCoverState State { get; private set; }

    /// <summary>
    /// Changes the state without playing a scenario; the look follows with the next SetSteadyState.
    /// </summary>
    public override void Reset() => State = AreaTileCoverState.Dimmed;

    public void SetSteadyState(AreaTileCoverState state)
    {
        State = state;
        var idle = state switch
        {
            AreaTileCoverState.Dimmed => DimmedIdleScenario,
            AreaTileCoverState.NextToUnlock => NextToUnlockIdleScenario,
            _ => RevealedIdleScenario,
        };
        idle.ExecuteSafe();
    }

    public Task PlayBecomeNextToUnlockScenario(CancellationToken token) => Play(BecomeNextToUnlockScenario, AreaTileCoverState.NextToUnlock, token);

    public Task PlayUncoverScenario(CancellationToken token) => Play(UncoverScenario, AreaTileCoverState.Revealed, token);

    /// <summary>
    /// The state changes after the transition, not before. If the token is cancelled meanwhile,
    /// State keeps its old value and no idle scenario is played, so a stopped uncovering doesn't
    /// count as Revealed.
    /// </summary>
    private async Task Play(ScenarioBase? transition, AreaTileCoverState next, CancellationToken token)
    {
        await transition.ExecuteScenarioWithToken(token);
        if (!token.IsCancellationRequested)
            SetSteadyState(next);
    }
}
