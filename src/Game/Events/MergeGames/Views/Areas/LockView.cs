/*
 * Places and animates the one lock that is moved from area to area. A completed appearance leads
 * into the active idle look, while the unlocking leaves the next look to the caller.
 */
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.Merge.View.Items;

namespace Oravine.Game.Events.MergeGames.Views.Areas;

/// <summary>The lock on the area of a board that opens next.</summary>
public sealed class LockView : ComponentView
{
    private bool _isActive;

    public ScenarioBase? AppearScenario { get; init; }

    public ScenarioBase? IdleScenario { get; init; }

    public ScenarioBase? IdleDisappearScenario { get; init; }

    public ScenarioBase? UnlockScenario { get; init; }

    public Vector2 PositionOffset { get; init; }

    public override void Reset() => _isActive = false;

    /// <summary>
    /// Shifts the lock from the given point by PositionOffset in x and y; z is kept.
    /// </summary>
    public void MoveTo(Vector3 position) => Owner.WorldPosition = position + new Vector3(PositionOffset, 0);

    public async Task PlayAppearScenario(CancellationToken token)
    {
        await AppearScenario.ExecuteScenarioWithToken(token);
        // A cancelled appearance leaves the lock's active flag and idle look as they were.
        if (!token.IsCancellationRequested)
            PlayIdleScenario(isActive: true);
    }

    public Task PlayUnlockScenario(CancellationToken token) => UnlockScenario.ExecuteScenarioWithToken(token);

    public void PlayIdleScenario(bool isActive)
    {
        _isActive = isActive;
        (_isActive ? IdleScenario : IdleDisappearScenario).ExecuteSafe();
    }
}
