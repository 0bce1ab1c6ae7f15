using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Home.Social.Friends;
using Oravine.Game.Teams.CardAlbums.Trading;

namespace Oravine.Harness;

/// <summary>Short ways to friends, through the real backend.</summary>
public static class TestFriends
{
    /// <summary>Signs in with the social network, where made-up friends wait.</summary>
    public static TestGame SignInToFriends(this TestGame game)
    {
        SignalBus.Get<AuthButtonLoginSignal>().Invoke(AuthProviders.Facebook, "test");
        game.RunUntil(() => game.Get<IFriendsService>().FriendsDataModels.Count > 1);
        return game;
    }

    /// <summary>Installs an album that knows no teams, so that cards go to friends.</summary>
    public static void BindWithoutTeams(Container bind) => bind.Instance(new CardsTeamServices(new(() => []), new(() => [])));
}
