using Oravine.Game.Base.Common;

namespace Oravine.Game.Tests.Base.Common;

public sealed class SharedServiceTests
{
    [Fact]
    public void The_first_willing_event_has_the_moment_between_levels()
    {
        var shown = new List<string>();
        var events = new BetweenLevelsEventsProvider();
        Assert.Equal(-1, events.ShowEvent("Win"));

        events.Register(new("c", 3, _ => true, shown.Add));
        events.Register(new("b", 2, source => source == "Win", source => shown.Add($"b {source}")));
        events.Register(new("a", 1, null, shown.Add));

        Assert.Equal(2, events.ShowEvent("Win"));
        events.UnRegister("b");
        Assert.Equal(3, events.ShowEvent("Home"));
        Assert.Equal(["b Win", "Home"], shown);
    }

    [Fact]
    public async Task A_restart_ends_the_token_and_brings_a_new_one()
    {
        var provider = new GameShutdownCancellationTokenProvider();
        await provider.InitializeAsync();
        var first = provider.Token;
        SignalBus.Get<GameRestartSignal>().Invoke();
        Assert.True(first.IsCancellationRequested);

        var second = provider.Token;
        Assert.False(second.IsCancellationRequested);
        await provider.DeinitializeAsync();
        Assert.True(second.IsCancellationRequested);
    }
}
