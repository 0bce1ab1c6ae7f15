/*
 * Follows the bomb's inventory handler through its states: unavailable, locked, free, counted and
 * limited by time. No game runs until a test calls Start, which sets level and toggle first, so
 * Bomb and State may be read only after it. WinLevel and Pass then bring about the wins and the
 * time that change the state. Closing and starting the same _game again plays a restart that keeps
 * the inventory.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.Boosters.PreBoosters.Inventory;

namespace Oravine.Game.Tests.Play.Boosters;

public sealed class PreboosterInventoryTests : IDisposable
{
    /// <summary>
    /// Only set up here, not started, because the level and the toggle differ by test. The two
    /// bombs are the amount expected once the helper is unlocked.
    /// </summary>
    private readonly TestGame _game = new() { Defaults = { ["prebooster_bomb_initial_inventory"] = "2" } };

    private PreboosterInventoryHandler Bomb => _game.Get<IPreboosterInventoryService>().GetPreboosterInventoryHandler(PreBoosterKind.Bomb)!;

    private string State => Bomb.State.GetType().Name;

    public void Dispose() => _game.Dispose();

    // The bomb comes with level 5, which is played with a progress of 4.
    [Theory]
    [InlineData(false, 9, nameof(UnavailableState), false, 0)]
    [InlineData(true, 3, nameof(LockedState), false, 0)]
    [InlineData(true, 4, nameof(FreeState), true, 2)]
    [InlineData(true, 8, nameof(AmountState), true, 2)]
    public void A_helper_stands_as_far_as_the_player_has_come(bool isOn, int progress, string state, bool canUse, int amount)
    {
        // The toggle outranks progress: with a progress of 9 the bomb is still unavailable when it
        // is off. While locked it counts 0; the two come with the unlocking.
        Start(progress, isOn);
        Assert.Equal((state, canUse, amount), (State, Bomb.CanUse(), Bomb.ViewData.Amount.Value));
    }

    [Fact]
    public void The_first_one_is_free_until_a_level_is_won_however_often_the_game_is_closed()
    {
        Start(progress: 3);
        WinLevel();
        // In the free state a use takes nothing, so 2 remain.
        Bomb.Use();
        Assert.Equal((nameof(FreeState), 2), (State, Bomb.ViewData.Amount.Value));
        _game.Close();
        _game.Start();
        // A daily puzzle offers no helper.
        EventManager.InvokeLevelWonEvent(new(GameState.DAILYQUEST));
        Assert.Equal((nameof(FreeState), 2), (State, Bomb.ViewData.Amount.Value));
        // Here only the event is sent and progress stays, which is enough to end the free state.
        // The next use then takes one of the two.
        EventManager.InvokeLevelWonEvent(new(GameState.NORMALSEQUENCE));
        Bomb.Use();
        Assert.Equal((nameof(AmountState), 1), (State, Bomb.ViewData.Amount.Value));
        Bomb.Use();
        // One use more than there are bombs: the amount stops at 0.
        Bomb.Use();
        Assert.Equal((false, 0), (Bomb.CanUse(), Bomb.ViewData.Amount.Value));
    }

    [Fact]
    public void Granted_time_runs_also_while_the_game_is_closed()
    {
        Start(progress: 8);
        Bomb.AddTimeLimited(TimeSpan.FromMinutes(30));
        Bomb.Use();
        Bomb.AddTimeLimited(TimeSpan.FromMinutes(10));
        Pass(minutes: 35);
        _game.Close();
        _game.Start();
        // The second grant adds to the first: 30 + 10 - 35 leaves 5 minutes, also after the
        // restart. The use in between took none of the two bombs.
        Assert.Equal((nameof(TimeLimitedState), 2, 5), (State, Bomb.ViewData.Amount.Value, (int)Math.Round(Bomb.ViewData.TimeLeft.Value.TotalMinutes)));
        Pass(minutes: 6);
        Assert.Equal(nameof(AmountState), State);

        Bomb.AddTimeLimited(TimeSpan.FromMinutes(1));
        Assert.Equal(nameof(TimeLimitedState), State);

        // More comes after the end of the first, before anybody has looked.
        _game.Date = _game.Date.AddMinutes(60);
        // The date was moved without a run, so the old grant is long over but the state has not
        // changed yet. The new 10 minutes must count from now, which leaves 5 after the next 5.
        Bomb.AddTimeLimited(TimeSpan.FromMinutes(10));
        Pass(minutes: 5);
        Assert.Equal((nameof(TimeLimitedState), 5), (State, (int)Math.Round(Bomb.ViewData.TimeLeft.Value.TotalMinutes)));
    }

    [Fact]
    public void Time_that_comes_too_early_waits()
    {
        Start(progress: 3);
        Bomb.AddTimeLimited(TimeSpan.FromMinutes(30));
        // More time passes than was granted, but none of it is used up while the bomb is locked.
        Pass(minutes: 100);
        Assert.Equal(nameof(LockedState), State);
        WinLevel();
        Assert.Equal(nameof(FreeState), State);
        WinLevel();
        // The free state comes first, and the waiting time begins only after the next win, with
        // its full 30 minutes.
        Assert.Equal((nameof(TimeLimitedState), 30), (State, (int)Math.Round(Bomb.ViewData.TimeLeft.Value.TotalMinutes)));
    }

    private void Start(int progress, bool isOn = true)
    {
        (_game.Level, _game.Toggles["prebooster_bomb"]) = (progress + 1, isOn);
        _game.Start();
    }

    /// <summary>
    /// Progress is raised before the event and the command, so that both see the level as won.
    /// </summary>
    private static void WinLevel()
    {
        PlayerData.Progress++;
        EventManager.InvokeLevelWonEvent(new(GameState.NORMALSEQUENCE));
        new PreboosterInventoryOnLevelResultCommand(PreboosterLevelResultKind.Win).Execute();
    }

    /// <summary>
    /// Skipping moves the clock, and the short run after it gives the handler the chance to notice.
    /// </summary>
    private void Pass(int minutes)
    {
        _game.Skip(TimeSpan.FromMinutes(minutes));
        _game.Run(1.1);
    }
}
