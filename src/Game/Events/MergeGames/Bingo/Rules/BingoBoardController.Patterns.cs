using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.MergeGames.Bingo.Data;

namespace Oravine.Game.Events.MergeGames.Bingo.Rules;

/// <content>The rows, columns and diagonals of a card. They are found once for each cell of the card that was asked about last.</content>
public sealed partial class BingoBoardController
{
    public const string RowPrefix = "Row_";
    public const string ColumnPrefix = "Column_";
    public const string MainDiagonal = "Diagonal_Main";
    public const string AntiDiagonal = "Diagonal_Anti";

    private readonly Dictionary<int, BingoPattern[]> _patterns = [];
    private BingoBoardLevelConfigData? _patternLevel;
    private Dictionary<int, string> _cellIdsByIndex = [];

    public bool IsInCompletedPattern(BingoCellConfigData cell) => Array.Exists(GetPatterns(CurrentLevel, cell), pattern => Array.TrueForAll(pattern.CellIds, IsFilled));

    /// <summary>The patterns through the cell: its row, its column, and a diagonal or two.</summary>
    public BingoPattern[] GetPatterns(BingoBoardLevelConfigData level, BingoCellConfigData cell)
    {
        if (level != _patternLevel)
        {
            ForgetPatterns();
            (_patternLevel, _cellIdsByIndex) = (level, level.Cells.ToDictionary(known => known.Index, known => known.CellId));
        }

        if (!_patterns.TryGetValue(cell.Index, out var patterns))
            _patterns[cell.Index] = patterns = [.. FindPatterns(level, cell.Index)];
        return patterns;
    }

    private IEnumerable<BingoPattern> FindPatterns(BingoBoardLevelConfigData level, int index)
    {
        var size = level.Size;
        var (row, column) = Math.DivRem(index - 1, size);
        yield return Create($"{RowPrefix}{row + 1}", level.RowColumnRewards, step => row * size + step + 1);
        yield return Create($"{ColumnPrefix}{column + 1}", level.RowColumnRewards, step => column + step * size + 1);
        if (row == column)
            yield return Create(MainDiagonal, level.DiagonalRewards, step => step * (size + 1) + 1);
        if (row + column == size - 1)
            yield return Create(AntiDiagonal, level.DiagonalRewards, step => (step + 1) * size - step);

        BingoPattern Create(string suffix, GenericRewardsData? rewards, Func<int, int> indexAt) =>
            new(suffix, [.. Enumerable.Range(0, size).Select(step => _cellIdsByIndex[indexAt(step)])], rewards);
    }

    private void ForgetPatterns()
    {
        _patternLevel = null;
        _cellIdsByIndex = [];
        _patterns.Clear();
    }
}

/// <param name="Suffix">The end of its reward's id.</param>
public sealed record BingoPattern(string Suffix, string[] CellIds, GenericRewardsData? Rewards);
