/*
 * Draws the glue between two shooters as two arms that meet in a joint. BuildView makes the parts,
 * Setup binds the machines and their materials, and LateUpdate then works out the place anew from
 * the machines' world positions and has Stretch turn and size each arm. Until Setup has run, or
 * once either machine is gone, LateUpdate leaves the pipe as it is.
 */
using Oravine.Game.Puzzle.View.Queue;
using Oravine.Game.Puzzle.View.Toys;

namespace Oravine.Game.Puzzle.View.Blockers.InQueue;

/// <summary>The glue between two shooters: an arm from each to the middle, thinner the further they are apart.</summary>
public sealed class VedevIvuvePipeView(MeshRenderer arm1, MeshRenderer arm2) : Component, ILateUpdate
{
    // It lies flat on the ground, so that it passes beneath every toy.
    private const float Height = 0.07f;
    private const float Flatness = 0.35f;
    private const float Nearby = 2.6f;
    private const float WidestBow = 1;

    // Along z, 1 long.
    private static readonly Mesh Arm = new MeshBuilder()
        .Add(Meshes.Cylinder(0.2f, 1, steps: 5), Matrix4x4.CreateRotationX(MathF.PI / 2)).Build("Glue arm");

    /// <summary>
    /// Searched from the front by arm length, so the limits must rise. A limit is exclusive: an arm
    /// of exactly 1 already gets 0.8, and float.MaxValue catches the rest.
    /// </summary>
    private static readonly (float MaxDistance, float Scale)[] DistanceScaleRanges = [(1, 1), (3, 0.8f), (float.MaxValue, 0.7f)];

    private VedevIvuveMachineView? _machine1;
    private VedevIvuveMachineView? _machine2;

    [Template("Puzzle/ConnectionPipe")]
    public static SceneObject BuildView()
    {
        var (arm1, arm2) = (new MeshRenderer(Arm, ToyMaterials.Paper), new MeshRenderer(Arm, ToyMaterials.Paper));
        return new("Pipe")
        {
            new SceneObject("Arm 1") { arm1 }, new SceneObject("Arm 2") { arm2 },
            new SceneObject("Joint") { Scale = new(1, Flatness, 1), Content = [new MeshRenderer(Meshes.Ball(0.26f, steps: 4), ToyMaterials.Paper)] },
            new VedevIvuvePipeView(arm1, arm2),
        };
    }

    public void Setup(VedevIvuveMachineView machine1, Material material1, VedevIvuveMachineView machine2, Material material2)
    {
        (_machine1, _machine2) = (machine1, machine2);
        (arm1.Material, arm2.Material) = (material1, material2);
        // Places the pipe at once, so that it isn't seen at its old spot until the next late
        // update.
        LateUpdate();
    }

    public void LateUpdate()
    {
        if (!_machine1.Exists() || !_machine2.Exists())
            return;
        // The last rows of the queue are not shown.
        Owner.Scale = _machine1.Owner.Active && _machine2.Owner.Active ? Vector3.One : Vector3.Zero;
        var place1 = _machine1.Owner.WorldPosition + new Vector3(0, Height, 0);
        var place2 = _machine2.Owner.WorldPosition + new Vector3(0, Height, 0);
        // Within one row it bows around the shooters in between.
        var sameRow = Math.Clamp(1 - MathF.Abs(place1.Z - place2.Z), 0, 1);
        // Shooters 4 apart in x within one row give 4 - 2.6 = 1.4, cut to 1. Being 0.5 apart in z
        // halves the bow, and from 1 on there is none.
        var bow = Math.Clamp(MathF.Abs(place1.X - place2.X) - Nearby, 0, WidestBow) * sameRow;
        Owner.WorldPosition = (place1 + place2) / 2 + new Vector3(0, 0, -bow);
        Stretch(arm1.Owner, place1 - Owner.WorldPosition);
        Stretch(arm2.Owner, place2 - Owner.WorldPosition);
    }

    private static void Stretch(SceneObject arm, Vector3 way)
    {
        var length = way.Length();
        var range = 0;
        while (range < DistanceScaleRanges.Length - 1 && length >= DistanceScaleRanges[range].MaxDistance)
            range++;
        // A way of no length gives no direction to look in, so the arm keeps its last rotation.
        if (length > 0.00001f)
            arm.Rotation = Rotations.Look(way);
        arm.Scale = new(DistanceScaleRanges[range].Scale, Flatness, length);
    }
}
