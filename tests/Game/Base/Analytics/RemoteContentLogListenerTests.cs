using System.Reflection;
using Oravine.Game.Base.Analytics;

namespace Oravine.Game.Tests.Base.Analytics;

public class RemoteContentLogListenerTests
{
    [Theory]
    [InlineData("", "SendBundleDownloadCompleted card sprite 2 100")]
    [InlineData("404", "SendBundleDownloadFailed card 404 False")]
    public void Only_a_picture_that_arrived_counts_as_downloaded(string error, string told)
    {
        using var host = new HeadlessHost();
        var analytics = DispatchProxy.Create<IAppCycleAnalyticsService, CallRecorder>();
        var started = Stage.Clock.LocalNow;
        host.Step(2);

        new RemoteContentLogListener(analytics).DownloadFinished("http://any/card", "card", 100, 0, started, 0, error, "");

        Assert.Equal([told], ((CallRecorder)(object)analytics).Calls);
    }

    /// <summary>Stands in for an interface and writes down what is called.</summary>
    public class CallRecorder : DispatchProxy
    {
        public List<string> Calls { get; } = [];

        protected override object? Invoke(MethodInfo? method, object?[]? arguments)
        {
            Calls.Add(FormattableString.Invariant($"{method?.Name} {string.Join(' ', arguments ?? [])}"));
            return null;
        }
    }
}
