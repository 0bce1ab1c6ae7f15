using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Play.GameLoop;

/// <summary>A level of dealt tiles: its boards in the order in which they are played.</summary>
public sealed class Level(LevelController levelController, LevelProperty levelProperty, BoardAnimationOptions boardAnimationOptions)
{
    public LevelProperty LevelProperty => levelProperty;

    public BoardAnimationOptions BoardAnimationOptions => boardAnimationOptions;

    public List<Board> Boards { get; } = [];

    public string GetLevelId() => levelProperty.GetLevelId();

    public BoardStats? GetCurrentBoardStats() => Boards.ElementAtOrDefault(levelController.CurrentBoardNumber)?.BoardStats;
}

/// <summary>One board of such a level.</summary>
public sealed class Board(BoardSettings boardSettings, int boardLayoutId, int difficulty, int boardNumber)
{
    public BoardSettings BoardSettings => boardSettings;

    public int BoardLayoutId => boardLayoutId;

    public int Difficulty => difficulty;

    public int BoardNumber => boardNumber;

    public int InitialTileCount { get; init; }

    public Vector2 BoardOffset { get; init; }

    /// <summary>None until they are made.</summary>
    public BoardStats? BoardStats { get; private set; }

    public void CreateStats() => BoardStats = new() { BoardId = boardLayoutId, InitialTileCount = InitialTileCount };
}

/// <summary>The place on a board that a pile of tiles stands on.</summary>
public sealed record TilePlaceholderListAtPosition(GridPoint PlaceholderTilePosition);
