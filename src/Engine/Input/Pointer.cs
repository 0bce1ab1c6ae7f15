using Oravine.Engine.Interface;
using Oravine.Engine.Scenes;

namespace Oravine.Engine.Input;

/// <summary>What a finger did in this frame.</summary>
public enum TouchPhase { Began, Moved, Resting, Ended }

/// <summary>A finger on the display; the mouse button is finger 0. Points count from the lower left corner.</summary>
/// <param name="Delta">How far it has moved in this frame.</param>
public readonly record struct Touch(int Id, TouchPhase Phase, Vector2 Position, Vector2 Delta = default);

/// <summary>
/// Takes the raw input of a frame and brings it to those it is meant for: first whoever wants all presses, then the
/// elements under the finger, then the keys.
/// </summary>
public static class Pointer
{
    private static readonly Dictionary<int, Finger> Fingers = [];
    private static readonly List<Touch> Down = [];
    private static readonly List<Element> Hits = [];

    static Pointer()
    {
        Phases.Input.Add(Run);
        Phases.Input.Add(Hover.Look);
        Stage.Closed += () =>
        {
            RawInput.Clear();
            Fingers.Clear();
            Down.Clear();
            TakesSeveralFingers = true;
            Keys.Clear();
            Hover.Clear();
            Rhythm.Clear();
        };
    }

    /// <summary>Every press, wherever it is, before any element hears of it.</summary>
    public static event Action<PointerEvent>? Pressed;

    /// <summary>Every release, before any element hears of it.</summary>
    public static event Action<PointerEvent>? Released;

    /// <summary>The fingers that are or were down in this frame.</summary>
    public static IReadOnlyList<Touch> Touches => Down;

    /// <summary>Where the first finger or the mouse was last seen.</summary>
    public static Vector2 Position { get; private set; }

    /// <summary>How far the wheel has turned in this frame, forwards positive.</summary>
    public static float WheelSteps { get; private set; }

    /// <summary>Whether a second finger counts while one is down.</summary>
    public static bool TakesSeveralFingers { get; set; } = true;

    /// <summary>Whether a finger is on an element that stops taps, so that it means nothing to the board behind.</summary>
    public static bool IsOverInterface(int finger = 0) => Fingers.TryGetValue(finger, out var found) && found.Event.Target.Exists();

    /// <summary>All elements at a point of the display that stop taps, the foremost first.</summary>
    public static IReadOnlyList<Element> RaycastAll(Vector2 point)
    {
        var hits = new List<Element>();
        RaycastAll(point, hits);
        return hits;
    }

    /// <summary>As above, into a list that the caller keeps.</summary>
    public static void RaycastAll(Vector2 point, List<Element> hits)
    {
        hits.Clear();
        Canvas.Hit(point - Graphics.Display.Size / 2, hits);
    }

    /// <summary>Whether a tap on the element's middle would hit it.</summary>
    public static bool Reaches(Element target) => TopAt(MiddleOf(target))?.IsBelow(target) == true;

    /// <summary>Whether a tap there would do something now, and not be taken for one that was meant for something else.</summary>
    internal static bool Takes(Vector2 point) => TopAt(point) is { } target && Rhythm.WouldCount(new() { Position = point, PressPosition = point, Target = target });

    /// <summary>Clicks an element for a key that stands for it, unless a tap would not count there now.</summary>
    public static void Click(Element target)
    {
        var click = new PointerEvent { Position = MiddleOf(target), PressPosition = MiddleOf(target), Target = target };
        if (Rhythm.GuardsLet(click))
            Finger.Click(click);
    }

    /// <summary>The page or pop-up on which something lies.</summary>
    internal static SceneObject SheetOf(SceneObject place)
    {
        while (place.Parent is Element parent && place.Get<Canvas>() is not { OverrideSorting: true, IsPiece: false })
            place = parent;
        return place;
    }

    /// <summary>Does nothing, but its first call makes the pointer take part in the frames.</summary>
    internal static void Attach() { }

    internal static Element? TopAt(Vector2 point)
    {
        RaycastAll(point, Hits);
        return Hits.Count > 0 ? Hits[0] : null;
    }

    private static Vector2 MiddleOf(Element target) => target.WorldRect.Center + Graphics.Display.Size / 2;

    private static void Run()
    {
        for (var i = Down.Count - 1; i >= 0; i--)
        {
            if (Down[i].Phase == TouchPhase.Ended)
                Down.RemoveAt(i);
            else
                Down[i] = Down[i] with { Phase = TouchPhase.Resting, Delta = default };
        }

        WheelSteps = 0;
        Keys.BeginFrame();
        while (RawInput.TryPeek(out var input))
        {
            // A tap within one frame is spread over two, for those who look at touches and keys once a frame. Only the last one:
            // where frames take long, the others would come ever later, and hit what has taken the place of what they were meant for.
            if (input.Kind == InputKind.TouchEnded && IsNew(input.Touch) && !RawInput.IsWaiting(InputKind.TouchBegan)
                || input.Kind == InputKind.KeyUp && Keys.IsNew(input.Key) && !RawInput.IsWaiting(InputKind.KeyDown))
                return;
            RawInput.TryTake(out _);
            Stage.Guard(input, Handle);
        }
    }

    private static bool IsNew(int finger)
    {
        foreach (var touch in Down)
        {
            if (touch.Id == finger && touch.Phase == TouchPhase.Began)
                return true;
        }

        return false;
    }

    private static void Handle(InputEvent input)
    {
        switch (input.Kind)
        {
            case InputKind.TouchBegan:
                Begin(input);
                break;
            case InputKind.TouchMoved when Fingers.TryGetValue(input.Touch, out var finger):
                Note(input, TouchPhase.Moved);
                finger.Move(input.Position);
                break;
            case InputKind.TouchEnded when Fingers.Remove(input.Touch, out var finger):
                Note(input, TouchPhase.Ended);
                finger.Event.Position = input.Position;
                Released?.Invoke(finger.Event);
                finger.Release();
                break;
            case InputKind.Wheel:
                WheelSteps += input.Steps;
                Position = input.Position;
                Finger.Turn(input.Position, input.Steps);
                break;
            case InputKind.MouseMoved or InputKind.MouseLeft:
                Hover.Position = input.Kind == InputKind.MouseMoved ? input.Position : null;
                break;
            default:
                Keys.Handle(input);
                break;
        }
    }

    private static void Begin(InputEvent input)
    {
        if (Fingers.ContainsKey(input.Touch) || (Fingers.Count > 0 && !TakesSeveralFingers))
            return;
        var finger = new Finger(input.Touch, input.Position);
        if (Rhythm.IsLeftOver(finger.Event))
            return;
        Note(input, TouchPhase.Began);
        Fingers[input.Touch] = finger;
        Pressed?.Invoke(finger.Event);
        finger.Press();
    }

    private static void Note(InputEvent input, TouchPhase phase)
    {
        if (input.Touch == 0)
            Position = input.Position;
        var index = Down.FindIndex(touch => touch.Id == input.Touch);
        if (index < 0)
        {
            Down.Add(new(input.Touch, phase, input.Position));
            return;
        }

        var before = Down[index];
        Down[index] = new(
            input.Touch, phase == TouchPhase.Moved && before.Phase == TouchPhase.Began ? TouchPhase.Began : phase, input.Position,
            phase == TouchPhase.Began ? default : before.Delta + input.Position - before.Position);
    }
}
