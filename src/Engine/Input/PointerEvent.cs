using Oravine.Engine.Graphics;
using Oravine.Engine.Interface;
using Oravine.Engine.Scenes;

namespace Oravine.Engine.Input;

/// <summary>What a finger, or the mouse as finger 0, does. Points count from the lower left corner of the display.</summary>
public sealed class PointerEvent
{
    public int Id { get; internal init; }

    public Vector2 Position { get; internal set; }

    /// <summary>The way since the last event.</summary>
    public Vector2 Delta { get; internal set; }

    public Vector2 PressPosition { get; internal set; }

    /// <summary>Whether the finger has moved too far for a click, and drags something.</summary>
    public bool IsDragging => Dragged != null;

    /// <summary>The object that hears of the drag, from its start until after the drop.</summary>
    public SceneObject? Dragged { get; internal set; }

    /// <summary>How far the wheel turned, forwards positive.</summary>
    public float Steps { get; internal init; }

    /// <summary>The position in the world of the interface, whose origin is the middle of the display.</summary>
    public Vector2 WorldPosition => Position - Display.Size / 2;

    /// <summary>The topmost element under the finger.</summary>
    public Element? Target { get; internal set; }

    /// <summary>
    /// Set by a board whose next move may follow at once. What comes up in the meantime takes no press before the player can
    /// have seen it.
    /// </summary>
    public bool IsMove { get; set; }

    /// <summary>The finger has pressed something else in this place a moment ago, and may still mean that.</summary>
    public bool FollowsAnother { get; internal set; }

    /// <summary>It does so without a pause in which the player could have seen that something else is there now.</summary>
    public bool FollowsAtOnce { get; internal set; }

    /// <summary>Takes what is dragged from the finger, which then neither drags, drops nor clicks until it is lifted.</summary>
    public void EndDrag() => Dragged = null;
}
