using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Levels.Progression;
using Oravine.Game.Play.Levels.Sources;
using Oravine.Game.Play.Levels.Timed;
using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Rules.Checks;

namespace Oravine.Game.Play.GameLoop;

/// <summary>Takes the boards of attempts out of the level service's table.</summary>
public sealed class LevelBoards(
    ILevelService levels,
    LevelProgressService progression,
    LevelDataService levelData,
    ILevelRecoveryModeStateProvider recovery,
    VedevIvuveConfiguration configuration,
    IQiroMasterProgressService league)
{
    /// <summary>Names the board that was handed out last, for the snapshot of its attempt.</summary>
    public string? StartedAssetPath { get; private set; }

    /// <summary>The number of the board that was handed out last for a round of the league.</summary>
    public int? StartedRoundId { get; private set; }

    /// <summary>A copy of the next attempt's board, or the file that a designer is trying. Fails when it can't be played.</summary>
    public VedevIvuveLevelLayout GetCurrent(GameState gameState)
    {
        if (gameState == GameState.NORMALSEQUENCE && ReadTriedBoard() is { } tried)
            return tried;

        if (gameState == GameState.NORMALSEQUENCE && recovery is { LoadedSnapshot: { } snapshot, LevelLayoutData: { } restored })
        {
            StartedAssetPath = snapshot.SinkwellRecoverySnapshotData?.AssetPath;
            StartedRoundId = league.HasJoined() && StartedAssetPath is { } path ? LevelIdParser.Parse(Path.GetFileName(path)) : null;
            return restored;
        }

        var id = ValidateLevelData(gameState);
        StartedRoundId = league.HasJoined() ? id : null;
        StartedAssetPath = levelData.GetLevelAssetPath(id);
        return LayoutOf(id)!.Clone();
    }

    /// <summary>The time that the list gives the present level; a board that is being tried brings its own. None without a clock.</summary>
    /// <remarks>By the level, not by its board: a board that is listed twice may have two times.</remarks>
    public TimeBaseLevelConfigData? GetCurrentTime() =>
        (ReadTriedBoard()?.Duration ?? progression.GetCurrentLevelProperty().duration) is > 0 and var seconds ? new(seconds) : null;

    /// <summary>The number of the board that a level plays, or in the league the present round; 0 while the backend has named none.</summary>
    public int GetId(int progress) => progression.IsInitialized
        && (league.HasJoined() ? progression.GetCurrentQiroMasterLevel() : progression.GetLevel(progress)).UniqTileBoardModels is [var board, ..] ? board.Id : 0;

    /// <returns>The id of the attempt's board.</returns>
    private int ValidateLevelData(GameState gameState)
    {
        if (levels.GetBoardIdsForCurrentAttempt(gameState, league) is not [var id, ..])
            throw new InvalidOperationException("SinkwellLevelManager.ValidateLevelData: No valid board IDs found for current attempt.");
        if (levels.AreBoardsValidForNextAttempt(gameState, league) is (false, _, var boardId, var cause))
            throw new InvalidOperationException($"SinkwellLevelManager.ValidateLevelData: Level data not found for board ID: {boardId}.", new InvalidDataException(cause));
        return id;
    }

    private VedevIvuveLevelLayout? LayoutOf(int id) => levels.TryGetBoard(id, out var board) ? (board as VedevIvuveBoardLayoutData)?.VedevIvuveLayout : null;

    private VedevIvuveLevelLayout? ReadTriedBoard() =>
        TestLevelService.Board is { } file ? BoardDocument.Read(File.ReadAllText(file), Path.GetFileName(file), configuration) : null;
}
