using Oravine.Game.Puzzle.Model.Treadmill;
using Oravine.Game.Puzzle.View.Toys;

namespace Oravine.Game.Puzzle.View.Treadmill;

/// <summary>The big tray of a level: a belt around a lilac bed, as large as its board.</summary>
public static class TreadmillBelt
{
    /// <summary>The height of the bed, on which the blocks stand. The belt's surface is at 0.</summary>
    public const float BedHeight = 0.07f;

    private const float HalfBelt = 0.65f;
    private const float BedEdge = 0.375f;
    private const float OutlineWidth = 0.09f;
    private const float RimWidth = 0.16f;
    private const float TongueCorner = 0.55f;

    public static SceneObject Build(int gridWidth, int gridHeight, float cellSize)
    {
        var board = new Vector2(gridWidth, gridHeight) * cellSize;
        var belt = board + new Vector2(2 * (TreadmillTrack.Margin + HalfBelt));
        var bed = board + new Vector2(2 * BedEdge);
        return new SceneObject("Belt")
        {
            Slab("Outline", belt + new Vector2(2 * OutlineWidth), 0.2f, -0.5f, 1.3f + OutlineWidth, Palette.Night),
            Slab("Plum", belt, 0.5f, -0.7f, 1.3f, Palette.Plum),
            Slab("Surface", belt, 0.3f, -0.3f, 1.3f, Palette.Violet),
            Slab("Rim", bed, BedHeight - 0.02f, 0, 0.5f, Palette.Paper),
            // Dark enough for white blocks to stand out from it.
            Slab("Bed", bed - new Vector2(2 * RimWidth), BedHeight - 0.01f, 0, 0.5f - RimWidth, Tone.Off.Bottom),
        };
    }

    /// <summary>A part of the belt's body that stands out towards the player.</summary>
    public static SceneObject Tongue(Vector2 size)
    {
        // Its far side lies below the belt, a hair lower so that the two don't flicker.
        var whole = size + new Vector2(0, TongueCorner);
        return new("Tongue")
        {
            Position = new(0, -0.01f, TongueCorner / 2),
            Content = [Slab("Plum", whole, 0.5f, -0.7f, TongueCorner, Palette.Plum), Slab("Surface", whole, 0.3f, -0.3f, TongueCorner, Palette.Violet)],
        };
    }

    /// <summary>The belt's left corner next to the player.</summary>
    public static Vector3 CornerOf(int gridWidth, int gridHeight, float cellSize)
        => new Vector3(-gridWidth, 0, -gridHeight) * cellSize / 2 - new Vector3(TreadmillTrack.Margin + HalfBelt) { Y = 0 };

    private static SceneObject Slab(string name, Vector2 size, float height, float ground, float corner, Color color) => new(name)
    {
        Position = new(0, ground, 0),
        Content = [new MeshRenderer(Meshes.Plate(new(size.X, height, size.Y), corner, 0.05f, 16), ToyMaterials.Of(color))],
    };
}
