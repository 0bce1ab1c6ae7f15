using System.Reflection;
using System.Text.RegularExpressions;
using Oravine.Game.Base.Common;

namespace Oravine.Game.Tests;

/// <summary>Keeps the arrows between the areas of the game, as ARCHITECTURE.md draws them.</summary>
public sealed partial class ArrowsTests
{
    private const string Root = "Oravine.Game.";
    private const string AnyArea = "Base|Interface|Puzzle|Economy|LiveOps|Play|Home|Teams|Events";

    // From the bottom up.
    private static readonly string[] Areas = AnyArea.Split('|');

    /// <summary>How many files of a lower area import from one above it. These numbers may only fall.</summary>
    private static readonly Dictionary<(string Lower, string Upper), int> UpwardImports = new()
    {
        [("Base", "Interface")] = 13, [("Base", "Economy")] = 15, [("Base", "LiveOps")] = 1, [("Base", "Play")] = 11, [("Base", "Home")] = 8, [("Base", "Teams")] = 2,
        [("Interface", "Economy")] = 4, [("Interface", "Play")] = 4, [("Interface", "Home")] = 9,
        [("Puzzle", "Play")] = 10,
        [("Economy", "LiveOps")] = 19, [("Economy", "Play")] = 24, [("Economy", "Home")] = 14, [("Economy", "Teams")] = 1, [("Economy", "Events")] = 6,
        [("LiveOps", "Play")] = 3, [("LiveOps", "Home")] = 2,
        [("Play", "Home")] = 25, [("Play", "Teams")] = 4, [("Play", "Events")] = 39,
        [("Home", "Teams")] = 5, [("Home", "Events")] = 14,
        [("Teams", "Events")] = 1,
    };

    /// <summary>Files that have to know a feature above them, each with its reason.</summary>
    private static readonly Dictionary<string, string> Exceptions = new()
    {
        ["Base/Configuration/ConfigurationSourceCreator.cs"] = "The origin that analytics report depends on which kind of streak quest runs.",
        ["Base/PlayerData/PlayerData.Teams.cs"] = "The coins for a new team are reserved and reported in one step with the player's own record.",
        ["Base/PlayerData/TeamLives.cs"] = "A donated life is stored with the lives, together with the profile of its sender.",
    };

    private static readonly Source[] Sources = ReadSources();

    [Fact]
    public void The_lower_areas_know_nothing_of_teams_and_events()
    {
        var reaching = Sources
            .Where(source => source.Path.Split('/')[0] is "Base" or "Interface" or "Puzzle")
            .Where(source => source.Imports.Any(import => import.Split('.')[0] is "Teams" or "Events" or "LiveOps"))
            .Select(source => source.Path)
            .ToList();

        Assert.Empty(reaching.Except(Exceptions.Keys));
        Assert.Empty(Exceptions.Keys.Except(reaching));
    }

    // A file that holds a part of another folder's class keeps the namespace of that class, and isn't counted.
    [Fact]
    public void Upward_imports_only_grow_fewer()
    {
        var upward = (
            from source in Sources
            where source.Path == $"{source.Namespace.Replace('.', '/')}/{Path.GetFileName(source.Path)}"
            let area = source.Path.Split('/')[0]
            from upper in source.Imports.Select(import => import.Split('.')[0]).Distinct()
            where Array.IndexOf(Areas, upper) > Array.IndexOf(Areas, area)
            select (Pair: (area, upper), source.Path)).ToLookup(import => import.Pair, import => import.Path);

        var faults = (
            from pair in upward.Select(files => files.Key).Union(UpwardImports.Keys)
            let files = upward[pair].OrderByDescending(file => File.GetLastWriteTimeUtc(Path.Combine(Folder, file))).ToList()
            let known = UpwardImports.GetValueOrDefault(pair)
            where files.Count != known
            select files.Count < known
                ? $"Only {files.Count} files of {pair.Item1} still import from {pair.Item2}. Write this number into the table."
                : $"{files.Count} files of {pair.Item1} import from {pair.Item2}, and only {known} may. Use a signal or an interface of the lower area. "
                    + $"The files, last changed first: {string.Join(", ", files)}").ToList();

        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    // The merge games are mini-games, as is Mole Hill, whose page lies in the expedition: they stand on that frame, as all events do on LiveOps. The merge games are played on the boards of Merge.
    [Fact]
    public void One_event_takes_from_another_only_interfaces_signals_and_records()
    {
        var classes = typeof(SignalBus).Assembly.GetTypes().Where(type => !type.IsNested && !IsContract(type)).ToLookup(type => type.Namespace);

        var taken =
            from source in Sources
            where source.Path.Split('/') is ["Events", _, _, ..]
            from import in source.Imports
            let own = source.Path.Split('/')[1]
            where import.Split('.') is ["Events", var other, ..] && other != own && (own, other) is not ("Merge" or "MergeGames" or "Expedition", "MiniGames") and not ("MergeGames", "Merge")
            from type in classes[Root + import]
            where Regex.IsMatch(source.Code, $@"(?<!\b[a-z_]\w*\.)\b{type.Name.Split('`')[0]}\b")
            select $"{source.Path} takes {type.FullName}";

        Assert.Empty(taken);
    }

    /// <summary>The machine's zone need not be the one that the game's clock shows.</summary>
    [Fact]
    public void Only_the_clock_converts_local_times() =>
        Assert.Empty(Sources.Where(source => source.Code.Contains(".ToUniversalTime()") || source.Code.Contains(".ToLocalTime()")).Select(source => source.Path));

    private static bool IsContract(Type type) =>
        type.IsInterface || type.IsValueType || typeof(ISignal).IsAssignableFrom(type)
        || type.GetMethod("<Clone>$", BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly) != null;

    private static string Folder => Path.Combine(ContentFolder.Path, "..", "src", "Game");

    private static Source[] ReadSources()
    {
        var namespaces = typeof(SignalBus).Assembly.GetTypes().Select(type => type.Namespace).ToHashSet();
        return
        [
            .. from file in Directory.EnumerateFiles(Folder, "*.cs", SearchOption.AllDirectories)
               let path = Path.GetRelativePath(Folder, file).Replace('\\', '/')
               where path.Split('/')[0] is not ("bin" or "obj")
               let text = File.ReadAllText(file)
               let code = Comment().Replace(text, "")
               let imports = FeatureName().Matches(code).SelectMany(Prefixes).Where(name => namespaces.Contains(Root + name)).Distinct()
               select new Source(path, code, OwnNamespace().Match(code).Groups[1].Value, [.. imports]),
        ];
    }

    // A using names a namespace; a qualified name has a type and its members behind it.
    private static IEnumerable<string> Prefixes(Match name)
    {
        var parts = name.Value.Split('.');
        return Enumerable.Range(1, parts.Length).Select(length => string.Join('.', parts[..length]));
    }

    [GeneratedRegex($@"(?<=^using .*\bOravine\.Game\.)({AnyArea})(\.\w+)*|(?<![\w.])({AnyArea})(\.\w+)+", RegexOptions.Multiline)]
    private static partial Regex FeatureName();

    [GeneratedRegex(@"^namespace Oravine\.Game\.([\w.]+);", RegexOptions.Multiline)]
    private static partial Regex OwnNamespace();

    [GeneratedRegex(@"^\s*//.*$", RegexOptions.Multiline)]
    private static partial Regex Comment();

    private sealed record Source(string Path, string Code, string Namespace, string[] Imports);
}
