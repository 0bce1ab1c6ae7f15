namespace Oravine.Game.Play.Levels.Editor;

/// <summary>What can be seen on a tile, one template for each type.</summary>
public sealed record TileVisualizersContainer(IReadOnlyList<Func<Element>> TileVisualizers)
{
    private static readonly string[] Types = ["star", "heart", "crown", "lotus", "flame"];

    public static TileVisualizersContainer Basic { get; set; } =
        new([.. Types.Select(type => (Func<Element>)(() => new Picture($"icons/{type}", type) { Size = new(110) }))]);
}
