using Oravine.Game.Base.Common.Flights;
using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Events.Merge.View.Flights;

/// <summary>Carries the picture of an item, such as to the order that it fulfils. It is made for one flight.</summary>
public sealed class MergeGameOrderAtoB(Picture image, GenericAToB aToB, ScenarioBase? startScenario = null, ScenarioBase? endScenario = null) : Component
{
    public void Initialize(Sprite? sprite) => image.Show(sprite);

    /// <summary>Ends with the motion. A cancelled flight calls nothing.</summary>
    /// <param name="callback">When it has landed.</param>
    /// <param name="onArrived">When the motion has ended.</param>
    public async Task CollectItem(
        Vector3 startPosition, Vector3 startScale, Vector3 targetPosition, Vector3 targetScale, GenericAtoBConfig config,
        CancellationToken cancellationToken, Action? callback, Action? onArrived)
    {
        if (cancellationToken.IsCancellationRequested)
            return;
        await startScenario.ExecuteCommandsSafe();
        await aToB.Play(startPosition, startScale, targetPosition, targetScale, config, cancellationToken, () =>
        {
            if (cancellationToken.IsCancellationRequested)
                return;
            onArrived?.Invoke();
            Land(callback).Forget();
        });
    }

    private async Task Land(Action? callback)
    {
        await endScenario.ExecuteCommandsSafe();
        callback?.Invoke();
    }
}
