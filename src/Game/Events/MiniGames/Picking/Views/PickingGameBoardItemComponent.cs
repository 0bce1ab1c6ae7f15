using Oravine.Game.Base.Common.Flights;

namespace Oravine.Game.Events.MiniGames.Picking.Views;

/// <summary>Something buried, under its tiles, and on its way into the box.</summary>
public sealed class PickingGameBoardItemComponent(AnimatingToTargetItemView flight) : Component
{
    /// <summary>The side of a tile for which the pictures are drawn.</summary>
    public const int TileSide = 240;

    public PickingGameStageItemData StageItemData { get; private set; } = new(0, 0, "");

    public string Id => StageItemData.UniqueId;

    private Element Element => (Element)Owner;

    public static PickingGameBoardItemComponent Make(Sprite picture)
    {
        var flight = new AnimatingToTargetItemView { MoveDuration = 0.6f, ScaleBeforeDownDelay = 0.2f, CurveXPosition = 120 };
        var view = new PickingGameBoardItemComponent(flight);
        _ = new Picture(name: "Board item") { Sprite = picture, Size = picture.Size, Content = [flight, view] };
        return view;
    }

    /// <param name="itemPlacement">The cell of its upper left tile.</param>
    /// <param name="sizeRatio">The board's tiles to those for which it is drawn.</param>
    public void Initialize(PickingGameStageItemData stageItemData, SceneObject itemPlacement, float sizeRatio)
    {
        StageItemData = stageItemData;
        Owner.SetParent(itemPlacement);
        (Owner.Active, Owner.Scale) = (true, new(sizeRatio));
        (Element.Anchor, Element.Offset) = (Side.TopLeft, Vector2.Zero);
        Element.Pivot = Side.TopLeft;
        Element.Offset = Vector2.Zero;
    }

    /// <summary>Ends when it has arrived.</summary>
    public Task CollectItem(Vector3 targetPosition, Vector3 targetScale)
    {
        Element.MovePivot(Side.Center);
        var arrived = new TaskCompletionSource();
        flight.AnimateItemToTarget(Owner.WorldPosition, targetPosition, withScaleUpAndDown: true, _ => arrived.TrySetResult(), targetScale);
        return arrived.Task.WaitAsync(DestroyToken);
    }
}
