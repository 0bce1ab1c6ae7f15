using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Promotions;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.Boosters.Buttons;
using Oravine.Game.Play.Boosters.Inventory;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Tests.Play.Boosters;

/// <summary>The boosters of a running level, by the buttons that a player presses.</summary>
public sealed class BoosterBarTests : IDisposable
{
    private readonly TestGame _game = new TestGame { Level = 5 }.Start();

    public BoosterBarTests()
    {
        _game.Get<IConfigDefaultsService>().Init(
            new Dictionary<string, bool> { ["booster_improvements_on"] = true, ["boosters_magnet_on"] = true },
            new Dictionary<string, string> { ["booster_propeller_unlock_level"] = "9", ["addslot-default-price"] = "300" });
        PlayerData.Coin = 1000;
    }

    private IBoosterInventoryService Boosters => _game.Get<IBoosterInventoryService>();

    private int HolderCapacity => _game.Get<IVedevIvuveController>().CurrentLevelState!.CurrentHolderCapacity.Value;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void What_the_player_has_none_of_costs_coins_and_only_when_it_works()
    {
        EnterLevel();
        Press("AddSlot");
        Press("AddSlot");
        Assert.Equal((6, 700, "Only once in a level"), (HolderCapacity, PlayerData.Coin, Bubble()));

        // There is nothing to merge yet.
        PlayerData.Coin = 1000;
        Press("Merger");
        Assert.Equal((1000, "Needs two shooters of one colour in the holder"), (PlayerData.Coin, Bubble()));
    }

    [Fact]
    public void Without_coins_nothing_is_used()
    {
        PlayerData.Coin = 299;
        EnterLevel();
        Press("AddSlot");
        Assert.Equal((5, 299), (HolderCapacity, PlayerData.Coin));
    }

    [Fact]
    public void A_booster_that_asks_for_a_choice_is_taken_when_the_choice_is_made()
    {
        var claw = Boosters.GetBoosterHandler(BoosterType.Claw);
        claw.Add(2);
        EnterLevel();
        Press("Claw");
        Assert.Equal(2, claw.BoosterViewData.Amount.Value);

        SignalBus.Get<VedevIvuveBoosterUsedSuccessfullySignal>().Invoke(BoosterType.Claw);
        Assert.Equal((1, 1000), (claw.BoosterViewData.Amount.Value, PlayerData.Coin));
    }

    [Fact]
    public void What_waits_for_a_choice_is_paid_for_whatever_else_is_pressed_meanwhile()
    {
        Boosters.GetBoosterHandler(BoosterType.Merger).Add(1);
        EnterLevel();
        var manager = _game.Get<BoosterManager>();
        manager.TryClickBoosterButton(BoosterType.Claw);
        manager.TryClickBoosterButton(BoosterType.Merger);

        SignalBus.Get<VedevIvuveBoosterUsedSuccessfullySignal>().Invoke(BoosterType.Claw);
        Assert.True(PlayerData.Coin < 1000);
    }

    [Fact]
    public void A_player_is_shown_once_which_boosters_are_free_and_their_time_begins_with_that()
    {
        SignalBus.Get<OnProfileFetchedSignal>().Invoke();
        var (claw, propeller) = (Boosters.GetBoosterHandler(BoosterType.Claw), Boosters.GetBoosterHandler(BoosterType.Propeller));
        // This comes before the propeller can be used.
        propeller.AddTimeLimited(TimeSpan.FromMinutes(15));
        _game.Skip(TimeSpan.FromHours(1));
        PlayerData.Progress = 9;
        EnterLevel();
        Assert.Equal("Free", _game.Text("Propeller"));
        Press("FREE_BOOSTERS_TAKE");
        _game.Run(0.5);
        Assert.Equal("15:00", _game.Text("Propeller"));

        // And this while the player plays.
        claw.AddTimeLimited(TimeSpan.FromMinutes(30));
        _game.Run(1);
        Press("FREE_BOOSTERS_TAKE");
        _game.Run(0.5);
        Assert.Equal(BoosterStateKind.TimeLimited, claw.State.Value);
        Assert.Empty(Boosters.FindTimeToShow());
        Assert.True(HeadlessHost.IsVisible(_game.Find("Claw")!.GetBelow<Tile>()!));
    }

    [Fact]
    public void A_locked_booster_says_when_it_comes()
    {
        EnterLevel();
        Press("Propeller");
        Assert.Equal("Level 9", _game.Text("Propeller"));
        Assert.Equal("Unlocks at Level 9", SignalBus.Get<LockedBoosterIconClickedSignal>().GetLast(null!).Message);
    }

    [Fact]
    public void A_tutorial_takes_the_tap_for_itself()
    {
        EnterLevel();
        var button = (BoosterButtonController)_game.Find("AddSlot")!;
        button.SetDisableForTutorial(true);
        Press("AddSlot");
        Assert.Equal((BoosterType.AddSlot, 5), (SignalBus.Get<BoosterTutorialClickedSignal>().GetLast(default), HolderCapacity));

        EventManager.InvokeTutorialActivated();
        Assert.False(HeadlessHost.IsVisible(button.GetBelow<Tile>(inactive: true)!));
        button.SetDisableForTutorial(false);
        EventManager.InvokeTutorialDisabled();
        _game.Run(0.5);
        Press("AddSlot");
        Assert.Equal(6, HolderCapacity);
    }

    [Fact]
    public void A_bought_pack_is_shown_on_the_button_of_its_booster()
    {
        EnterLevel();
        var rewards = new GenericRewardsData([RewardsUtil.CreateGenericRewardFromGiftData(new(3, (int)BoosterType.Merger, GiftType.Booster))]);
        foreach (var source in new[] { "Lobby", "ClawButton" })
        {
            Assert.False(_game.IsVisible("Bought"));
            SignalBus.Get<PromotionPurchaseCompletedSignal>().Invoke(new("offer", new() { Rewards = rewards }, new(), IsRestore: false, source));
            _game.Step();
        }

        Assert.Equal(("x3", "Merger"), (_game.Text("Bought"), _game.Find("Bought")!.Parent!.Name));
    }

    [Fact]
    public void A_restored_free_use_leaves_a_running_timer_and_waiting_time_whole()
    {
        EnterLevel();
        var claw = Boosters.GetBoosterHandler(BoosterType.Claw);
        claw.AddTimeLimited(TimeSpan.FromMinutes(30));
        claw.ShowLimitedTimeTutorial();
        claw.AddTimeLimited(TimeSpan.FromMinutes(15));
        claw.UpdateTimeLimitedStateImmediate(true);
        Assert.Equal((true, 45), (claw.CanUseTimed(), (int)Math.Round(claw.FreeTime.TotalMinutes)));
    }

    private void EnterLevel()
    {
        _game.Get<EnvironmentManager>().EnterLevelNow(new(GameState.NORMALSEQUENCE));
        _game.Run(1.5);
    }

    private string Bubble() => _game.IsVisible("Booster bubble") ? _game.Text("Booster bubble").Replace('\n', ' ') : "";

    private void Press(string booster)
    {
        _game.Press(booster);
        _game.Run(0.5);
    }
}
