using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.InHouse;

namespace Oravine.Benchmarks;

internal static class AnalyticsBenchmarks
{
    [Benchmark("Analytics event with all common parameters, until it is queued", 0.2)]
    private static Action Event(TestGame game)
    {
        // A full queue would drop the event, and so save part of the work.
        VRLogConfigData.InitializeConfig(new VRLogConfigDataModel { AnalyticsKeepCountLimit = int.MaxValue });
        var service = game.Services.Create<AnalyticsServiceBase>();
        return () => service.CreateEvent("benchmark").AddParam("source", "lobby").Send();
    }
}
