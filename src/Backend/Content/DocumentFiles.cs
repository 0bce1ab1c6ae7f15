using System.Collections.Concurrent;
using System.Text.Json;
using System.Text.Json.Nodes;
using Oravine.Backend.Themes;

namespace Oravine.Backend.Content;

/// <summary>The files of one document. Objects of the same name are merged; any other member may stand in one file only.</summary>
internal sealed class DocumentFiles(string contentFolder, string name)
{
    private static readonly JsonDocumentOptions Strict = new() { AllowDuplicateProperties = false, MaxDepth = 48 };

    // By path. Whoever starts one backend after the other, as tests do, reads an unchanged file once.
    private static readonly ConcurrentDictionary<string, (long Length, DateTime Written, string Text, string Marked, JsonElement Content)> Parsed = [];

    /// <summary>Changes when a file is edited, added or removed.</summary>
    public string Fingerprint() => string.Join('\n', Find().Select(file => file.Exists ? $"{file.Name} {file.Length} {file.LastWriteTimeUtc.Ticks}" : ""));

    public Member Read()
    {
        var whole = new JsonObject();
        var origins = new Dictionary<string, string>();
        var shown = name;
        foreach (var file in Find())
        {
            var origin = Path.GetRelativePath(contentFolder, file.FullName).Replace('\\', '/');
            Merge(whole, Parse(file, origin), "", origin, origin, origins);
            if (!origin.Contains('/'))
                shown = origin;
        }

        origins[""] = shown;
        return new Member(whole, name, parent: null, origins);
    }

    private JsonObject Parse(FileInfo file, string origin)
    {
        try
        {
            // Asked before the file is read: an edit in between must not pass for the text that was read.
            var (length, written) = (file.Length, file.LastWriteTimeUtc);
            var isKnown = Parsed.TryGetValue(file.FullName, out var known);
            var text = isKnown && (known.Length, known.Written) == (length, written) ? known.Text : File.ReadAllText(file.FullName);

            // The art may have changed without the document.
            var marked = ThemeFiles.AddMarks(text, contentFolder);
            if (!isKnown || known.Marked != marked)
                known.Content = JsonElement.Parse(marked, Strict);
            Parsed[file.FullName] = known = (length, written, text, marked, known.Content);

            return known.Content.ValueKind == JsonValueKind.Object
                ? JsonObject.Create(known.Content)!
                : throw new ContentException($"{origin}: the file must hold an object");
        }
        catch (JsonException e)
        {
            // The message ends with the line, counted from 0, unlike in any editor.
            var place = e.LineNumber is { } line ? $"line {line + 1}: " : "";
            throw new ContentException($"{origin}: {place}{e.Message.Split(" LineNumber:")[0].TrimEnd('.')}");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            throw new ContentException($"{origin}: {e.Message}");
        }
    }

    private static void Merge(JsonObject whole, JsonObject part, string path, string wholeOrigin, string partOrigin, Dictionary<string, string> origins)
    {
        foreach (var (key, value) in part)
        {
            var member = Member.PathOf(path, key);
            var earlierOrigin = origins.GetValueOrDefault(member, wholeOrigin);
            if (whole.TryAdd(key, value?.DeepClone()))
                origins[member] = partOrigin;
            else if (whole[key] is JsonObject earlier && value is JsonObject more)
                Merge(earlier, more, member, earlierOrigin, partOrigin, origins);
            else
                throw new ContentException($"{partOrigin}: \"{member}\" stands in {earlierOrigin} too");
        }
    }

    private FileInfo[] Find()
    {
        var folder = new DirectoryInfo(Path.Combine(contentFolder, name));
        // Names with a leading dot are the working copies of editors.
        return folder.Exists
            ? [.. folder.EnumerateFiles("*.json").Where(file => !file.Name.StartsWith('.')).OrderBy(file => file.Name, StringComparer.Ordinal)]
            : [new FileInfo(folder.FullName + ".json")];
    }
}
