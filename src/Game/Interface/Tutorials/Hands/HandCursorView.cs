using Oravine.Game.Base.Common;

namespace Oravine.Game.Interface.Tutorials.Hands;

/// <summary>A hand that follows the pointer and shows its presses, for demonstrations.</summary>
public sealed class HandCursorView(Picture hand) : Component, IUpdate
{
    private const float PressedHandScale = 0.75f;
    private const float UpHandScale = 1;
    private const float HandTime = 0.2f;

    private readonly Subscriptions _subscriptions = new();

    [Template("Tutorials/HandCursor")]
    public static SceneObject Build()
    {
        var hand = new Picture("icons/hand") { Size = new(190), Pivot = new(0.45f, 0.94f), Shadow = 12 };
        return new Slot("Hand cursor")
        {
            Inset = default,
            Content = [new Canvas { OverrideSorting = true, Layer = SortingLayers.Tutorial, CatchesTaps = false }, hand, new HandCursorView(hand)],
        };
    }

    public void Update() => hand.Offset = Pointer.Position - Display.Size / 2;

    protected override void OnEnable() => _subscriptions
        .On<PointerEvent>(add => Pointer.Pressed += add, remove => Pointer.Pressed -= remove, _ => ScaleHand(PressedHandScale))
        .On<PointerEvent>(add => Pointer.Released += add, remove => Pointer.Released -= remove, _ => ScaleHand(UpHandScale));

    protected override void OnDisable() => _subscriptions.Clear();

    private void ScaleHand(float scale)
    {
        Tweens.Kill(hand);
        hand.ScaleTo(scale, HandTime).Unscaled();
    }
}
