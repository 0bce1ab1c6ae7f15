using System.Security.Cryptography;
using System.Text.Json.Nodes;
using Oravine.Backend.Http;
using Oravine.Backend.Themes;

namespace Oravine.Backend.Levels;

/// <summary>
/// Serves the boards that lie beside the backend's content, and a picture of each. The game keeps what it has fetched for
/// ever, so a path holds a mark of the content: a changed board is a new file to the game.
/// </summary>
internal sealed class BoardFiles(BackendOptions options) : ICalls
{
    private const int MarkBytes = 4;

    private readonly Dictionary<string, (DateTime Written, long Length, string Mark)> _marks = [];

    // The game's own settings, so that a picture has the colours of the board as it is played.
    private FileInfo Colors => new(Path.Combine(options.ContentFolder, "..", "settings", "puzzle.json"));

    public void Map(Routes routes)
    {
        routes.GetRaw("boards/{file}", Serve);
        routes.GetRaw("previews/{file}", ServePreview);
    }

    /// <summary>Gives each board of these levels its path and that of its picture, unless the list names them or there is no such file.</summary>
    public void AddPaths(JsonArray levels)
    {
        var files = List();
        var colorsMark = Colors is { Exists: true } colors ? MarkOf(colors) : null;
        foreach (var board in levels.SelectMany(level => level!["uniqTileBoardModels"]!.AsArray()))
        {
            if (NumberIn((string)board!["levelId"]!) is not { } id || files[id].FirstOrDefault() is not { } file)
                continue;
            board["assetPath"] ??= $"boards/Level_{id}_{MarkOf(file)}.json";
            if (colorsMark != null)
                board["screenshot"] ??= $"previews/Level_{id}_{MarkOf(file)}{colorsMark}.sprite";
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
    private FileInfo BoardAskedFor(HttpContext context) =>
        (NumberIn((string)context.Request.RouteValues["file"]!) is { } id ? List()[id].FirstOrDefault() : null) ?? throw Refusal.NotFound("There is no such board");

    private async Task ServePreview(HttpContext context)
    {
        var board = await File.ReadAllTextAsync(BoardAskedFor(context).FullName, context.RequestAborted);
        var settings = await File.ReadAllTextAsync(Colors.FullName, context.RequestAborted);
        const int side = BoardPreview.Side;
        var sprite = SpriteFile.Write(side, side, BoardPreview.Paint(board, settings), pixelsPerUnit: 100, side / 2f, side / 2f);
        context.Response.ContentType = "application/octet-stream";
        context.Response.ContentLength = sprite.Length;
        await context.Response.Body.WriteAsync(sprite, context.RequestAborted);
    }

    private async Task Serve(HttpContext context)
    {
        await using var content = BoardAskedFor(context).OpenRead();
        context.Response.ContentType = "application/json";
        context.Response.ContentLength = content.Length;
        await content.CopyToAsync(context.Response.Body, context.RequestAborted);
    }
}
