using Oravine.Engine;
using Oravine.Engine.Storage;
using Oravine.Game.Play.Levels.Editor;
using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Rules.Checks;

namespace Oravine.Game.Play.GameLoop;

/// <summary>The boards of the content folder in their order, which begins anew after the last.</summary>
public sealed class LevelBoards(VedevIvuveConfiguration configuration)
{
    private readonly string[] _boards = [.. Directory.GetFiles(ContentFolder.File("boards"), "*.json").Order(StringComparer.Ordinal)];

    /// <summary>The board that a player of this progress has come to. A damaged one is passed over: nobody may be stuck for ever.</summary>
    public VedevIvuveLevelLayout Get(int progress)
    {
        if (TestLevelService.Board is { } tried)
            return BoardDocument.Read(File.ReadAllText(tried), Path.GetFileName(tried), configuration);
        for (var i = 0; i < _boards.Length; i++)
        {
            var board = _boards[(progress + i) % _boards.Length];
            try
            {
                return BoardDocument.Read(File.ReadAllText(board), Path.GetFileName(board), configuration);
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException or InvalidDataException)
            {
                Log.Error($"A board can't be played: {error.Message}", "Boards");
            }
        }

        throw new InvalidDataException("There is no board that can be played");
    }
}
