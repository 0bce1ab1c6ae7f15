using System.Numerics;
using Oravine.Engine.Graphics;
using Oravine.Engine.Interface.Kit;

namespace Oravine.Game.Puzzle.View.Toys;

/// <summary>What the boosters bring along; all hang around the origin above a shooter.</summary>
public static class BoosterToys
{
    /// <summary>A claw on its rod, open downwards.</summary>
    public static readonly Toy Claw = new ToyBuilder("Claw")
        .Of(Palette.Blue)
        .Add(Finger(0), Vector3.Zero)
        .Add(Finger(120), Vector3.Zero)
        .Add(Finger(240), Vector3.Zero)
        .Of(Palette.Yellow)
        .Add(Meshes.Ball(0.26f, steps: 4), Vector3.Zero)
        .Of(Palette.Lilac)
        .Add(Meshes.Cylinder(0.1f, 0.9f, 0.04f, steps: 4), new(0, 0.1f, 0))
        .Build();

    /// <summary>Three blades that turn around y.</summary>
    public static readonly Toy Propeller = new ToyBuilder("Propeller")
        .Of(Palette.Blue)
        .Add(Blade(), Vector3.Zero, new(0, 90, 0))
        .Add(Blade(), Vector3.Zero, new(0, 210, 0))
        .Add(Blade(), Vector3.Zero, new(0, 330, 0))
        .Of(Palette.Yellow)
        .Add(Meshes.Ball(0.16f, steps: 4), new(0, 0.04f, 0))
        .Build();

    /// <summary>An arch from the hub outwards, down and in again.</summary>
    private static Mesh Finger(float turn) => new MeshBuilder()
        .Add(Meshes.Ring(0.42f, 0.19f, arc: 200, steps: 16, sides: 8),
            Matrix4x4.CreateRotationX(-MathF.PI / 2) * Matrix4x4.CreateRotationZ(-0.9f) *
            Matrix4x4.CreateTranslation(0.42f, -0.32f, 0) * Matrix4x4.CreateRotationY(turn * MathF.PI / 180))
        .Build("Finger");

    private static Mesh Blade() => new MeshBuilder()
        .Add(Meshes.Ball(0.3f, steps: 4), Matrix4x4.CreateScale(1.25f, 0.16f, 0.62f) * Matrix4x4.CreateRotationX(0.3f) * Matrix4x4.CreateTranslation(0.44f, 0, 0))
        .Build("Blade");
}
