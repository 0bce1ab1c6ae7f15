using Oravine.Engine.Graphics;
using Oravine.Engine.Input;
using Oravine.Engine.Scenes;

namespace Oravine.Engine.Interface.Kit;

/// <summary>Finds the button that closes a window, for those who press a key or tap beside it.</summary>
public static class WayOut
{
    /// <summary>
    /// The closing button of the window in front. One that darkens what lies behind, and has no such button, is closed by its
    /// only big one, or by a tap beside it. On a plain page it is the arrow that leads back, if there is one. None where a lesson
    /// covers the window, or where leaving costs something: a key is quickly pressed once too often.
    /// </summary>
    public static Element? OfTopmostWindow()
    {
        var front = Pointer.TopAt(Display.Size / 2) is { } top ? Pointer.SheetOf(top) : null;
        var closing = Stage.FindAll<CloseButton>().Where(IsFree).ToList();
        var dim = front?.GetAllBelow<Dim>().LastOrDefault();
        if (closing.Count > 0)
        {
            var button = closing.FindLast(button => front != null && button.IsBelow(front)) ?? closing[^1];
            return !button.Spends ? button : dim is { ClosesWindow: true } ? dim : null;
        }

        return front?.GetAllBelow<BigButton>().Where(IsFree).ToList() switch
        {
            [] when dim is { ClosesWindow: true } => dim,
            [{ Spends: false } only] when dim != null || only.ClosesWindow => only,
            _ when dim == null => Stage.FindAll<SmallButton>().LastOrDefault(button => button.LeavesPage && IsFree(button)),
            _ => null,
        };
    }

    /// <summary>What a tap beside a window's sheet presses: its closing button, unless that costs something. A whole page has no beside.</summary>
    internal static CloseButton? BesideWindow(Dim dim) =>
        dim.Parent?.GetBelow<CloseButton>() is { Spends: false, IsInteractable: true, Parent: Panel } button && button.InheritedAlpha > 0 ? button : null;

    private static bool IsFree(Button button) => button.IsInteractable && button.InheritedAlpha > 0 && Pointer.Reaches(button);
}
