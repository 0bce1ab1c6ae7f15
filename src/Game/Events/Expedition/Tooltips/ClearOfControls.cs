using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.World;

namespace Oravine.Game.Events.Expedition.Tooltips;

/// <summary>
/// Puts a tooltip's sheet where it covers neither a control nor another item that can be done now. Where there is no such
/// place, the map moves. Once the player has moved it back, the sheet waits out of sight for a place.
/// </summary>
internal sealed class ClearOfControls(Element sheet, Picture arrow) : Component, ILateUpdate
{
    private const float Margin = 20;
    private const float SecondsBetweenLooks = 0.2f;

    // A map that moves less in a frame is at rest.
    private const float Rest = 0.5f;

    private readonly List<Rect> _controls = [];
    private readonly List<Rect> _items = [];
    private IExpeditionInfoModel _infoModel = null!;
    private INonLinearChapterInputController _camera = null!;
    private (Vector2 Tip, Vector2 Size, Vector2 Display) _placedFor;
    private double _nextLook;
    private bool _isMapMoving;
    private bool _hadPlace;

    [Inject]
    public void Inject(IExpeditionInfoModel infoModel, INonLinearChapterInputController camera) => (_infoModel, _camera) = (infoModel, camera);

    public void LateUpdate()
    {
        var now = (Tip: new Vector2(Owner.WorldPosition.X, Owner.WorldPosition.Y), Size: sheet.Rect.Size, Display: Display.Size);
        var isAtRest = Vector2.Distance(now.Tip, _placedFor.Tip) < Rest;
        if (now == _placedFor && Stage.Clock.Time < _nextLook)
            return;
        (_placedFor, _nextLook) = (now, Stage.Clock.Time + SecondsBetweenLooks);
        if (Get<ExpeditionBaseTooltipView>() is not { } view)
            return;

        FindObstacles(view);
        var places = new SheetPlaces(now.Tip, view.TargetHeight, now.Size, Rect.Around(default, Display.Size).Grow(-Margin)) { Controls = _controls, Items = _items };
        if (places.Find() is { } free)
        {
            _hadPlace |= isAtRest;
            Put(places, free);
            Show(true);
        }
        else if (_hadPlace && !_camera.IsTargetFollowingEnabled)
        {
            Show(false);
        }
        else if (isAtRest && !_isMapMoving)
        {
            MakeRoom(places);
        }
    }

    private void MakeRoom(SheetPlaces places)
    {
        // The map moves under the camera, so the other way round.
        var scale = Display.Size.Y / _camera.ViewHeight;
        var leeway = _camera.Leeway;
        if (places.FindRoom(new(-leeway.Right * scale, -leeway.Top * scale, leeway.Width * scale, leeway.Height * scale)) is not { } room)
            return;
        Put(places, room.Place);
        Move(-room.Way / scale).Forget("Expedition");
    }

    private async Task Move(Vector2 way)
    {
        _isMapMoving = true;
        await _camera.MoveAside(way);
        _isMapMoving = false;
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
            if (item.ToolTipContainer != view.Target && item.BoundingCollider is { } shape && _infoModel.IsAvailableInteraction(item.InteractionId))
                _items.Add(view.AreaOf(shape));
        }
    }

    private void Put(SheetPlaces places, SheetPlaces.Place place)
    {
        sheet.Pivot = place.IsBelow ? Side.Top : Side.Bottom;
        sheet.Offset = new(place.Shift, place.IsBelow ? -places.Depth - SheetPlaces.ArrowHeight : SheetPlaces.ArrowHeight);
        arrow.Art = place.IsBelow ? "tooltips/arrow-up" : "tooltips/arrow-down";
        (arrow.Pivot, arrow.Offset) = (place.IsBelow ? Side.Top : Side.Bottom, new(places.ArrowShift(place), place.IsBelow ? -places.Depth : 0));
    }

    private void Show(bool isShown) => (sheet.Alpha, sheet.CatchesTaps, arrow.Alpha) = (isShown ? 1 : 0, isShown, isShown ? 1 : 0);
}
