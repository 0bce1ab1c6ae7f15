/*
 * Keeps a tooltip's sheet and arrow clear of buttons and available items. In LateUpdate it
 * compares the tip, the sheet's size and the display with the last placing, and after a change or
 * a short interval collects the obstacles anew. SheetPlaces then seeks a place, and Put applies it
 * to both elements.
 */
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.World;

namespace Oravine.Game.Events.Expedition.Tooltips;

/// <summary>
/// Puts a tooltip's sheet where it covers neither a control nor another item that can be done now, or as little of them as
/// it can. It stays on the display for as long as its item does.
/// </summary>
internal sealed class ClearOfControls(Element sheet, Picture arrow) : Component, ILateUpdate
{
    private const float Margin = 20;
    /// <summary>
    /// Obstacles can change while the tooltip stands still, so it looks again about five times a
    /// second.
    /// </summary>
    private const float SecondsBetweenLooks = 0.2f;

    private readonly List<Rect> _controls = [];
    private readonly List<Rect> _items = [];
    private IExpeditionInfoModel _infoModel = null!;
    private (Vector2 Tip, Vector2 Size, Vector2 Display) _placedFor;
    private double _nextLook;

    [Inject]
    public void Inject(IExpeditionInfoModel infoModel) => _infoModel = infoModel;

    public void LateUpdate()
    {
        var now = (Tip: new Vector2(Owner.WorldPosition.X, Owner.WorldPosition.Y), Size: sheet.Rect.Size, Display: Display.Size);
        // A change of tip, size or display gets through at once; the clock only holds back
        // repeated looks at an unchanged tooltip.
        if (now == _placedFor && Stage.Clock.Time < _nextLook)
            return;
        (_placedFor, _nextLook) = (now, Stage.Clock.Time + SecondsBetweenLooks);
        // The time was already noted, so while there is no view the next try also waits for the
        // interval or a change.
        if (Get<ExpeditionBaseTooltipView>() is not { } view)
            return;

        FindObstacles(view);
        // Controls grow by Margin and the display shrinks by it, so the sheet keeps its distance
        // from both.
        var places = new SheetPlaces(now.Tip, view.TargetHeight, now.Size, Rect.Around(default, Display.Size).Grow(-Margin)) { Controls = _controls, Items = _items };
        Put(places, places.Find() ?? places.FindLeastCovering());
    }

    private void FindObstacles(ExpeditionBaseTooltipView view)
    {
        _controls.Clear();
        _items.Clear();
        foreach (var button in Stage.Find<ExpeditionUiHolder>()?.Owner.GetAllBelow<Button>() ?? [])
        {
            if (button.IsActive)
                _controls.Add(button.WorldRect.Grow(Margin));
        }

        foreach (var item in Stage.FindAll<ExpeditionItemStateHolder>())
        {
            // The tooltip's own item is left out, or the sheet would try to avoid the very thing
            // it points to.
            if (item.ToolTipContainer != view.Target && item.BoundingCollider is { } shape && _infoModel.IsAvailableInteraction(item.InteractionId))
                _items.Add(view.AreaOf(shape));
        }
    }

    private void Put(SheetPlaces places, SheetPlaces.Place place)
    {
        // The pivot is the edge that faces the arrow. Below, with a lift of 0 and a depth of 60,
        // the arrow's top lies at -60 and the sheet's top one ArrowHeight lower; above, the
        // sheet's bottom lies one ArrowHeight over the tip.
        sheet.Pivot = place.IsBelow ? Side.Top : Side.Bottom;
        sheet.Offset = new(place.Shift, place.Lift + (place.IsBelow ? -places.Depth - SheetPlaces.ArrowHeight : SheetPlaces.ArrowHeight));
        arrow.Art = place.IsBelow ? "tooltips/arrow-up" : "tooltips/arrow-down";
        (arrow.Pivot, arrow.Offset) = (place.IsBelow ? Side.Top : Side.Bottom, new(places.ArrowShift(place), place.Lift + (place.IsBelow ? -places.Depth : 0)));
    }
}
