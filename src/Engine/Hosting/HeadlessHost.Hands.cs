using Oravine.Engine.Graphics;
using Oravine.Engine.Input;
using Oravine.Engine.Interface;
using Oravine.Engine.Scenes;

namespace Oravine.Engine.Hosting;

/// <summary>A player's hands and eyes: taps take the same way as those in the window.</summary>
public partial class HeadlessHost
{
    /// <summary>Taps the middle of an object; fails when something else would take the tap.</summary>
    public void Press(string name)
    {
        var target = Get(name);
        var point = PointOf(target);
        if (target is Element && Pointer.TopAt(point) is var top && top?.IsBelow(target) != true)
            throw new InvalidOperationException($"'{name}' can't be pressed: {(top == null ? "it takes no taps there" : $"'{top.Name}' is in front of it")}");
        PressAt(point);
    }

    /// <summary>Whether the object can be seen, and a tap on its middle would reach it and count.</summary>
    public bool CanPress(string name) =>
        Find(name) is { } target && IsVisible(target) && (target is not Element || TakesTap(target));

    /// <summary>Taps a point of the display, counted from its lower left corner.</summary>
    public void PressAt(float x, float y) => PressAt(new(x, y));

    public void PressAt(Vector2 point)
    {
        RawInput.Add(new(InputKind.TouchBegan, point));
        Step();
        RawInput.Add(new(InputKind.TouchEnded, point));
        Step();
    }

    /// <summary>Moves the mouse over the middle of an object, without pressing.</summary>
    public void PointAt(string name) => PointAt(PointOf(Get(name)));

    public void PointAt(Vector2 point)
    {
        RawInput.Add(new(InputKind.MouseMoved, point));
        Step();
    }

    /// <summary>Puts a finger down, moves it in a line and lifts it.</summary>
    public void Drag(Vector2 from, Vector2 to, double seconds = 0.2)
    {
        RawInput.Add(new(InputKind.TouchBegan, from));
        Step();
        var steps = Math.Max(1, (int)(seconds / FrameSeconds));
        for (var i = 1; i <= steps; i++)
        {
            RawInput.Add(new(InputKind.TouchMoved, Vector2.Lerp(from, to, (float)i / steps)));
            Step();
        }

        RawInput.Add(new(InputKind.TouchEnded, to));
        Step();
    }

    /// <summary>Drags from the middle of an object.</summary>
    public void Drag(string name, Vector2 by, double seconds = 0.2)
    {
        var from = PointOf(Get(name));
        Drag(from, from + by, seconds);
    }

    public void PressKey(Key key)
    {
        RawInput.Add(new(InputKind.KeyDown, Key: key));
        Step();
        RawInput.Add(new(InputKind.KeyUp, Key: key));
        Step();
    }

    public void Type(string text)
    {
        foreach (var rune in text.EnumerateRunes())
            RawInput.Add(new(InputKind.Character, Character: rune.Value));
        Step();
    }

    /// <summary>Everything that a tap on its middle would press now, in no particular order.</summary>
    public static IReadOnlyList<Element> Pressable() =>
    [
        .. Stage.FindAll<IPointerClick>()
            .Select(handler => handler as Element ?? (handler as Component)?.Owner as Element).OfType<Element>().Distinct()
            .Where(target => target.IsInteractable && IsVisible(target) && IsOnDisplay(PointOf(target)) && TakesTap(target)),
    ];

    /// <summary>The text that an object shows, on itself or on the first label below it.</summary>
    public string Text(string name) => Get(name).GetBelow<Label>()?.Shown ?? "";

    /// <summary>Whether a player could see the object: switched on, not faded out, and on the display.</summary>
    public bool IsVisible(string name) => Find(name) is { } found && IsVisible(found);

    public static bool IsVisible(SceneObject sceneObject)
    {
        if (!sceneObject.IsActive || !sceneObject.Exists())
            return false;
        if (sceneObject is not Element element)
            return true;
        for (SceneObject? place = element; place != null; place = place.Parent)
        {
            if (place.Get<Canvas>() is { Enabled: false })
                return false;
        }

        return element.InheritedAlpha > 0 && element.WorldRect.Overlaps(Rect.Around(Vector2.Zero, Display.Size));
    }

    /// <summary>The first object of that name, or path of names; visible ones go first.</summary>
    public SceneObject? Find(string name)
    {
        var slash = name.LastIndexOf('/');
        var all = Stage.FindAll<SceneObject>(inactive: true)
            .Where(found => found.Name == name[(slash + 1)..] && (slash < 0 || Stage.Find(name) == found)).ToList();
        return all.Find(IsVisible) ?? all.FirstOrDefault();
    }

    private static bool TakesTap(SceneObject target) => Pointer.TopAt(PointOf(target))?.IsBelow(target) == true && Pointer.Takes(PointOf(target));

    private static bool IsOnDisplay(Vector2 point) => point is { X: >= 0, Y: >= 0 } && point.X <= Display.Size.X && point.Y <= Display.Size.Y;

    private SceneObject Get(string name) => Find(name) ?? throw new InvalidOperationException($"Nothing is called '{name}'");

    private static Vector2 PointOf(SceneObject target)
    {
        if (!target.IsActive)
            throw new InvalidOperationException($"'{target.Name}' is switched off");
        var world = target is Element element ? element.WorldCorners.Center : target.WorldPosition;
        var point = Picking.CameraOf(target).WorldToScreen(world);
        return new(point.X, point.Y);
    }
}
