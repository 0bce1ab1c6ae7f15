using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Events.Merge.View;

/// <summary>An item that the game around a board asks for: its picture, or its silhouette while its turn has not come.</summary>
public sealed class MergeChainOrderView : Component
{
    public Element RectTransform => (Element)Owner;

    public IReadOnlyList<Picture> Images { get; init; } = [];

    public IReadOnlyList<Picture> LowResolutionImages { get; init; } = [];

    public ScenarioBase? UnlockedScenario { get; init; }

    public ScenarioBase? SilhouetteScenario { get; init; }

    public ScenarioBase? ActivateScenario { get; init; }

    /// <summary>Where a key that belongs to the order is shown.</summary>
    public Element? KeyAnchor { get; init; }

    public void Initialize(Sprite? regularSprite, Sprite? lowResolutionSprite, bool isActive)
    {
        foreach (var image in Images)
            image.Show(regularSprite);
        foreach (var image in LowResolutionImages)
            image.Show(lowResolutionSprite);
        (isActive ? UnlockedScenario : SilhouetteScenario).ExecuteSafe();
    }

    public Task Activate() => ActivateScenario.ExecuteCommandsSafe();
}
