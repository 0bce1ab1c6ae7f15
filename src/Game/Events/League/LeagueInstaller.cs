using Oravine.Game.Events.League.Backend;
using Oravine.Game.Events.League.Commands;
using Oravine.Game.Events.League.Leaderboard;
using Oravine.Game.Events.League.Notifications;
using Oravine.Game.Events.League.Popups;
using Oravine.Game.Events.League.Reports;

namespace Oravine.Game.Events.League;

[RootInstaller]
public sealed class LeagueInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<QiroMasterRepository>();
        bind.Single<QiroMasterPlayerProgress>();
        bind.Single<QiroMasterExpireTime>().AsInterfaces();
        bind.Single<QiroMasterJoinedStateChecker>().AsInterfaces();
        bind.Single<QiroMasterPopUpVisibility>().AsInterfaces();
        bind.Single<QiroMasterViews>().AsInterfaces();
        bind.Single<QiroMasterService>();
        bind.Single<QiroMasterNotificationController>();
        bind.Single<QiroMasterController>().AsInterfacesAndSelf();
        bind.Single<QiroMasterSocialService>();
        bind.Single<LeagueStanding>().AsInterfaces();
        bind.Single<LeagueWins>().AsInterfaces();
        bind.Single<LeagueUpkeep>().AsInterfaces();
        bind.Single<LeagueGate>().AsInterfaces();
        bind.Single<LiveEventManager>().AsInterfacesAndSelf();
        bind.Single<QiroMasterStatSender>().AsInterfacesAndSelf();
        bind.Single<LeaderboardPlayerCardController>();
        bind.Single<LeagueParameters>().AsInterfaces();
        bind.Single<LeagueSegmentationDataProvider>().AsInterfaces();
        bind.Single<WaitingGemStep>().AsInterfaces();
        bind.Single<QiroMasterLeagueStep>().AsInterfaces();
        bind.Single<QiroMasterIntroductionStep>().AsInterfaces();
        bind.Single<LeagueInvitationStep>().AsInterfaces();
    }
}
