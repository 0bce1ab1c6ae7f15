/*
 * Plays the expedition event from the lobby: invitation, acorns, steps, chapters, the icon with
 * its badge, and the end of an event, also when answers are lost or the game is closed or killed.
 * The constructor puts two tiny chapters and 100 starting acorns into the backend, so that every
 * balance and progress can be worked out by hand. Most tests call Start and then either send steps
 * directly with Do or go inside with Enter. Lost answers are simulated by a filter on the network,
 * which has to be set before the question is asked.
 */
using System.Text.Json.Nodes;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.PlayerData.Currencies;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Expedition;
using Oravine.Game.Events.Expedition.Lobby;
using Oravine.Game.Events.Expedition.Network;
using Oravine.Game.Events.Expedition.Progress;
using Oravine.Game.Events.Expedition.States;

namespace Oravine.Game.Tests.Events.Expedition;

public sealed class ExpeditionEventTests : IDisposable
{
    private const string Acorns = "expedition_acorn";

    private const string Invitation = "Expedition invitation";
    /// <summary>
    /// Marks the backend's reply with a chapter; the question for it is recognised by "getChapter"
    /// instead.
    /// </summary>
    private const string ChapterReply = "currentChapterInfo";
    private const string Icon = "Expedition badge";

    /// <summary>
    /// The first stage of c1 has 1 + 2 points and costs 30 acorns, the second has 5 + 5 points and
    /// costs 80, and c2 has 1 + 1 points and costs 30. Of the starting 100 acorns, 70 are left
    /// after the first paid step, 10 too few for the second stage.
    /// </summary>
    private const string Chapters = """
        {
          "c1": {
            "looks": "orchard", "theme": "themes/chapter-orchard.bundle", "stages": [[], []],
            "interactions": {
              "c1_s1_r1_i1_d1": { "type": "obstacle", "item": "boulder", "points": 1, "next": ["c1_s1_r1_i2_d1"] },
              "c1_s1_r1_i2_d1": { "type": "obstacle", "item": "boulder", "points": 2, "cost": { "expedition_acorn": 30 }, "next": ["c1_s1_r1_i8_d1"] },
              "c1_s1_r1_i8_d1": { "type": "completion_gate", "item": "gate", "library": "library-gates", "next": ["c1_s2_r1_i1_d1"] },
              "c1_s2_r1_i1_d1": { "type": "obstacle", "item": "boulder", "points": 5, "cost": { "expedition_acorn": 80 }, "next": ["c1_s2_r1_i2_d1"] },
              "c1_s2_r1_i2_d1": { "type": "obstacle", "item": "boulder", "points": 5, "next": ["c1_s2_r1_i8_d1"] },
              "c1_s2_r1_i8_d1": { "type": "completion_gate", "item": "gate", "library": "library-gates", "next": ["c1_s2_r1_i8_d2"] },
              "c1_s2_r1_i8_d2": { "type": "teleport_gate", "item": "gate", "library": "library-gates", "next": ["c2_s1_r1_i1_d1"] }
            }
          },
          "c2": {
            "looks": "pond", "theme": "themes/chapter-pond.bundle", "stages": [[]],
            "tasks": [{ "item": "boulder", "count": 2, "text": "EXPEDITION_TASK_BOULDERS", "rewards": [{ "type": "basic", "rewardType": 0, "subType": 4, "amount": 50 }] }],
            "interactions": {
              "c2_s1_r1_i1_d1": { "type": "obstacle", "item": "boulder", "points": 1, "next": ["c2_s1_r1_i2_d1"] },
              "c2_s1_r1_i2_d1": { "type": "obstacle", "item": "boulder", "points": 1, "cost": { "expedition_acorn": 30 }, "next": ["c2_s1_r1_i8_d1"] },
              "c2_s1_r1_i8_d1": { "type": "completion_gate", "item": "gate", "library": "library-gates" }
            }
          }
        }
        """;

    /// <summary>
    /// The date lies inside an event that is over by 20 February; its id, expedition-20270206, is
    /// checked where the end is reported.
    /// </summary>
    private readonly TestGame _game = new() { Level = 50, Date = new(2027, 2, 8), HasExpedition = true };

    public ExpeditionEventTests()
    {
        _game.Backend.Edit("expedition", document =>
        {
            document.Clear();
            // Each chapter is cloned because a JsonNode can have just one parent, and these still
            // belong to the parsed document.
            foreach (var (id, chapter) in JsonNode.Parse(Chapters)!.AsObject())
                document[id] = chapter!.DeepClone();
        });
        _game.Backend.Edit("calendar", calendar =>
            calendar["events"]!["expedition"]!["data"]!["config"]!["settings"]!["initialFtueAmountValue"] = 100);
    }

    /// <summary>
    /// Asked anew at each use, as are the state and the balance, so that after a restart the values
    /// come from the game that is running now.
    /// </summary>
    private IExpeditionActiveEvent Active => _game.Get<IExpeditionActiveEvent>();

    /// <summary>
    /// Rounded to two digits, so one point of three reads 0.33. It needs the icon on the stage and
    /// fails without it.
    /// </summary>
    private static double Progress => Math.Round(Stage.Find<ExpeditionIconView>()!.Owner.GetBelow<ProgressBar>()!.Value, 2);

    private ExpeditionState State => _game.Get<ExpeditionStateModel>().CurrentState;

    private int Balance => _game.Get<IDynamicCurrencyService>().GetCurrencyAmount(Acorns);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Who_is_on_the_way_to_the_expedition_begins_no_level_as_well()
    {
        _game.Start();
        _game.RunUntil(() => _game.IsVisible(Invitation));
        _game.Run(0.5);
        _game.Press("Close");
        _game.RunUntil(() => _game.CanPress(Icon));
        _game.Run(1);
        var flight = new TaskCompletionSource();
        // This action stays unfinished until the test completes the task, and so holds up the
        // lobby's sequence while the player presses the icon and then Play.
        _game.Get<IActionSequencerService>().AddAction(SequenceKind.Lobby, new RunTaskGameAction(() => flight.Task, priority: 0));
        _game.Run(0.1);
        _game.Press(Icon);
        _game.PressWhenReady("Play");
        _game.RunUntil(() => _game.CanPress("PlayLevel"));
        _game.Run(1);
        flight.SetResult();
        // The condition also acts: while the expedition is being entered, it presses PlayLevel
        // whenever that is possible. It ends with whichever comes first, the expedition or a
        // level.
        _game.RunUntil(() =>
        {
            if (State == ExpeditionState.ENTER_TO_GAME && _game.CanPress("PlayLevel"))
                _game.Press("PlayLevel");
            return State == ExpeditionState.IDLE || _game.IsInLevel;
        });
        Assert.False(_game.IsInLevel);
    }

    [Fact]
    public void A_step_is_paid_once_and_opens_the_gate_behind_it()
    {
        Start();
        // The first step is free and already done after Start, which gives 1 of the stage's 3
        // points.
        Assert.Equal(0.33, Progress);
        Do("c1_s1_r1_i2_d1");

        var player = Active.PlayerDataModel!;
        // Just one step was asked for. The first was done at the start, and the gate followed by
        // itself once the stage had all its points.
        Assert.Equal(["c1_s1_r1_i1_d1", "c1_s1_r1_i2_d1", "c1_s1_r1_i8_d1"], player.GetCompletedInteractionIds("c1"));
        Assert.Equal("c1_s1_r1_i8_d1", player.CurrentInteractionId);
        // TotalPointsCount is 1 although the finished steps carry 1 + 2 points, so it is not their
        // sum.
        Assert.Equal((3, 1, 30, 70), (player.TotalInteractionMade, player.TotalPointsCount, player.TotalCurrencyUsed, Balance));
        Assert.Equal(1, Progress);
    }

    [Fact]
    public void An_invitation_and_the_first_acorns_come_once_per_event()
    {
        Start();
        Do("c1_s1_r1_i2_d1");

        _game.Restart();
        _game.Run(3);
        // After a restart the icon shows the second stage, with none of its points done, where it
        // still showed the full first stage before. Three seconds passed in which a second
        // invitation or gift would have come.
        Assert.Equal((70, 0, false), (Balance, Progress, _game.IsVisible(Invitation)));
    }

    [Fact]
    public void A_won_level_pays_and_lights_the_icon_when_that_was_missing()
    {
        Start();
        Do("c1_s1_r1_i2_d1");
        // Leaving the game and returning makes it judge the badge anew; 70 acorns don't pay for
        // the next step at 80.
        _game.Minimise();
        _game.Restore();
        var mark = _game.Get<IMetaBadgeNotificationsController>().BadgeIndicatorEnabled;
        Assert.False(mark.Value);

        _game.WinLevel();
        Assert.Equal(78, Balance);
        _game.GoHome();
        Assert.False(mark.Value);
        // A won level brought 8 acorns, which makes 78. The 2 added here reach the price of 80
        // exactly, and that is enough to light the badge.
        _game.Get<IDynamicCurrencyService>().AddDynamicCurrency(Acorns, 2, useQueue: false, InventoryUpdateReason.Expedition, shouldReportAnalytics: false);
        Assert.True(mark.Value);
    }

    [Fact]
    public void A_backend_that_keeps_silent_is_asked_three_times_and_again_after_the_next_level()
    {
        // The question goes out and is counted, while its answer is lost on the way back.
        _game.Network.Loses = message => message.Contains(ChapterReply);
        ExpectSilence();
        _game.Start();
        // Long enough for all the tries; the count below would show a fourth one.
        _game.Run(20);
        Assert.Equal(3, _game.Network.Sent.Count(message => message.Contains("getChapter")));
        Assert.False(_game.IsVisible(Icon));

        // The network works again, but it takes the return from a level to make the game ask once
        // more.
        _game.Network.Loses = _ => false;
        _game.WinLevel();
        _game.GoHome();
        _game.RunUntil(() => Balance > 0);
        Do("c1_s1_r1_i2_d1");
        Assert.Equal(1, Progress);
    }

    [Fact]
    public void A_new_chapter_is_fetched_and_begins_with_its_first_step()
    {
        Start();
        foreach (var step in (string[])["c1_s1_r1_i2_d1", "c1_s2_r1_i2_d1"])
            Do(step);
        // Remembers how much was sent so far, so that the check sees just what the change of
        // chapter causes.
        var sent = _game.Network.Sent.Count;
        _game.Finish(_game.Get<INonLinearExpeditionNetworkManager>().ChangeChapter("c2"));
        _game.Run(1);

        // The player's state goes out whenever it is due.
        string[] questions = ["getChapter", "achievementById"];
        // Reduces the messages to the two questions of interest; each must come once and in this
        // order.
        Assert.Equal(questions, _game.Network.Sent.Skip(sent).Select(message => questions.FirstOrDefault(message.Contains)).OfType<string>());
        Assert.Equal(["c2_s1_r1_i1_d1"], Active.PlayerDataModel!.GetCompletedInteractionIds("c2"));
        // The first step of c2 is done on arrival, which is 1 of 2 points.
        Assert.Equal(0.5, Progress);
    }

    [Fact]
    public void A_land_in_which_all_is_done_does_not_call_for_attention()
    {
        Start();
        // Acorns are plentiful from here on, so price can't be the reason when the badge goes out
        // at the end.
        _game.Get<IDynamicCurrencyService>().AddDynamicCurrency(Acorns, 500, useQueue: false, InventoryUpdateReason.Expedition, shouldReportAnalytics: false);
        foreach (var step in (string[])["c1_s1_r1_i2_d1", "c1_s2_r1_i2_d1"])
            Do(step);
        _game.Finish(_game.Get<INonLinearExpeditionNetworkManager>().ChangeChapter("c2"));
        var mark = _game.Get<IMetaBadgeNotificationsController>().BadgeIndicatorEnabled;
        _game.Minimise();
        _game.Restore();
        // The step at 30 acorns is still open and can be paid. Once it is done, nothing is left in
        // the chapter and the badge goes out despite the full purse.
        Assert.True(mark.Value);
        Do("c2_s1_r1_i2_d1");
        _game.Minimise();
        _game.Restore();
        Assert.False(mark.Value);
    }

    [Fact]
    public void The_icon_leads_inside_and_shows_what_was_done_there()
    {
        Start();
        Enter();
        _game.PressWhenReady("Go");
        // Waits for both, the payment of 30 and the return to IDLE, so that the player doesn't
        // leave in the middle of the step.
        _game.RunUntil(() => Balance == 70 && State == ExpeditionState.IDLE);
        Leave();
        // Back in the lobby the icon shows the empty second stage, and 70 acorns are too few to
        // light the badge.
        Assert.Equal((0, false), (Progress, _game.Get<IMetaBadgeNotificationsController>().BadgeIndicatorEnabled.Value));
        Enter();
    }

    [Fact]
    public void An_event_that_ends_in_the_lobby_says_so_and_the_next_one_begins_afresh()
    {
        Start();
        Do("c1_s1_r1_i2_d1");
        // Leads from 8 to 20 February, past the end of the event.
        _game.Skip(TimeSpan.FromDays(12));
        DismissEnd();
        Assert.False(_game.IsVisible(Icon));
        Assert.Equal(1, _game.CountSent("endEvent", "expedition-20270206"));

        _game.Close();
        // Another 16 days lead to 8 March, when the next event runs. It gives 100 acorns again and
        // its first step, instead of carrying over the 70.
        _game.Skip(TimeSpan.FromDays(16));
        _game.Start();
        _game.RunUntil(() => _game.IsVisible(Icon) && Balance == 100);
        Assert.Equal((0.33, 1), (Progress, Active.PlayerDataModel!.TotalInteractionMade));
    }

    [Fact]
    public void Acorns_are_still_there_when_the_next_event_began_under_a_clock_that_was_ahead()
    {
        Start();
        Do("c1_s1_r1_i2_d1");
        var (date, player) = (_game.Date, new ValleyPlayer(_game));
        // There and back twice: the second visit to the later event pays nothing again.
        foreach (var (days, balance) in ((int, int)[])[(365, 100), (1, 70), (366, 100), (2, 70)])
        {
            _game.Close();
            _game.Date = date.AddDays(days);
            _game.Start();
            // Gives the game up to six rounds to reach the balance; the assertion after it
            // decides.
            for (var looks = 0; looks < 6 && Balance != balance; looks++)
            {
                player.Rest();
                player.Pass(10);
            }

            // The days are in both tuples just so that a failure tells which jump it was.
            Assert.Equal((days, balance), (days, Balance));
        }
    }

    /// <summary>
    /// After 15 days the old event is over and no other runs; after 30 days the next one has begun.
    /// </summary>
    [Theory]
    [InlineData(15, false)]
    [InlineData(30, true)]
    public void Whoever_comes_back_is_paid_and_told_of_the_end_before_the_next_event_begins(int days, bool hasNext)
    {
        Start();
        // A reward of 7000 coins is parked before the game closes, so it can be paid only on the
        // way back, after the event ended.
        Active.PlayerDataModel!.AddPendingInteractionRewards("c1_s1_r1_i2_d1", [GenericRewardConfigData.CreateBasic(7000)]);
        _game.Close();
        _game.Skip(TimeSpan.FromDays(days));
        _game.Start();
        var (coins, player) = (PlayerData.Coin, new ValleyPlayer(_game));
        player.Rest();
        player.Pass(5);
        player.Rest();
        Assert.Equal((true, hasNext), (PlayerData.Coin >= coins + 7000, _game.IsVisible(Icon)));
        // The notice of the end must be in the first group of greetings, ahead of what the next
        // event shows.
        Assert.Contains(player.TakeGreetings()[0], greeting => greeting.StartsWith("Expedition ended"));
        Assert.Equal(1, _game.CountSent("endEvent", "expedition-20270206"));
    }

    [Fact]
    public void An_event_that_ends_while_it_is_activated_gives_nothing_any_more()
    {
        // Twenty seconds before the end, so the activation is asked for in time and answered too
        // late.
        _game.Date = new(2027, 2, 19, 23, 59, 40);
        var answer = "";
        // Keeps the activation's answer and loses it, so that the test can deliver it later; other
        // messages pass.
        _game.Network.Loses = message =>
        {
            answer = message.Contains("liveopsActivation") && message.Contains("initialFtueAmountValue") ? message : answer;
            return answer == message;
        };
        _game.Start();
        _game.RunUntil(() => answer.Length > 0 && _game.Date.Day == 20);
        _game.Network.Loses = _ => false;
        // The answer arrives after midnight, when the event is over: it must bring neither acorns
        // nor an invitation, and levels pay none either.
        _game.Network.Push(answer);
        _game.Run(3);
        Assert.Equal((0, false), (Balance, _game.IsVisible(Invitation)));
        _game.WinLevel();
        Assert.Equal(0, Balance);
    }

    [Fact]
    public void Treasures_that_nobody_fetched_outlive_the_record_of_a_run()
    {
        _game.Start();
        var model = _game.Get<IExpeditionDataModel>();
        model.GetPlayerData("fetched", ttl: 1);
        model.GetPlayerData("parked", ttl: 1).PendingInteractionRewards["c1_s1_r1_i5_d1"] = [GenericRewardConfigData.CreateBasic(7)];
        ((IExpiredData)model).ClearExpiredData(currentTime: 2);
        // GetPlayerData uses the given ttl just for a new record. A ttl of 2 thus shows that
        // "fetched" was cleared and made anew, while 1 shows that "parked" was kept for its
        // pending reward.
        Assert.Equal((2, 1), (model.GetPlayerData("fetched", ttl: 2).Ttl, model.GetPlayerData("parked", ttl: 2).Ttl));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_event_that_ends_around_the_player_leads_home(bool isInInteraction)
    {
        Start();
        Enter();
        if (isInInteraction)
        {
            _game.PressWhenReady("Go");
            // Half a second after Go the step is still under way when the event ends.
            _game.Run(0.5);
        }

        _game.Skip(TimeSpan.FromDays(12));
        DismissEnd();
        Assert.Equal((false, false), (_game.Get<IExpeditionService>().IsRunOpen, _game.IsVisible(Icon)));
        _game.WinLevel();
        _game.GoHome();
    }

    [Fact]
    public void A_chapter_that_does_not_arrive_leaves_the_player_in_the_old_one()
    {
        Start();
        Do("c1_s1_r1_i2_d1");
        var network = _game.Get<INonLinearExpeditionNetworkManager>();
        ExpectSilence();
        _game.ExpectError("Response data is null");
        var late = "";
        // Keeps the reply with c2 and loses it; the same text is delivered further down as a late
        // answer.
        _game.Network.Loses = message =>
        {
            late = message.Contains(ChapterReply) ? message : late;
            return late == message;
        };
        Assert.False(_game.Finish(network.ChangeChapter("c2")));
        Assert.Equal("c1", Active.PlayerDataModel!.CurrentChapterId);

        // The answer to the former question comes while another one is open.
        var back = network.ChangeChapter("c1");
        _game.Network.Loses = _ => false;
        // The old answer about c2 arrives while c1 is being asked for. It must not be taken as the
        // answer to the open question, so the player stays in c1.
        _game.Network.Push(late);
        Assert.True(_game.Finish(back));
        Assert.Equal("c1", Active.PlayerDataModel!.CurrentChapterId);
        _game.Get<IDynamicCurrencyService>().AddDynamicCurrency(Acorns, 10, useQueue: false, InventoryUpdateReason.Expedition, shouldReportAnalytics: false);
        Do("c1_s2_r1_i1_d1");
        // The 70 acorns and the 10 added pay exactly the 80 of this step, and its 5 of 10 points
        // make 0.5. So the chapter can be played on after the failed change.
        Assert.Equal((0, 0.5), (Balance, Progress));
    }

    [Fact]
    public void A_game_killed_during_a_step_has_paid_once()
    {
        Start();
        Enter();
        _game.PressWhenReady("Go");
        _game.Run(1);
        _game.Kill();
        _game.Start();
        _game.RunUntil(() => _game.IsVisible(Icon));
        // Where the kill falls is left open, so both outcomes count: nothing done and 100 left, or
        // 30 used and 70 left. A mix such as nothing used but 70 left would be lost acorns.
        Assert.Contains((Active.PlayerDataModel!.TotalCurrencyUsed, Balance), ((int, int)[])[(0, 100), (30, 70)]);
    }

    /// <summary>Until the icon stands in the lobby, the first acorns are there and the player has said no to the invitation.</summary>
    private void Start()
    {
        _game.Start();
        _game.RunUntil(() => Balance > 0);
        _game.RunUntil(() => _game.IsVisible(Invitation));
        _game.Run(0.5);
        _game.Press("Close");
        _game.RunUntil(() => !_game.IsVisible(Invitation));
    }

    /// <summary>
    /// Both errors belong to a chapter that is given up after three tries; a test calls this before
    /// it causes them.
    /// </summary>
    private void ExpectSilence()
    {
        _game.ExpectError("Max retries (3) reached");
        _game.ExpectError("Error while trying to fetch chapter data");
    }

    private void Enter()
    {
        _game.PressWhenReady(Icon);
        // IDLE is the state in which the expedition waits for the player, so a test can press
        // something inside from here on.
        _game.RunUntil(() => State == ExpeditionState.IDLE);
    }

    private void Leave()
    {
        _game.PressWhenReady("Leave");
        _game.RunUntil(() => !_game.Get<IExpeditionService>().IsRunOpen);
    }

    private void DismissEnd()
    {
        _game.RunUntil(() => _game.CanPress("EXPEDITION_GOT_IT"));
        _game.Run(0.5);
        _game.Press("EXPEDITION_GOT_IT");
        _game.RunUntil(() => !_game.IsVisible("Expedition ended"));
        // Gives the lobby time to go on after the popup before a test looks at the icon.
        _game.Run(2);
    }

    /// <summary>
    /// Sends a step straight to the backend without going inside. The reply is applied in a call of
    /// its own, so both calls are needed, in this order, before balance and progress can be read.
    /// </summary>
    private void Do(string interaction)
    {
        var network = _game.Get<INonLinearExpeditionNetworkManager>();
        Assert.True(_game.Finish(network.MakeInteraction(interaction)));
        network.ApplyLastPlayResponseData();
        _game.Settle();
    }
}
