using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.View.Queue;

namespace Oravine.Game.Tests.Puzzle.View;

public sealed class BoosterViewTests : ShownLevel
{
    [Fact]
    public void The_propeller_takes_a_shooter_off_the_treadmill_and_brings_a_glued_one_back_to_its_place()
    {
        var board = new TestBoard("RRRR", "BBBB").Queue("R4").Fillers();
        var column = board.Column();
        for (var i = 0; i < 2; i++)
            board.Add("shooter", column, 100 - i, Color(i == 0 ? 'B' : 'G'), new { name = "shoot", amount = 4 }, Group(3, i));
        Start(board);
        Game.Run(0.5);
        var (rider, glued) = (State.MachineQueue[0][0], State.MachineQueue[2][0]);
        Tap(0);
        Game.Run(1.2);

        Fly(rider);
        Assert.InRange(Level.MachinesView.GetMachine(rider)!.Owner.WorldPosition.Y, 2, 4);
        Game.Run(2);
        Assert.Null(Level.MachinesView.GetMachine(rider));

        var view = Level.MachinesView.GetMachine(glued)!;
        var place = view.Owner.WorldPosition;
        Fly(glued);
        Assert.InRange(view.Owner.WorldPosition.Y, 2, 4);
        Game.Run(3);
        Assert.Equal((place, false), (view.Owner.WorldPosition, view.IsAloft));
    }

    [Fact]
    public void The_eye_comes_back_from_the_queue_however_quickly_the_claw_is_put_away()
    {
        Start(new TestBoard("RR").Queue("R1").Fillers());
        Game.Run(1);
        var home = Level.LevelCamera.Owner.Position;
        for (var i = 0; i < 3; i++)
        {
            UseBooster(BoosterType.Claw);
            Game.Run(0.2);
            Assert.NotEqual(home, Level.LevelCamera.Owner.Position);
            SignalBus.Get<VedevIvuveBoosterRegretClickedSignal>().Invoke();
            Game.Run(0.1);
        }
        Game.Run(1);
        Assert.Equal(home, Level.LevelCamera.Owner.Position);
    }

    [Fact]
    public void A_shooter_that_leaves_while_the_others_bullets_reach_it_shows_them_all()
    {
        Start(new TestBoard("RRRR").Queue("B4").Queue("B3").Fillers());
        Game.Run(0.5);
        foreach (var column in new[] { 0, 1 })
        {
            Tap(column);
            Game.Run(1);
        }
        Game.RunUntil(() => State.MachineHolder.Count == 2);
        Game.Run(1);

        UseBooster(BoosterType.Merger);
        Game.Run(0.1);
        var merged = Assert.Single(State.MachineHolder);
        TapMachine(merged);
        Game.Run(0.1);
        Assert.Empty(State.MachineHolder);
        Game.Run(2);
        Assert.Equal("7", Level.MachinesView.GetMachine(merged)!.Owner.GetBelow<ShooterToy>()!.Text);
    }

    private void Fly(int machineId)
    {
        UseBooster(BoosterType.Propeller);
        TapMachine(machineId);
        Game.Run(0.75);
    }
}
