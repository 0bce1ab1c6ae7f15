using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Teams.Service;

namespace Oravine.Game.Tests.Base.Player;

public sealed class PlayerDataTests : IDisposable
{
    private readonly HeadlessHost _host = new();

    public PlayerDataTests() => PlayerData.LoadData();

    public void Dispose() => _host.Dispose();

    [Fact]
    public void Coins_in_flight_are_owned_at_once_and_never_counted_twice()
    {
        PlayerData.Coin = 100;
        PlayerData.AddToCoinQueue(30);
        Assert.Equal((130, 100), (PlayerData.Coin, PlayerData.CoinExcludingQueue));
        PlayerData.GetFromCoinQueue(50);
        Assert.Equal((130, 130), (PlayerData.Coin, PlayerData.CoinExcludingQueue));
        PlayerData.ClaimCoinQue();
        Assert.Equal(130, PlayerData.Coin);
    }

    [Theory]
    [InlineData(100, true, 0, 100)]
    [InlineData(99, false, 99, 0)]
    public void Only_what_is_there_can_be_spent(int coins, bool bought, int left, int told)
    {
        var spent = 0;
        var seenBefore = 0;
        void Hear(int amount) => spent += amount;
        SignalBus.Get<SpentCoinSignal>().Subscribe(Hear);

        PlayerData.Coin = coins;
        Assert.Equal(bought, PlayerData.TryUseCoin(100, () => seenBefore = PlayerData.Coin));
        Assert.Equal((left, told, told), (PlayerData.Coin, spent, seenBefore));
        SignalBus.Get<SpentCoinSignal>().Unsubscribe(Hear);
    }

    [Fact]
    public void The_second_day_brings_free_tickets_once()
    {
        PlayerData.StartNewSession();
        Assert.True(PlayerData.Instance.model.isItFirstSession && PlayerData.IsInFirstDay());
        _host.Clock.UtcNow += TimeSpan.FromHours(24);
        PlayerData.StartNewSession();
        Assert.False(PlayerData.IsInFreeTicketZone());

        _host.Clock.UtcNow += TimeSpan.FromHours(1);
        PlayerData.StartNewSession();
        Assert.Equal(1200, PlayerData.GetRestingFreeTicketTimeAsSeconds());
        _host.Clock.UtcNow += TimeSpan.FromHours(1);
        PlayerData.StartNewSession();
        Assert.Equal((0, 4), (PlayerData.GetRestingFreeTicketTimeAsSeconds(), PlayerData.SessionCount));
    }

    [Fact]
    public void Free_ticket_time_adds_up()
    {
        PlayerData.AddToFreeTicketAsSeconds(1800);
        _host.Clock.UtcNow += TimeSpan.FromSeconds(600);
        PlayerData.AddToFreeTicketAsSeconds(3600);
        PlayerData.AddToFreeTicketAsSeconds(100);
        Assert.Equal(4900, PlayerData.GetRestingFreeTicketTimeAsSeconds());
    }

    [Fact]
    public void A_help_reward_is_credited_once()
    {
        List<TeamHelpReward> rewards = [new() { Id = "a", Coins = 5 }, new() { Id = "a", Coins = 5 }, new() { Id = "b", Coins = -9 }];
        Assert.Equal(5, PlayerData.ApplyTeamHelpRewards("me", rewards));
        Assert.Equal(0, PlayerData.ApplyTeamHelpRewards("me", rewards));
        Assert.Equal(5, PlayerData.Coin);
        PlayerData.AcknowledgeTeamHelpRewards("me", ["a"]);
        Assert.Empty(PlayerData.TeamHelpRewardIds("me"));
    }

    [Fact]
    public void What_was_read_of_a_teams_chat_counts_for_one_player_in_one_team()
    {
        PlayerData.SetTeamsChatReadOffset("me", "owls", 12);
        Assert.Equal([12, 0, 0], [PlayerData.GetTeamsChatReadOffset("me", "owls"), PlayerData.GetTeamsChatReadOffset("me", "larks"), PlayerData.GetTeamsChatReadOffset("you", "owls")]);
    }

    [Theory]
    [InlineData(true, 700, "refund")]
    [InlineData(false, 200, "commit")]
    public void The_price_of_a_team_waits_for_the_backends_answer(bool refund, int left, string phase)
    {
        var phases = new List<object?>();
        void Hear(TeamsAnalyticsEvent report) => phases.Add(report.Properties["phase"]);
        SignalBus.Get<TeamsAnalyticsSignal>().Subscribe(Hear);

        PlayerData.Coin = 700;
        Assert.True(PlayerData.TryReserveTeamCreation("me", "Owls", 500));
        Assert.False(PlayerData.TryReserveTeamCreation("me", "Owls", 100));
        Assert.Equal((200, "Owls"), (PlayerData.Coin, PlayerData.GetPendingTeamCreation("me")));
        PlayerData.CompleteTeamCreation("another", refund);
        PlayerData.CompleteTeamCreation("me", refund);
        PlayerData.CompleteTeamCreation("me", refund);
        Assert.Equal(left, PlayerData.Coin);
        Assert.Equal(["reserve", phase], phases);
        SignalBus.Get<TeamsAnalyticsSignal>().Unsubscribe(Hear);
    }
}
