/*
 * Follows measurements from the tracker through the runner and sender to the host's fake internet,
 * where the packed request body can be read. Publish flushes by hand and unpacks the latest
 * request, so a test can compare plain lines. Only one batch travels at a time, which is why some
 * tests let time pass between two flushes.
 */
using System.IO.Compression;
using Oravine.Game.Base.Kits.Metrics;

namespace Oravine.Game.Tests.Base.Kits;

public sealed class MetricsTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly MetricsTracker _tracker = new();
    private readonly MetricModelRunner _runner;

    public MetricsTests()
    {
        _runner = new(_tracker, new MetricsSender("http://logs.test/metric"));
        Stage.Add(new SceneObject { _runner });
        _host.Internet.Answer("/metric", "", 202);
    }

    public void Dispose() => _host.Dispose();

    [Fact]
    public void Measurements_go_out_as_packed_lines_every_half_minute()
    {
        var memory = _tracker.Track("client_memory", 512);
        memory.Write("type", "heap");
        memory.Write("reason", null);
        _tracker.Track("frames", 12345678);
        _tracker.Track("share", 0.25f);
        _host.Run(29);
        Assert.Empty(_host.Internet.Requests);

        // A line holds name, value and then the dimensions, with a null written as the word
        // "null". The large number keeps seven significant digits.
        Assert.Equal("client_memory|512|type<>heap<>reason<>null<>\nframes|1.234568E+07|\nshare|0.25|\n", Publish());
        Assert.Equal("gzip", _host.Internet.Requests[0].Headers["Content-Encoding"]);

        // Records that are used again have forgotten their former dimensions.
        _host.Run(0.1);
        _tracker.Track("a", 1).Write("b", "c");
        _tracker.Track("d", 2);
        _tracker.Track("e", 3);
        Assert.Equal(["a|1|b<>c<>", "d|2|", "e|3|", ""], Publish().Split('\n'));
    }

    [Fact]
    public void A_batch_on_its_way_costs_the_next_one_and_a_lost_one_costs_nothing_more()
    {
        // The delay keeps the first batch on its way during the second flush, so "dropped" is
        // thrown away rather than sent later.
        _host.Internet.Delay = 5;
        _host.Internet.Answer("/metric", _ => throw new IOException("lost"));
        _tracker.Track("first", 1);
        Publish();
        _tracker.Track("dropped", 1);
        _runner.FlushAndSendMetric();
        _host.Run(6);

        _host.Internet.Answer("/metric", "");
        _tracker.Track("third", 1);
        Assert.Equal("third|1|\n", Publish());
        // Only the lost batch and the third one went out; the failure caused no second try.
        Assert.Equal(2, _host.Internet.Requests.Count);
    }

    /// <summary>
    /// Only 202 counts as a success here; even 204 is reported as a failure.
    /// </summary>
    [Theory]
    [InlineData(202, true)]
    [InlineData(204, false)]
    [InlineData(500, false)]
    public void The_runner_tells_before_a_batch_goes_and_how_it_went(int code, bool isSuccess)
    {
        var results = new List<(bool IsSuccess, int Size, string Name)>();
        _host.Internet.Answer("/metric", "", code);
        // The callback runs before the batch is closed, so a measurement added in it still goes
        // along.
        _runner.MetricsAboutToBeFlushed = () => _tracker.Track("last", 1);
        _runner.SendResultCallback = result => results.Add((result.IsSuccess, result.PayloadSizeInBytes, result.Data.Single().Name));

        Assert.Equal("last|1|\n", Publish());
        _host.Run(0.1);
        Assert.Equal([(isSuccess, 4096, "last")], results);
    }

    private string Publish()
    {
        var sent = _host.Internet.Requests.Count;
        _runner.FlushAndSendMetric();
        // The count was taken before the flush, so an earlier request cannot end the wait. This
        // needs a flush that really sends something.
        _host.Finish(Engine.Time.Wait.Until(() => _host.Internet.Requests.Count > sent));
        using var text = new StreamReader(new GZipStream(new MemoryStream(_host.Internet.Requests[^1].Body!), CompressionMode.Decompress));
        return text.ReadToEnd();
    }
}
