using Oravine.Engine.Scenes;

namespace Oravine.Engine.Input;

/// <summary>What the mouse is over, looked at anew in every frame: things also move under a mouse that rests.</summary>
public static class Hover
{
    private static IHoverable? _over;

    /// <summary>Where the mouse is, from the display's lower left corner; none while it is outside of the window.</summary>
    public static Vector2? Position { get; internal set; }

    /// <summary>Where the mouse is, unless the interface lies between it and the world.</summary>
    public static Vector2? OverWorld { get; private set; }

    /// <summary>Whether the pointer is a hand in this frame.</summary>
    public static bool ShowsHand { get; private set; }

    /// <summary>For things of the world that can be clicked. It holds for this frame.</summary>
    public static void ShowHand() => ShowsHand = true;

    internal static void Look()
    {
        var top = Position is { } point ? Pointer.TopAt(point) : null;
        OverWorld = top == null ? Position : null;
        var over = Finger.Find<IPointerClick>(top) is IHoverable { InvitesClick: true } inviting ? inviting : null;
        ShowsHand = over != null;
        if (over == _over)
            return;
        if (_over is not SceneObject { IsDestroyed: true })
            _over?.OnHover(false);
        (_over = over)?.OnHover(true);
    }

    internal static void Clear() => (_over, Position, OverWorld, ShowsHand) = (null, null, null, false);
}
