using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.Merge.View.Items;

namespace Oravine.Game.Events.Merge.View;

/// <summary>Knows which view stands for which item of a board, and on which cell. The animations ask it for both.</summary>
public sealed partial class MergeGameBoardViewController(
    ILogger logger, IPool pool, IMergeGameEngineController engineController, ItemSelectionInfoController? itemSelectionInfoController,
    SceneObject boardParent, MergeGameVisualsConfig mergeGameVisualsConfig,
    IReadOnlyDictionary<BoardElementPosition, BoardElement> additionalBoardElements, ViewAssetKeys assetKeys, bool isBoardScrollable, string tag)
{
    private readonly Dictionary<BoardElementPosition, BoardElement> _boardElements = [];

    // Off the grid already, but still to be seen.
    private readonly HashSet<BoardElement> _leavingBoardElements = [];
    private readonly HashSet<MergeGameEntity> _arrivedItems = [];
    private MergeGameBoardView? _boardView;
    private Element? _boardRecTransform;

    /// <summary>An item got its view, or its flight to the board has landed.</summary>
    public event Action? ItemVisualsChanged;

    public bool IsInitialized { get; private set; }

    /// <summary>Whether the board is taller than its window.</summary>
    public bool IsBoardScrollable => isBoardScrollable;

    public int NumberOfRows => _boardView?.NumberOfRows ?? 0;

    public int NumberOfColumns => _boardView?.NumberOfColumns ?? 0;

    public string? EngineId => engineController.EngineId;

    public IMergeGameEngineActions EngineActions => engineController.MergeGameEngineActions;

    public IMergeGameQuery Query => engineController.Query;

    public IItemDataProvider ItemDataProvider => engineController.ItemDataProvider;

    public IChainDataProvider ChainDataProvider => engineController.ChainDataProvider;

    public IPool Pool => pool;

    public SceneObject BoardParent => boardParent;

    public SfxComponentView? SfxComponent => _boardView?.SfxComponent;

    public BoardScrollVisualsConfig BoardScrollVisualsConfig => mergeGameVisualsConfig.BoardScrollVisualsConfig;

    public void Initialize()
    {
        _boardView = pool.Get<MergeGameBoardView>(assetKeys.Board);
        if (_boardView == null)
        {
            LogError("Failed to initialize board view");
            return;
        }

        _boardView.Owner.SetParent(boardParent, keepWorld: false);
        _boardRecTransform = isBoardScrollable && _boardView.CellsHolder is { } cells ? cells : (Element)_boardView.Owner;
        foreach (var cell in Query.GetAllCellEntities())
            InitializeCell(cell);
        foreach (var item in Query.GetAllItemsEntities())
            CreateBoardElement(item);
        _boardView.ResetBoardSelectorView();
        SnapToWindow();
        IsInitialized = true;
    }

    /// <summary>Gives all views back to the pool. What stands beside the board is its game's.</summary>
    public void Deinitialize()
    {
        IsInitialized = false;
        // Resetting a view ends its animation, which may want to give it back as well.
        List<BoardElement> elements = [.. _boardElements.Values, .. _leavingBoardElements];
        _boardElements.Clear();
        _arrivedItems.Clear();
        _leavingBoardElements.Clear();
        elements.ForEach(Release);
        if (_boardView is not { } board)
            return;
        (_boardView, _boardRecTransform) = (null, null);
        board.Reset();
        pool.Release(board);
    }

    public bool TryGetBoardElement(BoardElementPosition position, [NotNullWhen(true)] out BoardElement? boardElement) =>
        _boardElements.TryGetValue(position, out boardElement) || additionalBoardElements.TryGetValue(position, out boardElement);

    /// <summary>Finds those that are leaving, too.</summary>
    public bool TryGetEntityElement(MergeGameEntity entity, [NotNullWhen(true)] out BoardElement? element)
    {
        element = _boardElements.Values.Concat(_leavingBoardElements).FirstOrDefault(found => found.Entity == entity);
        return element != null;
    }

    public bool TryGetCellElement(BoardElementPosition position, [NotNullWhen(true)] out MergeGameCellView? cellView)
    {
        cellView = null;
        return _boardView?.TryGetCell(position, out cellView) == true;
    }

    public bool TryGetBoardComponent<T>([NotNullWhen(true)] out T? component) where T : class
    {
        component = null;
        return _boardView?.TryGetBoardComponent(out component) == true;
    }

    /// <summary>Whether a produced item's flight has landed.</summary>
    public bool HasArrivedItem(MergeGameEntity entity) => _arrivedItems.Contains(entity);

    public void NotifyItemArrived(MergeGameEntity entity)
    {
        _arrivedItems.Add(entity);
        ItemVisualsChanged?.Invoke();
    }

    private void LogError(string message) => logger.Error(message, tag);
}
