/*
 * Builds one scene with every toy found in the public static fields of three toy classes, laid out
 * in a grid before its own camera. Reflection collects them, so a toy added to one of those
 * classes turns up here without a change.
 */
using System.Reflection;

namespace Oravine.Game.Puzzle.View.Toys;

/// <summary>All special toys side by side, to be looked at.</summary>
public static class ToyBox
{
    private const int Columns = 4;

    [Template("Toy box")]
    public static SceneObject Build()
    {
        var camera = new SceneObject("Camera")
        {
            Position = new(0, 24, -9),
            Rotation = Rotations.Look(new(0, -24, 6)),
            Content = [new Camera { IsPerspective = true, FieldOfView = 32, Depth = -1, Sees = [ToyKit.Sight] }],
        };
        var box = new SceneObject("Toy box")
        {
            Sight = ToyKit.Sight,
            Content = [camera, new Backdrop { Camera = camera.Get<Camera>()! }],
        };

        // Fields that hold something other than a toy become null by the cast and are dropped.
        // Toys of BoardToys are shown at 0.6 of their size.
        var toys = new[] { typeof(QueueToys), typeof(BoardToys), typeof(BoosterToys) }
            .SelectMany(type => type.GetFields(BindingFlags.Public | BindingFlags.Static))
            .Select(field => (Toy: field.GetValue(null) as Toy, Scale: field.DeclaringType == typeof(BoardToys) ? 0.6f : 1))
            .Where(found => found.Toy != null).ToArray();
        for (var i = 0; i < toys.Length; i++)
        {
            // Dividing i by Columns drops the remainder and so gives the row: toy 5 lies in column
            // 1 of row 1, at x -0.775 and z 1.3.
            box.Add(new SceneObject(toys[i].Toy!.Mesh.Name)
            {
                Scale = new(toys[i].Scale),
                Position = new((i % Columns - (Columns - 1) / 2f) * 1.55f, 0, 3 - i / Columns * 1.7f),
                Content = [ToyKit.Shadow(1.7f), toys[i].Toy!.Show()],
            });
        }

        return box;
    }
}
