using System.Text.RegularExpressions;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Oravine.Harness;

/// <summary>
/// Keeps what lies on the disks of game and backend after each frame of a flow. From any of these moments the game can start again,
/// as if the program had been killed there.
/// </summary>
public sealed partial class Cuts(TestGame game)
{
    private readonly Dictionary<string, (DateTime Written, byte[] Content)> _known = [];

    /// <summary>The first one lies before the flow, the last one behind it.</summary>
    public List<Cut> All { get; } = [];

    /// <param name="When">The frame, and who had got how far.</param>
    public sealed record Cut(string When, DateTime Date, Dictionary<string, byte[]> Game, Dictionary<string, byte[]> Backend);

    public void Record(Action flow)
    {
        game.Settle();
        var frame = 0;
        var (ofGame, ofBackend) = (ReadGame(), ReadBackend());
        var before = ofGame;
        Keep("before the flow", ofGame);
        game.Exchanged = () =>
        {
            // The backend has heard what the last frame said. The game may have been killed before it wrote that frame, or after it.
            ofBackend = ReadBackend();
            Keep($"frame {frame}, heard but not written", before);
            Keep($"frame {frame}, heard and written", ofGame);
        };
        game.Stepped = () =>
        {
            frame++;
            (before, ofGame) = (ofGame, ReadGame());
            Keep($"frame {frame}, written but not heard", ofGame);
        };
        try
        {
            flow();
            game.Settle();
        }
        finally
        {
            game.Exchanged = game.Stepped = null;
        }

        void Keep(string when, Dictionary<string, byte[]> files)
        {
            if (!All.Exists(cut => AreSame(cut.Game, files) && AreSame(cut.Backend, ofBackend)))
                All.Add(new(when, game.Date, files, ofBackend));
        }
    }

    /// <summary>
    /// The cuts at which the player's worth has just changed on the game's disk, or is about to: each with the backend as far behind and
    /// as far ahead as it came. All others lie between two of them.
    /// </summary>
    public IEnumerable<Cut> Decisive() => All.GroupBy(cut => string.Join('\n', Worth(cut.Game))).SelectMany(same => new[] { same.First(), same.Last() }.Distinct());

    public void StartFrom(Cut cut)
    {
        if (game.IsRunning)
            game.Kill();
        game.Backend.Stop();
        Put(game.DataFolder, cut.Game);
        Put(game.Backend.DataFolder, cut.Backend);
        game.Date = cut.Date;
        game.Backend.Start();
        game.Start();
    }

    /// <summary>All that the game keeps for the player, by name, but for what only counts, remembers or reports.</summary>
    public IReadOnlyDictionary<string, string> Worth()
    {
        game.Settle();
        return Worth(ReadGame());
    }

    [GeneratedRegex(
        "time|date|session|version|seen|show|triggered|appearance|indicator|record|history|analytics|VLM|replication|tutorial|elo|stats|bidfloor|chatread|remote"
        + "|config|queue|UserId|RewardUser|_contest-|shapshot|won_levels", RegexOptions.IgnoreCase)]
    private static partial Regex Marks { get; }

    [GeneratedRegex("[0-9a-f]{8}-?[0-9a-f]{4}-?[0-9a-f]{4}-?[0-9a-f]{4}-?[0-9a-f]{12}")]
    private static partial Regex Ids { get; }

    private static SortedDictionary<string, string> Worth(Dictionary<string, byte[]> files)
    {
        var worth = new SortedDictionary<string, string>(StringComparer.Ordinal);
        foreach (var (file, content) in files)
        {
            var name = Path.GetFileName(file);
            if (name == "preferences.json" || (file.Contains("GamePersistedData") && !name.Contains('.')))
                Add(name, Json.Tree(System.Text.Encoding.UTF8.GetString(content)), worth);
        }

        return worth;
    }

    // A value that was never set is as good as its first one.
    private static void Add(string path, JToken value, SortedDictionary<string, string> worth)
    {
        if (Marks.IsMatch(path))
            return;
        if (value is JObject members)
        {
            foreach (var (name, member) in members)
                Add($"{path}.{name}", member!, worth);
        }
        else if (value is JArray items)
        {
            for (var i = 0; i < items.Count; i++)
                Add($"{path}[{i}]", items[i], worth);
        }
        else if ($"{value}" is ['{' or '[', ..] text && TryRead(text) is { } inner)
        {
            Add(path, inner, worth);
        }
        else if ($"{value}" is not ("" or "0" or "-1" or "False"))
        {
            worth[Ids.Replace(path, "ID")] = Ids.Replace($"{value}", "ID");
        }
    }

    private static JToken? TryRead(string text)
    {
        try
        {
            return Json.Tree(text);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private static bool AreSame(Dictionary<string, byte[]> one, Dictionary<string, byte[]> other) =>
        one.Count == other.Count && one.All(file => other.TryGetValue(file.Key, out var content) && file.Value.AsSpan().SequenceEqual(content));

    private static bool IsFetchedAgain(string file) => file.Contains("/Cache/") || file.Contains("/Levels/");

    private static void Put(string folder, Dictionary<string, byte[]> files)
    {
        foreach (var file in Directory.GetFiles(folder, "*", SearchOption.AllDirectories).Where(file => !IsFetchedAgain(file)))
            File.Delete(file);
        foreach (var (file, content) in files)
            File.WriteAllBytes(file, content);
    }

    private Dictionary<string, byte[]> ReadGame()
    {
        Background.WaitUntilIdle();
        return Read(game.DataFolder, file => !IsFetchedAgain(file));
    }

    // The log beside the database belongs to it; the shared memory is made anew.
    private Dictionary<string, byte[]> ReadBackend() => Read(game.Backend.DataFolder, file => !file.EndsWith("-shm"));

    private Dictionary<string, byte[]> Read(string folder, Func<string, bool> counts)
    {
        var files = new Dictionary<string, byte[]>();
        foreach (var info in new DirectoryInfo(folder).EnumerateFiles("*", SearchOption.AllDirectories).Where(info => counts(info.FullName)))
        {
            if (!_known.TryGetValue(info.FullName, out var known) || known.Written != info.LastWriteTimeUtc || known.Content.Length != info.Length)
                _known[info.FullName] = known = (info.LastWriteTimeUtc, File.ReadAllBytes(info.FullName));
            files[info.FullName] = known.Content;
        }

        return files;
    }
}
