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

    // Went down and up again between two looks at the keyboard.
    private readonly HashSet<KeyboardKey> _quickKeys = [];

    private Vector2 _finger;
    private bool _isDown;
    private bool _isInWindow;
    private bool _showsHand;

    // Presses that were counted but not passed on yet; below zero while the count comes after the press.
    private int _pressesLeft;

    /// <param name="presses">How often the left button went down since the last call, as far as that is known.</param>
    public void Read(int presses)
    {
        ReadMouse(presses);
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

    private void ReadMouse(int presses)
    {
        // Only on a Mac is the mouse measured in other units than the window's pixels.
        var window = OperatingSystem.IsMacOS()
            ? new Vector2(Raylib.GetScreenWidth(), Raylib.GetScreenHeight())
            : new Vector2(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        var part = Raylib.GetMousePosition() / window;
        var position = new Vector2(part.X, 1 - part.Y) * Display.Size;
        var isDown = (bool)Raylib.IsMouseButtonDown(MouseButton.Left);
        PassOnQuickClicks(presses, isDown, position);
        if (isDown != _isDown)
            RawInput.Add(new(isDown ? InputKind.TouchBegan : InputKind.TouchEnded, position));
        else if (isDown && position != _finger)
            RawInput.Add(new(InputKind.TouchMoved, position));
        var isInWindow = (bool)Raylib.IsCursorOnScreen();
        if (isInWindow != _isInWindow || isInWindow && position != _finger)
            RawInput.Add(new(isInWindow ? InputKind.MouseMoved : InputKind.MouseLeft, position));
        (_finger, _isDown, _isInWindow) = (position, isDown, isInWindow);

        var steps = Raylib.GetMouseWheelMove();
        if (steps != 0)
            RawInput.Add(new(InputKind.Wheel, position, Steps: steps));
    }

    /// <summary>Makes up for clicks that came and went between two looks at the mouse.</summary>
    private void PassOnQuickClicks(int presses, bool isDown, Vector2 position)
    {
        var isNewPress = isDown && !_isDown;
        _pressesLeft = !Raylib.IsCursorOnScreen() ? 0 : presses == 0 && !isNewPress ? Math.Max(_pressesLeft, 0) : _pressesLeft + presses;
        if (isNewPress)
            _pressesLeft--;
        for (; _pressesLeft > 0; _pressesLeft--)
        {
            RawInput.Add(new(_isDown ? InputKind.TouchEnded : InputKind.TouchBegan, position));
            RawInput.Add(new(_isDown ? InputKind.TouchBegan : InputKind.TouchEnded, position));
        }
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
