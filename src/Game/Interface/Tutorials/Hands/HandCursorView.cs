using Oravine.Game.Base.Common;

namespace Oravine.Game.Interface.Tutorials.Hands;

/// <summary>A hand that follows the pointer and shows its presses, for demonstrations.</summary>
public sealed class HandCursorView(Picture hand) : Component, IUpdate
{
    private const string NormalPicture = "icons/hand";
    private const string PressedPicture = "icons/hand-pressed";

    private readonly Subscriptions _subscriptions = new();

    public float PressedHandScale { get; init; } = 0.75f;

    public float PressedHandTime { get; init; } = 0.2f;

    public float UpHandScale { get; init; } = 1;

    public float UpHandTime { get; init; } = 0.2f;

    [Template("Tutorials/HandCursor")]
    public static SceneObject Build()
    {
        var hand = new Picture(NormalPicture) { Size = new(190), Pivot = new(0.45f, 0.94f), Shadow = 12 };
        return new Slot("Hand cursor")
        {
            Inset = default,
            Content = [new Canvas { OverrideSorting = true, Layer = SortingLayers.Tutorial, CatchesTaps = false }, hand, new HandCursorView(hand)],
        };
    }

    public void Update() => hand.Offset = Pointer.Position - Display.Size / 2;

    protected override void OnEnable() => _subscriptions
        .On<PointerEvent>(add => Pointer.Pressed += add, remove => Pointer.Pressed -= remove, _ => ShowHand(PressedPicture, PressedHandScale, PressedHandTime))
        .On<PointerEvent>(add => Pointer.Released += add, remove => Pointer.Released -= remove, _ => ShowHand(NormalPicture, UpHandScale, UpHandTime));

    protected override void OnDisable() => _subscriptions.Clear();

    private void ShowHand(string picture, float scale, float seconds)
    {
        Tweens.Kill(hand);
        hand.Art = picture;
        hand.ScaleTo(scale, seconds).Unscaled();
    }
}
