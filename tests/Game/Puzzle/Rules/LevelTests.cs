using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;
using Xunit;

namespace Oravine.Game.Tests.Puzzle.Rules;

public sealed class LevelTests : IDisposable
{
    private readonly RecordingLogger _logger = new();
    private readonly LevelRun _run;

    public LevelTests() => _run = new LevelRun(_logger);

    public void Dispose() => _run.Dispose();

    [Fact]
    public void The_last_shooters_go_by_themselves_and_win()
    {
        _run.Start(new TestBoard("RBR").Queue("R2 B1").Layout());
        _run.RunUntil(10);

        Assert.Equal(LevelResult.Won, _run.Result);
        Assert.True(_run.State.IsInFastLoopAnimation.Value);
        Assert.Equal(0, _run.State.TotalMachinesRemaining.Value);
    }

    [Fact]
    public void A_tapped_shooter_clears_what_it_passes_and_comes_back_with_the_rest()
    {
        _run.Start(new TestBoard("RRR", "RBR", "RRR").Queue("R10").Queue("B1").Fillers().Layout());
        Assert.True(_run.TapQueue(0));
        _run.RunUntil(12);

        Assert.Equal(1, _run.State.RemainingCells.Value);
        var holder = Assert.Single(_run.State.MachineHolder);
        Assert.Equal(2, _run.State.World.GetEntity(holder)!.GetComponent<ShooterComponent>().Amount.Value);

        _run.TapQueue(1);
        _run.RunUntil(24);
        Assert.Equal(LevelResult.Won, _run.Result);
    }
}
