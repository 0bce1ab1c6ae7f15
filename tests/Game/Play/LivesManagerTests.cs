using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.Lives;

namespace Oravine.Game.Tests.Play;

public sealed class LivesManagerTests
{
    private const string EightLives = "increaseLivesRefillTo8";

    private static (int, int) Lives => (LifeSystemData.CurrentLifeCount, LifeSystemData.MaxLifeCount);

    [Theory]
    [InlineData(0, 5)]
    [InlineData(5, 3)]
    public void The_perk_brings_three_lives_and_its_end_takes_only_those_without_room(int lost, int left)
    {
        var perks = new TestPerks();
        using var game = new TestGame { Level = 12, Bind = perks.BindTo }.Start();
        perks.Add(EightLives);
        Assert.Equal((8, 8), Lives);

        for (var i = 0; i < lost; i++)
            LifeSystemManager.Instance.LooseLife();
        perks.Remove(EightLives);
        Assert.Equal((left, 5), Lives);
    }

    [Fact]
    public void A_start_with_the_perk_hands_out_no_lives()
    {
        using var game = new TestGame { Level = 12 }.Start();
        LifeSystemManager.Instance.LooseLife();
        game.Bind = new TestPerks(EightLives).BindTo;
        game.Restart();
        Assert.Equal((4, 8), Lives);
    }

    [Theory]
    [InlineData(0, 600, 0)]
    [InlineData(4, 600, 0)]
    [InlineData(4, 0, 10)]
    public void A_start_fills_all_the_room_of_a_pass(int lost, int endlessSeconds, int hoursAway)
    {
        using var game = new TestGame { Level = 12 }.Start();
        game.Bind = new TestPerks(EightLives).BindTo;
        game.Restart();
        LifeSystemData.RefillLife();
        for (var i = 0; i < lost; i++)
            LifeSystemManager.Instance.LooseLife();
        LifeSystemData.AddToLifeQueue(endlessSeconds);
        game.Close();
        game.Date = game.Date.AddHours(hoursAway);
        game.Start();
        Assert.Equal((8, 8), Lives);
    }

    [Theory]
    [InlineData(GameState.NORMALSEQUENCE, true, 1, 0)]
    [InlineData(GameState.DAILYQUEST, true, 0, 1)]
    [InlineData(GameState.DAILYQUEST, false, 1, 0)]
    public void An_attempt_that_was_cut_off_is_paid_for_once(GameState mode, bool hasTickets, int lives, int tickets)
    {
        using var game = new TestGame { Level = 30, Toggles = { ["new_daily_puzzle"] = hasTickets } }.Start();
        var expected = (LifeSystemData.CurrentLifeCount - lives, BlueHeartsSystemData.CurrentBlueLifeCount - tickets);
        LevelHistoryData.AddToLevelHistory(new(mode));
        for (var start = 0; start < 2; start++)
        {
            game.Settle();
            game.Kill();
            game.Start();
            Assert.Equal(expected, (LifeSystemData.CurrentLifeCount, BlueHeartsSystemData.CurrentBlueLifeCount));
        }
    }
}
