/*
 * Adds the running cave's parameters to analytics events. Initialize stores the event's data and
 * its two controllers, and Deinitialize drops them, after which events pass through unchanged.
 * Enrich reads the controllers anew for each event, so stage and bomb balance are those of the
 * moment of the call.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Events.MiniGames.Cave;

/// <summary>Is told which cave runs, for as long as it does.</summary>
public interface ICaveAnalyticsDataProvider
{
    void Initialize(MiniGameLiveOpData liveOpData, IMiniGameProgressionController? progressionController, IMiniGameCurrencyController? currencyController);

    void Deinitialize();
}

/// <summary>Adds the running cave's identity, dates, stage and bombs to its events.</summary>
public sealed class CaveAnalyticsDataProvider(ITimeProvider timeProvider) : IAnalyticsEnricher, ICaveAnalyticsDataProvider
{
    private MiniGameLiveOpData? _liveOpData;
    private IMiniGameProgressionController? _progression;
    private IMiniGameCurrencyController? _currency;

    public void Initialize(MiniGameLiveOpData liveOpData, IMiniGameProgressionController? progressionController, IMiniGameCurrencyController? currencyController) =>
        (_liveOpData, _progression, _currency) = (liveOpData, progressionController, currencyController);

    public void Deinitialize() => (_liveOpData, _progression, _currency) = (null, null, null);

    /// <summary>
    /// The time left is in whole minutes: 150,000 ms give 2, and a cave past its end gives 0. The
    /// upper bound keeps the cast to int in range. Stages are reported from 1, so index 0 becomes
    /// 1, as does a missing progression controller.
    /// </summary>
    public IAnalyticsEvent Enrich(IAnalyticsEvent analyticsEvent) => _liveOpData is not { } cave ? analyticsEvent : analyticsEvent
        .AddParam("event_id", cave.EventId)
        .AddParam("type", cave.EventType)
        .AddParam("sub_type", cave.EventSubType)
        .AddParam("start_date", cave.StartDate)
        .AddParam("end_date", cave.EndDate)
        .AddParam("time_left", (int)Math.Clamp((cave.EndDate - timeProvider.ServerTimeInMilliseconds) / TimeSpan.MillisecondsPerMinute, 0, int.MaxValue))
        .AddParam("cave_stage", (_progression?.StageIndex ?? 0) + 1)
        .AddParam("bomb_balance", _currency?.CurrencyAmount ?? 0);
}
