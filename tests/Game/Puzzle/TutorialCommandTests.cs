using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.View.Tutorials;
using Filter = Oravine.Game.Puzzle.View.Tutorials.WaitForVedevIvuveMachinePlacedCommand.MachineSourceFilter;
using Source = Oravine.Game.Puzzle.Model.Signals.VedevIvuveMachineClickedSignal.Source;

namespace Oravine.Game.Tests.Puzzle;

public class TutorialCommandTests
{
    [Theory]
    [InlineData(6, new[] { QueueItemLocation.Holder, QueueItemLocation.ExtraHolder })]
    [InlineData(17, new[] { QueueItemLocation.Queue, QueueItemLocation.Transitioning })]
    [InlineData(0, new QueueItemLocation[0])]
    public void A_stored_command_blocks_the_places_of_its_flags(int flags, QueueItemLocation[] blocked)
    {
        using var host = new HeadlessHost();
        using var container = new Container();
        var service = new VedevIvuveQueueItemBlockingService();
        container.Instance(service).As<IVedevIvuveQueueItemBlockingService>();
        container.Start();
        host.Finish(ScenarioJson.Read($$"""{"$type":"BlockVedevIvuveQueueItemsByLocationCommand","_locationsToBlock":{{flags}}}""").Execute());
        Assert.Equal(blocked, Enum.GetValues<QueueItemLocation>().Where(service.IsBlocked));
        host.Finish(new ReleaseBlockVedevIvuveQueueItems().Execute());
        Assert.DoesNotContain(Enum.GetValues<QueueItemLocation>(), service.IsBlocked);
    }

    [Fact]
    public void Waits_end_with_the_deed_that_they_teach()
    {
        using var host = new HeadlessHost();
        var fromHolder = new WaitForVedevIvuveMachinePlacedCommand { SourceFilter = Filter.Holder }.Execute();
        var fromAnywhere = new WaitForVedevIvuveMachinePlacedCommand().Execute();
        var claw = new WaitForVedevIvuveClawBoosterUsedCommand { Type = 1 }.Execute();
        SignalBus.Get<VedevIvuveMachinePlacedOnTreadmillSignal>().Invoke(Source.Queue, 1);
        SignalBus.Get<VedevIvuveClawBoosterClickedSignal>().Invoke();
        Assert.Equal((false, true, false), (fromHolder.IsCompleted, fromAnywhere.IsCompleted, claw.IsCompleted));
        SignalBus.Get<VedevIvuveMachinePlacedOnTreadmillSignal>().Invoke(Source.Holder, 1);
        SignalBus.Get<VedevIvuveClawBoosterFinishedSignal>().Invoke();
        Assert.True(fromHolder.IsCompleted && claw.IsCompleted);
    }
}
