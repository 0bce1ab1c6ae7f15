using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Commands;
using Oravine.Game.Base.Foundation.Commands;

namespace Oravine.Game.Tests.Home.Startup;

/// <summary>The sequencer, and commands that follow a signal.</summary>
public sealed class CommandTests
{
    [Fact]
    public async Task A_failing_command_ends_the_run_and_leaves_the_rest_queued()
    {
        List<string> ran = [];
        var sequencer = new CommandSequencer();
        sequencer.AddCommand(new Step(() => ran.Add("first")));
        sequencer.AddCommand(new Step(() => throw new InvalidOperationException()));
        sequencer.AddCommand(new Step(() => ran.Add("third")));

        await Assert.ThrowsAsync<InvalidOperationException>(sequencer.Launch);
        Assert.Equal(["first"], ran);
        await sequencer.Launch();
        Assert.Equal(["first", "third"], ran);
    }

    [Fact]
    public void A_mapped_signal_executes_each_command_once_in_order_with_its_payload()
    {
        using var host = new HeadlessHost();
        var map = new SignalCommandMap();
        map.Map<NoteSignal>().To<WriteA>().To<WriteA>();
        map.Map<NoteSignal>().To<WriteB>().Remove<CommandTests>();

        List<string> notes = [];
        SignalBus.Get<NoteSignal>().Invoke(notes);

        Assert.Equal(["A", "B"], notes);
    }

    private sealed class NoteSignal : Signal<List<string>>;

    private sealed class WriteA(List<string> notes) : Game.Base.Common.ICommand
    {
        public void Execute() => notes.Add("A");
    }

    private sealed class WriteB(List<string> notes) : Game.Base.Common.ICommand
    {
        public void Execute() => notes.Add("B");
    }

    private sealed class Step(Action work) : Game.Base.Foundation.Commands.ICommand
    {
        public Task ExecuteAsync()
        {
            work();
            return Task.CompletedTask;
        }
    }
}
