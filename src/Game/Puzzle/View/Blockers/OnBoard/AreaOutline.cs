using Oravine.Game.Puzzle.View.Toys;

namespace Oravine.Game.Puzzle.View.Blockers.OnBoard;

/// <summary>A dark line and a shadow around a blocker, which set it off from blocks of its own colour.</summary>
internal static class AreaOutline
{
    // In the world, so that it is the same on coarse and on fine boards.
    private const float LineWidth = 0.07f;

    private static readonly Material Line = new("Blocker outline", Palette.Night, Shading.Flat);
    private static readonly Material Shade = new("Blocker shadow", Palette.Night.WithAlpha(0.3f), Shading.Flat) { IsTransparent = true };

    /// <param name="height">Where the blocks around it end.</param>
    public static SceneObject Build(CellArea area, float cellSize, float height)
    {
        var thickness = LineWidth / cellSize;
        var (across, along) = (Bar(area.Width + thickness, thickness), Bar(thickness, area.Height + thickness));
        var (x, z) = (area.Width / 2f, area.Height / 2f);
        var line = new ToyBuilder("Outline").Of(Line)
            .Add(across, new(0, height, z)).Add(across, new(0, height, -z)).Add(along, new(x, height, 0)).Add(along, new(-x, height, 0))
            .Build();
        // The light comes from the upper left.
        const float reach = 0.36f;
        var shadow = new ToyBuilder("Shadow").Of(Shade)
            .Add(ToyMeshes.Ground, new(reach, height + 0.02f, -z - reach / 2), scale: new(area.Width, 1, reach))
            .Add(ToyMeshes.Ground, new(x + reach / 2, height + 0.02f, -reach / 2), scale: new(reach, 1, area.Height - reach))
            .Build();
        return new("Outline") { line.Show(), new SceneObject("Shadow") { shadow.Show() } };
    }

    private static Mesh Bar(float width, float depth) => Meshes.Plate(new(width, 0.14f, depth), MathF.Min(width, depth) / 2, 0, steps: 3);
}
