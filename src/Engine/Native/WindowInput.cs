using System.Diagnostics;
using Oravine.Engine.Graphics;
using Oravine.Engine.Input;
using Raylib_cs;

namespace Oravine.Engine.Native;

/// <summary>Turns the window's mouse and keyboard into input events. The mouse is a finger.</summary>
internal sealed class WindowInput
{
    private static readonly (KeyboardKey Native, Key Key)[] Keys =
    [
        (KeyboardKey.Escape, Key.Back), (KeyboardKey.Back, Key.Back),
        (KeyboardKey.Tab, Key.Tab),
        (KeyboardKey.Backspace, Key.Backspace), (KeyboardKey.Delete, Key.Delete),
        (KeyboardKey.Left, Key.Left), (KeyboardKey.Right, Key.Right), (KeyboardKey.Up, Key.Up), (KeyboardKey.Down, Key.Down),
        (KeyboardKey.Home, Key.Home), (KeyboardKey.End, Key.End),
    ];

    private static readonly (KeyboardKey Native, Key Key)[] Enters = [(KeyboardKey.Enter, Key.Enter), (KeyboardKey.KpEnter, Key.Enter)];

    // Enter together with a shift key only breaks the line.
    private static readonly (KeyboardKey Native, Key Key)[] LineFeeds = [(KeyboardKey.Enter, Key.LineFeed), (KeyboardKey.KpEnter, Key.LineFeed)];

    private static readonly (KeyboardKey Native, Key Key)[] Shortcuts =
    [
        (KeyboardKey.C, Key.Copy), (KeyboardKey.X, Key.Cut), (KeyboardKey.V, Key.Paste), (KeyboardKey.A, Key.SelectAll),
    ];

    // A window manager may hold a press back, and a busy machine still longer.
    private static readonly TimeSpan LongestDelay = TimeSpan.FromSeconds(1);

    // Went down and up again between two looks at the keyboard.
    private readonly HashSet<KeyboardKey> _quickKeys = [];

    // Where the finger was last told to be, and the mouse itself.
    private Vector2 _finger;
    private Vector2 _mouse;
    private bool _isDown;
    private bool _wasDown;
    private long _toldAt;
    private bool _isInWindow;
    private bool _showsHand;

    /// <param name="turns">What the left button did since the last call, as far as that is known.</param>
    public void Read(IReadOnlyList<ButtonTurn> turns)
    {
        ReadMouse(turns);
        _quickKeys.Clear();
        for (var key = Raylib.GetKeyPressed(); key != 0; key = Raylib.GetKeyPressed())
        {
            if (!Raylib.IsKeyDown((KeyboardKey)key))
                _quickKeys.Add((KeyboardKey)key);
        }

        ReadKeys(Keys);
        ReadKeys(Raylib.IsKeyDown(KeyboardKey.LeftShift) || Raylib.IsKeyDown(KeyboardKey.RightShift) ? LineFeeds : Enters);
        if (Raylib.IsKeyDown(KeyboardKey.LeftControl) || Raylib.IsKeyDown(KeyboardKey.RightControl) ||
            Raylib.IsKeyDown(KeyboardKey.LeftSuper) || Raylib.IsKeyDown(KeyboardKey.RightSuper))
            ReadKeys(Shortcuts);
        for (var character = Raylib.GetCharPressed(); character != 0; character = Raylib.GetCharPressed())
            RawInput.Add(new(InputKind.Character, Character: character));
    }

    /// <summary>Gives the pointer the shape that the last frame asked for.</summary>
    public void ShapePointer()
    {
        if (_showsHand == Hover.ShowsHand)
            return;
        _showsHand = Hover.ShowsHand;
        Raylib.SetMouseCursor(_showsHand ? MouseCursor.PointingHand : MouseCursor.Default);
    }

    private void ReadMouse(IReadOnlyList<ButtonTurn> turns)
    {
        var position = OnDisplay(Raylib.GetMousePosition());
        var isInWindow = (bool)Raylib.IsCursorOnScreen();
        foreach (var turn in turns)
        {
            var place = OnDisplay(turn.Place - Raylib.GetWindowPosition());
            // A window manager may take the mouse from the window for a moment while it looks at the press.
            if (!turn.IsDown || (isInWindow || _isInWindow) && Vector2.Clamp(place, default, Display.Size) == place)
                Turn(turn.IsDown, place);
            if (turn.IsDown)
                _toldAt = Stopwatch.GetTimestamp();
        }

        // The library hears of the same press, perhaps when the click is long over. Its word counts where no press is told of.
        var isDown = (bool)Raylib.IsMouseButtonDown(MouseButton.Left);
        if (isDown != _wasDown && Stopwatch.GetElapsedTime(_toldAt) > LongestDelay)
            Turn(isDown, position);
        if (_isDown && position != _finger)
            RawInput.Add(new(InputKind.TouchMoved, position));
        if (isInWindow != _isInWindow || isInWindow && position != _mouse)
            RawInput.Add(new(isInWindow ? InputKind.MouseMoved : InputKind.MouseLeft, position));
        (_finger, _mouse, _wasDown, _isInWindow) = (position, position, isDown, isInWindow);

        var steps = Raylib.GetMouseWheelMove();
        if (steps != 0)
            RawInput.Add(new(InputKind.Wheel, position, Steps: steps));
    }

    private void Turn(bool isDown, Vector2 place)
    {
        if (isDown == _isDown)
            return;
        RawInput.Add(new(isDown ? InputKind.TouchBegan : InputKind.TouchEnded, place));
        (_isDown, _finger) = (isDown, place);
    }

    private static Vector2 OnDisplay(Vector2 place)
    {
        // Only on a Mac is the mouse measured in other units than the window's pixels.
        var window = OperatingSystem.IsMacOS()
            ? new Vector2(Raylib.GetScreenWidth(), Raylib.GetScreenHeight())
            : new Vector2(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        return new Vector2(place.X / window.X, 1 - place.Y / window.Y) * Display.Size;
    }

    private void ReadKeys((KeyboardKey Native, Key Key)[] keys)
    {
        foreach (var (native, key) in keys)
        {
            var isQuick = _quickKeys.Contains(native);
            if (isQuick || Raylib.IsKeyPressed(native) || Raylib.IsKeyPressedRepeat(native))
                RawInput.Add(new(InputKind.KeyDown, Key: key));
            if (isQuick || Raylib.IsKeyReleased(native))
                RawInput.Add(new(InputKind.KeyUp, Key: key));
        }
    }
}
