using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Events.MiniGames.Picking.Views;

/// <summary>The box of one stage, with a place for each thing that is buried there.</summary>
/// <param name="itemsContainer">Gets the places, and is made smaller when they need more room than there is.</param>
public sealed class PickingGameCollectionBoxController(SceneObject itemsContainer) : Component
{
    /// <summary>It stands there already when the pop-up opens.</summary>
    public ScenarioBase? OpenIdle { get; init; }

    public ScenarioBase? OpenBox { get; init; }

    public ScenarioBase? CloseBox { get; init; }

    public ScenarioBase? CloseAndHideBox { get; init; }

    /// <summary>Something has landed in it.</summary>
    public ScenarioBase? CollectItemScenario { get; init; }

    public Color FrameColor { get; init; } = Color.White;

    public int MaxHeight { get; init; }

    public int MaxWidth { get; init; }

    public int MaxUnitSize { get; init; } = PickingGameCollectionItemComponent.UnitSide;

    public int Spacing { get; init; }

    public int MaxItemsInStack { get; init; } = 2;

    public Task Initialize(List<PickingGameCollectionItemComponent> items, bool isFirstInit)
    {
        new PickingGameCollectionBoxOrderingItems(items, itemsContainer, FrameColor, MaxItemsInStack, MaxHeight, MaxWidth, MaxUnitSize, Spacing).OrderItems();
        return (isFirstInit ? OpenIdle : OpenBox).ExecuteCommandsSafe();
    }

    public Task CollectItem() => CollectItemScenario.ExecuteCommandsSafe();

    public Task CompleteStage(bool isCompleteAllStages) => (isCompleteAllStages ? CloseBox : CloseAndHideBox).ExecuteCommandsSafe();

    public void Clear() => Owner.Destroy();
}
