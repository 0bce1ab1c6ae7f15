using System.Numerics;
using Oravine.Engine.Graphics;
using Oravine.Engine.Maths;
using Oravine.Engine.Scenes;

namespace Oravine.Game.Puzzle.View.Toys;

public static class ToyTable
{
    [Template("Toy table")]
    public static SceneObject Build()
    {
        var red = new Material("red", Color.Hex("#FF4D5E"));
        var white = new Material("white", Color.Hex("#FFFFFF"));
        var violet = new Material("violet", Color.Hex("#6C59B5"));
        return new SceneObject("Toy table")
        {
            new SceneObject("Camera") { Position = new(0, 74, -30), Rotation = Rotations.Look(new(0, -74, 18.4f)) , }.With(new Camera { IsPerspective = true, Background = Color.Hex("#79C8FF") }),
            new SceneObject("a") { new MeshRenderer(Meshes.RoundedBox(new(5, 5, 5), 1), red) },
            new SceneObject("b") { Position = new(-8, 0, 0) }.With(new MeshRenderer(Meshes.Plate(new(6, 2, 8), 2, 0.5f), violet)),
            new SceneObject("c") { Position = new(8, 0, 0) }.With(new MeshRenderer(Meshes.Dish(new(6, 2, 8), 2, 0.3f, 1, 1), white)),
            new SceneObject("d") { Position = new(0, 3, 10) }.With(new MeshRenderer(Meshes.Ball(3), red)),
            new SceneObject("e") { Position = new(0, 0, -10) }.With(new MeshRenderer(Meshes.Cylinder(2, 3, 0.5f), violet)),
        };
    }

    static SceneObject With(this SceneObject o, Component c) { o.Add(c); return o; }
}
