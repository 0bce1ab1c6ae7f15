using System.Text;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Events.League;
using Oravine.Game.Events.League.Backend;
using Oravine.Game.Events.League.Commands;
using Oravine.Game.Events.League.Leaderboard;
using Oravine.Game.Events.League.Popups;
using Oravine.Game.Events.League.Winning;
using Oravine.Game.Events.Tournaments;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Home.Profile;
using Oravine.Game.LiveOps;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Tests.Events;

/// <summary>The end of the road: the last gem, the rounds behind it and the leaderboards.</summary>
public sealed class LeagueTests
{
    [Fact]
    public void The_last_level_brings_a_gem_and_leads_through_the_gate_into_rounds_in_which_a_rival_is_passed()
    {
        using var game = new TestGame { Level = 122 }.Start();
        var first = game.Get<IUserInfo>().UserIdHash;
        game.Level = 120;
        game.SwitchTo("second");
        var coins = PlayerData.Coin;
        game.WinLevel();
        game.GoHome();
        game.WaitForScreen(QiroMasterCollectableRewardPopUp.Name);
        var gem = int.Parse(game.Text("Amount"));
        game.Press("About gems");
        game.PressWhenReady("QiroMasterGemInfoPopUp/CONTINUE");
        game.PressWhenReady("GEM_REWARD_COLLECT");

        // One thing after the other: the gem, the invitation, the gate.
        game.PressWhenReady("LEAGUE_JOIN");
        Assert.Equal(coins + 100 + gem, PlayerData.Coin);
        game.WaitForScreen(QiroMasterEnterPopup.Name);
        game.Run(3);
        game.Press("LEAGUE_ENTER");
        game.RunUntil(() => game.TopScreen == MenuManager.LobbyScreen);
        Assert.Equal(("Round 1", LobbyButtonState.Final), (game.Text("Play"), game.Get<QiroMasterController>().GetLobbyButtonState()));
        Assert.True(game.Get<ILeagueStanding>().HasLeagueEconomy);

        var rival = Rival();
        game.PressWhenReady("Play");
        WinRound("CONTINUE");
        WinRound("Home");
        game.RunUntil(() => game.TopScreen == MenuManager.LobbyScreen);

        game.RunUntil(() => Own().TotalScore == 122);
        Assert.Equal($"Rank {Own().Rank}", game.Text("League rank"));
        game.PressWhenReady("League progress");
        game.Run(1);
        Assert.Equal((2, 120), (PlayerData.Round, PlayerData.Progress));
        Assert.True(rival < 0 && Rival() > 0);
        Assert.True(game.IsVisible("Own card"));

        var earned = PlayerData.Coin;
        game.Restart();
        game.Run(2);
        Assert.Equal((2, "Round 3", earned), (PlayerData.Round, game.Text("Play"), PlayerData.Coin));

        void WinRound(string way)
        {
            game.PressWhenReady("PlayLevel");
            game.RunUntil(() => game.IsInLevel && !game.Screens.IsScreenActive(QiroMasterWinScreen.Name));
            game.WinLevel();
            Assert.Equal(QiroMasterWinScreen.Name, game.TopScreen);
            game.PressWhenReady($"{QiroMasterWinScreen.Name}/{way}");
        }

        // Below zero while the other player is ahead.
        int Rival() => Board().Single(row => row.HashUserId == first).Rank - Own().Rank;

        QiroMasterLeaderBoardParticipantModel Own() => Board().Single(row => row.IsPlayer);

        List<QiroMasterLeaderBoardParticipantModel> Board() => game.Get<QiroMasterController>().LeaderboardState.WorldPlayers;
    }

    [Fact]
    public void A_gem_is_paid_once_and_the_next_block_begins()
    {
        using var game = new TestGame { Level = 10, Prepare = () => GiveBlocks(Block("J_0", 10, coins: 50)) };
        game.Start();
        var league = game.Get<QiroMasterService>();
        QiroMasterConfigData.InitializeConfig(new QiroMasterConfigDataModel
        {
            qiroBlocks = new() { ["J_0"] = Block("J_0", 10, 50), ["J_1"] = Block("J_1", 15, 70) }, initialQiroBlockIds = ["J_0", "J_1"],
        });
        var coins = PlayerData.Coin;
        game.WinLevel();

        // The power goes while the win is still shown.
        game.Run(1);
        game.Kill();
        game.Start();
        game.WaitForScreen(QiroMasterCollectableRewardPopUp.Name);
        Assert.Equal("50", game.Text("Amount"));
        game.Press("GEM_REWARD_COLLECT");
        game.Run(5);
        Assert.Equal(coins + 50 + 20, PlayerData.Coin);
        game.Restart();
        game.Run(3);
        Assert.Equal((MenuManager.LobbyScreen, coins + 70), (game.TopScreen, PlayerData.Coin));

        league = game.Get<QiroMasterService>();
        Assert.Equal(["J_0", "J_1"], QiroMasterPlayersBlocksData.Instance.model.previousAndCurrentBlocks.Select(block => block.uniqueId));
        Assert.True(league.TryGetCurrentCollectableProgressData(out var gem));
        Assert.Equal((11, 0), (gem.startLevel, gem.currentProgress));
    }

    [Fact]
    public void A_gem_that_never_saw_the_lobby_is_paid_with_the_next_one()
    {
        using var game = new TestGame { Level = 10, Prepare = () => GiveBlocks(Block("J_0", 10, coins: 50), Block("J_9", 1, coins: 70)) }.Start();
        var coins = PlayerData.Coin;
        game.WinLevel();
        game.WinLevel();
        Assert.Equal(coins + 50 + 2 * 20, PlayerData.Coin);
        game.GoHome();
        game.WaitForScreen(QiroMasterCollectableRewardPopUp.Name);
        Assert.Equal("70", game.Text("Amount"));
    }

    [Fact]
    public void Players_are_ranked_by_score_and_offline_the_own_one_moves_on_in_the_last_lists()
    {
        using var game = new TestGame { Level = 42 }.Start();
        var (controller, own) = (game.Get<QiroMasterController>(), game.Get<IUserInfo>().UserIdHash);
        controller.UpdateWorld([Player("a", 40), Player(own, 41), Player("b", 41)]);
        Assert.Equal(["1 you 41", "2 b 41", "3 a 40"], Board());
        Assert.Equal(["you", "b", "a"], LeaderboardPodiumView.SelectPlaces(controller.LeaderboardState.WorldPlayers).Select(Name));

        game.LoseConnection();
        game.RunUntil(() => game.Get<IOfflineService>().IsOffline, limit: 60);
        controller.RecalculatePlayerRankInOfflineMode(40);
        Assert.Equal(["1 b 41", "2 a 40", "3 you 40"], Board());

        List<string> Board() => [.. controller.LeaderboardState.WorldPlayers.Select(row => $"{row.Rank} {Name(row)} {row.TotalScore}")];

        static string? Name(Game.Home.Social.Leaderboards.IBaseLeaderBoardParticipantModel? row) => row!.IsPlayer ? "you" : row.Name;

        static QiroMastersPlayerData Player(string? id, int score) => new() { HashUserId = id, Nickname = id, TotalScore = score };
    }

    [Fact]
    public void A_win_without_a_connection_counts_in_the_kept_lists()
    {
        using var game = new TestGame { Level = 42 }.Start();
        var controller = game.Get<QiroMasterController>();
        game.RunUntil(() => controller.HasWorldPlayers);
        game.LoseConnection();
        game.RunUntil(() => game.Get<IOfflineService>().IsOffline, limit: 60);
        game.WinLevel();
        game.GoHome();
        game.Run(2);
        Assert.True(controller.LeaderboardState.TryGetPlayerInWorld(out var own));
        Assert.Equal((42, 42), (PlayerData.Progress, own.TotalScore));
    }

    [Fact]
    public void A_new_pack_leads_back_to_the_levels()
    {
        using var game = new TestGame { Level = 121, Prepare = () => PlayerData.Round = 4 };
        var release = new DateTimeOffset(game.Date.AddDays(10)).ToUnixTimeMilliseconds();
        game.Backend.Edit("game-config", document =>
        {
            var packs = document["contentPacks"]!.AsArray();
            packs[^2]!["releaseTime"] = release;
            packs[^1]!["fromLevel"] = 130;
        });
        game.Start();
        Assert.Equal((4, "Round 5"), (PlayerData.Round, game.Text("Play")));
        Assert.Equal("Round 5", game.Get<IProfileHeaderDataProvider>().GetLocalPlayer().LevelText);
        Assert.True(game.Get<ILeagueStanding>().HasLeagueEconomy);
        game.Close();
        game.Skip(TimeSpan.FromDays(11));
        game.Start();
        Assert.Equal((-1, "Level 121"), (PlayerData.Round, game.Text("Play")));
        Assert.False(game.Get<ILeagueStanding>().HasLeagueEconomy);
    }

    [Fact]
    public void A_new_level_counts_for_the_streak_and_the_league_after_it_begins_with_its_first_round()
    {
        using var game = new TestGame { Level = 121, HasStreakQuest = true, Prepare = () => PlayerData.Round = 0 }.Start();
        WinRound();
        game.Backend.Edit("game-config", document =>
        {
            var packs = document["contentPacks"]!.AsArray();
            (packs[^2]!["releaseTime"], packs[^1]!["fromLevel"]) = (1L, 121);
        });
        game.Restart();
        game.WinLevel();
        Assert.Equal((121, 2), (PlayerData.Progress, game.Get<Game.Events.StreakQuest.GoldenTileServiceProxy>().GetStreakQuestWinStreak()));

        game.GoHome();
        game.PressWhenReady("LEAGUE_JOIN");
        game.WaitForScreen(QiroMasterEnterPopup.Name);
        game.Run(3);
        game.Press("LEAGUE_ENTER");
        WinRound();
        Assert.Equal((121, 1), (PlayerData.Progress, PlayerData.Round));

        void WinRound()
        {
            game.PressWhenReady("Play");
            game.PressWhenReady("PlayLevel");
            game.RunUntil(() => game.IsInLevel);
            game.WinLevel();
            game.PressWhenReady($"{QiroMasterWinScreen.Name}/Home");
        }
    }

    [Fact]
    public void Levels_that_come_during_a_round_follow_it_at_once()
    {
        using var game = InRoundBeforeNewLevels();
        game.Date = game.Date.AddHours(3);
        game.WinLevel();
        game.PressWhenReady($"{QiroMasterWinScreen.Name}/CONTINUE");
        game.PressWhenReady("PlayLevel");
        game.RunUntil(() => game.IsInLevel && !game.Screens.IsScreenActive(QiroMasterWinScreen.Name));
        game.WinLevel();
        Assert.Equal((-1, 111, true), (PlayerData.Round, PlayerData.Progress, game.WinPopUp != null));
    }

    [Fact]
    public void A_round_that_is_taken_up_when_new_levels_have_come_is_not_called_one_of_them()
    {
        using var game = InRoundBeforeNewLevels();
        game.Run(1);
        game.Close();
        game.Date = game.Date.AddHours(3);
        game.Start();
        Assert.Equal((true, "Valley League"), (game.IsInLevel, $"{LevelName.Current}"));
        game.WinLevel();
        game.GoHome();
        Assert.Equal("Level 111", $"{LevelName.Current}");
    }

    [Fact]
    public void The_league_has_a_tournament_of_its_own()
    {
        using var game = new TestGame { Level = 121, HasTournaments = true }.Start();
        game.RunUntil(() => game.Get<ILiveOpsService>().GetActiveEvents<ITournamentLiveOp>().Any(tournament => tournament.EventSubType == "egt"));
    }

    [Fact]
    public void Offline_the_league_can_not_be_entered()
    {
        using var game = new TestGame { Level = 121 }.Start();
        List<FloatingMessageType> messages = [];
        using var listening = new Subscriptions().On(SignalBus.Get<ShowOfflineFloatingMessageSignal>(), messages.Add);
        game.LoseConnection();
        game.RunUntil(() => game.Get<IOfflineService>().IsOffline, limit: 60);
        game.PressWhenReady("Play");
        Assert.Equal((-1, FloatingMessageType.EnteringToEGT), (PlayerData.Round, messages[^1]));
    }

    [Theory]
    [InlineData("{", true)]
    [InlineData("""{"Global":{"Name":"g","Users":[{"userId":"x","TotalScore":5}]}}""", false)]
    [InlineData("{}", false)]
    public void A_broken_or_incomplete_answer_does_not_end_the_refresh(string answer, bool isBroken)
    {
        using var game = new TestGame { Level = 12 }.Start();
        Internet.Current = new Garbled(game.Network, answer);
        if (isBroken)
            game.ExpectError("GetLeaderboardAsync");
        game.AllowErrors("cannot be read");
        bool? result = null;
        game.Services.Create<UpdateLeaderBoardsCommand>((Action<bool>)(isSuccessful => result = isSuccessful)).Execute();
        game.RunUntil(() => result != null);
        Assert.Equal(!isBroken, result);

        var asked = Asked();
        Internet.Current = game.Network;
        game.Run(302);
        Assert.True(Asked() > asked);

        int Asked() => game.Network.Requests.Count(request => request.Address.AbsolutePath.Contains("/leaderboard/"));
    }

    [Fact]
    public void A_broken_group_of_rounds_leaves_the_old_ones()
    {
        using var game = new TestGame { Level = 12 }.Start();
        var before = QiroMasterLevelOrderGroupsData.Instance.model.levelOrders.Count;
        Assert.ThrowsAny<Exception>(() => QiroMasterLevelOrderGroupsData.Initialize(["[]", "{"], "[]"));
        Assert.Equal((10, 10), (before, QiroMasterLevelOrderGroupsData.Instance.model.levelOrders.Count));
    }

    /// <summary>The levels that follow are released two hours later.</summary>
    private static TestGame InRoundBeforeNewLevels()
    {
        var game = new TestGame { Level = 111, Prepare = () => PlayerData.Round = 4 };
        var release = new DateTimeOffset(game.Date.AddHours(2)).ToUnixTimeMilliseconds();
        game.Backend.Edit("game-config", document => document["contentPacks"]!.AsArray().First(pack => (int)pack!["fromLevel"]! == 110)!["releaseTime"] = release);
        game.Start().PressWhenReady("Play");
        game.PressWhenReady("PlayLevel");
        game.RunUntil(() => game.IsInLevel);
        return game;
    }

    private static void GiveBlocks(params QiroBlock[] blocks) => QiroMasterPlayersBlocksData.SaveData(
        new QiroMasterPlayersBlocksModel { previousAndCurrentBlocks = [.. blocks], qiroMasterJoinState = QiroMasterJoinState.NotJoined });

    private static QiroBlock Block(string id, int levels, int coins) =>
        new() { uniqueId = id, levelCount = levels, collectableId = 1, collectableReward = new([new GiftData(coins, 0, GiftType.Coin)], ChestType.CoinChest) };

    private sealed class Garbled(IInternet real, string answer) : IInternet
    {
        public Reachability Reachability => real.Reachability;

        public async Task<WebReply> Send(WebRequest request, CancellationToken token = default)
        {
            var reply = await real.Send(request, token);
            return request.Address.AbsolutePath.Contains("/leaderboard/") ? new() { Request = reply.Request, Code = reply.Code, Body = Encoding.UTF8.GetBytes(answer) } : reply;
        }

        public ISocket Connect(SocketOptions options) => real.Connect(options);
    }
}
