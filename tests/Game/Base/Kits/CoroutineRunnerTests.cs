/*
 * Checks that a routine stops when it is ended or when its runner is reset, and that a new runner
 * then appears on demand, by counting the frames each routine lives through.
 */
using Oravine.Game.Base.Kits;

namespace Oravine.Game.Tests.Base.Kits;

public sealed class CoroutineRunnerTests
{
    [Fact]
    public void A_routine_ends_when_it_is_told_to_or_with_its_runner_and_the_next_use_makes_another()
    {
        using var host = new HeadlessHost();
        var frames = new int[2];
        var first = CoroutineRunner.Begin(token => Count(0, token));
        CoroutineRunner.Begin(token => Count(1, token));
        var runner = CoroutineRunner.Instance;

        host.Step();
        CoroutineRunner.End(first);
        runner.ResetStaticInstance();
        host.Step();
        host.Step();

        // Both count the first step. The second routine still counts the step after the reset, but
        // not the third.
        Assert.Equal([1, 2], frames);
        Assert.NotSame(runner, CoroutineRunner.Instance);
        Assert.Equal("_VLM_CoroutineRunner", Assert.Single(Stage.FindAll<CoroutineRunner>()).Owner.Name);

        async Task Count(int which, CancellationToken token)
        {
            for (; ; frames[which]++)
                await Wait.NextFrame(token);
        }
    }
}
