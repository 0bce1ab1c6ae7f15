/*
 * Plays whole levels in a started game and checks the analytics events, the coins and what is on
 * screen. A test builds its own TestGame with the level number and toggles its case needs, drives
 * it by button names and frames, and disposes it at the end. Where events are checked, SendReports
 * comes first. Grants of free time go through the IBoosterInventoryService handler, and the coin
 * test raises its signal directly instead of playing up to it.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Promotions;
using Oravine.Game.Events.DailyPuzzle.Playing;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.Boosters.FreeTime;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.View.Tutorials;
using Oravine.Game.Puzzle.View.Tutorials.FirstEncounters;

namespace Oravine.Game.Tests.Play.Boosters;

/// <summary>The shipped boosters in the whole game.</summary>
public sealed class BoosterJourneyTests
{
    [Fact]
    public void The_level_that_brings_a_booster_reports_its_free_use_and_takes_nothing()
    {
        using var game = new TestGame { Level = 12 }.Start();
        // The balance is read before the level, so the comparison below shows that the free use
        // left it alone.
        var coins = PlayerData.Coin;
        game.EnterLevel();
        game.Run(2);
        game.Press("AddSlot");
        game.SendReports();

        var use = Assert.Single(game.Events("booster_tutorial_free_use"));
        Assert.Equal(("AddSlot", 12, coins), ((string?)use["type"], (int?)use["level_index"], PlayerData.Coin));
        Assert.Empty(game.Events("spent"));
    }

    [Fact]
    public void A_booster_is_reported_as_unlocked_by_the_win_and_by_its_level()
    {
        using var game = new TestGame { Level = 3, HasUnlocks = true }.Start();
        game.WinLevel();
        game.GoHome();
        game.EnterLevel();
        game.SendReports();
        // The win and the next entry both lie before the reports are sent, so the same type is
        // expected twice; a third report would fail as well.
        Assert.Equal(["Merger", "Merger"], game.Events("booster_unlocked").Select(sent => (string?)sent["type"]));
    }

    [Fact]
    public void A_daily_puzzle_shows_free_boosters_too_and_gives_the_bar_back()
    {
        using var game = new TestGame { Level = 21 }.Start();
        var slot = game.Get<IBoosterInventoryService>().GetBoosterHandler(BoosterType.AddSlot);
        slot.AddTimeLimited(TimeSpan.FromMinutes(30));
        new DailyPuzzlePlayCommand(GameState.DAILYQUEST).Execute();
        game.PressWhenReady("FREE_BOOSTERS_TAKE");
        game.Run(2);
        game.Press("AddSlot");
        game.SendReports();

        // Six is the usual five places and the one that AddSlot brings.
        Assert.Equal(6, game.Get<IVedevIvuveController>().CurrentLevelState!.CurrentHolderCapacity.Value);
        // One search text finds four names, so Events matches a part of the name; the list also
        // fixes their order.
        Assert.Equal(
            ["limited_time_booster_activated", "limited_time_booster_popup_opened", "limited_time_booster_popup_clicked", "limited_time_free_booster_used"],
            game.Events("limited_time").Select(sent => sent.Name));
    }

    [Fact]
    public void A_free_booster_stands_on_its_tile_also_after_a_long_frame()
    {
        using var game = new TestGame { Level = 14, Prepare = () => PlayerData.Coin = 9000 }.Start();
        game.LoseLevel();
        game.Get<IBoosterInventoryService>().GetBoosterHandler(BoosterType.Claw).AddTimeLimited(TimeSpan.FromMinutes(30));
        game.Press("PLAY_ON");
        // Eight frames of half a second pass four seconds in coarse jumps, where a place taken in
        // the middle of an animation would be wrong.
        for (var frame = 0; frame < 8; frame++)
            game.Step(0.5);

        var tile = Stage.Find<LimitedTimeBoosterTutorialPopup>()!.Owner.GetBelow<Tile>()!;
        // Only the height is compared, within a quarter of the tile: 50 up or down for a tile 200
        // high.
        Assert.Equal(tile.WorldPosition.Y, game.Find("Free Claw")!.WorldPosition.Y, tile.Size.Y / 4);
    }

    [Fact]
    public void A_lesson_beside_the_game_makes_way_for_an_offer_and_comes_back()
    {
        using var game = new TestGame { Level = 11, Toggles = { ["vi_boosters_permanent_promotion"] = true } }.Start();
        game.EnterLevel();
        var queue = game.Get<IActionSequencerService>();
        // Explain hands itself to the action, which can then queue the same lesson anew after it
        // had to give way.
        void Explain() => queue.AddAction(SequenceKind.Level, new PreBoosterTutorialAction(0, new AddressableAsset("VedevIvuveJokerTutorial"), "Joker", Explain));
        Explain();
        // This second lesson waits in the same queue; it must not step into the gap while the
        // offer is open.
        queue.AddAction(SequenceKind.Level, new VedevIvuveGenericTutorialAction(1, new AddressableAsset("VedevIvuveClawTutorial"), "Claw"));
        game.RunUntil(() => game.IsVisible("TUTORIAL_JOKER"));

        game.PressWhenReady("Merger");
        game.Run(1);
        Assert.Equal((true, false, false), (game.IsVisible("Booster offer"), game.IsVisible("TUTORIAL_JOKER"), game.IsVisible("TUTORIAL_CLAW")));
        game.Dismiss("Close");
        game.RunUntil(() => game.IsVisible("TUTORIAL_JOKER"));
    }

    [Fact]
    public void Running_out_of_coins_is_reported_only_for_offers_of_boosters()
    {
        using var game = new TestGame { Level = 12 }.Start();
        // The two signals differ in nothing but their group, so a single report shows that the
        // group decides.
        foreach (var group in new[] { "in_level_boosters", "chains" })
            SignalBus.Get<PromotionPurchaseFailedOutOfCoinsSignal>().Invoke(new("id", "name", group, "shuffle", null,
                new() { Payment = new(OfferPaymentKind.Virtual, 450, OfferCurrencyKind.Coins, null) }, 0, null, 0));
        game.SendReports();

        var report = Assert.Single(game.Events("out_of_coins"));
        // The signal said "shuffle", yet the reason is expected as the booster's type, Claw.
        Assert.Equal(("Claw", 450), ((string?)report["reason"], (int?)report["price"]));
    }
}
