/*
 * Moves a key from an order to a lock in steps that the caller runs in turn: MoveTo, start, FlyTo,
 * unlock. The unlock ends in the disabled idle look.
 */
using Oravine.Game.Base.Common.Flights;
using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Events.MergeGames.Views.Areas;

/// <summary>The key on its way from an order to the lock of an area.</summary>
public sealed class FlightKeyView(GenericAToB aToB, GenericAtoBConfig flightConfig) : Component
{
    public ScenarioBase? StartScenario { get; init; }

    public ScenarioBase? FlyingScenario { get; init; }

    public ScenarioBase? UnlockScenario { get; init; }

    public ScenarioBase? DisabledScenario { get; init; }

    public void MoveTo(Vector3 position) => Owner.WorldPosition = position;

    public Task PlayStartScenario(CancellationToken token) => StartScenario.ExecuteScenarioWithToken(token);

    /// <summary>
    /// Ends when both the flying scenario and the flight have ended. The view's own position is set
    /// to the target in the callback, so the unlock scenario plays there; the callback first checks
    /// that the view still exists.
    /// </summary>
    public Task FlyTo(Vector3 target, CancellationToken token) => Task.WhenAll(
        FlyingScenario.ExecuteScenarioWithToken(token),
        aToB.Play(Owner.WorldPosition, Owner.Scale, target, Owner.Scale, flightConfig, token, () =>
        {
            if (this.Exists())
                MoveTo(target);
        }));

    public async Task PlayUnlockScenario(CancellationToken token)
    {
        await UnlockScenario.ExecuteScenarioWithToken(token);
        if (!token.IsCancellationRequested)
            PlayIdleScenario();
    }

    public void PlayIdleScenario() => DisabledScenario.ExecuteSafe();
}
