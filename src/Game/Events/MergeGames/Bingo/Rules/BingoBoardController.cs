using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.MergeGames.Bingo.Data;

namespace Oravine.Game.Events.MergeGames.Bingo.Rules;

/// <summary>
/// The rules of the bingo cards: which items of the merge board fit which cells, what a submission completes and earns, and
/// which card comes next. All progress lies in the event's state, which this changes in place.
/// </summary>
public sealed partial class BingoBoardController : IDisposable
{
    /// <summary>The merge board has as many rows and columns.</summary>
    public const int MergeBoardSize = 5;

    private readonly BingoMergeGameStateData _state;
    private readonly IMergeGameQuery _query;
    private readonly IMergeGameEngineActions _actions;
    private readonly IMergeGameEngineController? _engine;
    private readonly Func<bool>? _save;
    private readonly string? _eventId;
    private BingoMergeGameConfigData _config;
    private bool _submitting;
    private MergeGameEntity? _selectedMergeCell;
    private HashSet<string> _eligibleItemIds = [];
    private Dictionary<string, (string ChainId, int Index)> _chainItemPositions = [];

    /// <param name="engine">Takes the submitted items off the board. Without it, a store and an id the controller only answers.</param>
    /// <param name="save">Stores the state with the board; false undoes the submission.</param>
    public BingoBoardController(
        BingoMergeGameConfigData config, BingoMergeGameStateData state, IMergeGameQuery query, IMergeGameEngineActions actions,
        IMergeGameEngineController? engine = null, Func<bool>? save = null, string? eventId = null)
    {
        ArgumentNullException.ThrowIfNull(config);
        ArgumentNullException.ThrowIfNull(state);
        ArgumentNullException.ThrowIfNull(query);
        ArgumentNullException.ThrowIfNull(actions);
        (_config, _state, _query, _actions, _engine, _save, _eventId) = (config, state, query, actions, engine, save, eventId);
        BuildLookups();
        actions.SimulationEnded += Refresh;
        actions.EntitiesSelected += OnMergeCellSelected;
    }

    /// <summary>What can be submitted may be different now.</summary>
    public event Action? Changed;

    /// <summary>With the id of the cell.</summary>
    public event Action<string>? CellSubmitted;

    /// <summary>The submission is done and stored, and can be shown.</summary>
    public event Action<SubmissionVisuals>? SubmissionVisualsReady;

    /// <summary>With the full card's id, and whether it was the last one.</summary>
    public event Action<string, bool>? BoardCompleted;

    public event Action<SubmissionResult>? SubmissionSucceeded;

    public IReadOnlyList<BoardItemData> ConfiguredItems => _config.Items;

    public BingoBoardLevelConfigData CurrentLevel => _config.Levels[_state.LevelIndex];

    public int LevelCount => _config.Levels.Count;

    public int CurrentStage => _state.LevelIndex + 1;

    public int FilledCount => CurrentLevel.Cells.Count(cell => IsFilled(cell.CellId));

    public int TotalCount => CurrentLevel.Cells.Count;

    public bool IsSubmitting => _submitting;

    private IEnumerable<BingoCellConfigData> OpenCells => CurrentLevel.Cells.Where(cell => !IsFilled(cell.CellId));

    /// <summary>From 1.</summary>
    public int GetStageNumber(BingoBoardLevelConfigData level) =>
        _config.Levels.FindIndex(known => known.LevelId == level.LevelId) is >= 0 and var index ? index + 1 : CurrentStage;

    public bool IsFilled(string cellId) => _state.FilledCellIds?.Contains(cellId) == true;

    /// <summary>Only for cells of the card in play.</summary>
    public BingoCellState GetCellState(string cellId)
    {
        var cell = FindCell(cellId) ?? throw new ArgumentException("Cell does not belong to the current Bingo level", nameof(cellId));
        if (IsFilled(cellId))
            return IsInCompletedPattern(cell) ? BingoCellState.Pattern : BingoCellState.Submitted;
        return !_state.IsCompleted && GetMatchingItem(cell) != null ? BingoCellState.Ready : BingoCellState.Idle;
    }

    public bool IsReady(string cellId) => GetCellState(cellId) == BingoCellState.Ready;

    /// <summary>An ordinary item that lies free on the board.</summary>
    public bool IsEligibleItem(MergeGameEntity entity) =>
        entity is { isItem: true, hasItemId: true, isOnBoard: true, isDestroyed: false, hasPosition: true, hasLock: true, @lock.Type: CellType.Free, hasProduce: false, hasSpawn: false }
        && entity is not { isResource: true, isCollectable: true }
        && entity.position.Position is { Row: >= 0, Column: >= 0 } position && position.Row < _config.Board.Count && position.Column < _config.Board[0].Count;

    /// <summary>The item that would fill the cell: the given one if it fits, or else any on the board.</summary>
    public MergeGameEntity? GetMatchingItem(BingoCellConfigData cell, MergeGameEntity? selectedItem = null)
    {
        if (!_eligibleItemIds.Contains(cell.ItemId))
            return null;
        if (selectedItem == null)
            return _query.GetFirstItemEntity(Fits);
        return Fits(selectedItem) ? selectedItem : null;

        bool Fits(MergeGameEntity item) => IsEligibleItem(item) && item.itemId.Id == cell.ItemId;
    }

    /// <summary>The item that is selected on the merge board fits this cell.</summary>
    public bool IsSelected(string cellId) =>
        _selectedMergeCell is { isSelected: true, hasPosition: true } selected && !_state.IsCompleted && !IsFilled(cellId) && FindCell(cellId) is { } cell
        && _query.GetItemEntityByPosition(selected.position.Position) is { } item && GetMatchingItem(cell, item) != null;

    /// <summary>An open cell asks for the item.</summary>
    public bool IsMatchingItem(MergeGameEntity? item) => item != null && !_state.IsCompleted && OpenCells.Any(cell => GetMatchingItem(cell, item) != null);

    /// <summary>The player has to say which cell is meant.</summary>
    public bool HasMultipleSubmissionOptions(MergeGameEntity? item) =>
        item != null && !_submitting && !_state.IsCompleted && OpenCells.Where(cell => GetMatchingItem(cell, item) != null).Skip(1).Any();

    /// <summary>One for each item on the board that could fill a cell of some card.</summary>
    public List<string> GetReadyItemIds() =>
        _query.GetAllItemsEntities(item => IsEligibleItem(item) && _eligibleItemIds.Contains(item.itemId.Id!)).ConvertAll(item => item.itemId.Id!);

    public string BoardRewardId(BingoBoardLevelConfigData level) => BingoRewardIds.ForBoard(_eventId, level);

    public void UpdateConfig(BingoMergeGameConfigData config)
    {
        ArgumentNullException.ThrowIfNull(config);
        _config = config;
        BuildLookups();
        Changed?.Invoke();
    }

    public void Refresh() => Changed?.Invoke();

    public void OnMergeCellSelected(MergeGameEntity entity) => _selectedMergeCell = entity;

    public void Dispose()
    {
        _actions.SimulationEnded -= Refresh;
        _actions.EntitiesSelected -= OnMergeCellSelected;
    }

    private BingoCellConfigData? FindCell(string cellId) => CurrentLevel.Cells.Find(cell => cell.CellId == cellId);

    private void BuildLookups()
    {
        _chainItemPositions = [];
        foreach (var (chainId, chain) in _config.Chains)
        {
            foreach (var (index, entry) in chain.Index())
                _chainItemPositions[entry.ItemId!] = (chainId, index);
        }

        _eligibleItemIds =
        [
            .. _config.Items
                .Where(item => !BingoMergeGameConfigValidation.IsProducer(item) && !BingoMergeGameConfigValidation.IsSpawner(item))
                .Select(item => item.ItemIdCapability?.Id).OfType<string>().Where(_chainItemPositions.ContainsKey),
        ];
        ForgetPatterns();
    }
}

/// <summary>Whether a cell waits for an item, could have one, or is filled; the last ones are part of a full row, column or diagonal.</summary>
public enum BingoCellState { Idle = 0, Ready = 1, Submitted = 2, Pattern = 3 }

/// <param name="PatternRewards">What the completed rows, columns and diagonals pay.</param>
/// <param name="CompletesBoard">The card is full.</param>
/// <param name="IsFinal">It was the last one.</param>
/// <param name="LevelIndex">Of the card that the item went to; another one may be in play by now.</param>
public sealed record SubmissionResult(
    BingoBoardLevelConfigData Level, BingoCellConfigData Cell, string ItemId, IReadOnlyList<(string Suffix, GenericRewardsData? Rewards)> PatternRewards, bool CompletesBoard,
    bool IsFinal, IReadOnlyCollection<string> FilledCellIds, int LevelIndex, int EnergySpent);

/// <param name="Patterns">The cells of each completed row, column and diagonal, and of the whole card when it is full.</param>
/// <param name="SourcePosition">Where the item lay.</param>
/// <param name="Rewards">For the cell and the patterns.</param>
public sealed record SubmissionVisuals(
    BingoBoardLevelConfigData Level, string CellId, IReadOnlyList<string[]> Patterns, BoardElementPosition SourcePosition, GenericRewardsData Rewards);
