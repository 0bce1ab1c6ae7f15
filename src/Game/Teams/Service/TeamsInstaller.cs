/*
 * Registers the teams' configuration, saved data, HTTP transports and services with the container.
 * The order of the lines carries meaning: TeamsService stands ahead of the services that ask it
 * about the membership, so a new service of that kind belongs below it.
 */
using Oravine.Game.Teams.Service.Cards;
using Oravine.Game.Teams.Service.Chat;
using Oravine.Game.Teams.Service.Creation;
using Oravine.Game.Teams.Service.Friends;
using Oravine.Game.Teams.Service.Http;
using Oravine.Game.Teams.Service.Leaderboard;
using Oravine.Game.Teams.Service.Lives;

namespace Oravine.Game.Teams.Service;

[RootInstaller]
public sealed class TeamsInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<TeamsConfiguration>();
        // Loaded from the settings file at this address, because its list of icons is data that
        // the container cannot supply.
        bind.From(_ => SettingsFile.Load<TeamsBadgeIcons>(TeamsBadgeIcons.Address));
        // Registered under its own type too, so that it can be asked for without an interface.
        bind.Single<TeamsDataModel>().AsInterfacesAndSelf();
        bind.Single<TeamsHttpRequestTransport>().AsInterfaces();

        // It comes before the services that ask it, so that it hears of a new connection first.
        bind.Single<TeamsService>().AsInterfaces();
        bind.Single<TeamsLeaderboardService>().AsInterfaces();
        bind.Single<TeamsCreationService>().AsInterfacesAndSelf();
        bind.Single<TeamsChatHttpTransport>().AsInterfaces();
        bind.Single<TeamsChatService>().AsInterfaces();
        bind.Single<TeamsLivesHttpTransport>().AsInterfaces();
        bind.Single<TeamsLivesService>().AsInterfacesAndSelf();
        bind.Single<TeamsCardsHttpTransport>().AsInterfaces();
        bind.Single<TeamsCardsService>().AsInterfacesAndSelf();
        bind.Single<TeamsCardRecipientsService>().AsInterfaces();
        bind.Single<TeamsFriendsHttpTransport>().AsInterfaces();
        bind.Single<TeamsFriendsService>().AsInterfaces();
    }
}
