using Oravine.Engine.Interface;
using Oravine.Engine.Scenes;

namespace Oravine.Engine.Input;

/// <summary>
/// Knows for what a press was meant. Whoever taps on quickly means what was there before, and not what has come into its
/// place meanwhile.
/// </summary>
internal static class Rhythm
{
    private const double DoubleClickSeconds = 0.35;
    private const double RowSeconds = 2.5;
    private const double LongestHitch = 0.5;

    // Where a window has been, the board begins: a move can't be taken back, and nobody answers sooner to what they see.
    private const double SecondsToMove = 0.5;

    // How long the next move may be on its way, and how long a player needs to see that there is something else to press.
    private const double MoveSeconds = 2;
    private const double SecondsToSee = 1;

    /// <summary>How far apart two presses of one place may lie, in display units.</summary>
    private const float Reach = 60;

    private static double _pressedAt = double.NegativeInfinity;
    private static double _movedAt = double.NegativeInfinity;
    private static double _spentAt = double.NegativeInfinity;
    private static Vector2 _place;
    private static SceneObject? _pressed;
    private static SceneObject? _bought;
    private static SceneObject? _sheet;

    // Whether that cost something: the same button may be free first, and then have a price.
    private static bool _hasSpent;

    private static double Now => Stage.Clock.UnscaledTime;

    // A press is heard with the first frame after it, which may be late: a level is built in one long frame. Where all frames are
    // long, the player has seen what has come.
    private static double MayHaveComeAt => Now - Math.Min(Stage.Clock.UnscaledDelta, LongestHitch);

    private static bool MayBeMove => Now - _movedAt < MoveSeconds;

    /// <summary>The second half of a double click on something that has gone, or is covered now. It is nobody's.</summary>
    public static bool IsLeftOver(PointerEvent press) =>
        MayHaveComeAt - _pressedAt < (press.Target == null ? SecondsToMove : DoubleClickSeconds) && IsNear(press) && SheetOf(press.Target) != _sheet;

    /// <summary>Whether the press would count for the element that it hits.</summary>
    public static bool WouldCount(PointerEvent press)
    {
        var pressed = Finger.Find<IPointerClick>(press.Target);
        press.FollowsAnother = Follows(press, RowSeconds) && (pressed != _pressed || pressed is Button { Spends: true } && !_hasSpent);
        press.FollowsAtOnce = press.FollowsAnother && Now - _pressedAt < SecondsToSee;
        return !BuysTwice(pressed) && !(MayBeMove && pressed is Element { SecondsInSight: < SecondsToSee }) && GuardsLet(press);
    }

    /// <summary>The same for a press that happens, and is remembered.</summary>
    public static bool Counts(PointerEvent press)
    {
        var (counts, pressed) = (WouldCount(press), Finger.Find<IPointerClick>(press.Target));
        var (isInRow, mayBeMove) = (Follows(press, RowSeconds), MayBeMove);

        // A press that does not count goes on with the row in which it stands.
        if (counts || isInRow)
            (_pressedAt, _place) = (Now, press.Position);
        if (counts)
        {
            _hasSpent = pressed is Button { Spends: true } button ? button.IsInteractable || _hasSpent && pressed == _pressed : pressed == null && _hasSpent;
            (_sheet, _pressed) = (SheetOf(press.Target), pressed ?? (press.Target == null ? null : _pressed));
        }

        if (counts || BuysTwice(pressed))
            (_spentAt, _bought) = (Now, _hasSpent && pressed is Button { Spends: true } ? pressed : null);
        _movedAt = press.IsMove || mayBeMove && (pressed == null || !counts) ? Now : double.NegativeInfinity;
        return counts;
    }

    /// <summary>Whether nothing on which the target lies refuses the press.</summary>
    public static bool GuardsLet(PointerEvent press)
    {
        for (SceneObject? place = press.Target; place != null; place = place.Parent)
        {
            if (place is IPressGuard own && !own.Takes(press))
                return false;
            for (var i = 0; i < place.Components.Count; i++)
            {
                if (place.Components[i] is IPressGuard guard and Component { IsLive: true } && !guard.Takes(press))
                    return false;
            }
        }

        return true;
    }

    public static void Clear() =>
        (_pressedAt, _movedAt, _spentAt, _pressed, _bought, _sheet) = (double.NegativeInfinity, double.NegativeInfinity, double.NegativeInfinity, null, null, null);

    /// <summary>A double click buys once, also where there is more of the same.</summary>
    private static bool BuysTwice(SceneObject? pressed) => pressed != null && pressed == _bought && MayHaveComeAt - _spentAt < DoubleClickSeconds;

    private static bool Follows(PointerEvent press, double within) => Now - _pressedAt < within && IsNear(press);

    private static bool IsNear(PointerEvent press) => Vector2.Distance(press.Position, _place) < Reach;

    private static SceneObject? SheetOf(Element? target) => target == null ? null : Pointer.SheetOf(target);
}
