using Oravine.Game.Puzzle.View.Blockers.InQueue;
using Oravine.Game.Puzzle.View.Board;
using Oravine.Game.Puzzle.View.Bullets;
using Oravine.Game.Puzzle.View.Holder;
using Oravine.Game.Puzzle.View.Queue;
using Oravine.Game.Puzzle.View.Toys;
using Oravine.Game.Puzzle.View.Treadmill;

namespace Oravine.Game.Puzzle.View;

/// <summary>Where everything of a level stands: the board on the origin, the rows of shooters before it.</summary>
public static class LevelTemplate
{
    // From here the riders on both sides of the belt are seen whole.
    private const float StepBack = 1.6f;

    private const float HolderRow = -8.95f;
    private const float ExtraHolderRow = -10.75f;
    private const float QueueRow = -11.6f;

    [Template("Puzzle/Level")]
    public static SceneObject Build()
    {
        var cameraObject = ToyKit.Camera();
        var camera = cameraObject.Get<Camera>()!;
        cameraObject.Position -= Vector3.Transform(Vector3.UnitZ, cameraObject.Rotation) * StepBack;

        var bursts = BlockBursts.Build();
        var grid = new VedevIvuveGridView { Bursts = bursts.Get<BlockBursts>()! };
        var machines = new VedevIvuveMachinesView(camera);
        var arrows = new VedevIvuveTreadmillDirectionIndicationView();
        var trays = new VedevIvuveTreadmillTraysView();
        var counter = new TextRenderer
        {
            Size = new(160, 70), Order = 1,
            Style = Lettering.OneLine(56, FontWeight.Black) with { Material = new() { Outline = 5, OutlineColor = Palette.Deep } },
        };
        var treadmill = new VedevIvuveTreadmillView(machines, trays, arrows, counter);
        var queue = new VedevIvuveMachineQueueView(machines);
        var holder = new VedevIvuveHolderView(machines);
        var extraHolder = new VedevIvuveExtraHolderView(machines, queue);
        var bullets = new VedevIvuveBulletsView(machines, grid);
        var pipes = new ConnectionPipesView(machines);
        var propeller = new PropellerFlights(machines, queue, holder, grid);

        var backdrop = new Backdrop { Camera = camera };
        var confetti = Confetti.Build();
        return new SceneObject("Level")
        {
            Sight = ToyKit.Sight,
            Content =
            [
                cameraObject,
                backdrop,
                new SceneObject("Treadmill") { treadmill, new SceneObject("Arrows") { Position = new(0, 0.005f, 0), Content = [arrows] } },
                new SceneObject("Grid") { Position = new(0, TreadmillBelt.BedHeight, 0), Content = [grid] },
                bursts,
                new SceneObject("Free trays") { trays },
                new SceneObject("Counter") { Rotation = Rotations.FromEuler(76, 0, 0), Scale = new(0.0105f), Content = [counter] },
                new SceneObject("Holder") { Position = new(0, 0, HolderRow), Content = [holder] },
                new SceneObject("Extra holder") { Position = new(0, 0, ExtraHolderRow), Content = [extraHolder] },
                new SceneObject("Queue") { Position = new(0, 0, QueueRow), Content = [queue] },
                new SceneObject("Machines") { machines },
                new SceneObject("Pipes") { pipes },
                propeller,
                new SceneObject("Bullets") { bullets },
                confetti,
                new VedevIvuveLevelView
                {
                    LevelCamera = camera, GridView = grid, TreadmillView = treadmill, MachinesView = machines, MachineQueueView = queue,
                    HolderView = holder, ExtraHolderView = extraHolder, BulletsView = bullets, PipesView = pipes, Propeller = propeller,
                    Backdrop = backdrop, Confetti = confetti.Get<Confetti>()!,
                },
            ],
        };
    }
}
