/*
 * Checks that work from other threads waits for the dispatcher's tick, while work from the main
 * thread runs at once. The second test goes through the local preferences, which use the same
 * dispatcher. Nothing else ticks it here, so each test has to call Tick itself.
 */
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Tests.Base.Foundation;

public sealed class MainThreadDispatcherTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly RecordingLogger _logger = new();
    private readonly TickableMainThreadDispatcher _dispatcher;

    public MainThreadDispatcherTests() => _dispatcher = new(_logger);

    public void Dispose() => _host.Dispose();

    [Fact]
    public void Work_of_other_threads_runs_in_order_with_the_next_tick_and_a_failure_stops_none()
    {
        var ran = "";
        _host.Finish(Task.Run(() =>
        {
            _dispatcher.Dispatch(() => ran += "A");
            _dispatcher.Dispatch(() => throw new IOException("B"));
            _dispatcher.Dispatch(() => ran += "C");
        }));
        // Overtakes the queued "A" and "C", because the main thread doesn't have to wait for a
        // tick.
        _dispatcher.Dispatch(() => ran += "now ");
        // Must do nothing: a logged complaint would break the Single below.
        _dispatcher.Dispatch(null);
        Assert.Equal("now ", ran);

        _dispatcher.Tick();
        Assert.Equal("now AC", ran);
        Assert.StartsWith("Error while dispatching to main thread: System.IO.IOException: B", Assert.Single(_logger.Lines));
    }

    [Fact]
    public async Task Local_data_can_be_written_and_read_from_any_thread()
    {
        var data = new PreferencesLocalData(_dispatcher);
        var written = Task.Run(async () =>
        {
            await data.Set("name", "Kite");
            return await data.Get("name", "");
        }, TestContext.Current.CancellationToken);
        // Awaiting the task right away would block for good, since its reads and writes need these
        // ticks.
        while (!written.IsCompleted)
            _dispatcher.Tick();

        Assert.Equal("Kite", await written);
        Assert.Equal("Kite", Preferences.Current.GetText("name"));
        Assert.Equal("none", await data.Get("other", "none"));
    }
}
