using Oravine.Game.Base.Realtime;
using Oravine.Game.Teams.Service;
using Oravine.Game.Teams.Service.Cards;
using Oravine.Game.Teams.Service.Chat;
using Oravine.Game.Teams.Service.Friends;
using Oravine.Game.Teams.Service.Lives;

namespace Oravine.Game.Tests.Teams;

/// <summary>The calls whose answers have no envelope.</summary>
public sealed class TeamTransportTests : TeamsTest
{
    private static CancellationToken Token => CancellationToken.None;

    [Fact]
    public void A_message_a_report_or_a_receipt_that_never_left_is_a_failure()
    {
        // Only a game that knows that it plays offline has a send that hides its failure.
        Game.Start().Network.IsConnected = false;
        Game.RunUntil(() => Game.Get<IOfflineService>().IsEnable && !Game.Get<IInternetConnection>().IsConnected, limit: 60);

        Assert.Equal(TeamError.Offline, ErrorOf(Game.Get<ITeamsChatTransport>().SendAsync("add", [], Token)));
        Assert.Equal(TeamError.Offline, ErrorOf(Game.Get<ITeamsChatTransport>().SendAsync("report", [], Token)));
        Assert.Equal(TeamError.Offline, ErrorOf(Game.Get<ITeamsLivesTransport>().AcknowledgeAsync(["d1"], [], Token)));
    }

    [Fact]
    public void An_answer_that_lacks_something_is_invalid()
    {
        Game.Start();
        Game.Internet.Answer("teams/cards", "{serverTime: 0, requests: [], donations: []}");
        Game.Internet.Answer("/lives", "{serverTime: 1, requests: [], rewards: []}");
        Game.Internet.Answer("/history", "{stats: {}, messages: {}, sync: {}}");
        Game.Internet.Answer("teams/friends", "{added: true, friendId: 'OTHER'}");

        Assert.Equal(TeamError.InvalidResponse, ErrorOf(Game.Get<ITeamsCardsTransport>().ExecuteAsync(null, Token)));
        Assert.Equal(TeamError.InvalidResponse, ErrorOf(Game.Get<ITeamsLivesTransport>().ExecuteAsync(ITeamsLivesTransport.Read, null, Token)));
        Assert.Equal(TeamError.InvalidResponse, ErrorOf(Game.Get<ITeamsChatTransport>().GetHistoryAsync("team", Token, 100)));
        Assert.Equal(TeamError.InvalidResponse, ErrorOf(Game.Get<ITeamsFriendsTransport>().AddAsync("other", Token)));
    }
}
