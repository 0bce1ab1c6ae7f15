/*
 * Plays the pop-ups that stand before a level inside a running TestGame: buttons are pressed by
 * name, game time is run forward, and screens, signals and player data are checked afterwards.
 * Each test builds its own game and disposes it at the end of its scope; Open serves those that
 * need the pop-up of a given level already standing. Where another feature would close, reopen or
 * sell something, the test invokes that feature's signal on SignalBus itself. Opening and closing
 * take game time, so most checks come after a Run or a RunUntil.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Promotions;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Events.Tournaments;
using Oravine.Game.Events.Tournaments.Data;
using Oravine.Game.Events.Tournaments.Views.Races;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.Boosters.PreBoosters.Inventory;
using Oravine.Game.Play.Boosters.PreLevel;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Leaving;
using Oravine.Game.Play.Lives;

namespace Oravine.Game.Tests.Play.Boosters;

/// <summary>The pop-ups before a level, and what other features hang into them.</summary>
public sealed class PreLevelPopUpTests
{
    /// <summary>
    /// The first test also expects the literal text "Level 17", so a change here needs one there.
    /// </summary>
    private const int BonusLevel = 17;
    [Fact]
    public void The_shipped_bonus_level_has_its_own_pop_up_which_starts_it_once()
    {
        using var game = new TestGame().WithIsland(level: BonusLevel).Start();
        Assert.Equal("Level 17\nBonus level", game.Text("Bonus level"));
        game.PressWhenReady("Play");
        // This is a second request to start while the first is still being handled; the Single
        // below holds only if both end in one pop-up.
        PlayButton.Play();
        game.Run(1);
        var popUp = Assert.Single(Stage.FindAll<BonusLevelPopUp>());
        Assert.False(game.Screens.IsScreenActive(PreBoosterPopUp.Name));
        Assert.Contains(popUp.GetAllBelow<Label>(), label => $"{label.Text}" == "+10");

        game.Press("PlayLevel");
        // The handler is called directly after the press, as a fast second click would do.
        // LevelStartCount must still be 1 at the end.
        popUp.OnPlayButtonDown();
        game.Run(4);
        Assert.Equal((true, 1), (game.IsInLevel, PlayerData.LevelStartCount));
        Assert.Empty(Stage.FindAll<BonusLevelPopUp>());

        game.LoseLevel();
        // The restart after a loss must lead through the bonus pop-up again, not straight into the
        // level.
        new RestartCommand(ButtonLocation.FailScreenRestartButton, GameState.NORMALSEQUENCE).Execute();
        game.Run(1);
        Assert.Single(Stage.FindAll<BonusLevelPopUp>()).OnCloseButtonDown();
        game.Run(4);
        // The loss has cost one life, 5 to 4; closing the pop-up leads home and must not cost
        // another.
        Assert.Equal((false, 4), (game.IsInLevel, LifeSystemData.CurrentLifeCount));
    }

    [Fact]
    public void Lives_are_sold_in_front_of_the_bonus_level()
    {
        using var game = Open(BonusLevel);
        // The lives are used up only once the pop-up is open, so that it is the press on
        // PlayLevel, not the one on Play, that meets the empty count.
        while (LifeSystemData.CanUseLives())
            LifeSystemManager.Instance.LooseLife();
        game.Press("PlayLevel");
        game.Run(1);
        Assert.Equal((NoLifesleftPopupScreen.Name, false, false), (game.TopScreen, game.CanPress("PlayLevel"), game.IsInLevel));
    }

    [Fact]
    public void The_first_event_that_wants_it_shows_its_banner_and_takes_in_those_who_join()
    {
        using var game = new TestGame().WithTournaments(DayOfWeek.Tuesday, "race").StartNamed();
        var impressions = new List<object?>();
        // Listening begins before Play is pressed, because the impression may be sent as soon as
        // the pop-up opens.
        using var listening = new Subscriptions().On(SignalBus.Get<PreLevelPopupImpressionSignal>(), (_, race) => impressions.Add(race?["event_id"]));

        game.PressWhenReady("Play");
        game.PressWhenReady("Race banner/Join");
        // The five entries appear in place of the offer to join, so waiting for them means waiting
        // until the join has gone through.
        game.RunUntil(() => Stage.FindAll<ParticipantEntryView>().Count == 5);
        game.SendReports();
        Assert.Single(game.Events("pre_level_banner_impression"));
        // Comparing the whole list proves both the right race and that the impression was
        // signalled only once.
        Assert.Equal([game.Contest("race")!.Id], impressions);

        SignalBus.Get<ClosePreBoosterPopUpSignal>().Invoke();
        game.Run(1);
        Assert.False(game.Get<IPreBoosterPopUpActivationHandler>().IsPreBoosterPopUpOpen());
        Assert.Empty(Stage.FindAll<RacePreLevelParticipants>());
        SignalBus.Get<ReopenPreBoosterPopUpSignal>().Invoke();
        game.Run(1);
        // After closing and reopening there is one view of participants: the joined race is
        // remembered, and the old view was not left beside a new one.
        Assert.Equal(("Play", 1), (game.Text("PlayLevel"), Stage.FindAll<RacePreLevelParticipants>().Count));
    }

    [Fact]
    public void The_banner_of_a_race_that_ends_goes_and_the_level_can_begin()
    {
        using var game = new TestGame().WithTournaments(DayOfWeek.Monday, "rush").StartNamed();
        game.PressWhenReady("Play");
        game.RunUntil(() => game.CanPress("Race banner/Join"));
        // The clock passes the end of the race while the pop-up stands open and nobody has joined,
        // so the banner has to go without the pop-up being opened anew.
        game.Skip(TimeSpan.FromDays(2));
        game.RunUntil(() => !game.IsVisible("Race banner"));
        game.PressWhenReady("PlayLevel");
        game.RunUntil(() => game.IsInLevel);
    }

    [Fact]
    public void Who_joins_a_rush_race_after_a_loss_can_go_on_and_sees_the_lanes_at_home_where_they_pay_once()
    {
        using var game = new TestGame { Toggles = { ["are_you_sure_new_logic"] = true, [TournamentLiveOpConst.AutoEndFlowToggleKey] = true } }.WithTournaments(DayOfWeek.Monday, "rush").StartNamed();
        game.LoseLevel();
        game.Press("GIVE_UP");
        game.Run(0.5);
        game.Press("GIVE_UP_CONFIRM");
        game.PressWhenReady("Race banner/Join");
        // The win reports below count for a race that has started, so the test first waits for the
        // standing to say so.
        game.RunUntil(() => game.Standing("rush").Status == LeaderboardUserStatus.Started);
        game.Run(3);
        Assert.True(game.CanPress("PlayLevel"));

        game.ReportWins(9);
        game.Skip(TimeSpan.FromMinutes(31));
        game.RunUntil(() => game.Standing("rush").IsWinner);
        // Coins are read after the win is known but before the pop-ups close. The difference of
        // exactly 100 is then the prize alone, and a second payment would show as 200.
        var coins = PlayerData.Coin;
        game.ClosePopup(PreBoosterPopUp.Name);
        game.ClosePopup("Race");
        game.Run(5);
        Assert.Equal((coins + 100, false), (PlayerData.Coin, game.IsVisible("Tournament result")));
    }

    /// <summary>
    /// Both values must end alike: whatever the pop-up was opened with on the fail screen,
    /// reopening it in the lobby has to drop those arguments and offer "Play".
    /// </summary>
    [Theory, InlineData(false), InlineData(true)]
    public void One_that_stood_after_a_level_and_comes_again_in_the_lobby_begins_a_new_attempt(bool isFromContinue)
    {
        using var game = new TestGame { Level = 20 }.Start();
        game.Screens.OpenScreen(PreBoosterPopUp.Name, new PreBoosterPopUpArguments(
            GameState.NORMALSEQUENCE, ButtonLocation.FailScreenRestartButton, isFromContinue, GameState.NORMALSEQUENCE));
        game.Run(1);
        SignalBus.Get<ClosePreBoosterPopUpSignal>().Invoke();
        game.Run(1);
        SignalBus.Get<ReopenPreBoosterPopUpSignal>().Invoke();
        game.Run(1);
        Assert.Equal("Play", game.Text("PlayLevel"));
        game.PressWhenReady("PlayLevel");
        // Being in the level is not enough here; the action sequencer must have changed over to
        // the level's sequence as well.
        game.RunUntil(() => game.IsInLevel && game.Get<IActionSequencerService>().ActiveSequenceKind == SequenceKind.Level);
    }

    /// <summary>
    /// A level and a daily puzzle are started from different screens with different buttons, and
    /// both have to be held back.
    /// </summary>
    [Theory, InlineData("Play", "PlayLevel"), InlineData("TAB_DAILY", "Play day")]
    public void No_level_begins_under_a_pack_that_opens(string way, string play)
    {
        using var game = new TestGame().StartWithAlbum();
        game.Open(way, play);
        IGenericRewardData[] rewards = [new GenericRewardPackData("pack_blue", 1)];
        var rewardsFlow = game.Get<IGenericRewardsDataFlowHandler>();
        rewardsFlow.QueueRewards(rewards, null);
        // The claim is kept and not awaited, so that the press on the play button falls into the
        // time while the pack opens.
        var opening = rewardsFlow.PlayRewardsClaim(rewards);
        game.Press(play);
        game.Run(1);
        // That the claim is not completed proves that the press came during the opening, and not
        // after it.
        Assert.Equal((false, GameState.LOBBY), (opening.IsCompleted, game.Get<GameStateManager>().GameState));
    }

    [Fact]
    public void No_level_begins_while_a_purchase_comes_up_and_what_is_bought_comes_along()
    {
        using var game = Open(level: 11);
        var joker = game.Get<IPreboosterInventoryService>().GetPreboosterInventoryHandler(PreBoosterKind.Joker)!;
        // This signal announces the purchase; the press that follows must not start the level
        // while it is pending.
        SignalBus.Get<PreboosterPurchaseIconClicked>().Invoke();
        game.Press("PlayLevel");
        Assert.False(game.IsInLevel);

        // Gift data carries the kind of helper as a number, hence the cast.
        var rewards = new GenericRewardsData([RewardsUtil.CreateGenericRewardFromGiftData(new(3, (int)joker.Kind, GiftType.NewPrebooster))]);
        SignalBus.Get<PromotionPurchaseCompletedSignal>().Invoke(new("offer", new() { Rewards = rewards }, new(), IsRestore: false, "JokerButton"));
        game.Run(1);
        game.Press("PlayLevel");
        game.Run(4);
        // The joker was never pressed in the pop-up. It is active only because a helper bought
        // there counts as chosen.
        Assert.Equal([PreBoosterKind.Joker], PreboosterConfig.Kinds.Where(game.Get<IVedevIvuvePreBoostersController>().IsActivePreBooster));
    }

    /// <summary>
    /// The position is a fraction of the display and the expected sides point back towards the
    /// middle. For example, 0.9 becomes 0.4 after the shift by a half, which lies near the upper
    /// end and gives -1, while 0.5 becomes 0 and gives 0.
    /// </summary>
    [Theory]
    [InlineData(0.1f, 0.1f, 1, 1)]
    [InlineData(0.9f, 0.9f, -1, -1)]
    [InlineData(0.5f, 0.9f, 0, -1)]
    public void A_bubble_lies_away_from_the_nearest_edges(float x, float y, int sideX, int sideY)
    {
        using var game = new TestGame { Level = 2 }.Start();
        var button = new Slot { WorldPosition = new(new Vector2(x - 0.5f, y - 0.5f) * Display.Size, 0) };
        Stage.Add(button);
        CreateTextBubbleDisplayerWithLocalizedTextCommand.CreateDynamicBubbleDisplayer("Hello", button, heightLimit: 3, widthLimit: 3).Execute();
        // The signal keeps its last message, so it can be read after the command without
        // subscribing first.
        Assert.Equal(new(sideX, sideY), SignalBus.Get<DisplayBubbleMessageSignal>().GetLast(default).bubbleAnchor);
    }

    /// <summary>
    /// Returns with the pop-up of the level open and the level not begun. The caller owns the game
    /// and has to dispose it.
    /// </summary>
    private static TestGame Open(int level)
    {
        var game = new TestGame { Level = level }.Start();
        game.PressWhenReady("Play");
        game.Run(1);
        return game;
    }
}
