using System.Buffers;
using System.Collections.Concurrent;
using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;
using Oravine.Backend.Http;

namespace Oravine.Backend.Themes;

/// <summary>
/// Serves the art of events from the folder "themes": a folder as the bundle "themes/FOLDER.bundle", and a drawing as the
/// sprite "themes/DRAWING.sprite". The game keeps both for ever, so the documents name them with a mark of their content.
/// </summary>
internal sealed partial class ThemeFiles(BackendOptions options) : ICalls
{
    private const int MarkBytes = 4;

    // By the names, lengths and dates of the files.
    private static readonly ConcurrentDictionary<string, string> Marks = [];

    /// <summary>Puts the mark into each address of a bundle or a sprite in a document. One that doesn't exist stays, and fails only its own event.</summary>
    public static string AddMarks(string document, string contentFolder)
    {
        // Each folder is looked through once for a document, which names most themes several times.
        var marked = new Dictionary<string, string>();
        return QuotedAddress().Replace(document, quoted =>
        {
            var address = quoted.Value[1..^1];
            if (!marked.TryGetValue(address, out var withMark))
                marked[address] = withMark = Find(address, contentFolder) is { } asset ? $"themes/{asset.Path}.{MarkOf(asset.Files)}.{asset.Kind}" : address;
            return $"\"{withMark}\"";
        });
    }

    public void Map(Routes routes) => routes.GetRaw("themes/{**path}", Serve);

    private static Asset? Find(string address, string contentFolder)
    {
        if (Address().Match(address) is not { Success: true } match)
            return null;
        var (path, kind) = (match.Groups["path"].Value, match.Groups["kind"].Value);
        var source = Path.Combine(contentFolder, "themes", path);
        FileInfo[] files = kind == "sprite" ? [new($"{source}.svg")] : Directory.Exists(source) ? new DirectoryInfo(source).GetFiles() : [];

        // Names with a leading dot are the working copies of editors, and a link could lead out of the folder.
        files = [.. files.Where(file => file is { Exists: true, LinkTarget: null, Name: not ['.', ..] }).OrderBy(file => file.Name, StringComparer.Ordinal)];
        return files.Length > 0 ? new(path, kind, files) : null;
    }

    private static string MarkOf(FileInfo[] files) =>
        Marks.GetOrAdd(string.Join('\n', files.Select(file => $"{file.FullName} {file.Length} {file.LastWriteTimeUtc.Ticks}")), _ =>
        {
            using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
            // The themes are megabytes, all read at the game's start: none of it should be left for the garbage collector.
            var piece = ArrayPool<byte>.Shared.Rent(1 << 16);
            foreach (var file in files)
            {
                hash.AppendData(Encoding.UTF8.GetBytes(file.Name));
                using var content = File.OpenHandle(file.FullName);
                for (long start = 0; RandomAccess.Read(content, piece, start) is var count and > 0; start += count)
                    hash.AppendData(piece, 0, count);
            }

            ArrayPool<byte>.Shared.Return(piece);
            return Convert.ToHexStringLower(hash.GetHashAndReset(), 0, MarkBytes);
        });

    private static byte[] Pack(FileInfo[] files)
    {
        using var bundle = new MemoryStream();
        using (var archive = new ZipArchive(bundle, ZipArchiveMode.Create))
        {
            foreach (var file in files)
                archive.CreateEntryFromFile(file.FullName, file.Name, CompressionLevel.Fastest);
        }

        return bundle.ToArray();
    }

    [GeneratedRegex("\"themes/[^\"]+\"")]
    private static partial Regex QuotedAddress();

    [GeneratedRegex(@"^themes/(?<path>[A-Za-z0-9_-]+(/[A-Za-z0-9_-]+)*)(\.[0-9a-f]+)?\.(?<kind>bundle|sprite)\z")]
    private static partial Regex Address();

    // A game with an older list asks under an older mark, and is better served with today's art than with none.
    private async Task Serve(HttpContext context)
    {
        var asset = Find($"themes/{context.Request.RouteValues["path"]}", options.ContentFolder) ?? throw Refusal.NotFound("There is no such theme");
        var content = asset.Kind == "sprite" ? DrawnSprite.Of(asset.Files[0].FullName) : Pack(asset.Files);
        context.Response.ContentType = "application/octet-stream";
        context.Response.ContentLength = content.Length;
        await context.Response.Body.WriteAsync(content, context.RequestAborted);
    }

    private sealed record Asset(string Path, string Kind, FileInfo[] Files);
}
