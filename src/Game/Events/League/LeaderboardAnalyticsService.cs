using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Home.Social.Leaderboards;

namespace Oravine.Game.Events.League;

/// <summary>Reports what the player sees and presses in the leaderboard.</summary>
public sealed class LeaderboardAnalyticsService(
    IAnalyticsWrapperSender sender, IAnalyticsEventDecorator decorator, ILogger logger, Lazy<QiroMasterService> league)
    : AnalyticsServiceBase(sender, decorator), IListener
{
    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<LeaderboardImpressionSignal>(), Guarded<LeaderboardImpressionPayload>(SendFriendsLeaderboardImpression))
        .On(SignalBus.Get<LeaderboardPopupClickSignal>(), Guarded<string>(SendFeaturePopupClick))
        .On(SignalBus.Get<SendFeatureInfoPopupImpressionSignal>(), Guarded<LeaderboardToggleType>(SendFeatureInfoPopupImpression));

    private static string LeaderboardToggleTypeToString(LeaderboardToggleType leaderboardToggleType) => leaderboardToggleType switch
    {
        LeaderboardToggleType.Global => "leaderboard_world_tab",
        LeaderboardToggleType.Country => "leaderboard_country_tab",
        LeaderboardToggleType.Friends => "leaderboard_friends_tab",
        LeaderboardToggleType.Teams => "leaderboard_teams_tab",
        _ => throw new ArgumentOutOfRangeException(nameof(leaderboardToggleType), leaderboardToggleType, null),
    };

    private void SendFriendsLeaderboardImpression(LeaderboardImpressionPayload payload)
    {
        var impression = CreateEvent("leaderboard_impression")
            .AddParam("content", LeaderboardToggleTypeToString(payload.LeaderboardToggleType))
            .AddParam("impression_source", payload.Source)
            .AddParam("rank", payload.Rank);
        if (payload.LeaderboardToggleType == LeaderboardToggleType.Friends)
            impression.AddParam("friend", payload.Friends);
        if (league.Value.TryGetCurrentCollectableProgressData(out var gem))
            impression.AddParam("collectable_id", gem.collectableId).AddParam("collectable_count", gem.currentProgress);
        impression.Send();
    }

    private void SendFeaturePopupClick(string buttonType) =>
        CreateTabEvent("feature_popup_clicked", LeaderboardToggleType.Friends).AddParam("button_type", buttonType).Send();

    private void SendFeatureInfoPopupImpression(LeaderboardToggleType tab) => CreateTabEvent("feature_info_popup_impression", tab).Send();

    private IAnalyticsEvent CreateTabEvent(string name, LeaderboardToggleType tab) =>
        CreateEvent(name).AddParam("type", "leaderboard").AddParam("content", LeaderboardToggleTypeToString(tab));

    private Action<T> Guarded<T>(Action<T> report) => payload => Reporting.Try(() => report(payload), e => logger.Error($"{e}", "Leaderboard"));
}

[RootInstaller]
public sealed class LeaderboardMigrationInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<LeaderboardAnalyticsService>().AsInterfaces();
}
