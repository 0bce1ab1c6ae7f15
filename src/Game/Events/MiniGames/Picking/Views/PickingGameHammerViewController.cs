using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Pools;
using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Events.MiniGames.Picking.Views;

/// <summary>The hammers that strike the slabs, as many at a time as the player is quick.</summary>
public sealed class PickingGameHammerViewController(Func<SceneObject> hammer, SceneObject hammerHolder) : Component
{
    private readonly Pool<PickingGameHammerComponent> _hammers = new(new BaseComponentGenerator<PickingGameHammerComponent>(hammer), initialSize: 0);

    /// <summary>What a strike leaves behind has to settle.</summary>
    public float DelayHammerReleaseInSeconds { get; init; } = 1;

    /// <summary>Ends with the strike.</summary>
    /// <param name="withHammer">Else the slab breaks by itself.</param>
    public async Task BreakTile(PickingGameBoardTileComponent tile, bool withHammer)
    {
        var striking = GetHammer();
        striking.Owner.SetParent(hammerHolder, keepWorld: false);
        (striking.Owner.Scale, striking.Owner.WorldPosition) = (Vector3.One, tile.Owner.WorldPosition);
        await (withHammer ? striking.BreakTileWithHammer() : striking.BreakTile());
        if (!IsDestroyed)
            WaitBeforeReleaseHammer(striking).Forget(MiniGameUtils.LogTag);
    }

    private PickingGameHammerComponent GetHammer()
    {
        var hammer = _hammers.Get();
        hammer.SetActive(true);
        return hammer;
    }

    private void ReleaseHammer(PickingGameHammerComponent hammer)
    {
        hammer.SetActive(false);
        _hammers.Return(hammer);
    }

    private async Task WaitBeforeReleaseHammer(PickingGameHammerComponent hammer)
    {
        try
        {
            await Wait.Seconds(DelayHammerReleaseInSeconds, DestroyToken);
        }
        catch (OperationCanceledException)
        {
            return;
        }

        ReleaseHammer(hammer);
    }
}

public sealed class PickingGameHammerComponent : Component
{
    /// <summary>Only the pieces fly.</summary>
    public ScenarioBase? BreakTileScenario { get; init; }

    public ScenarioBase? BreakTileWithHammerScenario { get; init; }

    public Task BreakTile() => BreakTileScenario.ExecuteCommandsSafe();

    public Task BreakTileWithHammer() => BreakTileWithHammerScenario.ExecuteCommandsSafe();

    public void SetActive(bool value) => Owner.Active = value;
}
