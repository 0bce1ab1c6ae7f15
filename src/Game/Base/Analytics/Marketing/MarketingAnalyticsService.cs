/*
 * Sends campaign milestones, each to a fixed set of services chosen by flags. The decorator given
 * to the base class supplies the level, so the methods themselves add only what is special to
 * their milestone.
 */
using Player = Oravine.Game.Base.PlayerData.PlayerData;

namespace Oravine.Game.Base.Analytics.Marketing;

/// <summary>Tells with every milestone the number of the level that the player stands before.</summary>
public sealed class MarketingAnalyticsEventDecorator : IAnalyticsEventDecorator
{
    /// <summary>
    /// Progress counts from zero here: with a progress of 41 the event says level 42.
    /// </summary>
    public void DecorateEvent(IAnalyticsEvent analyticsEvent) => analyticsEvent.AddParam("level", Player.Progress + 1);
}

/// <summary>Reports the milestones that campaigns are measured by to the attribution service.</summary>
public sealed class MarketingAnalyticsService(IAnalyticsWrapperSender sender)
    : AnalyticsServiceBaseSingleton<MarketingAnalyticsService>(sender, new MarketingAnalyticsEventDecorator())
{
    private const int LevelForSocialNetwork = 85;
    private const AnalyticsSdkIdFlags Attribution = AnalyticsSdkIdFlags.AppsFlyer;
    /// <summary>
    /// The flags are combined bit by bit, so one event goes to both services.
    /// </summary>
    private const AnalyticsSdkIdFlags AttributionAndSocial = Attribution | AnalyticsSdkIdFlags.FB;

    public void SendDailyPuzzleStarted() => CreateEvent("daily_puzzle", Attribution).Send();

    public void SendDailyPuzzleWin() => CreateEvent("daily_puzzle_win", Attribution).Send();

    public void SendFTUEComplete() => CreateEvent("ftue_complete", Attribution).Send();

    /// <summary>
    /// The number is part of the event's name, so each level has an event of its own. Level 84
    /// sends level_84_complete to AppsFlyer only; level 85 sends level_85_complete to Facebook as
    /// well.
    /// </summary>
    public void SendLevelComplete(int level) =>
        CreateEvent($"level_{level}_complete", level == LevelForSocialNetwork ? AttributionAndSocial : Attribution).Send();

    public void SendRoomComplete(int roomProgress) => CreateEvent($"room_{roomProgress}_complete", AttributionAndSocial).Send();

    public void SendConsentToEula() => CreateEvent("consent_to_eula", Attribution).Send();

    public void SendLifeFinished() => CreateEvent("LifeFinished", Attribution).Send();

    public void SendBlueLifeFinished() => CreateEvent("BlueLifeFinished", Attribution).Send();

    public void SendAdImpression(float revenue, string adFormat) =>
        CreateEvent("ad_watched_complete", Attribution).AddParam("value", revenue).AddParam("ad_format", adFormat).Send();

    /// <summary>
    /// Goes to three services, and is the one milestone here that asks for an immediate flush
    /// instead of leaving the timing to the sender.
    /// </summary>
    public void SendLoginToExistingUser() =>
        CreateEvent("login_to_existing_user", AttributionAndSocial | AnalyticsSdkIdFlags.Firebase).Send(flushImmediately: true);
}
