namespace Oravine.Game.Interface.Screens;

/// <summary>Hands out the places of screens inside their sorting layer, each above the one before.</summary>
public sealed class OrderManager
{
    private readonly int _start, _step;
    private int _currentOrder;

    private OrderManager(int start, int step) => (_start, _step, _currentOrder) = (start, step, start);

    public static OrderManager ForScreens() => new(50, 2);

    public static OrderManager ForPopUps() => new(150, 10);

    public void SetSortOrder(Screen screen) => screen.SetSortingOrder(GetIncrementedOrder());

    /// <summary>For canvases that stand among the pop-ups without being screens.</summary>
    public int GetIncrementedOrder() => _currentOrder += _step;

    public void ResetOrder() => _currentOrder = _start;
}
