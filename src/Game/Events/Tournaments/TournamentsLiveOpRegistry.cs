using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Events.Tournaments.Data;
using Oravine.Game.Events.Tournaments.Reports;
using Oravine.Game.Events.Tournaments.Rounds;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Fetching;

namespace Oravine.Game.Events.Tournaments;

/// <summary>For the developers' tools.</summary>
public interface ITournamentCheatsService
{
    IReadOnlyList<TournamentResponse> ActiveTournaments { get; }
}

/// <summary>Makes an event of each tournament, race and streak quest that the backend lists.</summary>
public class TournamentsLiveOpRegistry(ILiveOpsService liveOpsService, ILiveOpDataConverter converter, IMetricsReporter metricsReporter)
    : ScheduledLiveOpsRegistry<TournamentResponse, TournamentLiveOpData, TournamentLiveOp>(liveOpsService, metricsReporter), ITournamentCheatsService
{
    public const int TournamentPriorityMin = 1101;
    public const int TournamentPriorityMax = 1110;

    private readonly Subscriptions _subscriptions = new();

    public IReadOnlyList<TournamentResponse> ActiveTournaments => ActiveLiveOps;

    protected override int MinPriority => TournamentPriorityMin;

    protected override int MaxPriority => TournamentPriorityMax;

    public override Task InitializeAsync()
    {
        _subscriptions
            .On(SignalBus.Get<LiveOpEndedSignal>(), eventId => ActiveLiveOps.RemoveAll(held => held.Id == eventId))
            .On(SignalBus.Get<OnLiveOpsStateDataUpdatedSignal<LiveOpsResponse>>(), TakeNewerRecords);
        return base.InitializeAsync();
    }

    public override Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return base.DeinitializeAsync();
    }

    protected override List<TournamentResponse> ParseResponse(LiveOpsResponse liveOpsResponse) => ParseEach(
        liveOpsResponse, entry => TournamentLiveOpConst.TournamentTypes.Contains(entry.EventType),
        entry => converter.ToObject<TournamentLiveOpData>(entry.Data, new()) is { } data ? new(entry.EventId, entry.EventType, data) : null);

    // A push of any event registers all records again; an old one would take an ended event back to running.
    private void TakeNewerRecords(LiveOpsResponse? response)
    {
        var newer = response == null ? [] : ParseResponse(response);
        ActiveLiveOps = ActiveLiveOps.ConvertAll(held => newer.Find(entry => AreEquals(entry, held)) ?? held);
    }
}

[RootInstaller]
public sealed class TournamentInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<LiveOpModelProvider<TournamentLiveOpModel>>().AsInterfaces();
        bind.Single<LiveOpModelProvider<TournamentCommonDataModel>>().AsInterfaces();
        bind.Single<TournamentsLiveOpRegistry>().AsInterfaces();
        bind.Single<TournamentDataFetcherService>().AsInterfaces();
        bind.Single<TournamentPreLevelProvider>().AsInterfaces();
        bind.Single<TournamentMetricsService>().AsInterfaces();
        bind.Single<TournamentsAnalyticsService>().AsInterfaces();
    }
}
