/*
 * Draws the controller's current card and passes taps back. Initialize subscribes to the
 * controller, whose Changed event leads through Refresh and RefreshCurrentLevel to RenderCells,
 * with Build in between when the card itself is a different one. A tap goes from a cell to Select
 * or Submit, which check that the displayed card is the one in play and then raise an event. While
 * submission visuals run, Refresh keeps off the filled cells and an old card stays up until
 * PrepareNextBoard or the end of the visuals.
 */
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.View;
using Oravine.Game.Events.MergeGames.Assets;
using Oravine.Game.Events.MergeGames.Bingo.Data;
using Oravine.Game.Events.MergeGames.Bingo.Rules;

namespace Oravine.Game.Events.MergeGames.Bingo.Views;

/// <summary>The cells of a card of one size, row by row.</summary>
public sealed class BingoMergeBoardView(params IReadOnlyList<BingoMergeCellView> cells) : Component
{
    /// <summary>
    /// In the order of the config indices: the cell with Index 1 is element 0.
    /// </summary>
    public IReadOnlyList<BingoMergeCellView> Cells => cells;
}

/// <summary>Shows the bingo card in play, and all that happens on it.</summary>
public sealed partial class BingoMergeGridView : Component
{
    /// <summary>
    /// Made on first use, by cell id. They hang on the cells' own elements and go with the board,
    /// so only the entries are cleared here.
    /// </summary>
    private readonly Dictionary<string, ItemNotificationController> _notifications = [];
    private Dictionary<string, BingoMergeCellView> _cells = [];
    private BingoMergeBoardView? _activeBoard;
    private BingoBoardController? _controller;
    private MergeChainPreloadedAssetsProvider _assets = null!;
    private IItemDataProvider _items = null!;
    private MergeGameBoardViewController? _mergeBoard;
    private MergeGameVisualsConfig? _visualsConfig;
    private string? _levelId;
    private string? _levelSignature;
    /// <summary>
    /// The choice made on this view. RenderCells marks a cell if either this or the controller
    /// names it.
    /// </summary>
    private string? _selectedCellId;
    private bool _interactionEnabled = true;

    public event Action<BingoCellConfigData>? CellSelected;

    /// <summary>With the id of the cell.</summary>
    public event Action<string>? CellSubmitRequested;

    /// <summary>Presents a full card; ends when the player goes on. Set after <see cref="Initialize"/>.</summary>
    public Func<BingoBoardLevelConfigData, CancellationToken, Task>? ShowCompletedBoard { get; set; }

    /// <summary>Makes a card of each size.</summary>
    public required IReadOnlyDictionary<int, Func<BingoMergeBoardView>> BoardPrefabs { get; init; }

    public IReadOnlyDictionary<int, ScenarioBase> BoardShowScenarios { get; init; } = new Dictionary<int, ScenarioBase>();

    public BingoMergeHeaderView? HeaderView { get; init; }

    public Func<ItemNotificationController>? NotificationPrefab { get; init; }

    public BingoRewardAnimationsView? RewardAnimationsView { get; init; }

    /// <summary>Seconds between two waves of a full row.</summary>
    public float CompletionCellDelay { get; init; } = 0.08f;

    /// <summary>While its end is shown, this is still the card before the one in play.</summary>
    public BingoBoardLevelConfigData? DisplayedLevel { get; private set; }

    public int DisplayedStage { get; private set; }

    public bool IsPlayingSubmissionVisuals { get; private set; }

    /// <summary>
    /// False while a completed card is still displayed after the controller has moved on, so taps
    /// on it don't reach the next card.
    /// </summary>
    public bool CanSubmit => _interactionEnabled && _controller is { IsSubmitting: false } controller && DisplayedLevel == controller.CurrentLevel;

    public void Initialize(
        BingoBoardController controller, MergeChainPreloadedAssetsProvider assets, IItemDataProvider items, MergeGameBoardViewController mergeBoard,
        MergeGameVisualsConfig visualsConfig)
    {
        // Drops an earlier controller's handlers and board first. It also switches interaction off
        // and clears the cancellation source, which is why both are set anew below.
        Deinitialize();
        (_controller, _assets, _items, _mergeBoard, _visualsConfig) = (controller, assets, items, mergeBoard, visualsConfig);
        (_interactionEnabled, _visualCancellation) = (true, new());
        controller.Changed += Refresh;
        controller.SubmissionVisualsReady += StartSubmissionVisuals;
        Refresh();
    }

    public void Deinitialize()
    {
        if (_controller is { } controller)
        {
            controller.Changed -= Refresh;
            controller.SubmissionVisualsReady -= StartSubmissionVisuals;
        }

        // Runs while _cells still holds the old views, since their transitions are cancelled
        // through it. On a first Initialize there are none, and this does no harm.
        CancelSubmissionVisuals();
        (ShowCompletedBoard, _controller, _mergeBoard, _visualsConfig) = (null, null, null, null);
        Remove(_activeBoard);
        _activeBoard = null;
        _cells = [];
        _notifications.Clear();
        (_levelId, _levelSignature, _selectedCellId, DisplayedLevel, DisplayedStage) = (null, null, null, null, 0);
    }

    public void Refresh()
    {
        // Changes reported in the middle of a submission are passed over; Submit calls Refresh
        // once its handlers have returned.
        if (_controller is not { IsSubmitting: false } controller)
            return;
        if (!IsPlayingSubmissionVisuals)
        {
            RefreshCurrentLevel(showReady: true);
            return;
        }

        // The filled cells are left to what moves on them.
        if (DisplayedLevel == controller.CurrentLevel)
            RenderCells(controller.CurrentLevel.Cells.Where(cell => !controller.IsFilled(cell.CellId)), showReady: true);
        SetInteractionEnabled(_interactionEnabled);
    }

    /// <summary>
    /// Needs an initialized view. With showReady false, ready cells are drawn as idle.
    /// </summary>
    public void RefreshCurrentLevel(bool showReady)
    {
        var level = _controller!.CurrentLevel;
        // Size and cells as text, like "3|1:a:x|2:b:y" and so on, so a card whose content changes
        // under the same LevelId is rebuilt too. Sorting by index keeps the mere order of the list
        // from counting.
        var signature = $"{level.Size}|{string.Join('|', level.Cells.OrderBy(cell => cell.Index).Select(cell => $"{cell.Index}:{cell.CellId}:{cell.ItemId}"))}";
        if (level.LevelId != _levelId || signature != _levelSignature || _activeBoard == null)
            Build(level, signature);
        (DisplayedLevel, DisplayedStage) = (level, _controller.CurrentStage);
        RenderCells(level.Cells, showReady);
        SetInteractionEnabled(_interactionEnabled);
    }

    /// <summary>Lays out the next card while the end of the full one still covers it.</summary>
    public void PrepareNextBoard(BingoBoardLevelConfigData completedLevel)
    {
        // If the controller still has the completed card as its current one, there is no next card
        // to lay out.
        if (_controller is not { IsSubmitting: false } controller || controller.CurrentLevel == completedLevel)
            return;

        // What is ready comes to light when the player sees the card.
        RefreshCurrentLevel(showReady: false);
        HeaderView?.SetRefreshDeferred(false);
    }

    public void SetInteractionEnabled(bool enabled)
    {
        // Keeps the wish of the caller, while each cell gets it only if CanSubmit holds and it
        // isn't filled. Calling this with the stored value therefore just works the cells out
        // again after a change.
        _interactionEnabled = enabled;
        foreach (var (cellId, view) in _cells)
            view.SetInteractionEnabled(CanSubmit && !_controller!.IsFilled(cellId));
    }

    public void ShowItemNotification(string cellId, string? nameKey, string name, bool isMaxLevel)
    {
        if (NotificationPrefab == null || !_cells.TryGetValue(cellId, out var cell))
            return;
        // A cell shown before reuses its notification with the new text.
        if (!_notifications.TryGetValue(cellId, out var notification))
        {
            _notifications[cellId] = notification = NotificationPrefab();
            cell.Owner.Add(notification.Owner);
        }

        notification.ShowItemInfo(nameKey, name, isMaxLevel);
    }

    public void Select(string cellId)
    {
        if (!CanSubmit || _controller!.IsFilled(cellId))
            return;
        _selectedCellId = cellId;
        // Moves the mark before the event is raised: the former cell no longer matches
        // _selectedCellId and is drawn as deselected, unless the controller has it selected.
        Refresh();
        if (_controller.CurrentLevel.Cells.Find(cell => cell.CellId == cellId) is { } selected)
            CellSelected?.Invoke(selected);
    }

    public void Submit(string cellId)
    {
        if (!CanSubmit || _controller!.IsFilled(cellId))
            return;
        try
        {
            // The handlers do the submitting; this view only asks for it.
            CellSubmitRequested?.Invoke(cellId);
        }
        finally
        {
            // Also after a handler throws, so that the cells match the controller again.
            Refresh();
        }
    }

    protected override void OnDestroy() => Deinitialize();

    private static void Remove(BingoMergeBoardView? board)
    {
        if (!board.Exists())
            return;
        board.Owner.Active = false;
        board.Owner.Destroy();
    }

    private void RenderCells(IEnumerable<BingoCellConfigData> cells, bool showReady)
    {
        foreach (var cell in cells)
        {
            // The controller's state is drawn as it is, but for a ready cell that is to stay
            // hidden. Each cell must be in _cells, so the card has to be built first.
            var state = _controller!.GetCellState(cell.CellId);
            if (state == BingoCellState.Ready && !showReady)
                state = BingoCellState.Idle;
            _cells[cell.CellId].Render(state, _selectedCellId == cell.CellId || _controller.IsSelected(cell.CellId), executeStateScenario: true);
        }
    }

    private void Build(BingoBoardLevelConfigData level, string signature)
    {
        _notifications.Clear();
        // A size without a prefab is an error, thrown before the present board is touched.
        if (!BoardPrefabs.TryGetValue(level.Size, out var create))
            throw new InvalidOperationException($"Bingo board prefab is missing for size {level.Size}");
        var board = create();
        var expected = level.Size * level.Size;
        // For size 3 there must be 9 config cells, 9 different views and the indices 1 to 9 once
        // each. Lookups by Index - 1 below rely on this; size 0 is refused as well.
        var isSound = expected > 0 && level.Cells.Count == expected && board.Cells.Count == expected && board.Cells.Distinct().Count() == expected
            && level.Cells.Select(cell => cell.Index).Order().SequenceEqual(Enumerable.Range(1, expected));
        if (!isSound)
        {
            // Not yet part of the tree or of any field, so it has to be destroyed here.
            board.Owner.Destroy();
            throw new InvalidOperationException($"Bingo board for size {level.Size} must have {expected} unique authored cells and matching config indices");
        }

        // Stays hidden until its cells are bound and the old board is gone.
        board.Owner.Active = false;
        Owner.Add(board.Owner);
        Dictionary<string, BingoMergeCellView> cells = [];
        foreach (var cell in level.Cells)
        {
            var view = cells[cell.CellId] = board.Cells[cell.Index - 1];
            view.SetInteractionEnabled(_interactionEnabled);
            // Select and Submit are this grid's methods; the cell calls them with its own id.
            view.Bind(cell, SpriteOf(cell), Select, Submit);
        }

        Remove(_activeBoard);
        (_activeBoard, _cells, _levelId, _levelSignature, _selectedCellId) = (board, cells, level.LevelId, signature, null);
        // Shown only now that the fields point to the new board and its cells.
        board.Owner.Active = true;
        BoardShowScenarios.GetValueOrDefault(level.Size).ExecuteSafe();
    }

    /// <summary>
    /// A missing cell, item or asset capability passes null on to TryGetSprite. Where no sprite is
    /// found, Bind hides the picture and PlayItemFlight skips the flight.
    /// </summary>
    private Sprite? SpriteOf(BingoCellConfigData? cell) =>
        _assets.TryGetSprite(_items.TryGetBoardItemData(cell?.ItemId)?.AssetCapability?.AssetKey, out var sprite) ? sprite : null;
}
