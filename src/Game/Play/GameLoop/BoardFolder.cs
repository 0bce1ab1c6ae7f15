using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Rules.Checks;

namespace Oravine.Game.Play.GameLoop;

/// <summary>The boards of a content folder in their order, which begins anew after the last.</summary>
public sealed class BoardFolder(string folder, VedevIvuveConfiguration configuration)
{
    private readonly string[] _boards = [.. Directory.GetFiles(ContentFolder.File(folder), "*.json").Order(StringComparer.Ordinal)];

    public int Count => _boards.Length;

    /// <summary>The place of the board with this name, or -1.</summary>
    public int IndexOf(string? name) => Array.FindIndex(_boards, board => Path.GetFileNameWithoutExtension(board) == name);

    /// <summary>The board whose file name begins with this number.</summary>
    public VedevIvuveLevelLayout ReadNumbered(int number)
    {
        var board = Array.Find(_boards, board => int.TryParse(Path.GetFileName(board).Split('-', '.')[0], out var own) && own == number)
            ?? throw new FileNotFoundException($"There is no board with the number {number} in {folder}");
        return BoardDocument.Read(File.ReadAllText(board), Path.GetFileName(board), configuration);
    }

    /// <summary>A damaged board is passed over: nobody may be stuck for ever.</summary>
    public VedevIvuveLevelLayout Read(int index)
    {
        for (var i = 0; i < _boards.Length; i++)
        {
            var board = _boards[(index + i) % _boards.Length];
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
