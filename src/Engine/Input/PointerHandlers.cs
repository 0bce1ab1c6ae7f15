namespace Oravine.Engine.Input;

/// <summary>What elements and their components implement to hear of the pointer; see the interfaces below.</summary>
public interface IPointerHandler;

public interface IPointerDown : IPointerHandler
{
    void OnPointerDown(PointerEvent e);
}

public interface IPointerUp : IPointerHandler
{
    void OnPointerUp(PointerEvent e);
}

/// <summary>Pressed and released on the same element, without a drag between.</summary>
public interface IPointerClick : IPointerHandler
{
    void OnPointerClick(PointerEvent e);
}

public interface IPointerEnter : IPointerHandler
{
    void OnPointerEnter(PointerEvent e);
}

public interface IPointerExit : IPointerHandler
{
    void OnPointerExit(PointerEvent e);
}

/// <summary>An element, or a component of one, that decides whether a press counts for it and all below it. Drags are not its business.</summary>
public interface IPressGuard
{
    bool Takes(PointerEvent press);
}

/// <summary>Shows that it can be pressed while the mouse is over it.</summary>
public interface IHoverable
{
    /// <summary>Whether a click would do something now.</summary>
    bool InvitesClick { get; }

    void OnHover(bool isOver);
}

public interface IBeginDrag : IPointerHandler
{
    void OnBeginDrag(PointerEvent e);
}

public interface IDrag : IPointerHandler
{
    void OnDrag(PointerEvent e);
}

public interface IEndDrag : IPointerHandler
{
    void OnEndDrag(PointerEvent e);
}

/// <summary>Something was dragged here and let go; it hears of its own end of the drag after this.</summary>
public interface IDrop : IPointerHandler
{
    void OnDrop(PointerEvent e);
}

/// <summary>The wheel turned, which also stands in for two fingers.</summary>
public interface IWheel : IPointerHandler
{
    void OnWheel(PointerEvent e);
}
