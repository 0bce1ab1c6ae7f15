using System.Text.Json.Nodes;
using Oravine.Game.Base.Common;
using Oravine.Game.Events.MiniGames;
using Oravine.Game.Events.MiniGames.Picking;
using Oravine.Game.Events.MiniGames.Picking.Views;
using Oravine.Game.Events.MiniGames.Tutorials;
using Player = Oravine.Game.Base.PlayerData.PlayerData;

namespace Oravine.Game.Tests.Events.MiniGames;

/// <summary>The shipped "Garden Dig", from its badge to its last prize, against the real backend.</summary>
public sealed class GardenDigTests
{
    private const string Event = "garden-dig-1-20270208_1";
    private const string Next = "garden-dig-2-20270208_2";
    private const string Icon = "Garden Dig icon";

    [Fact]
    public void A_round_is_dug_up_and_paid_and_the_next_one_takes_the_spare_hammers()
    {
        using var game = Begin(settings => settings["initialCurrency"] = 250).Start();
        game.WinLevel();
        Assert.Equal(256, State(game).Currency);
        game.GoHome();
        Open(game);

        var coins = Player.Coin;
        DigUp(game, 0);
        game.PressWhenReady("Claim stage");
        game.Run(2);
        Assert.Equal(coins + 20, Player.Coin);
        for (var stage = 1; stage < 8; stage++)
            DigUp(game, stage);
        Assert.Equal((coins + 20, true), (Player.Coin, game.IsVisible("All found")));
        var spare = State(game).Currency;

        game.Press("Close");
        game.PressWhenReady("CLAIM");
        game.RunUntil(() => game.Network.Sent.Any(message => message.Contains("endEvent") && message.Contains(Event)));
        var balance = game.Get<IMiniGamesBalanceData>();
        game.RunUntil(() => balance.GetState(Next) != null && game.CanPress(Icon));
        Assert.Equal((coins + 20 + 180, spare), (Player.Coin, balance.GetState(Next)!.Currency));
    }

    [Fact]
    public void The_badge_counts_the_prizes_that_wait_until_they_are_taken()
    {
        using var game = Begin(settings => settings["initialCurrency"] = 50).Start();
        Open(game);
        DigUp(game, 0);
        var balance = game.Get<IMiniGamesBalanceData>();
        balance.SetCurrency(Event, 0);
        Assert.Equal("1", Leave());

        balance.SetCurrency(Event, 50);
        Open(game);
        Assert.Equal("star 1", Leave());
        Open(game);
        game.Press("Claim stage");
        game.Run(2);
        Assert.Equal("star", Leave());

        string Leave()
        {
            game.Press("Close");
            game.RunUntil(() => game.CanPress(Icon));
            game.Run(0.5);
            var marks = game.Find(Icon)!.Find("Waiting")!.Children.OfType<Badge>().Where(HeadlessHost.IsVisible);
            return string.Join(' ', marks.Select(mark => mark.Icon.Active ? "star" : mark.Label.Shown));
        }
    }

    [Fact]
    public void An_offline_start_keeps_the_second_round_although_its_list_still_has_the_first()
    {
        using var game = Begin(_ => { }).Start();
        game.Get<IMiniGamesBalanceData>().SetStageIndex(Event, 8);
        game.Restart();
        game.PressWhenReady("CLAIM");
        game.RunUntil(() => game.Get<IMiniGamesBalanceData>().GetState(Next) != null);
        game.Get<IMiniGamesBalanceData>().SetStageIndex(Next, 2);
        game.LoseConnection();
        game.Restart();
        game.RunUntil(() => game.CanPress(Icon));
        Assert.Equal(2, game.Get<IMiniGamesBalanceData>().GetState(Next)!.StageIndex);
    }

    [Fact]
    public void A_page_that_comes_in_as_its_event_ends_can_still_be_played()
    {
        using var game = Begin(settings => settings["initialCurrency"] = 5).Start();
        game.PressWhenReady(Icon);
        game.Step();
        game.Skip(TimeSpan.FromDays(3));
        game.RunUntil(() => game.CanPress("Slab 0 0"));
        game.Run(1);
        game.Press("Slab 0 0");
        Assert.Equal(4, State(game).Currency);
        game.Press("Close");
        game.RunUntil(() => game.Network.Sent.Any(message => message.Contains("endEvent") && message.Contains(Event)));
    }

    [Fact]
    public void The_first_visit_leads_through_all_seven_steps()
    {
        using var game = Begin(settings => settings["miniGameFtue"] = true);
        (game.HasLessons, game.Toggles["daily_puzzle_ftue"]) = (true, false);
        game.Start();
        var (shown, done) = (new List<string>(), new List<string>());
        using var listening = new Subscriptions()
            .On(SignalBus.Get<MiniGameTutorialStepImpression>(), Event, step => shown.Add(step[^1..]))
            .On(SignalBus.Get<MiniGameTutorialStepClicked>(), Event, step => done.Add(step[^1..]));
        game.RunUntil(() => shown.Contains("1"));
        game.Run(0.7);
        game.Press(Icon);
        for (var step = 2; step <= 3; step++)
        {
            game.RunUntil(() => shown.Contains($"{step}"));
            game.Run(0.7);
            game.Press(step == 2 ? "DigFirstSlab" : "DigSecondSlab");
        }

        game.Run(1);
        for (var tap = 0; tap < 30 && done.Count < 7; tap++)
        {
            game.PressAt(5, 5);
            game.Run(1);
        }

        Assert.Equal(["1", "2", "3", "4", "5", "6", "7"], done);
        Assert.Equal(8, State(game).Currency);
        game.Run(1);
        game.Press("Close rules");
        game.Run(1);
        game.Press("Slab 0 0");
        Assert.Equal(7, State(game).Currency);
    }

    [Fact]
    public void On_a_slow_machine_too_the_lesson_lies_over_the_slabs_it_speaks_of()
    {
        using var game = Begin(settings => settings["miniGameFtue"] = true);
        (game.HasLessons, game.Toggles["daily_puzzle_ftue"]) = (true, false);
        game.Start();
        var shown = "";
        using var listening = new Subscriptions().On(SignalBus.Get<MiniGameTutorialStepImpression>(), Event, step => shown = step);
        game.RunUntil(() => shown == "ftue_01");
        game.Run(0.7);
        game.Press(Icon);
        for (var frames = 0; frames < 60 && shown != "ftue_02"; frames++)
            game.Step(0.5);
        Assert.Equal("ftue_02", shown);
        var slabs = Stage.FindAll<PickingGameBoardTileComponent>().ToList();
        foreach (var copy in slabs.Where(slab => slab.Owner.Name is "DigFirstSlab" or "DigSecondSlab"))
        {
            var covered = slabs.Single(slab => slab.Owner.Name == $"Slab {copy.X} {copy.Y}");
            Assert.Equal((covered.Owner.WorldPosition.X, covered.Owner.WorldPosition.Y), (copy.Owner.WorldPosition.X, copy.Owner.WorldPosition.Y));
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_is_not_taught_to_the_end_digs_on_the_board_itself(bool hasBegun)
    {
        using var game = Begin(settings => settings["miniGameFtue"] = true);
        (game.HasLessons, game.Toggles["daily_puzzle_ftue"]) = (hasBegun, false);
        game.Start();
        if (hasBegun)
        {
            var shown = "";
            using var listening = new Subscriptions().On(SignalBus.Get<MiniGameTutorialStepImpression>(), Event, step => shown = step);
            game.RunUntil(() => shown == "ftue_01");
            game.Run(0.7);
            game.Press(Icon);
            game.RunUntil(() => shown == "ftue_02");
            Assert.True(game.IsVisible("Lesson toy"));
            SignalBus.Get<AbortTutorialSignal>().Invoke(Event);
            game.Run(1);
        }
        else
        {
            Open(game);
        }

        Assert.False(game.IsVisible("Lesson toy"));
        var hammers = State(game).Currency;
        game.Press("Slab 0 0");
        Assert.Equal(hammers - 1, State(game).Currency);
    }

    [Fact]
    public void Who_has_no_hammers_left_can_buy_some()
    {
        using var game = Begin(settings => settings["initialCurrency"] = 0);
        game.HasPromotions = true;
        game.Backend.Edit("calendar", calendar =>
        {
            var promotions = calendar["promotions"]!.AsObject();
            foreach (var other in promotions.Select(entry => entry.Key).Where(name => name != "dig-hammers").ToList())
                promotions.Remove(other);
            promotions["dig-hammers"]!["data"]!["offers"]![0]!["rewardsV2"]![0]!["amount"] = 30;
        });
        game.Start();
        Player.Coin = 400;
        Open(game);
        game.Press("Slab 0 0");
        game.RunUntil(() => game.PromotionPopUp() != null);
        game.Run(1);
        game.TakeOffer("box");
        game.Run(5);
        Assert.Equal((100, 30), (Player.Coin, State(game).Currency));
    }

    [Fact]
    public void A_toy_can_be_seen_once_a_part_of_it_lies_open()
    {
        using var game = Begin(settings => settings["initialCurrency"] = 5).Start();
        Open(game);
        Assert.False(game.IsVisible("Board item"));
        game.Press("Slab 2 1");
        game.Run(1);
        Assert.True(game.IsVisible("Board item"));
    }

    public static TheoryData<string> Rounds => ["garden-dig-1", "garden-dig-2"];

    [Theory]
    [MemberData(nameof(Rounds))]
    public void Every_board_can_be_dug_up(string round)
    {
        var data = Json.Tree(File.ReadAllText(ContentFolder.File("backend/calendar/garden-dig.json")))["events"]![round]!["data"]!;
        var config = data["config"]!["miniGameConfig"]!.ToObject<PickingGameConfigData>()!;
        var goals = data["config"]!["generalSettings"]!["stages"]!.Select(stage => (int)stage["goal"]!);
        Assert.Equal((true, ""), PickingGameUtils.ValidateData(config, new(), 0));
        Assert.Equal(config.Stages!.Select(stage => stage.StageItemDataList!.Count), goals);
        Assert.Empty(config.Items!.Select(item => item.Id).Except(data["theme"]!["clientAssets"]!.Select(asset => (string)asset["name"]!)));
        foreach (var stage in config.Stages!)
        {
            var covered = new HashSet<(int, int)>();
            foreach (var item in stage.StageItemDataList!)
            {
                var kind = PickingGameUtils.KindOf(item, config)!;
                Assert.True(item.X >= 0 && item.Y >= 0 && item.X + kind.Width <= stage.Width && item.Y + kind.Height <= stage.Height, $"{item} leaves {stage.Seed}");
                for (var tile = 0; tile < kind.Width * kind.Height; tile++)
                    Assert.True(covered.Add((item.X + tile % kind.Width, item.Y + tile / kind.Width)), $"{item} overlaps another in {stage.Seed}");
            }
        }

        // The lesson points at something that lies under two slabs, one above the other.
        if ((bool)data["config"]!["generalSettings"]!["miniGameFtue"]!)
            Assert.Contains(config.Stages[0].StageItemDataList!, item => item.Id == config.Items!.Find(kind => kind is { Width: 1, Height: 2 })!.Id);
    }

    private static TestGame Begin(Action<JsonNode> edit)
    {
        var game = new TestGame { Level = 34, Date = new(2027, 2, 8, 12, 0, 0), HasMiniGames = true };
        game.Backend.Edit("calendar", calendar =>
        {
            var settings = calendar["events"]!["garden-dig-1"]!["data"]!["config"]!["generalSettings"]!;
            settings["miniGameFtue"] = false;
            edit(settings);
        });
        return game;
    }

    private static void Open(TestGame game)
    {
        game.PressWhenReady(Icon);
        game.RunUntil(() => game.CanPress("Slab 0 0"));
        game.Run(1);
    }

    private static void DigUp(TestGame game, int stage)
    {
        for (var tile = 0; tile < 49 && State(game).StageIndex == stage; tile++)
        {
            var slab = $"Slab {tile % 7} {tile / 7}";
            if (game.IsVisible(slab))
                game.Press(slab);
        }

        Assert.Equal(stage + 1, State(game).StageIndex);
        game.Run(5);
    }

    private static MiniGameLiveOpDataModel State(TestGame game) => game.Get<IMiniGamesBalanceData>().GetState(Event)!;
}
