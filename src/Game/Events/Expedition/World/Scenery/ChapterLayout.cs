using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Oravine.Game.Events.Expedition.World.Scenery;

/// <summary>A chapter as its makers lay it down, in units of the drawings with y downwards. The places below are in the world.</summary>
internal sealed class ChapterLayout
{
    [JsonProperty("size")]
    public float[] Size { get; set; } = [];

    /// <summary>Where the character stands at first.</summary>
    [JsonProperty("start")]
    public float[] Start { get; set; } = [];

    /// <summary>By spawn id: a place, and the name of what its makers thought of there.</summary>
    [JsonProperty("spawns")]
    public Dictionary<string, JArray> Spawns { get; set; } = [];

    /// <summary>By the beginning of the ids of the spawns along the road.</summary>
    [JsonProperty("roads")]
    public Dictionary<string, float[][]> Roads { get; set; } = [];

    [JsonProperty("water")]
    public float[][][] Water { get; set; } = [];

    [JsonProperty("cliffs")]
    public Cliff[] Cliffs { get; set; } = [];

    [JsonProperty("fogs")]
    public Dictionary<string, Fog> Fogs { get; set; } = [];

    /// <summary>Name, foot and scale.</summary>
    [JsonProperty("scenery")]
    public JArray[] Scenery { get; set; } = [];

    public Vector2 WorldSize => new Vector2(Size[0], Size[1]) / WorldArt.UnitsPerWorldUnit;

    public static ChapterLayout Read(JObject values)
    {
        var layout = values.ToObject<ChapterLayout>()!;
        return layout is { Size: [> 0 and < 20_000, > 0 and < 20_000], Start: [_, _], Spawns.Count: > 0 }
            ? layout
            : throw new InvalidDataException("The chapter has no size, start or spawns");
    }

    public Vector2 Place(float x, float y) => new Vector2(x, Size[1] - y) / WorldArt.UnitsPerWorldUnit;

    public Vector2 Place(float[] point) => Place(point[0], point[1]);

    public Vector2 Place(JArray entry, int index) => Place((float)entry[index], (float)entry[index + 1]);

    /// <param name="Line">The upper edge.</param>
    /// <param name="Steps">Where the one flight of steps is.</param>
    public sealed record Cliff([property: JsonProperty("line")] float[][] Line, [property: JsonProperty("steps")] float Steps);

    /// <param name="Hides">The spawns under it.</param>
    /// <param name="LiftedBy">The spawns whose interaction lifts it.</param>
    public sealed record Fog([property: JsonProperty("hides")] string[] Hides, [property: JsonProperty("liftedBy")] string[] LiftedBy);
}
