namespace Oravine.Game.Interface.Screens;

/// <summary>Hands out the places of screens inside their sorting layer, each above the one before.</summary>
public sealed class OrderManager
{
    /// <summary>All screens lie above this place.</summary>
    public const int FirstScreen = 50;

    /// <summary>Above all screens that are no pop-ups.</summary>
    public const int BelowPopUps = FirstPopUp - 1;

    private const int FirstPopUp = 150;
    private const int FirstBubble = 32000;

    private readonly int _start, _step, _end;
    private int _currentOrder;

    private OrderManager(int start, int step, int end) => (_start, _step, _end, _currentOrder) = (start, step, end, start);

    /// <summary>Whether the next place would belong to somebody else.</summary>
    public bool IsFull => _currentOrder + _step > _end;

    public static OrderManager ForScreens() => new(FirstScreen, 2, FirstPopUp);

    public static OrderManager ForPopUps() => new(FirstPopUp, 10, FirstBubble - 10);

    public void SetSortOrder(Screen screen) => screen.SetSortingOrder(GetIncrementedOrder());

    /// <summary>For canvases that stand among the pop-ups without being screens.</summary>
    public int GetIncrementedOrder() => _currentOrder += _step;

    public void ResetOrder() => _currentOrder = _start;
}
