using Oravine.Engine.Interface;
using Oravine.Engine.Scenes;

namespace Oravine.Engine.Input;

/// <summary>One finger from its press to its release, and the objects that hear of it.</summary>
internal sealed class Finger
{
    /// <summary>How far a finger may stray and still mean a click, in display units.</summary>
    private const float DragDistance = 24;

    private readonly List<SceneObject> _entered = [];
    private SceneObject? _pressed;
    private SceneObject? _clicked;
    private SceneObject? _draggable;

    public Finger(int id, Vector2 position) =>
        Event = new() { Id = id, Position = position, PressPosition = position, Target = Pointer.TopAt(position) };

    public PointerEvent Event { get; }

    public void Press()
    {
        Enter(Event.Target);
        _draggable = Find<IDrag>(Event.Target);
        if (!Rhythm.Counts(Event))
            return;
        _clicked = Find<IPointerClick>(Event.Target);
        _pressed = Find<IPointerDown>(Event.Target) ?? _clicked;
        Send<IPointerDown>(_pressed, static (handler, e) => handler.OnPointerDown(e));
    }

    public void Move(Vector2 position)
    {
        Event.Delta = position - Event.Position;
        Event.Position = position;
        Event.Target = Under(position);
        Enter(Event.Target);
        if (_draggable != null && Vector2.Distance(position, Event.PressPosition) >= DragDistance)
            BeginDrag(_draggable);
        if (Event.IsDragging)
            Send<IDrag>(Event.Dragged, static (handler, e) => handler.OnDrag(e));
    }

    public void Release()
    {
        Event.Target = Under(Event.Position);
        Send<IPointerUp>(_pressed, static (handler, e) => handler.OnPointerUp(e));
        if (_clicked != null && Find<IPointerClick>(Event.Target) == _clicked)
            Send<IPointerClick>(_clicked, static (handler, e) => handler.OnPointerClick(e));
        if (Event.IsDragging)
            Send<IDrop>(Find<IDrop>(Event.Target), static (handler, e) => handler.OnDrop(e));
        if (Event.IsDragging)
            Send<IEndDrag>(Event.Dragged, static (handler, e) => handler.OnEndDrag(e));
        Event.EndDrag();
        Enter(null);
    }

    public static void Click(PointerEvent e) => Send<IPointerClick>(Find<IPointerClick>(e.Target), e, static (handler, e) => handler.OnPointerClick(e));

    public static void Turn(Vector2 position, float steps)
    {
        var e = new PointerEvent { Position = position, PressPosition = position, Target = Pointer.TopAt(position), Steps = steps };
        Send<IWheel>(Find<IWheel>(e.Target), e, static (handler, e) => handler.OnWheel(e));
    }

    /// <summary>What the finger is on. A button that shrinks while it is pressed doesn't slip away from it.</summary>
    private Element? Under(Vector2 position)
    {
        if (_pressed is not Button { IsPressed: true } button || !button.Exists())
            return Pointer.TopAt(position);
        var scale = button.Scale;
        button.Scale = Vector3.Max(scale, Vector3.Min(scale / button.PressedScale, button.RestScale));
        var top = Pointer.TopAt(position);
        button.Scale = scale;
        return top;
    }

    private void BeginDrag(SceneObject dragged)
    {
        // A finger drags once, and clicks no more.
        (_draggable, _clicked) = (null, null);
        // A list leaves a movement across its own way to the pager it may lie in.
        var way = Event.Position - Event.PressPosition;
        for (SceneObject? place = dragged; place != null; place = Find<IDrag>(place.Parent))
        {
            if (place is ScrollArea area && !area.Follows(way))
                continue;
            dragged = place;
            break;
        }

        Event.Dragged = dragged;
        // A list that begins to move takes the finger from the button that was pressed in it.
        if (_pressed != dragged)
        {
            Send<IPointerUp>(_pressed, static (handler, e) => handler.OnPointerUp(e));
            _pressed = null;
        }

        Send<IBeginDrag>(dragged, static (handler, e) => handler.OnBeginDrag(e));
    }

    /// <summary>Tells those that the finger has left, then those it has come upon; both with all objects above them.</summary>
    private void Enter(SceneObject? target)
    {
        for (var i = 0; i < _entered.Count; i++)
        {
            var left = _entered[i];
            if (target != null && target.IsBelow(left))
                continue;
            _entered.RemoveAt(i--);
            Send<IPointerExit>(left, static (handler, e) => handler.OnPointerExit(e));
        }

        for (var place = target; place != null; place = place.Parent)
        {
            if (_entered.Contains(place) || !Has<IPointerEnter>(place) && !Has<IPointerExit>(place))
                continue;
            _entered.Add(place);
            Send<IPointerEnter>(place, static (handler, e) => handler.OnPointerEnter(e));
        }
    }

    private void Send<T>(SceneObject? target, Action<T, PointerEvent> call) where T : class => Send(target, Event, call);

    private static void Send<T>(SceneObject? target, PointerEvent e, Action<T, PointerEvent> call) where T : class
    {
        if (!target.Exists())
            return;
        foreach (var handler in target.GetAll<T>().ToList())
        {
            if (handler is not Component { IsLive: false })
                Stage.Guard((handler, e, call), static work => work.call(work.handler, work.e));
        }
    }

    internal static SceneObject? Find<T>(SceneObject? place) where T : class
    {
        while (place != null && !Has<T>(place))
            place = place.Parent;
        return place;
    }

    private static bool Has<T>(SceneObject place) where T : class
    {
        if (place is T)
            return true;
        foreach (var component in place.Components)
        {
            if (component is T && component.IsLive)
                return true;
        }

        return false;
    }
}
