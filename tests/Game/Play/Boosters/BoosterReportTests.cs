/*
 * Turns grants and uses of a timed booster into analytics without playing a level. The test class
 * is itself the sender given to BoosterInventoryAnalyticsService, so events land in _events in the
 * order they were sent, while a proxy records the calls to the spending service. The constructor
 * starts the service by hand, and Dispose stops it before the container and the host go.
 */
using System.Reflection;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.Boosters.Inventory;
using Oravine.Game.Tests.Base.Analytics;

namespace Oravine.Game.Tests.Play.Boosters;

public sealed class BoosterReportTests : IDisposable, IAnalyticsWrapperSender
{
    /// <summary>
    /// Field initialisers run from top to bottom, so the host exists before the root context is
    /// created.
    /// </summary>
    private readonly HeadlessHost _host = new();
    private readonly Container _game = QiroApplication.CreateRootContext();
    private readonly IAppCycleAnalyticsService _spending = DispatchProxy.Create<IAppCycleAnalyticsService, RemoteContentLogListenerTests.CallRecorder>();
    private readonly List<IAnalyticsEvent> _events = [];
    private readonly BoosterInventoryAnalyticsService _reports;

    public BoosterReportTests()
    {
        PlayerData.Progress = 10;
        _reports = _game.Create<BoosterInventoryAnalyticsService>(_spending, this);
        ((IService)_reports).InitializeAsync();
    }

    public void Dispose()
    {
        ((IService)_reports).DeinitializeAsync();
        _game.Dispose();
        _host.Dispose();
    }

    [Fact]
    public void A_grant_of_time_is_spent_once_however_often_it_is_used()
    {
        var claw = _game.Resolve<IBoosterInventoryService>().GetBoosterHandler(BoosterType.Claw);
        for (var grant = 0; grant < 2; grant++)
        {
            claw.AddTimeLimited(TimeSpan.FromMinutes(30));
            for (var level = 0; level < 2; level++)
            {
                // The reset plays the part of a new level, so one grant is used in two levels.
                claw.ResetTimeLimitedUsagePerLevel();
                claw.Use();
            }
        }

        // Two grants used twice make four uses but two spending calls.
        Assert.Equal(2, ((RemoteContentLogListenerTests.CallRecorder)(object)_spending).Calls.Count);
        Assert.Equal(
            ["limited_time_booster_activated", "limited_time_free_booster_used", "limited_time_free_booster_used"], _events.Take(3).Select(sent => sent.Name));
        // Events of one grant share a flow id, and the second grant brings a new one.
        Assert.Equal(2, _events.Select(sent => sent.AsDictionary()["flow_id"]).Distinct().Count());
    }

    void IAnalyticsWrapperSender.SendEvent(IAnalyticsEvent analyticsEvent) => _events.Add(analyticsEvent);
}
