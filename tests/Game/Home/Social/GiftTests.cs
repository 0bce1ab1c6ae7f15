using Oravine.Game.Economy.Rewards;
using Oravine.Game.Home.Social.Gifts;

namespace Oravine.Game.Tests.Home.Social;

public sealed class GiftTests : IDisposable
{
    private const string Source = "test";

    private readonly TestGame _game = new() { Level = 12, Date = new(2027, 3, 2, 9, 30, 0) };

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_gift_waits_for_a_friend_and_comes_again_until_it_is_acknowledged()
    {
        _game.Start().SwitchTo("second");
        var office = _game.Backend.Server.Office;
        office.MakeFriends(office.Players[0], office.Players[1]);
        _game.Settle();
        var friend = Assert.Single(_game.Get<Oravine.Game.Home.Social.Friends.IFriendsService>().FriendsDataModels);
        Assert.True(Send(friend.HashedUserId));
        _game.Settle();
        Assert.Equal(1, _game.Get<IGiftsService>().GetSentAmount(Source));

        _game.SwitchTo("first");
        Assert.Equal("g1", Held().Single().Gift.Id);
        _game.Get<IClaimableClientRewardsService>().AddClaimedReward("g1", long.MaxValue, Source);
        _game.Run(0.1);

        // The game ends before it has acknowledged the claim.
        _game.Restart();
        Assert.Equal((0, 0), (Held().Count, office.WaitingGifts(office.Players[0]).Count));
    }

    [Fact]
    public void Offline_nothing_is_sent_or_counted()
    {
        _game.Start().LoseConnection();
        _game.RunUntil(() => _game.Get<Oravine.Game.Base.Realtime.IOfflineService>().IsOffline);
        Assert.Equal((false, 0), (Send("anybody"), _game.Get<IGiftsService>().GetSentAmount(Source)));
    }

    [Fact]
    public void After_a_start_without_a_line_friends_and_gifts_come_with_it()
    {
        _game.Start().SwitchTo("second");
        _game.SwitchTo("first");
        _game.LoseConnection();
        _game.Restart();
        var office = _game.Backend.Server.Office;
        office.MakeFriends(office.Players[0], office.Players[1]);
        office.GiveGift(office.Players[0], Source, """{ "id": "g2", "type": "coin", "name": "coin", "amount": 5 }""");

        _game.RegainConnection();
        _game.RunUntil(() => Held().Count == 1);
        Assert.Single(_game.Get<Oravine.Game.Home.Social.Friends.IFriendsService>().FriendsDataModels);
    }

    [Fact]
    public void A_gift_that_comes_while_the_window_is_minimised_is_there_when_the_player_returns()
    {
        _game.Start().Minimise();
        var office = _game.Backend.Server.Office;
        office.GiveGift(office.Players[0], Source, """{ "id": "g3", "type": "coin", "name": "coin", "amount": 5 }""");
        _game.Restore();
        _game.RunUntil(() => Held().Count == 1);
    }

    [Fact]
    public void The_day_of_a_source_begins_at_its_hour()
    {
        var gifts = _game.Start().Get<IGiftsService>();
        Assert.Equal((false, 30), Check());
        _game.Skip(TimeSpan.FromMinutes(30));
        Assert.Equal((true, 0), Check());
        _game.Skip(TimeSpan.FromMinutes(1));
        Assert.Equal((false, 23 * 60 + 59), Check());

        (bool, int) Check()
        {
            var isReset = gifts.ShouldReset(Source, TimeSpan.FromHours(10), TimeSpan.FromDays(1), out var left);
            return (isReset, isReset ? 0 : (int)Math.Ceiling(left.TotalMinutes));
        }
    }

    private bool Send(string recipient) => _game.Get<IGiftsService>().Send(recipient, Source, [new(long.MaxValue, "coin", "g1", "coin", 5)]);

    private List<ReceivedGiftData> Held() => _game.Get<IGiftsService>().TryGetReceivedGiftsBySource(Source, out var held) ? held : [];
}
