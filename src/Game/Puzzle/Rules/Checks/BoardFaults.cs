using Newtonsoft.Json.Linq;
using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Model.Creation;
using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Game.Puzzle.Rules.Checks;

/// <summary>Finds what keeps a board from being started, or would break it on the way.</summary>
public static class BoardFaults
{
    public const int NewestVersion = 13;

    private const int LargestSide = 100;
    private const int FarthestPlace = 1_000_000;
    private const int MostHealth = 10_000;

    // On anything else these would make the rules take it for what it is not.
    private static readonly Dictionary<string, string[]> TypesOf = new()
    {
        [ConfigurationNames.Unlock] = [ElementTypes.Key, ElementTypes.RemovableWallKey],
        [ConfigurationNames.Collectable] = [ElementTypes.Ufo],
        [ConfigurationNames.HolderLock] = [ElementTypes.Cow],
        [ConfigurationNames.Pair] = [ElementTypes.PairShooter],
        [ConfigurationNames.Shoot] = [ElementTypes.Shooter, ElementTypes.PairShooter],
        [ConfigurationNames.ColorPhases] = [ElementTypes.ColorChangingCell, ElementTypes.NestingJelly],
    };

    /// <summary>Each fault names its place in the document.</summary>
    public static List<string> Find(VedevIvuveLevelLayout layout, VedevIvuveConfiguration configuration)
    {
        if (layout.FormatVersion is < 1 or > NewestVersion)
            return [$"format_version {layout.FormatVersion} is not known; the newest is {NewestVersion}"];
        if (FindNull(layout) is { } place)
            return [$"{place} is missing"];

        var faults = new List<string>();
        if (layout.ShootersQueueColumns is < 0 or > LargestSide)
            faults.Add($"shootersQueueColumns: {layout.ShootersQueueColumns} is no number of columns; {LargestSide} is the most");
        for (var i = 0; i < layout.AvailableColors.Count; i++)
            if (!configuration.IsColorExist(layout.AvailableColors[i]))
                faults.Add($"AvailableColors[{i}]: there is no colour '{layout.AvailableColors[i]}'");

        var elements = BoardElement.AllOf(layout);
        var blockers = elements.Where(element => !element.IsQueueItem && element.Group >= 0).DistinctBy(element => element.Group).ToDictionary(element => element.Group);
        foreach (var element in elements)
            if (element.Data.Position == null && element.Type != ElementTypes.Cow)
                faults.Add($"{element}: it has no position");
            else if (element.Data.Position is { X: < -FarthestPlace or > FarthestPlace } or { Y: < -FarthestPlace or > FarthestPlace })
                faults.Add($"{element}: its position is too far out");
            else if (element.Data.Components.Find(part => !IsWellFormed(part)) is { } damaged)
                faults.Add($"{element}: its {damaged.Name} can't be read");
            else if (!ElementTypes.All.Contains(element.Type))
                continue;
            else if (element.Data.Components.Find(part => TypesOf.TryGetValue(part.Name, out var types) && !types.Contains(element.Type)) is { } strange)
                faults.Add($"{element}: it can't have '{strange.Name}'");
            else if (element.IsQueueItem && element.Has(ConfigurationNames.BlockerView)
                && !configuration.QueueElements.Any(kind => kind.Id == element.Get(ConfigurationNames.BlockerView, "view_type", "")))
                faults.Add($"{element}: nothing in the queue looks like its blocker_view");
            else if (blockers.TryGetValue(element.Group, out var blocker) && KindOf(blocker) != KindOf(element) && !OpenTogether(element, blocker))
                faults.Add($"{element}: its group {element.Group} is that of {blocker}");
            else if (element.Type == ElementTypes.PairShooter
                && (!element.Has(ConfigurationNames.Pair) || !element.Has(ConfigurationNames.Shoot) || element.Bullets != 0))
                faults.Add($"{element}: half of a pair needs 'pair', and 'shoot' with amount 0");
            else if (element.Health is < 1 or > MostHealth)
                faults.Add($"{element}: its health must lie between 1 and {MostHealth}");
            else if (FindWrongColor(element, layout.AvailableColors.Count) is { } color)
                faults.Add($"{element}: colour {color} is none of the {layout.AvailableColors.Count} in AvailableColors");

        foreach (var condition in layout.UnlockConditions)
            if (!Enum.IsDefined(condition.Condition))
                faults.Add($"UnlockConditions, id {condition.Id}: there is no condition {condition.Condition}");
            else if (condition.ColorIndex < -1 || condition.ColorIndex >= layout.AvailableColors.Count)
                faults.Add($"UnlockConditions, id {condition.Id}: colour {condition.ColorIndex} is none of those in AvailableColors");

        if (elements.TrueForAll(element => element.IsQueueItem || !ElementTypes.All.Contains(element.Type)
            || element.Type is ElementTypes.Ufo or ElementTypes.Cow or ElementTypes.BlockedArea or ElementTypes.CupcakeTray))
            faults.Add("elements: there is no cell to clear");

        // Places mean something only when all of them are there.
        if (faults.Count == 0)
            faults.AddRange(FindMisplaced(layout));
        return faults;
    }

    // One condition may open items of the queue and an area of the board.
    private static bool OpenTogether(BoardElement element, BoardElement blocker) => element.IsQueueItem && element.IsLocked && blocker.Type == ElementTypes.BlockedArea;

    private static string KindOf(BoardElement element) => element.Type == ElementTypes.ChainCell ? ElementTypes.Chain : element.Type;

    private static string? FindNull(VedevIvuveLevelLayout layout)
    {
        if (layout.AvailableColors == null)
            return "AvailableColors";
        if (layout.AvailableColors.FindIndex(color => color == null) is >= 0 and var color)
            return $"AvailableColors[{color}]";
        if (layout.UnlockConditions.FindIndex(condition => condition == null) is >= 0 and var condition)
            return $"UnlockConditions[{condition}]";
        for (var i = 0; i < layout.Entities.Count; i++)
            if (layout.Entities[i] is not { } element)
                return $"elements[{i}]";
            else if (element.Components.FindIndex(configuration => configuration?.Name == null) is >= 0 and var configuration)
                return $"elements[{i}].configurations[{configuration}]";
        return null;
    }

    // Single values that can't be read count as missing; in these there is no such mercy.
    private static bool IsWellFormed(ComponentData configuration) => configuration.Name switch
    {
        ConfigurationNames.Size => configuration.Properties.GetValueOrDefault("size") is not JObject size
            || HasNumbers(size, "x", "y") && (size.Value<int?>("x") ?? 1, size.Value<int?>("y") ?? 1) is ( >= 1 and <= LargestSide, >= 1 and <= LargestSide),
        ConfigurationNames.ColorPhases => configuration.Properties.GetValueOrDefault("phases") is not JArray phases
            || phases.All(phase => phase is JObject one && HasNumbers(one, "color_index", "hits")),
        ConfigurationNames.Damage => ComponentParsersFactory.ReadDamageType(configuration) != null,
        ConfigurationNames.MultiColor => configuration.Properties.GetValueOrDefault("color_indexes") is not JArray colors || colors.All(IsNumber),
        _ => true,
    };

    private static bool HasNumbers(JObject values, params ReadOnlySpan<string> keys)
    {
        foreach (var key in keys)
            if (values[key] is { } value && !IsNumber(value))
                return false;
        return true;
    }

    private static bool IsNumber(JToken token) => token is JValue { Value: int or long and >= int.MinValue and <= int.MaxValue };

    private static int? FindWrongColor(BoardElement element, int colors)
    {
        IEnumerable<int> used = [.. element.Phases.Select(phase => phase.Color), .. element.Cupcakes, .. element.Color is { } own ? [own] : (int[])[]];
        foreach (var color in used)
            if (color < 0 || color >= colors)
                return color;
        return null;
    }

    private static IEnumerable<string> FindMisplaced(VedevIvuveLevelLayout original)
    {
        var layout = original.Clone();
        var elements = BoardElement.AllOf(original);
        LevelLayoutPlacing.Normalize(layout);
        if (layout.GridWidth > LargestSide || layout.GridHeight > LargestSide)
        {
            yield return $"the board is {layout.GridWidth} x {layout.GridHeight} cells large; {LargestSide} x {LargestSide} is the most";
            yield break;
        }

        var taken = new Dictionary<(int Layer, int X, int Y), BoardElement>();
        foreach (var element in elements)
        {
            if (layout.Entities[element.Index] is not { Position: { } position } placed || element.Type == ElementTypes.Cow || !ElementTypes.All.Contains(element.Type))
                continue;
            if (element.IsQueueItem)
            {
                // Beyond its columns the game leaves them out.
                if (position.X < layout.ShootersQueueColumns && !taken.TryAdd((-1, position.X, position.Y), element))
                    yield return $"{element}: it stands where {taken[(-1, position.X, position.Y)]} is";
                continue;
            }

            var layer = IsOverlay(element) ? 1 : 0;
            foreach (var (x, y) in Cells(placed))
                if (x >= layout.GridWidth || y >= layout.GridHeight)
                {
                    yield return $"{element}: it reaches beyond the board's cells";
                    break;
                }
                else if (!taken.TryAdd((layer, x, y), element))
                {
                    yield return $"{element}: it lies where {taken[(layer, x, y)]} is";
                    break;
                }
        }
    }

    private static bool IsOverlay(BoardElement element)
        => element.Type is ElementTypes.Chain or ElementTypes.ChainCell or ElementTypes.BlockedArea or ElementTypes.CupcakeTray;

    private static IEnumerable<(int X, int Y)> Cells(EntityLayoutData area)
    {
        for (var x = 0; x < area.SizeX; x++)
            for (var y = 0; y < area.SizeY; y++)
                yield return (area.Position!.X + x, area.Position.Y + y);
    }
}
