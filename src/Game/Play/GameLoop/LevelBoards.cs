using Oravine.Game.Base.Kits;
using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Rules.Checks;

namespace Oravine.Game.Play.GameLoop;

/// <summary>The boards of the levels that follow one another.</summary>
public sealed class LevelBoards(VedevIvuveConfiguration configuration)
{
    private readonly BoardFolder _folder = new("boards", configuration);

    /// <summary>The board that a player of this progress has come to.</summary>
    public VedevIvuveLevelLayout Get(int progress) => TestLevelService.Board is { } tried
        ? BoardDocument.Read(File.ReadAllText(tried), Path.GetFileName(tried), configuration)
        : _folder.Read(progress);

    /// <summary>The number of the board that a level plays; the boards repeat after the last.</summary>
    public int GetId(int progress) => progress % Math.Max(1, _folder.Count);
}
