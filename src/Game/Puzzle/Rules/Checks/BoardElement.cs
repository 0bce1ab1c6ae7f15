using Newtonsoft.Json.Linq;
using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Game.Puzzle.Rules.Checks;

/// <summary>An element of a board under check, with its place in the document.</summary>
internal sealed record BoardElement(EntityLayoutData Data, int Index)
{
    public string Type => Data.ElementType;

    public bool IsQueueItem => LevelLayoutPlacing.IsQueueItem(Data);

    public bool IsGroupedCell => Type is ElementTypes.GateCell or ElementTypes.AccordionCell or ElementTypes.MergedCell or ElementTypes.ColorChangingCell;

    public bool IsLocked => Type == ElementTypes.QueueLock || Has(ConfigurationNames.Locked) || Has(ConfigurationNames.LockedArea);

    /// <summary>The element's group, or -1.</summary>
    public int Group => Get(ConfigurationNames.BlockerGroup, "group_id", -1);

    public int? Color => Has(ConfigurationNames.Color) ? Get(ConfigurationNames.Color, "color_index", 0) : null;

    public int Bullets => Get(ConfigurationNames.Shoot, "amount", 0);

    public int Health => Get(ConfigurationNames.Health, "health", 1);

    public IReadOnlyList<(int Color, int Hits)> Phases => (Find(ConfigurationNames.ColorPhases)?.Properties.GetValueOrDefault("phases") as JArray ?? [])
        .OfType<JObject>()
        .Select(phase => (phase.Value<int?>("color_index") ?? 0, phase.Value<int?>("hits") ?? 0))
        .ToList();

    /// <summary>The bullets that an item of the queue brings, by colour.</summary>
    public IReadOnlyList<(int Color, int Hits)> Shots => Type switch
    {
        ElementTypes.Shooter => [(Color ?? 0, Bullets)],
        ElementTypes.NestingJelly => Phases,
        _ => [],
    };

    public IReadOnlyList<int> Cupcakes
        => (Find(ConfigurationNames.MultiColor)?.Properties.GetValueOrDefault("color_indexes") as JArray)?.ToObject<List<int>>() ?? [];

    /// <summary>All of the document, also those that the game leaves out.</summary>
    public static List<BoardElement> AllOf(VedevIvuveLevelLayout layout)
        => layout.Entities.Select((data, index) => new BoardElement(data, index)).ToList();

    /// <summary>The elements that take part in the level.</summary>
    public static List<BoardElement> PlayedOf(VedevIvuveLevelLayout layout)
    {
        var elements = AllOf(layout).FindAll(element => ElementTypes.All.Contains(element.Type));
        var columns = FirstColumnOf(elements) + layout.ShootersQueueColumns;
        return elements.FindAll(element => !element.IsQueueItem || element.Data.Position!.X < columns);
    }

    /// <summary>The queue begins with the leftmost of its items.</summary>
    private static int FirstColumnOf(List<BoardElement> elements)
        => elements.Where(element => element.IsQueueItem).Select(element => element.Data.Position!.X).DefaultIfEmpty().Min();

    /// <summary>The columns of the queue, each with its head first.</summary>
    public static List<List<BoardElement>> ColumnsOf(List<BoardElement> elements) => [.. elements
        .Where(element => element.IsQueueItem)
        .GroupBy(element => element.Data.Position!.X)
        .Select(column => column.OrderByDescending(element => element.Data.Position!.Y).ToList())];

    public bool Has(string configuration) => Data.HasComponent(configuration);

    public T Get<T>(string configuration, string key, T otherwise) => Find(configuration) is { } found ? found.GetProperty(key, otherwise) : otherwise;

    public override string ToString()
        => $"elements[{Index}] ({Type}{(Data.Position is { } position ? $" at {position.X}, {position.Y}" : "")})";

    // Of several of one name the last counts, as it does for what is created.
    private ComponentData? Find(string configuration) => Data.Components.FindLast(component => component.Name == configuration);
}
