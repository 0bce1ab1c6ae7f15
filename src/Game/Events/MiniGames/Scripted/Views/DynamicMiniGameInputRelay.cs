namespace Oravine.Game.Events.MiniGames.Scripted.Views;

/// <summary>One touch as a script hears of it.</summary>
/// <param name="x">On the display, from its lower left corner.</param>
/// <param name="localX">In the touched element's own space.</param>
/// <param name="button">0 for a finger and the first button of a mouse.</param>
/// <param name="sourceView">The view of what is being dragged, if anything is.</param>
public sealed record DynamicMiniGamePointerInput(
    string key, string kind, float x, float y, float localX, float localY, float deltaX, float deltaY, int pointerId, int button, string? sourceView, string? sourceKey);

/// <summary>Tells a view how its element is touched.</summary>
public sealed class DynamicMiniGameInputRelay : Component, IPointerDown, IPointerUp, IBeginDrag, IDrag, IEndDrag, IDrop, IPointerEnter, IPointerExit
{
    private DynamicMiniGameBehaviour? _owner;
    private string _key = "";

    public void Bind(DynamicMiniGameBehaviour owner, string key) => (_owner, _key) = (owner, key);

    public void Unbind() => _owner = null;

    public void OnPointerDown(PointerEvent e) => Send("pointerDown", e);

    public void OnPointerUp(PointerEvent e) => Send("pointerUp", e);

    public void OnBeginDrag(PointerEvent e) => Send("dragStart", e);

    public void OnDrag(PointerEvent e) => Send("drag", e);

    public void OnEndDrag(PointerEvent e) => Send("dragEnd", e);

    public void OnDrop(PointerEvent e) => Send("drop", e);

    public void OnPointerEnter(PointerEvent e) => Send("pointerEnter", e);

    public void OnPointerExit(PointerEvent e) => Send("pointerExit", e);

    private void Send(string kind, PointerEvent e)
    {
        if (_owner is not { IsDetached: false } owner)
            return;
        var local = Owner is Element element ? element.ToLocal(new(e.WorldPosition, element.WorldPosition.Z)) : Vector3.Zero;
        var source = e.Dragged?.Get<DynamicMiniGameInputRelay>();
        owner.EmitPointer(new(
            _key, kind, e.Position.X, e.Position.Y, local.X, local.Y, e.Delta.X, e.Delta.Y, e.Id, button: 0, source?._owner?.ViewId, source?._key));
    }
}
