using Oravine.Engine.Storage;
using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Tools.Boards;

internal static class BoardFile
{
    public static VedevIvuveLevelLayout Read(string path)
    {
        try
        {
            return Json.Read<VedevIvuveLevelLayout>(File.ReadAllText(path)) ?? throw new InvalidDataException($"{path}: there is nothing in it");
        }
        catch (Newtonsoft.Json.JsonException problem)
        {
            throw new InvalidDataException($"{path}: {problem.Message}", problem);
        }
    }
}
