using Oravine.Game.Events.Expedition.World;

namespace Oravine.Game.Events.Expedition.Tooltips;

/// <summary>Puts a tooltip's sheet above its item or below it, where it stays on the display and covers none of the controls.</summary>
internal sealed class ClearOfControls(Element sheet, Picture arrow) : Component, ILateUpdate
{
    private const float Margin = 20;

    // The arrow reaches a little into the sheet, and keeps away from its round corners.
    private const float ArrowHeight = 42;
    private const float Corner = 52;

    // An area that a player would notice. By less the sheet must not jump from one side to the other.
    private const float Noticeable = 400;

    private readonly List<Rect> _controls = [];
    private (Vector3 Place, Vector2 Size, Vector2 Display) _placedFor;

    public void LateUpdate()
    {
        var now = (Owner.WorldPosition, sheet.Rect.Size, Display.Size);
        if (now == _placedFor)
            return;
        _placedFor = now;

        // It leaves the display with its item.
        if (!Rect.Around(default, Display.Size).Contains(new(Owner.WorldPosition.X, Owner.WorldPosition.Y)))
        {
            Place(0, isBelow: false, depth: 0);
            return;
        }

        FindControls();
        var depth = Get<ExpeditionBaseTooltipView>()?.TargetHeight ?? 0;
        var (above, below) = (FindRoom(isBelow: false, depth), FindRoom(isBelow: true, depth));
        var isBelow = below.Covered < above.Covered - Noticeable;
        Place(isBelow ? below.Shift : above.Shift, isBelow, depth);
    }

    private void FindControls()
    {
        _controls.Clear();
        if (Stage.Find<ExpeditionUiHolder>()?.Owner.GetBelow<PlayArea>() is not { } area)
            return;
        foreach (var button in area.GetAllBelow<Button>())
        {
            if (button.InheritedAlpha > 0)
                _controls.Add(button.WorldRect.Grow(Margin));
        }
    }

    /// <summary>The smallest step aside that covers the least.</summary>
    private (float Shift, float Covered) FindRoom(bool isBelow, float depth)
    {
        var (place, size) = (Owner.WorldPosition, sheet.Rect.Size);
        var bottom = isBelow ? place.Y - depth - ArrowHeight - size.Y : place.Y + ArrowHeight;
        var room = MathF.Max(0, Display.Size.X / 2 - Margin - size.X / 2);
        var best = (Shift: 0f, Covered: float.MaxValue);
        Try(place.X);
        foreach (var control in _controls)
        {
            Try(control.Right + size.X / 2);
            Try(control.Left - size.X / 2);
        }

        return best;

        void Try(float middle)
        {
            middle = Math.Clamp(middle, -room, room);
            var area = new Rect(middle - size.X / 2, bottom, size.X, size.Y);
            var covered = AreaOf(area) - AreaOf(area.Intersect(Rect.Around(default, Display.Size).Grow(-Margin)));
            foreach (var control in _controls)
                covered += AreaOf(area.Intersect(control));
            var shift = middle - place.X;
            if (covered < best.Covered - Noticeable || covered < best.Covered + Noticeable && MathF.Abs(shift) < MathF.Abs(best.Shift))
                best = (shift, covered);
        }
    }

    private void Place(float shift, bool isBelow, float depth)
    {
        sheet.Pivot = isBelow ? Side.Top : Side.Bottom;
        sheet.Offset = new(shift, isBelow ? -depth - ArrowHeight : ArrowHeight);
        var reach = MathF.Max(0, sheet.Rect.Width / 2 - Corner);
        arrow.Art = isBelow ? "tooltips/arrow-up" : "tooltips/arrow-down";
        (arrow.Pivot, arrow.Offset) = (isBelow ? Side.Top : Side.Bottom, new(Math.Clamp(0, shift - reach, shift + reach), isBelow ? -depth : 0));
    }

    private static float AreaOf(Rect area) => area.Width * area.Height;
}
