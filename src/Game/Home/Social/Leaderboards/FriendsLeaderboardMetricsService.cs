using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Home.Social.Friends;
using Oravine.Game.Home.Social.InviteFriends.Opening;

namespace Oravine.Game.Home.Social.Leaderboards;

/// <summary>Counts how often the friends' tab is seen, and the friends who are missing from it.</summary>
public sealed class FriendsLeaderboardMetricsService(IMetricsReporter metricsReporter, ILogger logger) : IListener
{
    private const string Tag = "FriendsLeaderboard";
    private const string Metric = "friends_leaderboard";

    private bool _hasReceiveFriends;

    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<LeaderboardImpressionSignal>(), SendFriendsLeaderboardImpression)
        .On(SignalBus.Get<UpdateFriendsLeaderboardSignal>(), _ => _hasReceiveFriends = true)
        .On(SignalBus.Get<LeaderboardFriendMissingDataSignal>(), SendFriendMissingDataMetric);

    private void SendFriendsLeaderboardImpression(LeaderboardImpressionPayload payload)
    {
        if (payload.LeaderboardToggleType != LeaderboardToggleType.Friends)
            return;
        MetricDimension shown = new("action", "shown");
        Send(payload.Friends, _hasReceiveFriends ? [shown, new("status", "OK")] : [shown, new("status", "Error"), new("reason", "friends_list_not_received")]);
    }

    private void SendFriendMissingDataMetric(int count) => Send(count, [new("action", "friends_not_in_leaderboard")]);

    private void Send(float value, IReadOnlyList<MetricDimension> dimensions) =>
        Reporting.Try(() => metricsReporter.Send(Metric, value, dimensions), e => logger.Error($"{e}", Tag));
}

/// <inheritdoc/>
public sealed class ShowInviteFriendsMainPopupCommand(InviteFriendsManualOpenService inviteFriendsManualOpenService) : IShowInviteFriendsMainPopupCommand
{
    public void Execute() => ShowAsync().Forget();

    private async Task ShowAsync()
    {
        if (!await inviteFriendsManualOpenService.TryShowMainPopupAsync("friends_leaderboard"))
            inviteFriendsManualOpenService.TellWhyNot();
    }
}

[RootInstaller]
public sealed class FriendsLeaderboardMigrationInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<ShowInviteFriendsMainPopupCommand>().AsInterfacesAndSelf();
        bind.Single<FriendsLeaderboardMetricsService>().AsInterfaces();
    }
}
