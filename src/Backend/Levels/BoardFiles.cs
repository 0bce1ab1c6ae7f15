using System.Security.Cryptography;
using System.Text.Json.Nodes;
using Oravine.Backend.Http;

namespace Oravine.Backend.Levels;

/// <summary>
/// Serves the boards that lie beside the backend's content. The game keeps a fetched board for ever, so its path holds a mark
/// of the file's content: a changed board is a new file to the game.
/// </summary>
internal sealed class BoardFiles(BackendOptions options) : ICalls
{
    private const int MarkBytes = 4;

    private readonly Dictionary<string, (DateTime Written, long Length, string Mark)> _marks = [];

    public void Map(Routes routes) => routes.GetRaw("boards/Level_{id:int}_{mark}.json", Serve);

    /// <summary>Gives each board of these levels its path, unless the list names one or there is no such file.</summary>
    public void AddPaths(JsonArray levels)
    {
        var files = List();
        foreach (var board in levels.SelectMany(level => level!["uniqTileBoardModels"]!.AsArray()))
        {
            if (board!["assetPath"] == null && NumberIn((string)board["levelId"]!) is { } id && files[id].FirstOrDefault() is { } file)
                board["assetPath"] = $"boards/Level_{id}_{MarkOf(file)}.json";
        }
    }

    private static int? NumberIn(string name) =>
        int.TryParse(string.Concat(name.SkipWhile(letter => !char.IsAsciiDigit(letter)).TakeWhile(char.IsAsciiDigit)), out var number) ? number : null;

    private ILookup<int?, FileInfo> List()
    {
        var folder = new DirectoryInfo(Path.Combine(options.ContentFolder, "..", "boards"));
        return (folder.Exists ? folder.GetFiles("*.json") : []).ToLookup(file => NumberIn(file.Name));
    }

    private string MarkOf(FileInfo file)
    {
        if (!_marks.TryGetValue(file.Name, out var known) || (known.Written, known.Length) != (file.LastWriteTimeUtc, file.Length))
        {
            using var content = file.OpenRead();
            _marks[file.Name] = known = (file.LastWriteTimeUtc, file.Length, Convert.ToHexStringLower(SHA256.HashData(content), 0, MarkBytes));
        }

        return known.Mark;
    }

    // A game with an older list asks under an older mark, and is better served with today's board than with none.
    private async Task Serve(HttpContext context)
    {
        var file = List()[NumberIn((string)context.Request.RouteValues["id"]!)].FirstOrDefault() ?? throw Refusal.NotFound("There is no such board");
        await using var content = file.OpenRead();
        context.Response.ContentType = "application/json";
        context.Response.ContentLength = content.Length;
        await content.CopyToAsync(context.Response.Body, context.RequestAborted);
    }
}
