using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.League.Backend;
using Oravine.Game.Events.League.Commands;
using Oravine.Game.Events.League.Leaderboard;
using Oravine.Game.Events.League.Notifications;
using Oravine.Game.Events.League.Popups;
using Oravine.Game.Events.League.Reports;
using Oravine.Game.Play.Levels.ContentBlocks;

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
        bind.Single<QiroMasterSocialService>().AsInterfaces().UnlessBound();
        bind.Single<LeagueStanding>().AsInterfaces();
        bind.Single<LeagueWins>().AsInterfaces();
        bind.Single<LeagueUpkeep>().AsInterfaces();
        bind.Single<LiveEventManager>().AsInterfacesAndSelf();
        bind.Single<QiroMasterStatSender>().AsInterfacesAndSelf();
        bind.Single<LeaderboardPlayerCardController>();
        bind.Single<LeagueParameters>().AsInterfaces();
        bind.Single<LeagueSegmentationDataProvider>().AsInterfaces();
        bind.Single<WaitingGemStep>().AsInterfaces();
        bind.Single<QiroMasterLeagueStep>().AsInterfaces();
        bind.Single<QiroMasterIntroductionStep>().AsInterfaces();
    }
}

/// <summary>Brings the player's blocks up to date at the start: takes over those of an older build, and gives a new player the first.</summary>
internal sealed class LeagueUpkeep(QiroMasterRepository repository, IPlayerProgress player) : IService
{
    private readonly Subscriptions _subscriptions = new();

    public Task InitializeAsync()
    {
        _subscriptions.On<GameDataLoadedSignal>(SettleBlocks).On<EnterEGTSignal>(QiroMasterGeneralStats.OnPlayerEnteredQiroMaster);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    private void SettleBlocks()
    {
        new TryConvertOldQiroMasterDataCommand(repository, player).Execute();
        if (repository.Model.previousAndCurrentBlocks.Count > 0)
            return;
        var config = repository.GetQiroMasterConfigModel();
        new InitializeQiroBlocksForNewUserCommand(repository, config, config.thisJourneyBlockId).Execute();
        repository.Save();
    }
}
