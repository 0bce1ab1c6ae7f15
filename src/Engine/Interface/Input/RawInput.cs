using System.Numerics;

namespace Oravine.Engine.Interface;

/// <summary>Keys that the game itself knows.</summary>
public enum Key { Back, Enter, Backspace, Delete, Left, Right, Home, End }

/// <summary>
/// Where the window reports what the player does, on the main thread, in the order in which it happened.
/// Points are in units of the display, counted from its lower left corner.
/// </summary>
public static class RawInput
{
    internal enum Kind { Press, Move, Release, Wheel, KeyDown, KeyUp, Letter }

    internal readonly record struct Event(Kind Kind, int Id, Vector2 Point, float Amount = 0);

    internal static readonly Queue<Event> Waiting = new();

    /// <summary>A finger comes down; the mouse button is finger 0.</summary>
    public static void Press(Vector2 point, int finger = 0) => Waiting.Enqueue(new(Kind.Press, finger, point));

    public static void Move(Vector2 point, int finger = 0) => Waiting.Enqueue(new(Kind.Move, finger, point));

    public static void Release(Vector2 point, int finger = 0) => Waiting.Enqueue(new(Kind.Release, finger, point));

    /// <summary>Turns of the wheel, upwards positive.</summary>
    public static void Wheel(Vector2 point, float turns) => Waiting.Enqueue(new(Kind.Wheel, 0, point, turns));

    public static void KeyDown(Key key) => Waiting.Enqueue(new(Kind.KeyDown, (int)key, default));

    public static void KeyUp(Key key) => Waiting.Enqueue(new(Kind.KeyUp, (int)key, default));

    /// <summary>A letter as the keyboard's layout gives it.</summary>
    public static void Letter(int codepoint) => Waiting.Enqueue(new(Kind.Letter, codepoint, default));
}
