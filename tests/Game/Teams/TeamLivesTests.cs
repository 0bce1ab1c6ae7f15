using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.Lives;
using Oravine.Game.Teams.Service;
using Oravine.Game.Teams.Service.Lives;

namespace Oravine.Game.Tests.Teams;

public sealed class TeamLivesTests : TeamsTest
{
    private ITeamsLivesService Lives => Game.Get<ITeamsLivesService>();

    [Fact]
    public void Donated_lives_show_on_the_pill_and_the_pop_up_and_are_collected_once()
    {
        Game.Start().ReceiveTeamLives();
        Assert.Equal("5", Game.Text("Team lives"));
        Assert.Equal((5, 0, false), (Lives.Requests.Single(request => request.Own).Count, Lives.CollectableCount, Lives.CanRequest));

        LifeSystemData.CurrentLifeCount = 2;
        new ShowNoLivesLeftPopupCommand(false, null, allowBulkUse: true, "retry").Execute();
        Game.PressWhenReady("FREE_LIVES");
        Game.Settle();
        Assert.Equal((5, 2), (LifeSystemData.CurrentLifeCount, Lives.UnclaimedCount));

        Game.Kill();
        Game.Start().Succeed(Lives.RefreshAsync());
        Assert.Equal((5, 2, 0), (LifeSystemData.CurrentLifeCount, Lives.UnclaimedCount, LifeSystemData.TeamsBank.CollectedIds.Count));
    }

    [Fact]
    public void A_help_shows_at_once_and_pays_once_even_if_its_answer_is_lost()
    {
        Game.Start().JoinTeam();
        Game.Skip(TimeSpan.FromMinutes(2));
        var (id, coins, paid) = (Lives.Requests.Single().Id, PlayerData.Coin, new List<int>());
        Lives.HelpRewardReceived += paid.Add;
        LoseAnswer("lives/help");

        var help = Lives.HelpAsync(id);
        Assert.Equal((true, 1), (Lives.Requests[0].IsPending, Lives.Requests[0].Count));
        Assert.Equal("You have already helped this teammate.", Game.Finish(Lives.HelpAsync(id)).ErrorMessage);
        Game.Finish(help);
        Game.Settle();
        Game.Succeed(Lives.RefreshAsync());

        Assert.Equal([5], paid);
        Assert.Equal(TeamsAnalytics.OperationId($"help:{UserId}:{id}"), CallsTo("help")[0].Headers["x-teams-request-id"]);
        Game.Restart();
        Assert.Equal((coins + 5, true, 0), (PlayerData.Coin, Lives.Requests.Single().Helped, PlayerData.TeamHelpRewardIds(UserId).Length));
    }

    [Fact]
    public void A_request_keeps_its_id_until_it_has_arrived_and_then_the_cooldown_runs()
    {
        Game.Start().FoundTeam();
        Game.Internet.Answer("lives/request", "", 500);
        Assert.Equal((TeamError.InternalServerError, 0), (ErrorOf(Lives.RequestAsync()), Lives.Requests.Count));

        Game.Internet.Forget("lives/request");
        Game.Succeed(Lives.RequestAsync());
        Assert.Single(CallsTo("lives/request").Select(call => (string?)BodyOf(call)["requestId"]).Distinct());
        Assert.Equal("Please wait before requesting lives again.", Game.Finish(Lives.RequestAsync()).ErrorMessage);

        Game.Skip(TimeSpan.FromHours(4));
        Assert.Equal((true, 0), (Lives.CanRequest, Lives.CooldownSeconds));

        LoseAnswer("lives/request");
        Game.Finish(Lives.RequestAsync());
        Game.Skip(TimeSpan.FromHours(4));
        Game.Succeed(Lives.RequestAsync());
        Assert.Equal(3, CallsTo("lives/request").Select(call => (string?)BodyOf(call)["requestId"]).Distinct().Count());
    }

    [Fact]
    public void Receipts_are_acknowledged_a_hundred_at_a_time_and_only_when_the_backend_holds_them()
    {
        Game.Start().FoundTeam();
        LifeSystemData.TeamsBank.CollectedIds.AddRange(Enumerable.Range(0, 150).Select(number => $"d{number}"));
        Game.Network.Loses = message => message.Contains("putStates");
        LifeSystemData.SaveData();
        Game.Succeed(Lives.RefreshAsync());
        Assert.Empty(CallsTo("lives/acknowledge"));

        Game.Network.Loses = _ => false;
        LifeSystemData.LooseLife();
        Game.Run(1);
        Game.Succeed(Lives.RefreshAsync());
        Game.Succeed(Lives.RefreshAsync());
        Assert.Equal([100, 50], CallsTo("lives/acknowledge").Select(call => BodyOf(call)["donations"]!.Count()));
    }

    [Fact]
    public void An_overtaken_document_pays_its_rewards_and_changes_nothing_else()
    {
        Game.Start().ReceiveTeamLives();
        var coins = PlayerData.Coin;
        Answer(Lives.Now - 5000, "{id: 'r', coins: 7}, {id: 'r', coins: 7}");
        Game.Succeed(Lives.RefreshAsync());
        Assert.Equal((coins + 7, 5, true), (PlayerData.Coin, Lives.Donations.Count, Lives.CooldownSeconds > 0));

        Game.Internet.Answer("/lives", "{serverTime: 9000000000000, requests: [], rewards: []}");
        Assert.Equal((TeamError.InvalidResponse, 5), (ErrorOf(Lives.RefreshAsync()), Lives.Donations.Count));

        // A document that is older by an hour comes from a backend whose clock was set right.
        Answer(Lives.Now - 3_600_000, "");
        Game.Succeed(Lives.RefreshAsync());
        Assert.Empty(Lives.Donations);

        void Answer(long serverTime, string rewards) =>
            Game.Internet.Answer("/lives", $"{{serverTime: {serverTime}, nextRequestAt: 0, requests: [], donations: [], rewards: [{rewards}]}}");
    }
}
