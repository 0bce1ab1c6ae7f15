using System.Text.Json.Nodes;
using Oravine.Backend.Content;

namespace Oravine.Backend.MiniGames;

/// <summary>Puts scripts into the events that name one: the code, and what its publisher has signed.</summary>
internal sealed class ScriptReleases(BackendOptions options) : IService
{
    private const string Member = "script";

    private readonly Dictionary<string, (DateTime Written, string Code, string Release)> _read = [];

    /// <summary>The faults of a name can be told when the calendar is read, not only when a player asks.</summary>
    public void Check(Member gameConfig)
    {
        if (gameConfig[Member].IfPresent is { } name && !File.Exists(FileOf(name.Text(), "release.json")))
            throw name.Fault("must name a signed script");
    }

    public void Complete(JsonObject gameConfig)
    {
        if ((string?)gameConfig[Member] is not { } name)
            return;
        gameConfig.Remove(Member);
        var (code, release) = Read(name);
        gameConfig["code"] = code;
        foreach (var (member, value) in JsonNode.Parse(release)!.AsObject())
            gameConfig[member] = value?.DeepClone();
    }

    private (string Code, string Release) Read(string name)
    {
        var file = FileOf(name, "release.json");
        var written = File.GetLastWriteTimeUtc(file);
        if (!_read.TryGetValue(name, out var known) || known.Written != written)
            _read[name] = known = (written, File.ReadAllText(FileOf(name, "js")), File.ReadAllText(file));
        return (known.Code, known.Release);
    }

    private string FileOf(string name, string ending) => Path.Combine(options.ContentFolder, "scripts", $"{Path.GetFileName(name)}.{ending}");
}
