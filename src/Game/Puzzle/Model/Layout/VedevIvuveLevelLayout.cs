using Newtonsoft.Json;

namespace Oravine.Game.Puzzle.Model.Layout;

/// <summary>A level's board as its JSON document describes it. Colour indexes point into <see cref="AvailableColors"/>.</summary>
public sealed class VedevIvuveLevelLayout
{
    [JsonProperty("format_version", Order = -2)]
    public int FormatVersion { get; set; }

    public int GridWidth { get; set; }
    public int GridHeight { get; set; }

    /// <summary>The seconds that a designer tries and rates the board with. In the game, the list of levels gives the time.</summary>
    [JsonProperty("duration", DefaultValueHandling = DefaultValueHandling.Ignore)]
    public int Duration { get; set; }

    public List<string> AvailableColors { get; set; } = [];

    [JsonProperty("shootersQueueColumns")]
    public int ShootersQueueColumns { get; set; }

    [JsonProperty("elements", NullValueHandling = NullValueHandling.Ignore)]
    public List<EntityLayoutData> Entities { get; set; } = [];

    [JsonProperty("UnlockConditions", NullValueHandling = NullValueHandling.Ignore)]
    public List<UnlockConditionData> UnlockConditions { get; set; } = [];

    /// <summary>A copy that may be changed freely; only the configurations' property values are shared.</summary>
    public VedevIvuveLevelLayout Clone() => new()
    {
        FormatVersion = FormatVersion,
        GridWidth = GridWidth,
        GridHeight = GridHeight,
        Duration = Duration,
        AvailableColors = [.. AvailableColors],
        ShootersQueueColumns = ShootersQueueColumns,
        Entities = Entities.ConvertAll(element => element.Clone()),
        UnlockConditions = UnlockConditions.ConvertAll(condition => condition.Clone()),
    };
}
