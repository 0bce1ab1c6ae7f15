using System.Reflection;
using System.Text.RegularExpressions;
using Oravine.Game.Base.Common;

namespace Oravine.Game.Tests;

/// <summary>Keeps the arrows between the areas of the game, as ARCHITECTURE.md draws them.</summary>
public sealed partial class ArrowsTests
{
    private const string Root = "Oravine.Game.";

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
            .Where(source => source.Imports.Any(import => import.Split('.')[0] is "Teams" or "Events"))
            .Select(source => source.Path)
            .ToList();

        Assert.Empty(reaching.Except(Exceptions.Keys));
        Assert.Empty(Exceptions.Keys.Except(reaching));
    }

    // The merge games are mini-games: they stand on that frame, as all events do on LiveOps, and are played on the boards of Merge. The expedition shows their milestones.
    [Fact]
    public void One_event_takes_from_another_only_interfaces_signals_and_records()
    {
        var classes = typeof(SignalBus).Assembly.GetTypes().Where(type => !type.IsNested && !IsContract(type)).ToLookup(type => type.Namespace);

        var taken =
            from source in Sources
            where source.Path.Split('/') is ["Events", _, _, ..]
            from import in source.Imports
            let own = source.Path.Split('/')[1]
            where import.Split('.') is ["Events", var other, ..] && other != "LiveOps" && other != own && (own, other) is not ("Merge" or "MergeGames" or "Expedition", "MiniGames") and not ("MergeGames", "Merge")
            from type in classes[Root + import]
            where Regex.IsMatch(source.Code, $@"(?<!\b[a-z_]\w*\.)\b{type.Name.Split('`')[0]}\b")
            select $"{source.Path} takes {type.FullName}";

        Assert.Empty(taken);
    }

    private static bool IsContract(Type type) =>
        type.IsInterface || type.IsValueType || typeof(ISignal).IsAssignableFrom(type)
        || type.GetMethod("<Clone>$", BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly) != null;

    private static Source[] ReadSources()
    {
        var folder = Path.Combine(ContentFolder.Path, "..", "src", "Game");
        var namespaces = typeof(SignalBus).Assembly.GetTypes().Select(type => type.Namespace).ToHashSet();
        return
        [
            .. from file in Directory.EnumerateFiles(folder, "*.cs", SearchOption.AllDirectories)
               let path = Path.GetRelativePath(folder, file).Replace('\\', '/')
               where path.Split('/')[0] is not ("bin" or "obj")
               let code = Comment().Replace(File.ReadAllText(file), "")
               select new Source(path, code, [.. FeatureName().Matches(code).SelectMany(Prefixes).Where(name => namespaces.Contains(Root + name)).Distinct()]),
        ];
    }

    // A using names a namespace; a qualified name has a type and its members behind it.
    private static IEnumerable<string> Prefixes(Match name)
    {
        var parts = name.Value.Split('.');
        return Enumerable.Range(2, parts.Length - 1).Select(length => string.Join('.', parts[..length]));
    }

    [GeneratedRegex(@"\b(Teams|Events)(\.\w+)+")]
    private static partial Regex FeatureName();

    [GeneratedRegex(@"^\s*//.*$", RegexOptions.Multiline)]
    private static partial Regex Comment();

    private sealed record Source(string Path, string Code, string[] Imports);
}
