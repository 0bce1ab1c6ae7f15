using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.Boosters.Inventory;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Tests.Play.Boosters;

public sealed class BoosterInventoryTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly Container _game = QiroApplication.CreateRootContext();

    public BoosterInventoryTests()
    {
        BoosterData.LoadData();
        Configure(isImproved: true);
        _game.Resolve<GameStateManager>().SetGameState(GameState.NORMALSEQUENCE);
    }

    private IBoosterInventoryService Boosters => _game.Resolve<IBoosterInventoryService>();

    private BoosterInventoryHandler Claw => Boosters.GetBoosterHandler(BoosterType.Claw);

    public void Dispose()
    {
        _game.Dispose();
        _host.Dispose();
    }

    // The claw comes with level 7, which is played with a progress of 6.
    [Theory]
    [InlineData(true, 5, 3, BoosterStateKind.Locked, false)]
    [InlineData(true, 6, 0, BoosterStateKind.FreeForTutorial, true)]
    [InlineData(false, 6, 0, BoosterStateKind.WithPrice, false)]
    [InlineData(true, 7, 0, BoosterStateKind.WithPrice, false)]
    [InlineData(true, 7, 3, BoosterStateKind.Amount, true)]
    public void A_booster_stands_as_far_as_the_player_has_come(bool isImproved, int progress, int amount, BoosterStateKind state, bool canUse)
    {
        Configure(isImproved);
        PlayerData.Progress = progress;
        Claw.Set(amount);
        Boosters.UpdateData();
        Assert.Equal((state, canUse), (Claw.State.Value, Claw.CanUse()));
    }

    [Fact]
    public void Granted_time_gives_one_free_use_in_each_level_until_it_ends()
    {
        PlayerData.Progress = 10;
        Claw.Add(2);
        Claw.AddTimeLimited(TimeSpan.FromMinutes(30));
        Claw.UpdateData();
        Assert.Equal(BoosterStateKind.TimeLimited, Claw.State.Value);

        Claw.Use();
        Assert.Equal((BoosterStateKind.Amount, 2), (Claw.State.Value, Claw.BoosterViewData.Amount.Value));
        Claw.Use();
        Assert.Equal(1, Claw.BoosterViewData.Amount.Value);

        Boosters.ResetTimeLimitedUsageCounts();
        Assert.Equal(BoosterStateKind.TimeLimited, Claw.State.Value);
        // More of it waits until the running time ends, and goes on from there.
        Claw.AddTimeLimited(TimeSpan.FromMinutes(15));
        Pass(minutes: 31);
        Assert.Equal((BoosterStateKind.TimeLimited, 14), (Claw.State.Value, (int)Math.Round(Claw.TimeLeft.Value.TotalMinutes)));
        Pass(minutes: 15);
        Assert.Equal((BoosterStateKind.Amount, false), (Claw.State.Value, Claw.IsTimeLimitedRemaining()));
    }

    [Fact]
    public void Time_for_a_locked_booster_waits_until_the_player_is_shown_it()
    {
        Claw.AddTimeLimited(TimeSpan.FromMinutes(30));
        Pass(minutes: 300);
        PlayerData.Progress = 10;
        Claw.UpdateData();
        Assert.True(Claw.ShouldShowLimitlessTimeBoosterTutorial());

        Claw.ShowLimitedTimeTutorial();
        Boosters.ResetTimeLimitedUsageCounts();
        Assert.Equal((BoosterStateKind.TimeLimited, 30), (Claw.State.Value, (int)Math.Round(Claw.TimeLeft.Value.TotalMinutes)));
    }

    [Theory]
    [InlineData(6, 6, 0)]
    [InlineData(6, 7, 2)]
    [InlineData(7, 7, 2)]
    [InlineData(7, 8, 0)]
    public void A_new_booster_brings_its_gift_once_into_the_level_after_its_own(int atStart, int progress, int gift)
    {
        PlayerData.Progress = atStart;
        Claw.UpdateInitialInventoryClaimedState();
        PlayerData.Progress = progress;
        Boosters.GiveBoosterInitialInventoryIfPlayerEligible();
        Boosters.GiveBoosterInitialInventoryIfPlayerEligible();
        Assert.Equal(gift, Claw.BoosterViewData.Amount.Value);
    }

    private void Configure(bool isImproved) => _game.Resolve<IConfigDefaultsService>().Init(
        new Dictionary<string, bool> { ["booster_improvements_on"] = isImproved },
        new Dictionary<string, string> { ["booster_claw_unlock_level"] = "7", ["booster_claw_initial_inventory"] = "2" });

    private void Pass(int minutes)
    {
        _host.Clock.Advance(minutes * 60);
        Boosters.UpdateData();
    }
}
