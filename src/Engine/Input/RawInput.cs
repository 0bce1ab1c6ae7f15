namespace Oravine.Engine.Input;

public enum InputKind { TouchBegan, TouchMoved, TouchEnded, Wheel, KeyDown, KeyUp, Character, MouseMoved, MouseLeft }

/// <summary>Keys that mean more than the character they write.</summary>
public enum Key { None, Back, Enter, LineFeed, Backspace, Delete, Left, Right, Up, Down, Home, End, Tab, Copy, Cut, Paste, SelectAll }

/// <summary>One thing that the player did with hand or keyboard.</summary>
/// <param name="Position">In display units from the lower left corner.</param>
/// <param name="Touch">Which finger; the mouse is finger 0.</param>
/// <param name="Steps">How far the wheel turned, forwards positive.</param>
/// <param name="Character">The written character as a Unicode number.</param>
public readonly record struct InputEvent(
    InputKind Kind, Vector2 Position = default, int Touch = 0, Key Key = Key.None, float Steps = 0, int Character = 0);

/// <summary>What came from the window, or from a test, and waits for the next frame.</summary>
public static class RawInput
{
    private static readonly Queue<InputEvent> Waiting = new();

    static RawInput() => Pointer.Attach();

    public static void Add(InputEvent input) => Waiting.Enqueue(input);

    public static bool TryTake(out InputEvent input) => Waiting.TryDequeue(out input);

    public static bool TryPeek(out InputEvent input) => Waiting.TryPeek(out input);

    internal static bool IsWaiting(InputKind kind)
    {
        foreach (var input in Waiting)
        {
            if (input.Kind == kind)
                return true;
        }

        return false;
    }

    public static void Clear() => Waiting.Clear();
}
