namespace Oravine.Game.Puzzle.View.Toys;

/// <summary>Puts whole toys together from their bodies, surfaces, shadows and numbers.</summary>
public static class ToyKit
{
    /// <summary>What the level camera and the taps on the board see: the <see cref="SceneObject.Sight"/> of all toys.</summary>
    public const string Sight = "SinkwellWorld";

    // Numbers lie on the toys, raised a little towards the camera.
    private const float NumberTilt = 76;

    /// <summary>The camera for which the toys are made: high above the board, a little towards the player.</summary>
    public static SceneObject Camera(string name = "Level camera") => new(name)
    {
        Position = new(0, 37, -15),
        Rotation = Rotations.Look(new(0, -37, 9.2f)),
        Content =
        [
            new Camera
            {
                Depth = -1, Sees = [Sight], IsPerspective = true, FieldOfView = 40, ComposedFor = 1125 / 2436f, Near = 5, Far = 100,
            },
        ],
    };

    public static SceneObject Shooter(Color color, int bullets, bool isAwake = true) => new("Shooter")
    {
        Shadow(1.6f),
        new MeshRenderer(ToyMeshes.Shooter, isAwake ? ToyMaterials.Face : ToyMaterials.FaceAsleep, ToyMaterials.Of(color)),
        Number(bullets.ToString()),
    };

    /// <summary>Turns a toy's number back, so that it can be read while the toy looks elsewhere.</summary>
    public static void KeepNumberUpright(SceneObject toy, float turn)
    {
        if (toy.Find("Number") is { } number)
            number.EulerAngles = new(NumberTilt, -turn, 0);
    }

    /// <summary>A soft spot on the ground, a little away from the light.</summary>
    public static SceneObject Shadow(float size) => new("Shadow")
    {
        Position = new(0.08f * size, 0.01f, -0.1f * size),
        Scale = new(size),
        Content = [new MeshRenderer(ToyMeshes.Ground, ToyMaterials.Shadow)],
    };

    /// <summary>The white number that lies on a toy.</summary>
    public static SceneObject Number(string text) => new("Number")
    {
        Position = new(0, 0.92f, -0.14f),
        Rotation = Rotations.FromEuler(NumberTilt, 0, 0),
        Scale = new(0.01f),
        Content =
        [
            new TextRenderer
            {
                Text = text,
                Size = new(120, 80),
                Order = 1,
                Style = new()
                {
                    Weight = FontWeight.Black, Size = 54, Wrap = false,
                    Material = new() { Outline = 5, OutlineColor = Palette.Deep },
                },
            },
        ],
    };

    /// <summary>A white number as large as fits on so many cells, less a margin. It lies on the origin.</summary>
    public static SceneObject AreaNumber(int widthInCells, int heightInCells, float margin = 0.2f)
    {
        const float unitsPerCell = 100;
        var size = Math.Clamp((Math.Min(widthInCells, heightInCells) - margin) * 0.76f * unitsPerCell, 36, 230);
        var text = new TextRenderer
        {
            Order = 1,
            Style = Lettering.OneLine(size, FontWeight.Black) with { Material = new() { Outline = size * 0.08f, OutlineColor = Palette.Deep } },
        };
        var room = new TextSizeConstraint(text) { Offset = new(margin) };
        room.UpdateTextSize(widthInCells, heightInCells, unitsPerCell, blockerRoot: null);
        return new("Number") { Rotation = Rotations.FromEuler(NumberTilt, 0, 0), Scale = new(1 / unitsPerCell), Content = [text, room] };
    }
}
