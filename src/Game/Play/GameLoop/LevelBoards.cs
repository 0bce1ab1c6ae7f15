using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Play.Levels;
using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Rules.Checks;

namespace Oravine.Game.Play.GameLoop;

/// <summary>The boards of the levels that follow one another.</summary>
public sealed class LevelBoards(LevelService levels, VedevIvuveConfiguration configuration, ILevelRecoveryModeStateProvider recovery)
{
    /// <summary>Names the board that was handed out last, for the snapshot of its attempt.</summary>
    public string? StartedAssetPath { get; private set; }

    /// <summary>The board that the player has come to, or the one that a designer is trying.</summary>
    public VedevIvuveLevelLayout GetCurrent()
    {
        if (TestLevelService.Board is { } tried)
            return BoardDocument.Read(File.ReadAllText(tried), Path.GetFileName(tried), configuration);

        if (recovery is { LoadedSnapshot: { } snapshot, LevelLayoutData: { } restored })
        {
            StartedAssetPath = snapshot.SinkwellRecoverySnapshotData?.AssetPath;
            return restored;
        }

        if (levels.GetBoardIdsForCurrentAttempt(GameState.NORMALSEQUENCE, league: null) is not [var id, ..])
            throw new InvalidDataException("The backend has named no board for this level");
        StartedAssetPath = $"LevelData/Level_{id}";
        return levels.ReadBoard(id);
    }

    /// <summary>The board of a coming level, to be looked at. None when it is missing or damaged, which the check before that level reports.</summary>
    public VedevIvuveLevelLayout? Preview(int progress)
    {
        try
        {
            return levels.ReadBoard(GetId(progress));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            return null;
        }
    }

    /// <summary>The number of the board that a level plays; 0 while the backend has named none.</summary>
    public int GetId(int progress) => levels.BoardsOf(progress, isLeague: false).FirstOrDefault();
}
